#include "enemies/Vase.h"

#include "audio/AudioManager.h"
#include "collision/SpriteStates.h"
#include "effects/FxSprite.h"
#include "heroine/Heroine.h"
#include "pickups/TriggerPickup.h"
#include "services/AchievementsManager.h"
#include "stage/ActionArea.h"

struct Vase::States : StatesOf<States, Vase> {
  explicit States(Vase& vase) : StatesOf(vase) {
    vase.triggerBehaviour == TriggerBehaviours::IgnoreTrigger ? Start<Idle>() : Start<Disappeared>();
  }

  struct Idle : BaseState {
    void begin() override {
      Vase& vase = Thing();
      vase.flightStart = vase.keepSync ? 0 : GameTime::time;
      vase.lastShare = 0;
      if (vase.moveBehaviour == MoveBehaviours::Standing) return vase.animator->PlayFrom("idle");
      const engine::ClipRef fly = vase.animator->Find("fly");  // no two of them in step
      if (!fly) return;
      float length = static_cast<float>(fly->frames.size()) / fly->rate;
      vase.animator->PlayFrom(fly, Random::Range(0.0f, length), fly->rate + Random::Range(-1.0f, 1.0f));
    }
    void update(float) override {
      if (Thing().tileTrack) Thing().FollowTrack();
    }
  };

  struct Dying : Passable<BaseState> {
    void begin() override {
      constexpr float disablePickupForTime = 0.4f;
      Vase& vase = Thing();
      Passable::begin();
      vase.animator->PlayFrom("break");
      if (vase.IsInsideVisibleArea()) AudioManager::PlayVaseSmashAudioClip();
      const Heroine* heroine = Heroine::Instance();
      if (!vase.HasSpawnedPrize() && heroine && !heroine->IsDying())
        vase.SpawnPrize(vase.object().Position(), disablePickupForTime);
      if (vase.nextAppearVase && !std::exchange(vase.hasAppearedNextVase, true)) vase.nextAppearVase->Respawn();
      Achievements::AchievementsManager::PotSmashed();
    }
    void update(float) override {
      constexpr float hideTime = 0.65f;
      if (Passed() >= hideTime) SwitchTo<Disappeared>();
    }
  };

  struct Disappeared : Absent<BaseState> {};
};

void Vase::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  path.Describe(fields);
  fields("moveBehaviour", moveBehaviour)("triggerBehaviour", triggerBehaviour)(
      "reappearOnMainCharacterRespawn", reappearOnMainCharacterRespawn)("nextAppearVase", nextAppearVase);
  fields("pathTraversalCurve", pathTraversalCurve)("tileTrackPathTimeOffset", tileTrackPathTimeOffset)(
      "tileTrackMoveVelocity", tileTrackMoveVelocity)("keepSync", keepSync);
}

void Vase::OnCreate() {
  BaseEnemy::OnCreate();
  animator = object().Get<SpriteAnimator>("sprite");
  if (Object* zone = object().Sibling("trigger")) triggerZone = zone->Get<TriggerPickup>();
  placement.Remember(path);
  if (IsUsedInGeneratedLevel()) return;  // its floor is not laid out yet
  if (moveBehaviour == MoveBehaviours::Flying) tileTrack = path.Build();
  states.Make(*this);
}

void Vase::SwitchOffUnusedTrigger() {
  if (triggerZone && triggerBehaviour != TriggerBehaviours::AppearOnTrigger) triggerZone->SwitchOff();
}

void Vase::OnLateStep() {
  if (!states) return;
  if (triggerZone && triggerZone->HasBeenPickedUp() && !std::exchange(hasTriggered, true) &&
      triggerBehaviour == TriggerBehaviours::AppearOnTrigger)
    Respawn();
  states->Update();
  if (moveBehaviour == MoveBehaviours::Standing) Settle();
  BaseEnemy::OnLateStep();
}

