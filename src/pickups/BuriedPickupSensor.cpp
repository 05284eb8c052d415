#include "pickups/BuriedPickupSensor.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "collision/SurfaceSeat.h"
#include "effects/FxSprite.h"
#include "effects/SmallText.h"
#include "engine/maths/Random.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "pickups/AnimatedPickup.h"
#include "pickups/Spawner.h"
#include "stage/MainLoop.h"

namespace {
constexpr float quarterTurn = std::numbers::pi_v<float> / 2;
constexpr float scatter = 0.2f;
}  // namespace

void BuriedPickupSensor::Describe(Fields& fields) {
  path.Describe(fields);
  MEMBERS(fields, pickups, pathTraversalCurve, repulsionForceScale, attractionForceScale, buriedFactorSmooth);
  fields.Operation("OnElementEnteredActiveArea", &BuriedPickupSensor::OnElementEnteredActiveArea);
}

// Its set-up

void BuriedPickupSensor::OnCreate() {
  placement.Remember(path);
  for (AnimatedPickup* pickup : pickups)
    if (pickup) pickup->willBeBuried = true;
}

void BuriedPickupSensor::OnFirstRun() {
  spawner = object().Get<Spawner>();
  if (spawner) spawner->SetSpawningEnabled(false);
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  physicsSprite = &object().Require<PhysicsSprite>();
  physicsSprite->clearActionsOnReset = false;
  physicsSprite->SetOnCollideMethod({this, &BuriedPickupSensor::OnCollide});
  physicsSprite->Freeze();
  if (!tileTrack) BuildTrack();
  if (!tileTrack) {
    isDisappeared = true;
    return Logging::LogError(object().name + " has no track along which its pickups could rise");
  }
  LieDown();
  BuryPickups();
  SpreadPickups();
  spriteAnimator->PlayFrom("rotate");
  spriteAnimator->Stop();
}

void BuriedPickupSensor::BuildTrack() {
  tileTrack = path.Build();
  if (tileTrack) pluckPosition = Flat(PositionFromPathTraversalCurveT(0));
}

void BuriedPickupSensor::LieDown() {
  Box box = physicsSprite->Bounds();
  floorLine = box.Min().y;
  auto ground = SurfaceSeat().Find(box, Side::Bottom, object().Position());
  if (!ground) return Logging::LogError("floor not found");
  object().SetPosition(object().Position() - Vector3(0, ground->distance, 0));
}

void BuriedPickupSensor::BuryPickups() {
  for (AnimatedPickup* pickup : pickups) {
    if (!pickup) continue;
    if (!pickup->object().Get<PhysicsSprite>())
      Logging::LogError(pickup->object().name + " can't spring out of the ground without a body");
    pickup->object().SetActive(true);  // it may be asleep still
    pickup->Bury();
    buriedPickups.push_back({pickup});
    Vector2 place = Flat(PositionFromPathTraversalCurveT(1)) + Random::InDisc() * scatter;
    pickup->object().SetPosition(Vector3(place, 0));
  }
}

void BuriedPickupSensor::SpreadPickups() {
  constexpr float same = 0.01f, near = 0.2f, step = 0.1f;
  for (int pass = 0; pass < 5; ++pass)
    for (size_t j = 0; j < buriedPickups.size(); ++j)
      for (size_t k = j + 1; k < buriedPickups.size(); ++k) {
        Vector2 &a = buriedPickups[j].localPosition, &b = buriedPickups[k].localPosition, apart = a - b;
        float distance = glm::dot(apart, apart);
        if (distance < same) {
          a += Random::InDisc() * scatter;
          b += Random::InDisc() * scatter;
        } else if (distance < near) {
          a += apart * step;
          b -= apart * step;
        }
      }
}

Vector3 BuriedPickupSensor::PositionFromPathTraversalCurveT(float t) const {
  return path.EvaluatePositionAtTileTrack(*tileTrack, pathTraversalCurve.At(t));
}

float BuriedPickupSensor::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.3f, 2.45f); }

// The action area has switched it off and on, which wakes its body.
void BuriedPickupSensor::OnElementEnteredActiveArea() {
  if (physicsSprite && !hasPlucked) physicsSprite->Freeze();
}

// Pulls

void BuriedPickupSensor::PullOut(float vx) {
  constexpr float pause = 0.067f, juggleTime = 0.5f, pluckSpeed = 0.5f, pushSpeed = 0.23f, fastest = 80;
  if (consecutivePullOuts >= consecutivePullOutGoal || isDisappeared || GameTime::time - lastTimePulledOut < pause)
    return;
  lastTimePulledOut = GameTime::time;
  if (hasPlucked && GameTime::time - lastTimeConsecutivePullOut >= juggleTime) {
    lastTimeConsecutivePullOut = GameTime::time;
    SmallText::Spawn(object().Position() + Vector3(0, 0.25f, 0), ++consecutivePullOuts, 0.5f);
  }
  vx /= 4;
  buriedVelocity -= InverseLerp(0.1f, 2, std::abs(vx));
  if (!hasPlucked) {
    if (std::abs(vx) >= pluckSpeed && CalculateFinalPluckFactor() >= 1) Pluck();
  } else if (std::abs(vx) > pushSpeed) {
    AddToVelocity(vx, 0.4f, 0.2f);
  }
  rotationVelocity = Clamp(60 * vx, -fastest, fastest);
}

