#include "effects/WaterBubbles.h"

#include "engine/maths/Random.h"
#include "kit/GameTime.h"

using Random::Range;

void WaterBubbles::Describe(Fields& fields) {
  MEMBERS(fields, animator, flipBubbles, positionRandomization);
  MEMBERS(fields, intervalRandomization, animationSpeedRandomization);
}

void WaterBubbles::OnFirstRun() {
  if (!animator) animator = object().GetBelow<SpriteAnimator>();
  animator->onCompleted.Add({this, [this](SpriteAnimator&, const engine::Clip&) { DrawLots(); }});
  DrawLots();
}

void WaterBubbles::DrawLots() {
  animator->ShownOn().visible = playing = false;
  playAtTime = GameTime::time + Range(0.0f, 1.0f) * intervalRandomization;
  Object& bubble = animator->object();
  bubble.SetLocalPosition(Vector3(Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), 0) * positionRandomization);
  if (flipBubbles) bubble.SetLocalScale({Sign(Range(-1.0f, 1.0f)), 1, 1});
}

void WaterBubbles::OnStep() {
  if (playing || GameTime::time <= playAtTime || !animator->defaultClip) return;
  playing = animator->ShownOn().visible = true;
  float rate = animator->defaultClip->rate + Range(-1.0f, 1.0f) * animationSpeedRandomization;
  animator->PlayFrom(animator->defaultClip, 0, rate);
}
