#pragma once
#include "engine/sprites/Sprite.h"
#include "engine/text/Text.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// At exhibitions a visitor leaves an address without a keyboard: a wheel of characters turns with the finger, and a
/// press takes the one in front. What was confirmed becomes a line of "emails.txt" beside the game. Who does nothing is
/// shown recorded runs.
class CharacterWheel : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override { MEMBERS(fields, emailText, confirmIcon, cancelIcon, iconAppearingCurve); }

  static const std::vector<std::string>& Characters();
  /// For any angle of the wheel, in characters.
  static size_t GetSelectedCharacter(float angle);

  const std::string& Address() const { return address; }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  bool HasPressed() const;
  void Turn(float angle);
  void Type(const std::string& character);
  bool Write() const;
  void ShowIcons(bool isConfirming, bool isConfirmSelected = true);

  Ref<engine::Text> emailText;
  Ref<engine::Sprite> confirmIcon, cancelIcon;
  Curve iconAppearingCurve;  // what a chosen icon grows by, over seconds

  std::vector<Ref<engine::Text>> letters;
  std::string address;
  float dragged = 0;             // since the finger came down
  float lastTimeUserActive = 0;  // game time
  float iconsShownTime = 0;
  Hidden<States> states;
};
