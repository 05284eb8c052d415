#pragma once
#include "heroine/MainCharacterMove.h"
#include "ui/pages/TakenScreen.h"

/// In endless levels there is one life a run: after it the sounds fade and the results are shown, and behind them the
/// next level is made. It lives on engine time, since the game clock may stand still behind the results.
class MainCharacterMove::EndOfGeneratedLevelRunSequence {
 public:
  bool IsStopped() const { return state == States::Stopped; }
  void Start();
  void Update();
  void OnEndOfRunScreenExit(VexaUI::UIEndOfRunExitType exitType);

 private:
  enum class States { Stopped, ShowingResults, GeneratingLevel };

  States state = States::Stopped;
  float startTime = 0;
  VexaUI::TakenScreen screen;
};
