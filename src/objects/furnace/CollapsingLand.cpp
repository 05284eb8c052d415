#include "objects/furnace/CollapsingLand.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"

void CollapsingLand::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  fields.Operation("Collapse", &CollapsingLand::Collapse);
  fields.Operation("Idle", &CollapsingLand::Idle);
}

void CollapsingLand::OnCreate() {
  GenericSprite::OnCreate();
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  Idle();
}

void CollapsingLand::Collapse() {
  if (isIgnored) return;
  spriteAnimator->PlayFrom("collapsing");
  AudioPlayer::collapsingLandDisappear.Play(FindProximityVolume());
  isIgnored = true;
}

void CollapsingLand::Idle() {
  spriteAnimator->Play("idling");
  isIgnored = false;
}

float CollapsingLand::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.3f, 4.5f); }
