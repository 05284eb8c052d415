#pragma once
#include "engine/interface/Image.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/text/Text.h"
#include "kit/Platform.h"

namespace VexaUI {

/// One block over a running challenge, with its figure.
class UIChallengeFloorModifier : public Component {
 public:
  enum class Type {
    Time,      // must not run out
    Positive,  // to be collected until none is left
    Negative   // so many may still be touched
  };

  void Initialize(Type newType, std::string_view picture, std::string_view whenDone = "");
  bool SetValue(int newValue);  // whether something has happened: the first value is only shown
  bool IsPositive() const { return type == Type::Positive; }
  void Lose(bool shatters);  // she has it no longer; else it fades
  void Judge(bool playerDied);

  void Describe(Fields& fields) override { MEMBERS(fields, icon, valueText, pieces); }

 private:
  void FlashText(Color color) const;

  Ref<engine::Image> icon;
  Ref<engine::Text> valueText;
  Ref<SpriteAnimator> pieces;  // of its block

  Type type{};
  std::string pictureWhenDone;  // if any: nothing is left to collect
  int value = -1, firstValue = 0;
  bool isLost = false;
};

}  // namespace VexaUI
