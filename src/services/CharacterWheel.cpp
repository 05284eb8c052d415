#include "services/CharacterWheel.h"

#include "engine/input/Input.h"
#include "heroine/RecordedGames.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

namespace Input = engine::Input;

/// Where a finger comes down, nothing has turned yet.
static float Way() { return Input::WentDown(Input::Button::Primary) ? 0 : Input::Axis("Mouse X"); }

/// A finger that drags turns the wheel, one that taps chooses.
bool CharacterWheel::HasPressed() const {
  constexpr float still = 0.5f;  // ten pixels
  return (Input::WentUp(Input::Button::Primary) && dragged < still) || Input::KeyWentDown(engine::Key::Space);
}

struct CharacterWheel::States : StatesOf<States, CharacterWheel> {
  explicit States(CharacterWheel& wheel) : StatesOf(wheel) { Start<Rotating>(); }

  struct Rotating : BaseState {
    void begin() override { Thing().ShowIcons(false); }
    void update(float) override {
      constexpr float turn = 0.1f, blinking = 3;
      angle += turn * Way();
      Thing().Turn(angle);
      const std::string& chosen = Characters()[GetSelectedCharacter(angle)];
      if (Thing().HasPressed()) {
        if (chosen == "end") return SwitchTo<Confirming>();
        Thing().Type(chosen);
      }
      bool isShown = chosen != "del" && chosen != "end" && static_cast<int>(GameTime::time * blinking) % 2 == 0;
      Thing().emailText->Set(Thing().address + (isShown ? chosen : " "));
    }
    float angle = 0;
  };

  struct Confirming : BaseState {
    void begin() override {
      way = 0;
      Thing().ShowIcons(true);
      Thing().emailText->Set(Thing().address + " ?");
    }
    void update(float) override {
      constexpr float pace = 0.07f;
      bool before = IsConfirmSelected();
      way += pace * Way();
      if (IsConfirmSelected() != before) Thing().ShowIcons(true, IsConfirmSelected());
      if (!Thing().HasPressed()) return;
      if (!IsConfirmSelected()) return SwitchTo<Rotating>();
      if (Thing().Write()) Thing().address.clear();
      RecordedGames::PlayNextRecordedGame();
      SwitchTo<Rotating>();
    }
    bool IsConfirmSelected() const { return std::lround(way) % 2 == 0; }
    float way = 0;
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

void CharacterWheel::OnCreate() {
  GameTime::Start();
  for (const std::string& character : Characters()) {
    auto& letter = engine::Scenes::New(character, {}, &object())->Add<engine::Text>();
    letter.size = 8;
    letter.Set(character);
    letters.emplace_back(&letter);
  }
  states.Make(*this);
}

void CharacterWheel::OnStep() {
  constexpr float patience = 18;
  GameTime::Update();  // there is no main loop here
  dragged = Input::WentDown(Input::Button::Primary) ? 0 : dragged + std::abs(Way());
  if (Way() != 0 || HasPressed()) lastTimeUserActive = GameTime::time;
  if (GameTime::time - lastTimeUserActive > patience) RecordedGames::PlayNextRecordedGame();
  states->Update();
  float grown = 1 + iconAppearingCurve.At(GameTime::time - iconsShownTime);
  for (engine::Sprite* icon : {&*confirmIcon, &*cancelIcon})
    icon->object().SetLocalScale(Vector3(icon->color == Color::white ? grown : 1));
}

/// Seen from the side: the chosen letter stands in front, large and low, those behind are small and dark.
void CharacterWheel::Turn(float angle) {
  constexpr float radius = 7, tilt = 0.16f, nearest = 1.8f;
  size_t chosen = GetSelectedCharacter(angle);
  for (size_t i = 0; i < letters.size(); ++i) {
    float turn = (static_cast<float>(i) - angle) / static_cast<float>(letters.size()) * 2 * engine::pi;
    float depth = std::cos(turn);  // 1 in front
    engine::Text& letter = *letters[i];
    letter.object().SetLocalPosition({radius * std::sin(turn), -radius * tilt * depth, 0});
    letter.object().SetLocalScale(Vector3(i == chosen ? nearest : Lerp(0.6f, 1.1f, depth * 0.5f + 0.5f)));
    letter.color = Color::white.WithAlpha(Lerp(0.15f, 1, depth * 0.5f + 0.5f));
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

/// An empty line tells nobody anything, and an address that could not be kept is asked for again.
bool CharacterWheel::Write() const {
  if (address.empty() || engine::Files::Append(engine::Files::ApplicationFolder() / "emails.txt", address + "\n"))
    return true;
  Logging::LogError("could not write emails.txt");
  return false;
}

void CharacterWheel::ShowIcons(bool isConfirming, bool isConfirmSelected) {
  iconsShownTime = GameTime::time;
  for (auto [icon, isSelected] : {std::pair(&*confirmIcon, isConfirmSelected), {&*cancelIcon, !isConfirmSelected}}) {
    icon->visible = isConfirming;
    icon->color = isSelected ? Color::white : Color(0.35f, 0.4f, 0.6f);
  }
}
