#include "objects/SpikyPillar.h"

#include "audio/AudioManager.h"
#include "audio/ProximityVolume.h"
#include "camera/ActionArea.h"
#include "camera/Bump.h"
#include "collision/TileCollision.h"
#include "collision/TileMaps.h"
#include "effects/FxSprite.h"
#include "engine/maths/Random.h"
#include "kit/CyclePlace.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

using Random::Range;

void SpikyPillar::Describe(Fields& fields) {
  MEMBERS(fields, behaviour, startContracted, timeOffset, idleTime, warnTime, warnDistance, restDistance,
          expandVelocity, contractVelocity, expandTime2, contractTime2, hitTime, pushIntoWall);
  MEMBERS(fields, timeScaleDownWithDifficultyRankFactor, warnPositionCurve, expandPositionCurve, contractPositionCurve);
  fields.Operation("ChallengeRoomActivate", &SpikyPillar::ChallengeRoomActivate);
}

void SpikyPillar::OnCreate() {
  body = object().Get<GenericSprite>("body");
  bodyPicture = object().Get<engine::TiledSprite>("body/sprite");
  cap = object().Get<GenericSprite>("cap");
  capPicture = object().Get<engine::ClippedSprite>("cap/sprite");
  shadow = object().Get<engine::Sprite>("shadow");
  wallLamp = object().Get<SpriteAnimator>("wall");
  zone.FindBelow(*this);
  wallLamp->object().SetRotation(engine::unturned);
}

void SpikyPillar::OnFirstRun() {
  if (pushIntoWall) PushIntoWall();
  InitExpandDistance();
  MakeTeethHurt();
  if (warnTime == 0) warnDistance = restDistance;
  bool startsOut = behaviour != Behaviours::Continuous && !startContracted;
  Enter(startsOut ? Phases::Hitting : Phases::Idling);
  ShowLength(1);
  body->ResetCollisionBoundsAfterMoving();
  cap->ResetCollisionBoundsAfterMoving();
}

void SpikyPillar::OnLateStep() {
  if (wall.IsRiding()) object().SetPosition(wall.Place());
  auto lengths = PhaseLengths();
  if (behaviour == Behaviours::Continuous) {
    CyclePlace now = CyclePlace::Find(lengths, GameTime::time + timeOffset * timeScale);
    if (auto next = static_cast<Phases>(now.phase); next != phase) Enter(next);
    return ShowLength(now.share);
  }
  float length = lengths[static_cast<size_t>(phase)], share = length > 0 ? Clamp01(Passed() / length) : 1;
  ShowLength(share);
  if (IsOver(share)) Enter(static_cast<Phases>((static_cast<size_t>(phase) + 1) % lengths.size()));
}

float SpikyPillar::FindProximityVolume() const {
  return body ? std::max(0.0f, ProximityVolume(body->Bounds(), -0.3f, 1.45f)) : 0;
}

// Place and reach

bool SpikyPillar::IsPointingDown() const {
  constexpr float margin = 0.1f;
  float angle = object().Angle();
  return angle <= margin || angle >= 360 - margin;
}

void SpikyPillar::PushIntoWall() {
  Vector3 place = object().Position();
  zone.StayInPlace();
  auto found = wall.Find(body->Bounds(), WallSide(), place, Sprite::solidSpritesExceptEnemyAndShot);
  if (!found) return;
  object().SetPosition(found->sprite ? wall.Place() : place + WallSide().ToVector(found->distance));
  zone.StayInPlace();
}

