#include "objects/RisingLiquidStream.h"

#include "audio/ProximityVolume.h"
#include "effects/LiquidStreamBubbles.h"
#include "objects/RisingLiquidStreamStates.h"

void RisingLiquidStream::Describe(Fields& fields) {
  PushingLiquidStream::Describe(fields);
  MEMBERS(fields, behaviour, timeOffset, expandVelocity, contractVelocity, expandDistance, restDistance,
          contractedRestTime, expandedRestTime, warningTime, lastPushTime, lastPushDistance, customPositionCurve,
          customPositionCurveScale, expandUsingCurveDropAfterTime, burstingForce, burstLoopWaitBeforeExpandTime,
          expandPositionCurve, contractPositionCurve, dropPositionCurve, showFoamBottomInContinuousState);
}

void RisingLiquidStream::OnCreate() {
  PushingLiquidStream::OnCreate();
  foam = object().Get<SpriteAnimator>("foam/sprite");
  foamBottom = object().Get<SpriteAnimator>("foamBottom");
  zone.FindBelow(*this);
  splash = object().Get<engine::ParticleSystem>("splashParticleSystem");
  SetSplashing(false);
  if (auto* bubbles = object().GetBelow<LiquidStreamBubblesNotPooled>()) bubbles->Initialize(*BodySprite());

  std::string wide = liquidType == LiquidTypes::WaterWide ? "Wide" : "";
  auto find = [&](const char* clip) {
    return FindClip({"risingWaterStream", "risingWaterStream", "risingLavaStream", "risingCorruptStream"}, clip + wide);
  };
  clips = {find("streamBody"),          find("streamFoamEnd"),
           find("streamFoamEndAppear"), find("streamFoamEndDisappear"),
           find("streamFoamBottom"),    find("streamFoamBottomSplash")};

  HideFoamBottom();
  expandTime = std::abs(expandDistance - restDistance) / expandVelocity;
  contractTime = std::abs(expandDistance - restDistance) / contractVelocity;
  states.Make(*this);
  BeginAnew();
}

void RisingLiquidStream::BeginAnew() {
  zone.Arm();
  states->Reset();
}

void RisingLiquidStream::OnStep() {
  states->Update();
  using enum FxSprite::Clips;
  UpdateSideSplashes({.first = {RisingWaterStreamSmallSideSplash0, RisingLavaStreamSmallSideSplash0,
                                RisingCorruptWaterStreamSmallSideSplash0},
                      .aboveBottom = 0,
                      .belowTop = 0.4f,
                      .order = -1});
  UpdateLight();
}

void RisingLiquidStream::ShowColumn(bool visible) { column->visible = foam->ShownOn().visible = visible; }

void RisingLiquidStream::ShowFoamBottom(const engine::ClipRef& clip) {
  foamBottom->PlayFrom(clip);
  foamBottom->ShownOn().visible = true;
}
void RisingLiquidStream::HideFoamBottom() { foamBottom->ShownOn().visible = false; }

void RisingLiquidStream::SetSplashing(bool splashing) {
  if (splash) splash->emitting = splashing;
}

void RisingLiquidStream::SetHeight(float height) {
  constexpr float lowestFoam = 0.1f;
  bool isFlat = height <= engine::unitsPerPixel;
  PushingLiquidStream::SetHeight(height);
  column->object().SetLocalPosition({0, isFlat ? -0.5f : 0, column->object().LocalPosition().z});
  column->visible = !isFlat;
  BodySprite()->isIgnored = isFlat;
  Object& top = *foam->object().Parent();
  top.SetLocalPosition({top.LocalPosition().x, std::max(height, lowestFoam), top.LocalPosition().z});
}

bool RisingLiquidStream::IsExpanding() const { return states->Is<States::Expanding>(); }
bool RisingLiquidStream::IsExpandingUsingCurve() const { return states->Is<States::ExpandingUsingCurve>(); }
bool RisingLiquidStream::IsContracting() const { return states->Is<States::Contracting>(); }
bool RisingLiquidStream::IsDropping() const { return states->Is<States::Dropping>(); }
bool RisingLiquidStream::IsHiding() const { return states->Is<States::Hiding>(); }

void RisingLiquidStream::ExpandAccordingToCustomCurve(float scale) {
  customPositionCurveScale = scale;
  states->SwitchTo<States::WarningToExpandUsingCurve>(false, true);
}
void RisingLiquidStream::Drop() {
  if (!IsDropping() && !IsHiding()) states->SwitchTo<States::Dropping>(false);
}
void RisingLiquidStream::Hide() { states->SwitchTo<States::Hiding>(); }

bool RisingLiquidStream::IsBurstingRisingLiquidStream() const {
  bool isBurstBehaviour = behaviour != Behaviours::Continuous && behaviour != Behaviours::Triggered;
  return isBurstBehaviour && IsExpandingUsingCurve() &&
         states->stateMachine.Find<States::ExpandingUsingCurve>()->HasJustBegun();
}

float RisingLiquidStream::BurstingVelocity() const {
  if (IsBurstingRisingLiquidStream()) return states->stateMachine.Find<States::ExpandingUsingCurve>()->Velocity();
  Logging::LogError("not bursting so can't get bursting velocity");
  return -1;
}

float RisingLiquidStream::FindProximityVolume() const {
  float volume = ProximityVolume(columnCollider->WorldBox().center, 1, 7);
  return volume > 0 ? volume * InverseLerp(2, 50, column->Size().y) : volume;
}
