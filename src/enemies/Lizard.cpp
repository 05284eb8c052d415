#include "enemies/Lizard.h"

#include "audio/AudioManager.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "services/AchievementsManager.h"

struct Lizard::States : StatesOf<States, Lizard>, ISwitchable {
  enum class ShootDirections { Up, Left, Right, TowardsMainCharacter };

  explicit States(Lizard& lizard) : StatesOf(lizard) { Start<BuriedInvisible>(); }

  void SwitchState(int iState) override {
    using enum ShootDirections;
    switch (static_cast<Commands>(iState)) {
      case Commands::Appear: return SwitchTo<Appearing>();
      case Commands::ShootTowardsPlayer: return SwitchTo<ShootingCharging>(TowardsMainCharacter);
      case Commands::ShootLeft: return SwitchTo<ShootingCharging>(Left);
      case Commands::ShootRight: return SwitchTo<ShootingCharging>(Right);
      case Commands::ShootUp: return SwitchTo<ShootingCharging>(Up);
      case Commands::Disappear: return SwitchTo<Disappearing>();
      case Commands::Invisible: return SwitchTo<BuriedInvisible>();
    }
    Logging::LogError("unexpected state");
  }
  bool CanSwitchState(int, bool) override { return true; }
  void SwitchToDying();

  /// The tongue is in its mouth.
  struct Silent : BaseState {
    void Play(const char* clip) const {
      Thing().ShowTongue(false);
      Thing().animator->PlayFrom(clip);
    }
    void SetPassable(bool isPassable) const { Thing().body->isIgnored = isPassable; }
    void end(StateType) override { SetPassable(false); }
  };

  struct BuriedInvisible : Silent {
    void begin() override {
      Play("invisible");
      SetPassable(true);
    }
  };

  struct Appearing : Silent {
    void begin() override { Play("appear"); }
  };

  struct Disappearing : Silent {
    void begin() override { Play("disappear"); }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SetPassable(true);
    }
  };

  /// The three parts of a shot.
  struct Shot : BaseState {
    void restart() override { ForgetArguments(); }

    ShootDirections direction{};

   protected:
    void Begin(ShootDirections newDirection, const std::string& clip) {
      direction = newDirection;
      Thing().animator->PlayFrom(direction == ShootDirections::Up ? clip + "Up" : clip);
    }
    void Aim() const {
      const Heroine* heroine = Heroine::Instance();
      bool isHerRight = heroine && heroine->object().Position().x > Thing().object().Position().x;
      bool looksRight = direction == ShootDirections::Right || (direction != ShootDirections::Left && isHerRight);
      if (looksRight == Thing().IsFlipped()) Thing().Flip();
    }
  };

  struct ShootingCharging : Shot {
    void begin() override { Thing().ShowTongue(false); }
    void Initialize(ShootDirections newDirection) {
      Begin(newDirection, "shootCharge");
      Aim();
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) SwitchTo<Shooting>(direction);
    }
  };

  struct Shooting : Shot {
    void Initialize(ShootDirections newDirection) {
      constexpr float upwards = 90;
      Begin(newDirection, "shoot");
      if (direction == ShootDirections::TowardsMainCharacter) Aim();
      Thing().tongue->object().SetLocalAngle(direction == ShootDirections::Up ? upwards : 0);
      Stretch(0);
      Thing().ShowTongue(true);
    }
    void update(float) override {
      constexpr float duration = 0.9f;
      Stretch(std::min(Passed() / duration, 1.0f));
      if (Passed() > duration) SwitchTo<ShootingEnding>(direction);
    }

   private:
    void Stretch(float share) const {
      constexpr float fullLength = 70, thick = 1.25f, thin = 0.6f;  // the length in pixels
      float reach = Thing().tongueShootCurve.At(share);
      Thing().SetTongueLength(reach * fullLength * Thing().tongueLength, Lerp(thick, thin, reach));
    }
  };

  struct ShootingEnding : Shot {
    void begin() override { Thing().ShowTongue(false); }
    void Initialize(ShootDirections newDirection) { Begin(newDirection, "shootEnded"); }
  };

  struct Dying : Shot {
    void begin() override {
      startLength = Thing().tonguePicture->Size().x;
      isTongueIn = isGone = false;
      Thing().body->isIgnored = Thing().tongue->isIgnored = true;
    }
    void Initialize(std::optional<ShootDirections> interrupted) {
      interrupted ? Begin(*interrupted, "pullTongue") : Thing().animator->PlayFrom("dying");
      isTongueIn = !interrupted;
    }
    void update(float) override {
      constexpr float smokeTime = 0.6f, hideTime = 0.75f;
      if (!isTongueIn) PullTongue();
      if (Passed() >= smokeTime && !std::exchange(isGone, true)) GoUpInSmoke();
      if (Passed() >= hideTime) Thing().body->SetHidden(true);
    }
    void end(StateType) override {
      Thing().body->isIgnored = Thing().tongue->isIgnored = false;
      Thing().body->SetHidden(false);
    }

   private:
    void PullTongue() {
      constexpr float duration = 0.1f, shortest = 10;
      float share = std::min(Passed() / duration, 1.0f);
      Thing().SetTongueLength(Lerp(startLength, shortest, share), 1);
      if (share < 1) return;
      isTongueIn = true;
      Thing().ShowTongue(false);
      Thing().animator->PlayFrom("dying");
    }
    void GoUpInSmoke() const {
      constexpr float disablePickupForTime = 0.4f;
      BaseEnemy& body = *Thing().body;
      FxSprite::Spawn(ExtensionMethods::GetEdgeCenter(body.Bounds(), Side::Bottom), FxSprite::Clips::LizardSmokeDying,
                      true, 3);
      if (body.IsInsideVisibleArea()) AudioManager::PlayEnemyDieAudioClip();
      if (!body.HasSpawnedPrize()) body.SpawnPrize(Thing().object().Position(), disablePickupForTime);
    }

    float startLength = 0;
    bool isTongueIn = false, isGone = false;
  };

  struct Disappeared : BaseState {
    void begin() override { SetThere(false); }
    void end(StateType) override { SetThere(true); }

   private:
    void SetThere(bool isThere) const {
      Thing().ShowTongue(false);
      Thing().body->object().SetActive(isThere);
    }
  };
};

