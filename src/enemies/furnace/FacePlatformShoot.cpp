#include "enemies/furnace/FacePlatformShoot.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "camera/ActionArea.h"
#include "camera/Bump.h"
#include "collision/Collision.h"
#include "effects/FxSprite.h"
#include "enemies/furnace/FireShots.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

struct FacePlatformShoot::States : StatesOf<States, FacePlatformShoot> {
  explicit States(FacePlatformShoot& face) : StatesOf(face) { Start<Appearing>(); }

  struct Appearing : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("appear"); }
    void update(float) override {
      if (!Thing().spriteAnimator->IsPlaying("appear")) SwitchTo<Idling>();
    }
  };

  struct Idling : BaseState {
    void begin() override {
      FacePlatformShoot& face = Thing();
      face.spriteAnimator->Play("idle");
      face.glow.Show(0);
      if (face.shootFrequency > 0)
        nextShootTime = GameTime::time + 1 / face.shootFrequency + Random::Value() * face.shootFrequencyRandomness;
    }
    void update(float) override {
      if (Thing().NeedsFlip()) return SwitchTo<Rotating>();
      if (Thing().shootFrequency > 0 && GameTime::time >= nextShootTime) return SwitchTo<Charging>();
      if (Thing().IsMainCharacterStanding()) SwitchTo<Shaking>();
    }

   private:
    float nextShootTime = 0;
  };

  /// Has its mouth open, which it shuts first when she wakes it or has passed it.
  struct Busy : BaseState {
    void begin() override { isClosing = false; }
    void update(float) override {
      FacePlatformShoot& face = Thing();
      if (!isClosing && face.IsInterrupted()) {
        isClosing = true;
        isStoodOn = face.IsMainCharacterStanding();
        face.spriteAnimator->PlayFrom("close");
        face.glow.Show(0);
      }
      if (!isClosing) return GoOn();
      if (!face.spriteAnimator->IsPlaying("close")) isStoodOn ? SwitchTo<Shaking>() : SwitchTo<Rotating>();
    }
    virtual void GoOn() = 0;

   private:
    bool isClosing = false, isStoodOn = false;
  };

  struct Charging : Busy {
    void begin() override {
      Busy::begin();
      Thing().spriteAnimator->PlayFrom("charge");
    }
    void GoOn() override {
      constexpr float chargeTime = 0.8f;
      Thing().glow.Show(std::min(1.0f, Passed() / chargeTime));
      if (Passed() > chargeTime) SwitchTo<Shooting>();
    }
  };

  struct Shooting : Busy {
    void begin() override {
      Busy::begin();
      Thing().spriteAnimator->PlayFrom("shoot");
      Thing().glow.Show(1);
      Thing().Shoot();
    }
    void GoOn() override {
      if (!Thing().spriteAnimator->IsPlaying("shoot")) SwitchTo<Closing>();
    }
  };

  struct Closing : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("close"); }
    void update(float) override {
      Thing().glow.Show(1 - Thing().spriteAnimator->Share());
      if (!Thing().spriteAnimator->IsPlaying("close")) SwitchTo<Idling>();
    }
  };

  struct Rotating : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("rotate"); }
    void update(float) override {
      if (Thing().spriteAnimator->IsPlaying("rotate")) return;
      Thing().Flip();
      SwitchTo<Idling>();
    }
  };

  struct Shaking : BaseState {
    void begin() override {
      AudioManager::PlayFacePlatformShootWakeUpAudioClip(Thing().FindProximityVolume());
      Thing().spriteAnimator->PlayFrom("shake");
      Thing().ShowDust();
    }
    void update(float) override {
      constexpr float shakeTime = 0.15f;
      if (Passed() > shakeTime) SwitchTo<Rising>();
    }
  };

  struct Rising : BaseState {
    void begin() override { Thing().spriteAnimator->PlayFrom("rise"); }
    void update(float deltaTime) override {
      constexpr float speed = 2.4f;
      FacePlatformShoot& face = Thing();
      if (face.IsUsedInGeneratedLevel()) face.info.canSquashMainCharacter = face.IsMainCharacterStanding();
      face.Rise(face.riseVelocityCurve.At(Passed()) * face.riseVelocityScale * deltaTime * speed);
    }
    void end(StateType) override {
      if (Thing().IsUsedInGeneratedLevel()) Thing().info.canSquashMainCharacter = true;
      riseTime = Passed();
    }
    float riseTime = 0;
  };

  struct Dropping : BaseState {
    /// The clip of the drop undoes that of the rise, from as far as the rise had got.
    void begin() override {
      SpriteAnimator& animator = *Thing().spriteAnimator;
      engine::ClipRef rise = animator.Find("rise");
      float length = rise->Length();
      animator.PlayFrom("drop", length - std::min(Machine().stateMachine.Find<Rising>()->riseTime, length));
    }
    void update(float deltaTime) override {
      constexpr float speed = 5;
      FacePlatformShoot& face = Thing();
      float height = face.object().Position().y - face.startPosition.y;
      face.originPosition.y -= face.dropVelocityCurve.At(height) * speed * face.dropVelocityScale * deltaTime;
      if (face.originPosition.y > face.startPosition.y) return;
      face.originPosition.y = face.startPosition.y;
      SwitchTo<Idling>();
    }
  };
};

void FacePlatformShoot::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  MEMBERS(fields, startFacingLeft, faceTowardsMainCharacter, riseVelocityCurve, dropVelocityCurve, riseVelocityScale,
          dropVelocityScale, rank0VelocityScale, rank1VelocityScale, rank2VelocityScale, collideAgainstCeiling,
          shootFrequency, shootFrequencyRandomness, shotNotifyWhenMovedOption);
}

