#include "stage/SaveTotem.h"

#include "audio/AudioManager.h"
#include "camera/Bump.h"
#include "collision/Collision.h"
#include "collision/TileMaps.h"
#include "heroine/MainCharacterMove.h"
#include "heroine/ProximityVolume.h"
#include "kit/ExtensionMethods.h"
#include "kit/Haptics.h"
#include "kit/StateMachine.h"
#include "scenery/Parallax.h"

Instances<SaveTotem> SaveTotem::saveTotems;

struct SaveTotem::States : StatesOf<States, SaveTotem> {
  explicit States(SaveTotem& totem) : StatesOf(totem) { Start<Idle>(); }

  void Play(const char* clip) { mainObject.spriteAnimator->PlayFrom(mainObject.spriteAnimator->Find(clip)); }

  float FindVolume() const { return ProximityVolume(mainObject.object().Position(), 0, 12); }

  struct Idle : BaseState {
    void begin() override { Owner().Play("idle"); }
    void update(float) override {
      SaveTotem& totem = Owner().mainObject;
      if (!totem.sprite->IsMainCharacterStanding()) return;
      Owner().SwitchTo<Sinking>();
      MainCharacterMove::Instance()->SaveRespawnPosition(totem);
      Parallax2::Save();
      ResetExcept(totem);
      totem.hasBeenActivated = true;
    }
  };

  struct Sinking : BaseState {
    void begin() override {
      Owner().Play("sink");
      if (float volume = Owner().FindVolume(); volume >= 0) AudioManager::PlaySaveTotemActivateAudioClip(volume);
      Haptics::Vibrate(HapticsPattern::WarningNotification);
      hasBumped = false;
    }
    void update(float) override {
      constexpr float bumpTime = 1.53f;
      SaveTotem& totem = Owner().mainObject;
      AudioManager::SetProximityVolumeSaveTotemActivateAudioClip(Owner().FindVolume());
      if (!hasBumped && totem.spriteAnimator->Seconds() >= bumpTime) {
        hasBumped = true;
        Bump* bump = Bump::OfMainCamera();
        if (bump && totem.sprite->IsInsideVisibleArea() && GameTime::timeScale != 0) bump->AddBump(0, 0.35f);
      }
      if (!totem.spriteAnimator->IsPlaying()) Owner().SwitchTo<Sunk>();
    }
    bool hasBumped = false;
  };

  struct Sunk : BaseState {
    void begin() override { Owner().Play("sunk"); }
    void update(float) override { AudioManager::SetProximityVolumeSaveTotemActivateAudioClip(Owner().FindVolume()); }
  };
};

SaveTotem::SaveTotem() = default;
SaveTotem::~SaveTotem() = default;

void SaveTotem::OnCreate() {
  sprite = &object().Require<Sprite>();
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  states = std::make_unique<States>(*this);
  saveTotems.Add(*this);
}

void SaveTotem::ResetExcept(const SaveTotem& activated) {
  saveTotems.ForEach([&](SaveTotem& totem) {
    if (&totem != &activated) totem.states->SwitchTo<States::Idle>();
  });
}

void SaveTotem::OnLateStep() {
  states->Update();
  if (!std::exchange(hasSettled, true)) SettleOnGround();
  if (!stuckToSprite) return;
  constexpr float above = 0.05f;
  object().SetPosition(ExtensionMethods::GetWorldPositionFromEdgeNormalizedCoordinate(
                           stuckToSprite->Bounds(), stuckToSpriteSideCoordinate, Side::Top, true) +
                       Vector3(0, above, 0));
}

void SaveTotem::SettleOnGround() {
  Collision::ObstacleSearch search;
  search.searchDirection = Side::Bottom;
  search.tileMaps = &TileMaps::AllTileMaps();
  search.sprites = &Sprite::solidSprites;
  search.searchPriority = Collision::SearchPriority::PreferCanSquashMainCharacter;
  search.considerPartiallySolidToBeSolid = true;
  Collision::Obstacle ground;
  if (!Collision::FindObstacle(sprite->Bounds(), search, ground)) return;
  if (ground.sprite) {
    stuckToSprite = ground.sprite;
    stuckToSpriteSideCoordinate =
        ExtensionMethods::GetEdgeNormalizedCoordinate(ground.sprite->Bounds(), Side::Top, object().Position(), true);
  } else {
    object().SetPosition(object().Position() + Vector3(0, 0.05f - ground.distance, 0));
  }
}