void Vase::Settle() {
  constexpr float above = 0.35f;  // the edge of what it rides on
  Side up = Side::FromAngle(object().Angle());
  if (!std::exchange(isSettled, true)) {
    auto ground = seat.Find(Bounds(), up.Inverted(), object().Position(), solidSpritesExceptEnemyAndShot);
    if (ground && !ground->sprite) object().SetPosition(object().Position() + up.Inverted().ToVector(ground->distance));
    ResetCollisionBoundsAfterMoving();
  }
  if (seat.IsRiding()) object().SetPosition(seat.Place() + Vector3(0, above, 0));
}

// Flight

Vector3 Vase::PlaceOnTrack(float& share) const {
  constexpr float pace = 1.4f;
  float way = tileTrackMoveVelocity * (tileTrackPathTimeOffset + GameTime::time - flightStart);
  share = engine::Repeat(way / tileTrack->Length() * pace, 1);
  return path.EvaluatePositionAtTileTrack(*tileTrack, pathTraversalCurve.At(share));
}

void Vase::FollowTrack() {
  float share;
  Vector3 place = PlaceOnTrack(share);
  if (share < std::exchange(lastShare, share) && !tileTrack->IsLooping()) {  // it jumps back to its start
    FxSprite::Spawn(object().Position(), FxSprite::Clips::PickupDisappear, true, 3);
    FxSprite::Spawn(place, FxSprite::Clips::PickupAppear, true, 3);
  }
  object().SetPosition(place);
}

// Life

void Vase::OnMainCharacterBouncedOff() {
  if (!CheckActive()) return;
  BaseEnemy::OnMainCharacterBouncedOff();
  states->SwitchTo<States::Dying>();
}

bool Vase::IsBroken() const { return !states->Is<States::Idle>(); }

void Vase::Respawn() {
  if (!states) return;
  states->SwitchTo<States::Idle>();
  if (tileTrack) FollowTrack();
  ResetCollisionBoundsAfterMoving();
  ShowAppearingSmoke();
}

void Vase::Hide() {
  if (IsBroken()) return;
  states->SwitchTo<States::Disappeared>();
  ShowAppearingSmoke();
}

void Vase::ShowAppearingSmoke() const {
  constexpr float below = 0.2f;
  FxSprite::Spawn(object().Position() - Vector3(0, below, 0), FxSprite::Clips::LizardSmokeDying, true, 1);
}

void Vase::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel() || !states) return;
  bool ignoresTrigger = triggerBehaviour == TriggerBehaviours::IgnoreTrigger;
  if (!ignoresTrigger) Hide();
  if (!reappearOnMainCharacterRespawn && triggerBehaviour != TriggerBehaviours::TriggeredExternally) return;
  if (ignoresTrigger && !IsBroken()) return;
  hasTriggered = hasAppearedNextVase = false;
  if (ignoresTrigger) return Respawn();
  if (triggerZone && triggerBehaviour == TriggerBehaviours::AppearOnTrigger) triggerZone->ResetHasBeenPickedUp();
}

// On generated floors

void Vase::OnPlaceChunk(const ChunkPlacement& chunk) {
  BaseEnemy::OnPlaceChunk(chunk);
  placement.OnPlaceChunk(chunk, path);
  if (!chunk.flip) return;
  for (Object* mirrored : {&object(), triggerZone ? &triggerZone->object() : nullptr})
    if (mirrored) {
      Vector3 place = mirrored->LocalPosition();
      mirrored->SetLocalPosition({-place.x, place.y, place.z});
    }
}

bool Vase::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order0) {
    if (Object* parent = object().Parent(); parent && positionNeedLocalFlip) {
      Vector3 place = parent->LocalPosition();
      parent->SetLocalPosition({-place.x, place.y, 0});
    }
    SwitchOffUnusedTrigger();
    if (path.tileTrackTileMap) {
      if (!placement.OnPlaceSection(section, path)) return false;
      tileTrack = path.Build();
      object().SetPosition(tileTrack->EvaluateAtDistance(0));
      if (auto* element = object().GetAbove<ActionAreaElement>()) element->RecalculateBounds();
    }
    ResetCollisionBoundsAfterMoving();
    states.Make(*this);
  }
  return BaseEnemy::OnPlaceSectionChunks(section);
}