void FacePlatformShoot::OnFirstRun() {
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  glow.Find(*this);
  startPosition = originPosition = object().Position();
  turnPoint = object().Child("turnPoint")->Position().x;
  floatTimeOffset = Random::Range(0.0f, 10.0f);
  floatTimeScale = Random::Range(0.9f, 1.1f);
  if (startFacingLeft) Flip();
  if (!Collision::CollideAgainstSprites(collideAgainstCeiling)) BakeCeiling();
  states.Make(*this);
}

void FacePlatformShoot::OnLateStep() {
  constexpr float bobbing = 0.05f;
  states->Update();
  float up = std::sin(GameTime::time * floatTimeScale + floatTimeOffset) * bobbing;
  object().SetPosition(originPosition + Vector3(0, up, 0));
  BaseEnemy::OnLateStep();
}

void FacePlatformShoot::SetOnCollideAgainstSpriteMethod(Callback<void(Sprite&)> method) {
  if (onCollideAgainstSpriteMethod) return Logging::LogError("method already set");
  onCollideAgainstSpriteMethod = std::move(method);
}

// Where it looks

void FacePlatformShoot::Flip() {
  Vector3 scale = object().LocalScale();
  object().SetLocalScale({-scale.x, scale.y, scale.z});
}

bool FacePlatformShoot::NeedsFlip() const {
  const Heroine* heroine = Heroine::Instance();
  if (!faceTowardsMainCharacter || !heroine || heroine->IsDyingOrAppearing()) return false;
  return (heroine->object().Position().x > turnPoint) == IsFlipped();
}

void FacePlatformShoot::Shoot() const {
  AudioManager::PlayFacePlatformShootShootAudioClip(FindProximityVolume());
  FireShot::Spawn(object().Child("mouth")->Position(), IsFlipped() ? -1 : 1, shotNotifyWhenMovedOption);
}

float FacePlatformShoot::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.3f, 2.45f); }

// Up to the ceiling

void FacePlatformShoot::BakeCeiling() {
  constexpr float withoutCeiling = 5;
  Collision::Obstacle ceiling;
  bool isFound =
      Collision::FindObstacle(Bounds(), Collision::SearchForSolid(Side::Top, -1, collideAgainstCeiling), ceiling);
  if (!isFound && collideAgainstCeiling != Collision::CollideAgainst::Nothing)
    Logging::LogError(object().name + " couldn't find ceiling to bump into");
  bakedCeilingHeight = startPosition.y + (isFound ? ceiling.distance : withoutCeiling);
}

void FacePlatformShoot::Rise(float distance) {
  constexpr float gap = 0.5f;
  if (bakedCeilingHeight) {
    originPosition.y = std::min(originPosition.y + distance, *bakedCeilingHeight);
    if (originPosition.y == *bakedCeilingHeight) Smash(nullptr);
    return;
  }
  Collision::Obstacle ceiling;
  auto search = Collision::SearchForSolid(Side::Top, std::abs(distance), collideAgainstCeiling);
  bool isFound = Collision::FindObstacle(Bounds(), search, ceiling);
  originPosition.y += isFound ? std::min(ceiling.distance - gap, distance) : distance;
  if (isFound) Smash(ceiling.sprite);
}

void FacePlatformShoot::Smash(Sprite* hit) {
  constexpr float bump = 0.5f, aside = 0.45f, below = 0.4f;
  Bump* camera = Bump::OfMainCamera();
  if (camera && IsInsideVisibleArea()) camera->AddBump(0, bump);
  AudioManager::PlayFacePlatformShootSmashAudioClip(FindProximityVolume());
  for (bool isRight : {true, false})
    FxSprite::Spawn({object().Position().x + (isRight ? aside : -aside), Bounds().Max().y - below, 0},
                    FxSprite::Clips::FacePlatformShootHitDust, isRight, -5);
  if (hit && onCollideAgainstSpriteMethod) onCollideAgainstSpriteMethod(*hit);
  states->SwitchTo<States::Dropping>();
}

void FacePlatformShoot::ShowDust() const {
  for (Object* part : object().Children())
    if (part->name.find("dust") != std::string::npos) part->Require<SpriteAnimator>().PlayFrom("dust1");
}

// Lives and places

void FacePlatformShoot::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel() || !states) return;
  BaseEnemy::OnMainCharacterSpawn();
  if (states->Is<States::Idling>() && startFacingLeft == IsFlipped()) return;
  states->SwitchTo<States::Appearing>();
  originPosition.y = startPosition.y;
}

void FacePlatformShoot::OnPlaceChunk(const ChunkPlacement& chunk) {
  BaseEnemy::OnPlaceChunk(chunk);
  if (chunk.flip) {
    startFacingLeft = !startFacingLeft;
    // Put back: they change sides with its look.
    for (Object* part : object().Children()) ExtensionMethods::MirrorLocalX(*part);
  }
  float scale =
      LevelGeneration::RankFactor(chunk.difficultyRank, rank0VelocityScale, rank1VelocityScale, rank2VelocityScale);
  riseVelocityScale *= scale;
  dropVelocityScale *= scale;
}

bool FacePlatformShoot::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order0) {
    auto search = Collision::SearchForSolid(Side::Top, -1, Collision::CollideAgainst::Tiles);
    Collision::Obstacle ceiling;
    auto* element = object().GetAbove<ActionAreaElement>();
    if (!Collision::FindObstacle(Bounds(), search, ceiling))
      Logging::LogError(object().name + " couldn't find tile ceiling to calculate action area");
    else if (element)  // it is awake while any part of its path is near
      element->OverrideBounds(
          {object().Position() + Vector3(0, ceiling.distance / 2, 0), {Bounds().Size().x, ceiling.distance, 0}});
  }
  return BaseEnemy::OnPlaceSectionChunks(section);
}