void BuriedPickupSensor::Pluck() {
  hasPlucked = true;
  consecutivePullOuts = 0;
  lastPluckTime = GameTime::time;
  physicsSprite->Defreeze();
  AddToVelocity(10, 0, 0.2f);
  AudioPlayer::buriedPickupSensorPluck.Play(FindProximityVolume());
}

void BuriedPickupSensor::AddToVelocity(float vx, float xMaxVelocity, float yMaxVelocity) {
  Vector3& velocity = physicsSprite->Body().velocity;
  velocity = {Clamp(velocity.x - 0.04f * vx, -xMaxVelocity, xMaxVelocity),
              std::min(4 * yMaxVelocity, velocity.y + 0.3f * std::abs(vx)), 0};
}

// Every frame

void BuriedPickupSensor::OnLateStep() {
  if (isDisappeared) return;
  Turn();
  if (hasPlucked) {
    WindBack();
    PopNearest();
  } else {
    RaiseGroup();
    JostlePickups();
  }
}

void BuriedPickupSensor::Turn() {
  bool isFlying = hasPlucked && !physicsSprite->Body().IsStandingOnSomething();
  rotation += rotationVelocity * GameTime::deltaTime;
  rotationVelocity = MiscMethods::Damp(rotationVelocity, 0, isFlying ? 0.5f : 0.15f, GameTime::deltaTime);
  int frames = static_cast<int>(spriteAnimator->Find("rotate")->frames.size());
  int frame = MiscMethods::Repeat(static_cast<int>(std::floor(rotation)), frames);
  spriteAnimator->ShowFrame(frame);
  if (std::abs(frame - lastFrame) >= 2) AudioPlayer::buriedPickupSensorTick.Play(FindProximityVolume());
  lastFrame = frame;
}

/// After ten pulls in the air it turns back to where it began, and vanishes. If it lands before that, the count starts
/// again.
void BuriedPickupSensor::WindBack() {
  bool isStanding = physicsSprite->Body().IsStandingOnSomething();
  if (isStanding && consecutivePullOuts < consecutivePullOutGoal) {
    consecutivePullOuts = 0;
    lastTimeConsecutivePullOut = -100;
  }
  if (startUndoRotationTime < 0) {
    if (!isStanding || consecutivePullOuts < consecutivePullOutGoal) return;
    startUndoRotationTime = GameTime::time;
    startUndoRotationRotation = rotation;
    undoRotationValue = std::fmod(rotation, static_cast<float>(spriteAnimator->Find("rotate")->frames.size()));
    rotationVelocity = 0;
  }
  float share = std::min(1.0f, GameTime::time - startUndoRotationTime);
  rotation = startUndoRotationRotation - undoRotationValue * share;
  if (share < 1) return;
  isDisappeared = true;
  spriteAnimator->PlayFrom("disappear");
  if (spawner) spawner->SetSpawningEnabled(true);
  physicsSprite->disableCastShadow = true;
}

void BuriedPickupSensor::PopNearest() {
  constexpr float pause = 0.02f;
  if (GameTime::time - lastPluckTime <= pause || buriedPickups.empty()) return;
  lastPluckTime = GameTime::time;
  auto distance = [this](const BuriedPickup& buried) {
    return buried.animatedPickup ? glm::distance(Flat(buried.animatedPickup->object().Position()), pluckPosition) : 0;
  };
  auto nearest = std::min_element(buriedPickups.begin(), buriedPickups.end(),
                                  [&](const auto& a, const auto& b) { return distance(a) < distance(b); });
  Ref<AnimatedPickup> pickup = nearest->animatedPickup;
  buriedPickups.erase(nearest);
  if (!pickup) return;
  pickup->object().SetPosition(Vector3(pluckPosition, 0));
  pickup->Pullup();
}

// In the earth

void BuriedPickupSensor::RaiseGroup() {
  constexpr float drag = 2 * 3.5f, dragMax = 12, sinking = 0.5f, nearlyUp = 0.1f;
  float deltaTime = GameTime::deltaTime;
  buriedFactor = Clamp01(buriedFactor + buriedVelocity * deltaTime * 0.2f * 28 / tileTrack->Length());
  pluckFactor = std::max(0.0f, pluckFactor - deltaTime);
  if (buriedFactor <= nearlyUp && buriedVelocity < 0)
    pluckFactor = std::min(1.0f, pluckFactor - 20 * buriedVelocity * deltaTime);
  buriedVelocity -= Sign(buriedVelocity) * std::min(drag * std::abs(buriedVelocity) * deltaTime, dragMax);
  if (std::abs(buriedVelocity) < 1e-7f) buriedVelocity = 0;
  if (buriedFactor < 1) buriedVelocity += sinking * deltaTime;
}