void Lizard::States::SwitchToDying() {
  std::optional<ShootDirections> interrupted;
  if (auto* charging = As<ShootingCharging>()) interrupted = charging->direction;
  if (auto* shooting = As<Shooting>()) interrupted = shooting->direction;
  SwitchTo<Dying>(interrupted);
}

void Lizard::Describe(Fields& fields) {
  MEMBERS(fields, commandSlots, timeOffset, tongueShootCurve, tongueLength, loopToCommandSlot);
}

void Lizard::OnFirstRun() {
  body = object().Get<BaseEnemy>("body");
  tongue = object().Get<BaseEnemy>("tongue");
  animator = object().Get<SpriteAnimator>("body/sprite");
  tonguePicture = object().Get<engine::TiledSprite>("tongue/sprite");
  tongueTip = object().Get<engine::Sprite>("tongue/tip");
  zone.FindBelow(*this);
  zone.StayInPlace();
  body->SetOnMainCharacterBouncedOffMethod({this, &Lizard::OnMainCharacterBouncedOffMainSprite});
  tongue->SetOnMainCharacterBouncedOffMethod({this, &Lizard::OnMainCharacterBouncedOffTongue});
  states.Make(*this);
  InitializeStateSwitcher();
  if (!body->NeedDestroyIfChallengeModifiers()) return;
  stateSwitcher.Pause();
  states->SwitchTo<States::Disappeared>();
}

void Lizard::InitializeStateSwitcher() {
  std::vector<StateSwitcher::Slot> slots = MakeSlots(commandSlots);
  constexpr int left = static_cast<int>(Commands::ShootLeft), right = static_cast<int>(Commands::ShootRight);
  for (StateSwitcher::Slot& slot : slots)
    if (isMirrored && (slot.iState == left || slot.iState == right)) slot.iState = left + right - slot.iState;
  stateSwitcher.Initialize(*states, std::move(slots), timeOffset, loopToCommandSlot, true, true);
  if (!zone) return;
  stateSwitcher.Reset(0);
  stateSwitcher.Pause();
}

void Lizard::OnLateStep() {
  if (zone.Take()) StartOnTrigger();
  stateSwitcher.Update();
  states->Update();
  if (!std::exchange(isSettled, true)) Settle();
  if (seat.IsRiding()) object().SetPosition(seat.Place());
  zone.StayInPlace();
  tonguePicture->color = tongueTip->color = animator->ShownOn().color;
}

void Lizard::StartOnTrigger() {
  if (body->NeedDestroyIfChallengeModifiers() || states->Is<States::Dying>()) return;
  if (commandSlots.size() > 1) return stateSwitcher.Reset(1);
  Logging::LogError(object().name + ": a lizard with a zone needs two commands, one before and one after it");
  stateSwitcher.Reset(0);
}

void Lizard::Settle() {
  Side down = Side::FromAngle(object().Angle()).Inverted();
  Vector3 place = object().Position();
  if (auto ground = seat.Find(body->Bounds(), down, place, Sprite::solidSpritesExceptEnemyAndShot);
      ground && !ground->sprite)
    object().SetPosition(place + down.ToVector(ground->distance));
}

void Lizard::Flip() {
  Vector3 scale = object().LocalScale();
  object().SetLocalScale({-scale.x, scale.y, scale.z});
}

// The tongue

void Lizard::ShowTongue(bool isShown) {
  tongue->object().SetActive(isShown);
  if (isShown) tongue->ResetCollisionBoundsAfterMoving();
}

void Lizard::SetTongueLength(float pixels, float width) {
  tonguePicture->SetSize({pixels, tonguePicture->Size().y});
  tonguePicture->object().SetLocalScale({1, width, 1});
  tongueTip->object().SetLocalPosition({tonguePicture->Size().x * engine::unitsPerPixel, 0, 0});
}

// The heroine

void Lizard::OnMainCharacterBouncedOffMainSprite(Sprite&) {
  constexpr float flashTime = 0.1f;
  if (states->Is<States::Dying>()) {
    body->FlashToWhiteFor(flashTime, Sprite::FlashEffects::None);
    return AudioManager::PlayMainCharacterBounceOffEnemyAudioClip();
  }
  stateSwitcher.Pause();
  states->SwitchToDying();
  AudioManager::PlayMainCharacterBounceOffEnemyDieAudioClip();
}

void Lizard::OnMainCharacterBouncedOffTongue(Sprite&) { Achievements::AchievementsManager::BouncedOffLizardTongue(); }

void Lizard::BeginAnew() {
  if (!isUsedInGeneratedLevel) stateSwitcher.Reset(0);
  zone.Arm();
  if (zone) stateSwitcher.Pause();
  body->CancelFlashToWhiteFor();
  tongue->CancelFlashToWhiteFor();
}

void Lizard::OnPlaceChunk(const ChunkPlacement& chunk) {
  isMirrored = chunk.flip;
  isUsedInGeneratedLevel = true;
  if (isMirrored) ExtensionMethods::MirrorLocalX(*object().Child("tongue"));  // changes sides with its look
}
