#pragma once
#include "kit/Platform.h"
#include "ui/pages/TakenScreen.h"

namespace engine {
class Animator;
}

/// A scene that plays by itself, to its end, once nothing hides it any more. Who has seen it before may hurry it with a
/// finger on the borders, or leave.
class Ending : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, animator); }

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  void Skip();

  Ref<engine::Animator> animator;  // off until then; it triggers the scene's goal
  bool wasSeen = false, hasBegun = false;
  VexaUI::TakenScreen screen;
};