/// The last of the list comes up first.
float BuriedPickupSensor::CalculateLocalburiedFactor(size_t iBuriedPickup) const {
  constexpr float span = 0.4f;
  if (buriedPickups.size() == 1) return buriedFactorSmooth.At(buriedFactor);
  float turn = static_cast<float>(iBuriedPickup) / static_cast<float>(buriedPickups.size() - 1);
  return buriedFactorSmooth.At(InverseLerp(std::max(0.0f, turn - span), std::min(1.0f, turn + span), buriedFactor));
}

float BuriedPickupSensor::CalculateFinalPluckFactor() const {
  return std::sin(std::min(1.0f, pluckFactor) * quarterTurn) * InverseLerp(0.05f, 0, buriedFactor);
}

/// They push each other apart, the track holds them together, the earth keeps them down, and the pull draws them out.
void BuriedPickupSensor::JostlePickups() {
  constexpr float repulsion = 10, repulsionReach = 0.4f, attraction = 10, weight = 9, weightReach = 1.2f, pull = 50,
                  pullReach = 0.4f;
  struct OnTrack {
    float depth;
    Vector2 place;
  };
  std::vector<OnTrack> onTrack;
  for (size_t i = 0; i < buriedPickups.size(); ++i) {
    float depth = CalculateLocalburiedFactor(i);
    onTrack.push_back({depth, Flat(PositionFromPathTraversalCurveT(depth))});
  }
  for (size_t i = 0; i < buriedPickups.size(); ++i) {
    BuriedPickup& buried = buriedPickups[i];
    auto [depth, place] = onTrack[i];
    Vector2 position = place + buried.localPosition;
    for (size_t k = i + 1; k < buriedPickups.size(); ++k) {
      BuriedPickup& other = buriedPickups[k];
      Vector2 apart = position - (onTrack[k].place + other.localPosition);
      float distance = glm::length(apart);
      if (distance == 0) {
        buried.force += Random::InDisc() * scatter;
        other.force += Random::InDisc() * scatter;
        continue;
      }
      Vector2 push = apart / distance * repulsion * repulsionForceScale.At((depth + onTrack[k].depth) / 2) *
                     std::cos(std::min(repulsionReach, distance) / repulsionReach * quarterTurn);
      buried.force += push;
      other.force -= push;
    }
    buried.force -= buried.localPosition * attraction * attractionForceScale.At(depth);
    float below = Clamp(floorLine - position.y, 0, weightReach);
    buried.force.y -= weight * std::cos(below / weightReach * quarterTurn);
    Vector2 out = pluckPosition - position;
    buried.force += Normalized(out) * CalculateFinalPluckFactor() * pull *
                    std::sin(std::min(1.0f, glm::length(out) / pullReach) * quarterTurn);
    buried.Move(GameTime::deltaTime);
    if (buried.animatedPickup) buried.animatedPickup->object().SetPosition(Vector3(place + buried.localPosition, 0));
  }
}

void BuriedPickupSensor::BuriedPickup::Move(float deltaTime) {
  constexpr float drag = 2 * 7.4f, dragForceMax = 15, forceScale = 1.5f;
  float speed = glm::length(velocity);
  force -= Normalized(velocity) * std::min(drag * speed * speed, dragForceMax);
  velocity += force * deltaTime * forceScale;
  force = {};
  localPosition += velocity * deltaTime;
}

// Loose

void BuriedPickupSensor::OnCollide(const SpritePhysics::CollisionInfo& info) {
  constexpr float pause = 0.15f, near = 0.05f;
  if (info.collidedAgainstTile && !info.collidedAgainstTileColliderInfo.showLandingDust) return;
  if (physicsSprite->IsInsideVisibleArea())
    AudioManager::PlaySpikyTurnyLandAudioClip(std::min(1.0f, glm::length(physicsSprite->Body().velocity)));
  Side side = info.movingInDirection;
  if (lastDustTime >= 0 && GameTime::time - lastDustTime <= pause && side == lastDustSide) return;
  lastDustTime = GameTime::time;
  lastDustSide = side;
  FxSprite::Spawn(object().Position() + side.ToVector(near), FxSprite::Clips::BuriedPickupSensorCollisionDust,
                  {.order = 1, .rotation = side.Inverted().ToAngle()});
}

// On generated floors

bool BuriedPickupSensor::OnPlaceSectionChunks(const SectionPlacement& section) {
  if (section.order != NotifiedOnPlaceChunkOrder::Order0) return true;
  if (!path.tileTrackTileMap) return true;
  if (!placement.OnPlaceSection(section, path, object())) return false;
  BuildTrack();
  return true;
}