void SpikyPillar::InitExpandDistance() {
  constexpr float probeSize = 0.4f, beyondProbe = 0.9f, withoutEnd = 18, step = 0.05f;
  Collision::ObstacleSearch search;
  search.searchDirection = PointingSide();
  search.tileMaps = &TileMaps::AllTileMaps();
  search.searchPriority = Collision::SearchPriority::PreferCanSquashMainCharacter;
  Box probe(object().Position() + PointingSide().ToVector(), {probeSize, probeSize, Sprite::boundsDepth});
  Collision::Obstacle opposite;
  bool isFound = TileCollision::FindClosestTileInDirection(probe, search, opposite);
  expandDistance = isFound ? opposite.distance + beyondProbe - (IsPointingDown() ? 0.1f : 0) : withoutEnd;
  expandDistance = std::nearbyint(expandDistance / step) * step;

  if (shadow) {
    shadow->object().SetActive(isFound && object().Angle() == 0);
    shadow->object().SetPosition(object().Position() - Vector3(0, expandDistance + 0.3f, 0));
  }
  if (auto* element = object().Get<ActionAreaElement>()) {
    Box reach(object().Position(), Vector3(2));
    reach.Enclose(object().Position() + PointingSide().ToVector(expandDistance + 1));
    element->OverrideBounds(reach);
  }
}

void SpikyPillar::MakeTeethHurt() {
  SpriteColliderInfo& info = cap->info;
  Side front = PointingSide();
  (front == Side::Bottom  ? info.hurtsTouchBottom
   : front == Side::Top   ? info.hurtsTouchTop
   : front == Side::Right ? info.hurtsTouchRight
                          : info.hurtsTouchLeft) = true;
  using enum Collision::StretchFromPoint;
  body->info.stretchFromPoint = front == Side::Right ? LeftEdge : front == Side::Left ? RightEdge : Center;
}

// On generated floors

void SpikyPillar::OnPlaceChunk(const ChunkPlacement& chunk) {
  timeScale =
      Lerp(1, LevelGeneration::RankFactor(chunk.difficultyRank, 2, 1, 0.85f), timeScaleDownWithDifficultyRankFactor);
}

bool SpikyPillar::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order == NotifiedOnPlaceChunkOrder::Order0) InitExpandDistance();
  return true;
}

// The cycle

std::array<float, 5> SpikyPillar::PhaseLengths() const {
  return {idleTime * timeScale, warnTime * timeScale, MoveTime(expandTime2, expandVelocity), hitTime * timeScale,
          MoveTime(contractTime2, contractVelocity)};
}

float SpikyPillar::MoveTime(float fixedTime, float velocity) const {
  float distance = std::abs(expandDistance + (IsPointingDown() ? 0.1f : 0) - restDistance);
  return (fixedTime > 0 ? fixedTime : distance / velocity) * timeScale;
}

float SpikyPillar::Passed() const { return GameTime::time - phaseStart; }

void SpikyPillar::Enter(Phases next) {
  if (phase == Phases::Expanding && !hasStruck) Strike();  // the frame was too long to see it
  phase = next;
  phaseStart = GameTime::time;
  hasStruck = false;
  bool isAwake = phase == Phases::Warning || phase == Phases::Expanding;
  std::string lamp = WallSide().IsHorizontal() ? "wallHorizontal_" : "wallVertical_";
  wallLamp->Play(lamp + (isAwake ? "flash" : "idle"));
  if (phase == Phases::Idling && behaviour != Behaviours::Continuous) zone.Arm();
  if (phase == Phases::Warning) {
    AudioManager::PlaySpikyPillarRedLightAudioClip(FindProximityVolume());
    ShowWarningDust();
  }
  if (phase == Phases::Expanding) AudioManager::PlaySpikyPillarStartMovingAudioClip(FindProximityVolume());
}

bool SpikyPillar::IsOver(float share) {
  if (phase == Phases::Idling) return IsCalled(idleTime * timeScale);
  if (phase != Phases::Hitting) return share >= 1;
  float holdTime = hitTime * timeScale;
  return (hasBeenChallengeRoomActivated && Passed() >= holdTime) || IsCalled(holdTime);
}

