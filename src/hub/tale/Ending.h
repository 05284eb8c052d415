#pragma once
#include "kit/Platform.h"
#include "ui/pages/TakenScreen.h"

namespace engine {
class Animator;
}

/// An ending: a scene that plays by itself once nothing hides it any more. A player who has seen it before may speed it
/// up with a finger on the borders, or leave.
class Ending : public Component {
 public:
  void Describe(Fields& fields) override;

  /// The last call of the animation: what is heard fades, and the scene's goal leads on.
  void Finish();

 protected:
  void OnFirstRun() override;
  void OnStep() override;

 private:
  Ref<engine::Animator> animator;  // off until then
  bool wasSeen = false, hasBegun = false, isOver = false;
  VexaUI::TakenScreen screen;
};
