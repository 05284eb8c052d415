#pragma once
#include "engine/interface/Image.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"

namespace VexaUI {

/// The name of the game, which rises out of the dark and is gone again.
class UIBeachLogo : public Component {
 public:
  void Describe(Fields& fields) override { fields.Operation("Show", &UIBeachLogo::Show); }
  void Show();

 protected:
  void OnCreate() override;

 private:
  engine::Tween Change(float& value, float to, float seconds);
  void Apply();

  float level = 0;  // 1 hidden, 0 whole
  float grain = 0, highlight = 0;
  engine::Sequence sequence;
};

}  // namespace VexaUI

/// The name standing in the world, where it fades.
class BeachLogo : public Component {
 public:
  void Describe(Fields& fields) override { fields.Operation("Show", &BeachLogo::Show); }
  void Show();

 protected:
  void OnCreate() override;
};