bool SpikyPillar::IsCalled(float restTime) {
  if (behaviour == Behaviours::TriggeredContinuous && hasEverTriggered) return Passed() >= restTime;
  if (!zone.IsEntered()) return false;
  hasEverTriggered = true;
  return true;
}

void SpikyPillar::ShowLength(float share) {
  constexpr float strikesAt = 0.55f;
  switch (phase) {
    case Phases::Idling: return SetLength(0, restDistance, warnDistance);
    case Phases::Warning: return SetLength(warnPositionCurve.At(share), restDistance, warnDistance);
    case Phases::Expanding:
      SetLength(expandPositionCurve.At(share), warnDistance, expandDistance);
      if (share >= strikesAt && !hasStruck) Strike();
      return;
    case Phases::Hitting: return SetLength(expandPositionCurve.At(1), warnDistance, expandDistance);
    case Phases::Contracting: return SetLength(contractPositionCurve.At(share), restDistance, expandDistance);
  }
}

void SpikyPillar::SetLength(float t, float from, float to) {
  constexpr float shadowGrowsOver = 5, darkest = 0.4f;
  float length = Lerp(from, to, t);
  bodyPicture->SetSize({bodyPicture->Size().x, length / engine::unitsPerPixel});
  Vector3 capPlace = cap->object().LocalPosition();
  cap->object().SetLocalPosition({capPlace.x, -length, capPlace.z});
  capPicture->region.size.y = length >= 0 ? 1 : std::max(0.0f, 0.5f + 0.3125f * length);  // the rest is in the wall
  if (shadow) shadow->color.a = Lerp(0, darkest, InverseLerp(expandDistance - shadowGrowsOver, expandDistance, length));
}

void SpikyPillar::ChallengeRoomActivate() {
  hasBeenChallengeRoomActivated = true;
  if (phase != Phases::Warning) Enter(Phases::Warning);
}

// Two puffs from the slit in the wall, one on either side of it; from a ceiling dust trickles down as well.
void SpikyPillar::ShowWarningDust() const {
  constexpr float near = 0.2f, far = 0.4f;
  Vector3 place = Vector3(Flat(object().Position()), 0);
  Side side = WallSide();
  for (float direction : {1.0f, -1.0f}) {
    float along = direction * Range(near, far), across = Range(-near, near);
    bool isMirrored = side == Side::Bottom || side == Side::Right;
    FxSprite::Spawn(place + (side.IsHorizontal() ? Vector3(along, across, 0) : Vector3(across, along, 0)),
                    FxSprite::Clips::FacePlatformShootHitDust,
                    {.movingRight = (direction > 0) != isMirrored,
                     .order = 3,
                     .fpsMultiplier = Range(0.8f, 1.2f),
                     .rotation = side.ToAngle()});
  }
  if (side != Side::Top) return;
  Vector3 low = cap->Bounds().Min(), high = cap->Bounds().Max();
  for (int i = 0; i < 3; ++i)
    FxSprite::Spawn({Range(low.x, high.x), Range(low.y, low.y + 0.5f), 0}, FxSprite::Clips::SwitchPlatformDust1,
                    Random::Value() > 0.5f, -1);
}

void SpikyPillar::Strike() {
  constexpr float bump = 0.5f;
  hasStruck = true;
  Side front = PointingSide();
  float reach = expandDistance + ExtensionMethods::GetSideLength(cap->Bounds(), front.NextClockwise()) + 0.05f;
  for (bool movingRight : {true, false})
    FxSprite::Spawn(object().Position() + front.ToVector(reach), FxSprite::Clips::SpikyPillarDust,
                    {.movingRight = movingRight, .order = 1, .rotation = object().Angle()});
  if (Bump* camera = Bump::OfMainCamera(); camera && cap->IsInsideVisibleArea())
    front.IsHorizontal() ? camera->AddBump(0, bump) : camera->AddBump(bump, 0);
  AudioManager::PlaySpikyPillarHitAudioClip(FindProximityVolume());
}
