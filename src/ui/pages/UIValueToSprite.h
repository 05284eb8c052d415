#pragma once
#include "engine/interface/Image.h"
#include "engine/sprites/SpriteRef.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Shows how much of something there is by one of several pictures: the first one for nothing, the last for all.
class UIValueToSprite : public Component {
 public:
  void SetSpriteForValue(float newValue) {
    if (sprites.empty()) return;
    auto last = static_cast<float>(sprites.size() - 1);
    const engine::SpriteRef& shown = sprites[static_cast<size_t>(std::ceil(Clamp01(newValue) * last))];
    object().Require<engine::Image>().Show(shown.collection, shown.id);
  }

  void Describe(Fields& fields) override {
    MEMBERS(fields, sprites, startValue);
    fields.Operation("SetSpriteForValue", &UIValueToSprite::SetSpriteForValue);
  }

 protected:
  void OnCreate() override { SetSpriteForValue(startValue); }

 private:
  std::vector<engine::SpriteRef> sprites;
  float startValue = 0;
};

}  // namespace VexaUI
