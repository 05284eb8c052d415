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
