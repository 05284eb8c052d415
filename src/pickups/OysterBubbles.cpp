#include "pickups/OysterBubbles.h"

#include "kit/GameTime.h"
#include "kit/Pooling.h"
#include "pickups/AnimatedPickup.h"

void OysterBubbles::OnCreate() {
  pickup = &object().Require<AnimatedPickup>();
  for (const char* name : {"bubbles0", "bubbles1"})
    if (Object* child = object().Child(name)) streams.push_back(child->Get<engine::ParticleSystem>());
}

void OysterBubbles::OnLateStep() {
  bool isTaken = pickup->HasBeenPickedUp();
  for (auto& stream : streams)
    if (stream) stream->emitting = !isTaken && !pickup->IsHiding();
  if (isTaken && !wasTaken && Pooling::Instance())
    Pooling::Instance()->Spawn(Pooling::Prefab::OysterChestBubblesBurst, object().Position());
  wasTaken = isTaken;
}

void OysterChestBubblesBurst::OnSpawned() {
  constexpr float seconds = 0.25f;
  bubbles = object().Get<engine::ParticleSystem>();
  if (bubbles) bubbles->emitting = true;
  endTime = GameTime::time + seconds;
}

void OysterChestBubblesBurst::OnLateStep() {
  if (GameTime::time <= endTime) return;
  if (bubbles) bubbles->emitting = false;
  if (!bubbles || bubbles->Count() == 0) DespawnOrDestroy();
}
