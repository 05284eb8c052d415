#include "stage/SaveTotem.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "camera/Bump.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "kit/Instances.h"

namespace {
constexpr float above = 0.05f;  // its ground
}

struct SaveTotem::States : StatesOf<States, SaveTotem> {
  explicit States(SaveTotem& totem) : StatesOf(totem) { Start<Idle>(); }

  float FindVolume() const { return ProximityVolume(mainObject.object().Position(), 0, 12); }

  struct Idle : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("idle"); }
    void update(float) override {
      SaveTotem& totem = Thing();
      if (!totem.sprite->IsMainCharacterStanding() && !totem.IsFlownOver() && !totem.IsRunOver()) return;
      SwitchTo<Sinking>();
      MainCharacterMove::Instance()->SaveRespawnPosition(totem);
      ResetExcept(totem);
      totem.hasBeenActivated = true;
    }
  };

  struct Sinking : BaseState {
    void begin() override {
      Thing().spriteAnimator->PlayFrom("sink");
      if (float volume = Machine().FindVolume(); volume >= 0) AudioManager::PlaySaveTotemActivateAudioClip(volume);
      Haptics::Vibrate(HapticsPattern::WarningNotification);
      hasBumped = false;
    }
    void update(float) override {
      constexpr float bumpTime = 1.53f;
      SaveTotem& totem = Thing();
      AudioManager::SetProximityVolumeSaveTotemActivateAudioClip(Machine().FindVolume());
      if (!hasBumped && totem.spriteAnimator->Seconds() >= bumpTime) {
        hasBumped = true;
        Bump* bump = Bump::OfMainCamera();
        if (bump && totem.sprite->IsInsideVisibleArea() && GameTime::timeScale != 0) bump->AddBump(0, 0.35f);
      }
      if (!totem.spriteAnimator->IsPlaying()) SwitchTo<Sunk>();
    }
    bool hasBumped = false;
  };

  struct Sunk : BaseState {
    void begin() override {
      Thing().spriteAnimator->PlayFrom("sunk");
      Shine(true);
    }
    void update(float) override { AudioManager::SetProximityVolumeSaveTotemActivateAudioClip(Machine().FindVolume()); }
    void end(StateType) override { Shine(false); }

    void Shine(bool shines) {
      if (Object* light = Thing().object().Child("light")) light->SetActive(shines);
    }
  };
};

void SaveTotem::OnCreate() {
  sprite = &object().Require<Sprite>();
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  states.Make(*this);
}

// On a dragonfly's back she need not land. A quick one may be past it within a frame.
bool SaveTotem::IsFlownOver() const {
  constexpr float highest = 4.5f;
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine || !heroine->IsFlyingBehaviour() || heroine->IsDyingOrAppearing()) return false;
  Box box = sprite->Bounds();
  Vector3 toHer = heroine->object().Position() - box.center;
  float reach = box.extents.x + std::abs(heroine->FloorLastDisplacement());
  return std::abs(toHer.x) < reach && toHer.y > 0 && toHer.y < highest;
}

/// A single long frame may take her from one side to the other.
bool SaveTotem::IsRunOver() {
  constexpr float longestStep = 2, underHerFeet = 0.2f;  // units
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine) return false;
  Box she = heroine->MakeBounds(), box = sprite->Bounds();
  Vector3 feet = she.center - Vector3(0, she.extents.y, 0), from = std::exchange(herFeet, feet), step = feet - from;
  bool isAcross = (from.x < box.center.x) != (feet.x < box.center.x);
  if (!isAcross || std::abs(step.x) > longestStep || heroine->IsDyingOrAppearing()) return false;
  float height = from.y + step.y * (box.center.x - from.x) / step.x;
  return from.y >= box.Max().y && height < box.Max().y + underHerFeet;
}

SaveTotem* SaveTotem::GetHasBeenActivated() {
  return instancesOf<SaveTotem>.FindFirst(std::mem_fn(&SaveTotem::HasBeenActivated));
}

void SaveTotem::ResetExcept(const SaveTotem& activated) {
  instancesOf<SaveTotem>.ForEach([&](SaveTotem& totem) {
    if (&totem != &activated) totem.states->SwitchTo<States::Idle>();
  });
}

void SaveTotem::OnLateStep() {
  states->Update();
  if (!std::exchange(hasSettled, true)) SettleOnGround();
  if (seat.IsRiding()) object().SetPosition(seat.Place() + Vector3(0, above, 0));
}

void SaveTotem::SettleOnGround() {
  auto ground = seat.Find(sprite->Bounds(), Side::Bottom, object().Position());
  if (ground && !ground->sprite) object().SetPosition(object().Position() + Vector3(0, above - ground->distance, 0));
}
