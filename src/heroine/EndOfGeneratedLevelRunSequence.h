#pragma once
#include "heroine/MainCharacterMove.h"
#include "ui/pages/TakenScreen.h"

/// The end of a run in endless levels, where she has a single life: the sounds fade, the results are shown, and the
/// next level is made behind them. It lives on engine time, since the game clock may stand still behind the results.
class MainCharacterMove::EndOfGeneratedLevelRunSequence {
 public:
  bool IsStopped() const { return state == States::Stopped; }
  void Start();
  void Update();
  void OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType);

 private:
  enum class States { Stopped, ShowingResults, GeneratingLevel };

  States state = States::Stopped;
  double startTime = 0;
  VexaUI::TakenScreen screen;
};
