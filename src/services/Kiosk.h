#pragma once
#include "engine/input/Input.h"
#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

/// Leads on to a stage at a touch, from the scenes that an exhibition shows while nobody plays.
class Kiosk : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, nextStageName); }

 protected:
  void OnStep() override {
    if (engine::Input::WentDown(engine::Input::Button::Primary))
      CleanLevelLoader::LoadLevelAfterCleaning(nextStageName);
  }

 private:
  CleanLevelLoader::StageNames nextStageName = CleanLevelLoader::StageNames::None;
};
