#include "services/CharacterWheel.h"

#include "camera/OverlayFx.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "heroine/RecordedGames.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

namespace Input = engine::Input;

/// How far the wheel is being turned. In the frame in which a finger comes down, not at all.
static float DragStep() { return Input::WentDown(Input::Button::Primary) ? 0 : Input::Axis("Mouse X"); }

/// A finger that drags turns the wheel, one that taps chooses.
bool CharacterWheel::HasPressed() const {
  constexpr float still = 0.5f;  // ten pixels
  return (Input::WentUp(Input::Button::Primary) && dragged < still) || Input::KeyWentDown(engine::Key::Space);
}

struct CharacterWheel::States : StatesOf<States, CharacterWheel> {
  explicit States(CharacterWheel& wheel) : StatesOf(wheel) { Start<Rotating>(); }

  struct Rotating : BaseState {
    void begin() override {
      Thing().confirmIcon.Hide();
      Thing().cancelIcon.Hide();
    }
    void update(float) override {
      constexpr float turn = 0.1f, blinking = 3;
      angle += turn * DragStep();
      Thing().Turn(angle);
      const std::string& chosen = Characters()[GetSelectedCharacter(angle)];
      if (Thing().HasPressed()) {
        if (chosen == "end") return SwitchTo<Confirming>();
        Thing().Type(chosen);
      }
      bool isTyped = chosen != "del" && chosen != "end", isHidden = static_cast<int>(GameTime::time * blinking) % 2;
      std::string next = isHidden ? "<color=#00000000>" + chosen + "</color>" : chosen;  // it keeps its room
      Thing().emailText->Set(Thing().address + (isTyped ? next : ""));
    }
    float angle = 0;
  };

  struct Confirming : BaseState {
    void begin() override {
      turned = 0;
      Thing().cancelIcon.Appear();
      Thing().confirmIcon.Select();
      Thing().emailText->Set(Thing().address + " ?");
    }
    void update(float) override {
      constexpr float pace = 0.07f;
      Thing().emailText->color.a = Thing().alphaWaveCurve.At(Passed());
      bool before = IsConfirmSelected();
      turned += pace * DragStep();
      if (IsConfirmSelected() != before) {
        (before ? Thing().cancelIcon : Thing().confirmIcon).Select();
        (before ? Thing().confirmIcon : Thing().cancelIcon).Idle();
      }
      if (!Thing().HasPressed()) return;
      if (IsConfirmSelected()) {
        if (!Thing().Write()) return;  // the next press tries again
        Thing().address.clear();
        RecordedGames::PlayNextRecordedGame();
      }
      SwitchTo<Rotating>();
    }
    void end(StateType) override { Thing().emailText->color.a = 1; }
    bool IsConfirmSelected() const { return std::lround(turned) % 2 == 0; }
    float turned = 0;
  };
};

const std::vector<std::string>& CharacterWheel::Characters() {
  static const std::vector<std::string> all = [] {
    std::vector<std::string> made;
    for (char c : std::string("abcdefghijklmnopqrstuvwxyz0123456789@.-_")) made.emplace_back(1, c);
    for (const char* word : {".com", "del", "end"}) made.emplace_back(word);
    return made;
  }();
  return all;
}

size_t CharacterWheel::GetSelectedCharacter(float angle) {
  auto count = static_cast<float>(Characters().size());
  return static_cast<size_t>(engine::Repeat(std::nearbyint(angle), count));
}

void CharacterWheel::Describe(Fields& fields) {
  MEMBERS(fields, emailText, iconAppearingCurve, alphaWaveCurve, yScale, yPushDownSelected);
  fields("confirmIcon", confirmIcon.sprite)("cancelIcon", cancelIcon.sprite);
}

