// Which stream of liquid carries the heroine when she enters one, leaves one, or is in several.
#include "heroine/states/FloorStates.h"
#include "heroine/states/StreamStates.h"

using States = MainCharacterMove::States;
using LipSteps = States::OnUpwardsPushingLiquidStreamLip::Steps;

void States::BaseState::OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide) {
  bool pushesUp = streamSprite.ParentPushingLiquidStream()->PushForce() > 0;
  if (pushesUp || !She().IsOnTheFloor()) Machine().SwitchToInsidePushingLiquidStream(streamSprite, enteredSide);
}

bool States::CanBurstOffPushingLiquidStream(const PushingLiquidStream& stream) const {
  return stream.IsBurstingRisingLiquidStream() && Bounds().Max().y >= stream.BodySprite()->Bounds().Max().y;
}

void States::SwitchToInsidePushingLiquidStream(Sprite& streamSprite, Side enteredSide) {
  constexpr float lipReach = 0.5f, stepSpeed = -0.4f;
  Ref<Sprite> sprite = &streamSprite;
  PushingLiquidStream& stream = *streamSprite.ParentPushingLiquidStream();
  CharacterPhysics& physics = *mainObject.characterPhysics;
  if (CanBurstOffPushingLiquidStream(stream)) return SwitchTo<BurstingOffUpwardsPushingLiquidStream>(sprite);
  bool isStanding = IsIn(Families::OnTheFloor);
  if (stream.PushForce() > 0) {
    bool isAtLip = std::abs(Position().y - streamSprite.Bounds().Max().y) < lipReach;
    if (enteredSide == Side::Top && isStanding) physics.SetVerticalVelocity(stepSpeed);
    if ((enteredSide == Side::Top || (enteredSide.IsVertical() && isAtLip)) && physics.Velocity().y < 0)
      return SwitchTo<OnUpwardsPushingLiquidStreamLip>(sprite, LipSteps::WaitingToStartDip);
    if (enteredSide.IsVertical() && isAtLip && isStanding)
      return SwitchTo<OnUpwardsPushingLiquidStreamLip>(sprite, LipSteps::StuckToLip);
  }
  SwitchTo<InsidePushingLiquidStream>(sprite);
}

// A stream that throws her off wins; then the stronger one, then the higher one.
PushingLiquidStream* States::FindHigherPriorityPushingLiquidStream(PushingLiquidStream* inside, bool justLeft) const {
  auto top = [](const PushingLiquidStream& stream) { return stream.BodySprite()->Bounds().Max().y; };
  auto beats = [&](const PushingLiquidStream& stream, const PushingLiquidStream& best) {
    bool bursts = CanBurstOffPushingLiquidStream(stream), bestBursts = CanBurstOffPushingLiquidStream(best);
    if (bursts != bestBursts) return bursts;
    if (!bursts && stream.PushForce() != best.PushForce()) return stream.PushForce() > best.PushForce();
    return (bursts || best.PushForce() > 0) && top(stream) > top(best);
  };
  PushingLiquidStream* best = justLeft ? nullptr : inside;
  for (PushingLiquidStream* stream : PushingLiquidStream::Overlapping(Bounds()))
    if (stream != inside && (!best || beats(*stream, *best))) best = stream;
  return best == inside ? nullptr : best;
}

bool States::SwitchToHigherPriorityPushingLiquidStream(PushingLiquidStream* inside, bool justLeft) {
  PushingLiquidStream* stream = FindHigherPriorityPushingLiquidStream(inside, justLeft);
  if (!stream) return false;
  Ref<Sprite> sprite = stream->BodySprite();
  if (stream->PushForce() >= 0 && CanBurstOffPushingLiquidStream(*stream))
    SwitchTo<BurstingOffUpwardsPushingLiquidStream>(sprite);
  else if (stream->PushForce() >= 0 && Is<OnUpwardsPushingLiquidStreamLip>())
    FloatOnLip(*sprite);
  else
    SwitchTo<InsidePushingLiquidStream>(sprite);
  return true;
}

// From the lip of one jet to another: a dip goes on over it.
void States::FloatOnLip(Sprite& streamSprite) {
  constexpr float shallow = 1;
  using Lip = OnUpwardsPushingLiquidStreamLip;
  Ref<Sprite> sprite = &streamSprite;
  Lip& lip = static_cast<Lip&>(Current());
  LipSteps step = lip.step;
  float above = Position().y - streamSprite.Bounds().Max().y;
  bool sinks = step == LipSteps::StuckToLip ? above <= -shallow
                                            : Lip::ShouldSwitchToInsidePushingLiquidStream(streamSprite, *this);
  if (sinks) return SwitchTo<InsidePushingLiquidStream>(sprite);
  if (above > 0) return SwitchTo<Lip>(sprite, LipSteps::StuckToLip);
  if (step == LipSteps::WaitingToStartDip) return SwitchTo<Lip>(sprite, step);
  if (step == LipSteps::StuckToLip) lip.startedDipTime = -100, lip.dipScaleY = 0;
  SwitchTo<Lip>(sprite, LipSteps::Dipping);
}
