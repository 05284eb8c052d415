#include "objects/sky/Rotoball.h"

#include <numbers>

#include "audio/ProximityVolume.h"
#include "camera/ActionArea.h"
#include "kit/MiscMethods.h"
#include "objects/sky/RotoballStates.h"

void Rotoball::Describe(Fields& fields) {
  path.Describe(fields);
  MEMBERS(fields, startAdvancingTrigger, stopAdvancingTrigger, resumeAdvancingTrigger, resetOnMainCharacterRespawn,
          maximumVelocity, minVelocityStandingOn, minVelocityNotStandingOn, accelerateDownhill);
  MEMBERS(fields, fallingGravity, slotPositionCurve, waitingStandMainCharacterExtraTime, checkPoints);
}

void Rotoball::OnCreate() {
  placement.Remember(path);
  startSkipEndDistance = path.skipEndDistance;
  collider = object().Get<Sprite>("body");
  body = object().Child("body")->GetBelow<SpriteAnimator>();
  eye = object().Get<SpriteAnimator>("eye");
}

/// By now its rail has been placed, and so have the caps at its ends.
void Rotoball::OnFirstRun() {
  authoredStart = {path.Start(), std::max(0.0f, path.tileTrackStartDistanceAlongTile)};
  if (isMirrored)
    authoredStart.distance = TileTrack::CalculateTrackLengthWithinTile(authoredStart.tile) - authoredStart.distance;
  if (!respawnsAt.tile.tileMap) respawnsAt = authoredStart;
  if (!AttachToTileTrack(respawnsAt)) return object().SetActive(false);
  eyeStates.Make(*this);
  bodyStates.Make(*this);
  Reset();
}

void Rotoball::OnPlaceChunk(const ChunkPlacement& chunk) {
  placement.OnPlaceChunk(chunk, path);
  resetOnMainCharacterRespawn = false;
  isMirrored = chunk.flip;
  if (isMirrored) path.waveAmplitude = -path.waveAmplitude;
}

bool Rotoball::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0 || !path.tileTrackTileMap) return true;
  return placement.OnPlaceSection(section, path, object());
}

// On rails

/// Its track begins at the far end behind it, so that it can roll back.
bool Rotoball::AttachToTileTrack(const Attachment& at) {
  TrackTile back = at.tile;
  back.isAdvancingForward = !back.isAdvancingForward;
  TileTrack::Chain behind;
  if (at.tile.Info()) {
    float length = TileTrack::CalculateTrackLengthWithinTile(at.tile);
    behind = TileTrack::FollowChain(back, at.tile.isAdvancingForward ? length - at.distance : at.distance);
  }
  if (behind.length < 0) {
    Logging::LogError(object().name + ": couldn't find start tile of tile track we were asked to attach to");
    return false;
  }
  path.SetTrackPath({at.tile.tileMap, at.tile.layer, behind.end.iTile, !behind.end.isAdvancingForward});
  track = path.Build();
  startCapType = CapAt(0);
  endCapType = CapAt(1);
  if (startSkipEndDistance > 0 && endCapType != CapTypes::None) {
    path.skipEndDistance = startSkipEndDistance;
    track = path.Build();
  }
  positionNormalized = behind.length / track->Length();
  if (auto* element = object().GetAbove<ActionAreaElement>()) element->RecalculateBounds();
  return true;
}

Rotoball::CapTypes Rotoball::CapAt(float share) const {
  constexpr float near = 0.3f;
  const TiletrackCap* cap = TiletrackCap::IsThereAnyCloserThan(Evaluate(share), near);
  return cap ? cap->capType : CapTypes::None;
}

void Rotoball::Reset() {
  velocity = rotation = displacingVelocity = 0;
  isPushingUpHard = triggeredByCutscene = false;
  lowVelocityStartTime = startedPushingUpTime = -1;
  object().SetPosition(Collision::AlignedToPixel({Flat(Evaluate(positionNormalized)), 0}));
  lastPosition = Flat(object().Position());
  collider->ResetCollisionBoundsAfterMoving();
  bodyStates->Reset();
}

void Rotoball::ResetToOnRespawn() {
  constexpr float far = 2;
  Vector3 before = object().Position();
  if (!AttachToTileTrack(respawnsAt) && !track) AttachToTileTrack(authoredStart);
  Reset();
  if (glm::distance(before, object().Position()) <= far) return;
  FxSprite::Spawn(before, FxSprite::Clips::MainCharacterDisappear);
  FxSprite::Spawn(object().Position(), FxSprite::Clips::PickupAppear);
}

void Rotoball::BeginAnew() {
  if (resetOnMainCharacterRespawn && bodyStates) ResetToOnRespawn();
}

void Rotoball::Save(Component& saveTotem) {
  if (!resetOnMainCharacterRespawn) return;
  for (const CheckPoint& point : checkPoints) {
    if (point.saveTotem != &saveTotem.object()) continue;
    const Ref<engine::TileMap>& map = bodyStates ? authoredStart.tile.tileMap : path.tileTrackTileMap;
    respawnsAt = {{map, point.tileTrackLayer, point.startTileIndex, point.startTileForward}, point.startTileDistance};
    if (point.attachOnActivation) BeginAnew();
    return;
  }
}

// Rolling

void Rotoball::OnStep() {
  MeasureVelocity();
  NoticeClimb();
  if (IsRolling() && !Roll()) return;
  bodyStates->Update();
  eyeStates->Update();
  if (bodyStates->Is<BodyStates::Falling>()) return;
  object().SetPosition(Evaluate(positionNormalized));
  if (body->Current()->name == "bodyRotate") ShowRotation();
  PlayRollingSound();
}

