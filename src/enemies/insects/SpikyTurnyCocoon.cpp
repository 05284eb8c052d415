#include "enemies/insects/SpikyTurnyCocoon.h"

#include "audio/AudioManager.h"
#include "enemies/insects/SpikyTurny.h"
#include "kit/MiscMethods.h"
#include "services/AchievementsManager.h"

void SpikyTurnyCocoon::OnCreate() {
  animator = object().GetBelow<SpriteAnimator>();
  animator->onFrameEvent.Add({this, [this](SpriteAnimator&, const engine::Clip&, int) { Drop(); }});
}

void SpikyTurnyCocoon::PutInside(SpikyTurny& caterpillar) {
  spikyTurny = &caterpillar;
  if (animator) animator->Play("cocoon_closedFull");
}

void SpikyTurnyCocoon::Open() {
  const Box box(object().Position(), {1, 1, Sprite::boundsDepth});
  engine::Camera* camera = engine::Camera::Main();
  if (camera && MiscMethods::IsVisible(box, *camera)) AudioManager::PlaySpikyTurnyHatchAudioClip();
  animator->PlayFrom("cocoon_opening");
  Achievements::AchievementsManager::CaterpillarCocoonOpened();
}

void SpikyTurnyCocoon::OnStep() {
  if (!animator->IsPlaying()) animator->PlayFrom("cocoon_opened");
}

// Read now: a mirrored piece mirrors the cocoon after its creation.
void SpikyTurnyCocoon::Drop() {
  const auto& shown = animator->Find("cocoon_opening")->frames[static_cast<size_t>(openFrame)];
  const engine::AttachPoint* foot = shown.collection->Definition(shown.sprite).Find("foot");
  if (!foot) Logging::LogError("couldn't find attach point");
  if (spikyTurny) spikyTurny->DropFromCocoon(animator->object().ToWorld(foot ? foot->place : Vector3()));
}
