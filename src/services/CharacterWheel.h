#pragma once
#include "engine/sprites/Sprite.h"
#include "engine/text/Text.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

/// Lets visitors of an exhibition enter an address without a keyboard: a wheel of characters turns with the finger, and
/// a press takes the one in front. A confirmed one becomes a line of "emails.txt" beside the game. A visitor who does
/// nothing is shown recorded runs.
class CharacterWheel : public Component {
 public:
  struct States;

  void Describe(Fields& fields) override;

  static const std::vector<std::string>& Characters();
  /// The character in front at any angle of the wheel, which is measured in characters.
  static size_t GetSelectedCharacter(float angle);

  const std::string& Address() const { return address; }

 protected:
  void OnCreate() override;
  void OnStep() override;
  void OnDestroyed() override;

 private:
  /// The sign for yes or no. When it is chosen it jumps up, then gleams.
  class Icon {
   public:
    void Appear() { Show(States::Appearing, Color::black); }
    void Select() { Show(States::Selecting, Color::white); }
    void Idle() { Show(States::None, Color::black); }
    void Hide();
    void Update(const Curve& appearingCurve);

    Ref<engine::Sprite> sprite;

   private:
    enum class States { None, Appearing, Selecting, Highlighting };
    void Show(States newState, Color color);
    States state = States::None;
    float lastStateChangeTime = 0;
  };

  bool HasPressed() const;
  void Turn(float angle);
  void Type(const std::string& character);
  bool Write() const;

  Ref<engine::Text> emailText;
  Icon confirmIcon, cancelIcon;
  Curve iconAppearingCurve;         // what an icon grows by, over seconds
  Curve alphaWaveCurve;             // of the address, while it is confirmed
  float yScale = 0.16f;             // how far those in front stand lower than those behind
  float yPushDownSelected = 0.06f;  // and the chosen one lower still

  std::vector<Ref<engine::Text>> letters;
  std::string address;
  float dragged = 0;             // since the finger came down
  float lastTimeUserActive = 0;  // game time
  Hidden<States> states;
};