bool Rotoball::IsRolling() const {
  return bodyStates->Is<BodyStates::Advancing>() || bodyStates->Is<BodyStates::Free>();
}

void Rotoball::MeasureVelocity() {
  constexpr float keptPerSecond = 0.001f;
  if (GameTime::deltaTime <= 0) return;
  Vector2 place = Flat(object().Position());
  float measured = glm::distance(place, std::exchange(lastPosition, place)) / GameTime::deltaTime;
  displacingVelocity = MiscMethods::Damp(displacingVelocity, measured, keptPerSecond, GameTime::deltaTime);
}

bool Rotoball::IsPushingUp() const {
  constexpr float steep = 0.95f;
  return track && bodyStates->Is<BodyStates::Advancing>() && velocity <= MinVelocity() &&
         track->EvaluateTangentNormalised(positionNormalized).y > steep;
}

void Rotoball::NoticeClimb() {
  constexpr float untilHard = 0.6f, smokeSpread = 0.7f;
  if (!IsPushingUp())
    startedPushingUpTime = -1;
  else if (startedPushingUpTime < 0)
    startedPushingUpTime = GameTime::time;
  isPushingUpHard = startedPushingUpTime >= 0 && GameTime::time - startedPushingUpTime > untilHard;
  if (!isPushingUpHard) {
    if (eyeStates->Is<EyeStates::Pushing>()) eyeStates->Open();
    return;
  }
  eyeStates->Push();
  if (GameTime::time < nextSmokeTime) return;
  nextSmokeTime = GameTime::time + Random::Range(0.05f, 0.3f);
  using enum FxSprite::Clips;
  FxSprite::Spawn(object().Position() + Vector3(Random::InDisc() * smokeSpread, 0),
                  Random::Value() > 0.5f ? RotoballSmokeTrail0 : RotoballSmokeTrail1, Random::Value() > 0.5f, -2);
}

bool Rotoball::Roll() {
  constexpr float downhill = 155, ahead = 0.1f, hardClimb = 0.6f, fastest = 15, spin = 0.08f;
  float time = GameTime::deltaTime, length = track->Length(), direction = velocity < 0 ? -1.0f : 1.0f;
  if (accelerateDownhill) {
    float rise = Evaluate(positionNormalized + direction * ahead / length).y - Evaluate(positionNormalized).y;
    velocity -= rise * direction * time * downhill;
  }
  const auto* advancing = bodyStates->As<BodyStates::Advancing>();
  float ease = advancing ? advancing->VelocityMultiplier() : 1;
  if (advancing) velocity = std::max(velocity, ease * MinVelocity() * (isPushingUpHard ? hardClimb : 1));
  velocity = Clamp(velocity, -fastest * maximumVelocity, fastest * maximumVelocity);
  positionNormalized += time * velocity / length;
  positionNormalizedLastUnclamped = positionNormalized;
  if (!track->IsLooping()) positionNormalized = Clamp01(positionNormalized);
  rotation += InverseLerp(0.1f, 0.2f, std::abs(displacingVelocity)) * velocity * time * spin;
  velocity -= time * (velocity < 0 ? -1.0f : 1.0f) * (IsStandingOnUs() ? 1.6f : 3) * ease;
  return !HasComeToRest();
}

bool Rotoball::HasComeToRest() {
  constexpr float resting = 0.1f, untilAsleep = 0.15f, firstSeconds = 3;
  bool mayRest = stopAdvancingTrigger == StopAdvancingTriggers::OnMainCharacterStepOff &&
                 GameTime::time > firstSeconds && !IsStandingOnUs();
  if (std::abs(displacingVelocity) >= resting || (lowVelocityStartTime < 0 && !mayRest)) {
    lowVelocityStartTime = -1;
    return false;
  }
  if (lowVelocityStartTime < 0) lowVelocityStartTime = GameTime::time;
  if (GameTime::time - lowVelocityStartTime <= untilAsleep) return false;
  object().SetPosition(Collision::AlignedToPixel({Flat(object().Position()), 0}));
  bodyStates->SwitchTo<BodyStates::PreparingToSleep>();
  return true;
}

void Rotoball::ShowRotation() {
  float frames = static_cast<float>(FrameCount());
  float frame = engine::Repeat(rotation * BodyStates::framesPerRotation, frames);
  body->ShowFrame(std::min(static_cast<int>(frame), FrameCount() - 1));
}

// Sounds

float Rotoball::FindVolume() const { return std::max(0.0f, ProximityVolume(object().Position(), -0.5f, 2)); }

void Rotoball::PlayRollingSound() {
  float speed = std::abs(velocity);
  int frame = static_cast<int>(std::floor(rotation * BodyStates::framesPerRotation));
  int apart = static_cast<int>(InverseLerp(2, 9, speed) * 9) + 5;
  bool isTurning = IsRolling() || bodyStates->Is<BodyStates::PreparingToSleep>();
  if (!isTurning || std::abs(frame - lastFramePlayedSound) < apart) return;
  lastFramePlayedSound = frame;
  float volume = FindVolume() * Lerp(0.5f, 1, InverseLerp(2, 8, speed));
  if (isPushingUpHard)
    AudioManager::PlayRotoballClimbAudioClip(volume, Lerp(0.8f, 1, InverseLerp(1, 2, velocity)));
  else
    AudioManager::PlayRotoballRollAudioClip(volume, Lerp(0.95f, 1, InverseLerp(3, 6, velocity)));
}
