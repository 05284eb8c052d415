#pragma once
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// Leads on to a stage when the player touches the screen, or after a while.
class Main : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, nextStageNameMobile); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  CleanLevelLoader::StageNames nextStageNameMobile = CleanLevelLoader::StageNames::None;
  double startTime = 0;
  bool hasAsked = false;
};