void CharacterWheel::OnCreate() {
  constexpr float fadeTime = 0.8f;
  const Color word(0.45f, 0.9f, 0.5f);
  GameTime::Start();
  engine::Screen::SetPacing(1, 60);
  Input::SetPointerLocked(engine::Device::Platform() == engine::Device::Kind::Desktop);  // there is a knob
  const Object* original = engine::Templates::Find("_prefabs/signupWheelCharacter");
  for (const std::string& character : Characters()) {
    auto& letter = Instantiate(original, object().Position(), engine::unturned, &object())->Require<engine::Text>();
    letter.Set(character);
    if (character.size() > 1) letter.color = word;
    letters.emplace_back(&letter);
  }
  states.Make(*this);
  OverlayFx::Instance().SetColor(Color::black);
  OverlayFx::Instance().QueueFadeOutCommand(GameTime::time, fadeTime, Color::black);
}

void CharacterWheel::OnDestroyed() { Input::SetPointerLocked(false); }

void CharacterWheel::OnStep() {
  constexpr float patience = 18;
  GameTime::Update();  // there is no main loop here
  dragged = Input::WentDown(Input::Button::Primary) ? 0 : dragged + std::abs(DragStep());
  if (DragStep() != 0 || HasPressed()) lastTimeUserActive = GameTime::time;
  if (GameTime::time - lastTimeUserActive > patience) RecordedGames::PlayNextRecordedGame();
  states->Update();
  confirmIcon.Update(iconAppearingCurve);
  cancelIcon.Update(iconAppearingCurve);
}

/// The chosen letter stands in front, large and low; those behind are dark.
void CharacterWheel::Turn(float angle) {
  constexpr float radius = 7, largest = 1.8f, squeezed = 0.25f;
  size_t chosen = GetSelectedCharacter(angle);
  for (size_t i = 0; i < letters.size(); ++i) {
    float turn = (static_cast<float>(i) - angle) / static_cast<float>(letters.size()) * 2 * engine::pi;
    float depth = std::cos(turn);  // 1 in front
    engine::Text& letter = *letters[i];
    float pushedDown = i == chosen ? yPushDownSelected : 0;
    letter.object().SetLocalPosition({radius * std::sin(turn), -radius * yScale * depth - pushedDown, 0});
    float scale = i == chosen ? largest : 1;
    letter.object().SetLocalScale({Characters()[i].size() > 1 ? scale * squeezed : scale, scale, 1});
    letter.color.a = Lerp(0.15f, 1, depth * 0.5f + 0.5f);
    letter.order = i == chosen ? 1 : 0;
  }
}

void CharacterWheel::Type(const std::string& character) {
  constexpr size_t longest = 60;
  if (character == "del") {
    if (!address.empty()) address.pop_back();
  } else if (address.size() + character.size() < longest) {
    address += character;
  }
}

/// False when the address could not be kept; then it is asked for again.
bool CharacterWheel::Write() const {
  bool isWritten = engine::Files::Append(engine::Files::ApplicationFolder() / "emails.txt", address + "\n");
  if (!isWritten) Logging::LogError("could not write emails.txt");
  return isWritten;
}

void CharacterWheel::Icon::Show(States newState, Color color) {
  state = newState;
  lastStateChangeTime = GameTime::time;
  sprite->visible = true;
  sprite->color = color;
  sprite->object().SetLocalScale(Vector3(1));
}

void CharacterWheel::Icon::Hide() {
  Idle();
  sprite->visible = false;
}

void CharacterWheel::Icon::Update(const Curve& curve) {
  constexpr float wobble = 0.04f, jump = 1.5f, gleaming = 5;  // seconds, share, radians a second
  float passed = GameTime::time - lastStateChangeTime;
  bool isOver = passed >= curve.Length();
  if (state == States::Appearing) {
    sprite->object().SetLocalScale({1 + curve.At(passed), 1 + curve.At(passed - wobble), 1});
    if (isOver) state = States::None;
  } else if (state == States::Selecting) {
    sprite->object().SetLocalScale(Vector3(1 + jump * curve.At(passed)));
    if (isOver) state = States::Highlighting, lastStateChangeTime = GameTime::time;
  } else if (state == States::Highlighting) {
    float grey = 0.5f * std::cos(gleaming * passed) + 0.5f;
    sprite->color = {grey, grey, grey};
  }
}
