#pragma once
#include "collision/Sprite.h"
#include "engine/device/Screen.h"
#include "engine/input/Input.h"
#include "services/SaveGame.h"
#include "stage/CurrentGameData.h"
#include "support/Player.h"

/// A player who knows a stage and gets through it in one life, waiting where that is needed. Any mishap ends the test
/// and names the place.
struct PatientPlayer : Player {
  using Player::Player;
  using Condition = std::function<bool()>;

  virtual void Go(float x) {
    if (!WalkTo(x)) Fail("stuck on the way to " + std::to_string(x));
    if (CurrentGameData::Deaths() > 0) Fail("died on the way to " + std::to_string(x));
  }
  void Go(std::initializer_list<float> places) {
    for (float x : places) Go(x);
  }
  void Until(const Condition& condition, float seconds = 12) {
    if (!Wait(seconds, condition)) Fail("nothing changes");
  }
  /// Waits until a red coin has brought her its piece of a slate, and lets her go.
  void TakePiece(RedcoinCollectedSlateIds piece) {
    Until([=] { return SaveGame::HasCollectedSlateId(piece) && CanSteer(); });
  }
  void FallBelow(float y) {
    Until([=, this] { return Place().y < y; });
  }
  void RiseAbove(float y) {
    Until([=, this] { return Place().y > y; });
  }
  /// Waits until the path has been blocked and is free again, then goes.
  void GoWhen(const Condition& isFree, float x) {
    for (bool wanted : {false, true}) Until([&] { return isFree() == wanted; });
    Go(x);
  }
  /// Comes down on a head and flies up again.
  void Bounce(float x) {
    Go(x);
    float last = Place().y;
    if (!Wait(2, [&] { return Place().y > std::exchange(last, Place().y); })) Fail("nothing to bounce off");
  }

  void Touch(engine::Vector2 share, float downwards = 0) {
    engine::Vector2 screen(engine::Screen::Width(), engine::Screen::Height());
    engine::Input::FingerDown(0, share * screen);
    for (float moved = 0; moved <= downwards; moved += 0.01f) {
      Wait(1 / 60.0f);
      engine::Input::FingerMove(0, (share - engine::Vector2(0, moved)) * screen);
    }
    engine::Input::FingerUp(0);
    Wait(0.2f);
  }
  /// Takes the photo that the stage offers, and closes it.
  void TakePicture() {
    constexpr engine::Vector2 shutter(0.5f, 0.12f), later(0.3f, 0.12f);
    Touch(shutter);
    Wait(6);
    Touch(later);
  }

  /// True while nothing with that tag is in the area.
  static Condition FreeOf(std::string_view tag, engine::Vector2 middle, engine::Vector2 size) {
    return [tag = engine::Tag(tag), area = engine::Box(engine::Vector3(middle, 0), engine::Vector3(size, 50))] {
      const auto& near = Sprite::Near(Sprite::allSprites, area);
      return std::none_of(near.begin(), near.end(), [&](const Sprite* sprite) {
        return sprite->object().tag == tag && sprite->IsUsable() && sprite->Bounds().Overlaps(area);
      });
    };
  }

 protected:
  [[noreturn]] void Fail(const std::string& how) const {
    throw std::runtime_error(how + ", at " + std::to_string(Place().x) + ", " + std::to_string(Place().y));
  }
};
