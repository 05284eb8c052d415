#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"

namespace VexaUI {

/// The title. Any touch leads into the hall.
class UILandingScreen : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, cover); }

 protected:
  void OnFirstRun() override { StartRoutine(Show()); }

 private:
  Routine Show();

  Ref<engine::Sprite> cover;
};

}  // namespace VexaUI
