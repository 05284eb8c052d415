#include "objects/sky/RainyCloudThunder.h"

#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "collision/Collision.h"
#include "engine/sprites/BoxCollider.h"
#include "kit/GameTime.h"

void RainyCloudThunder::OnCreate() {
  sprite = object().Get<Sprite>();
  animator = object().Get<SpriteAnimator>("sprite");
  picture = object().Get<engine::TiledSprite>("sprite");
  width = picture->Size().x;
  sprite->isIgnored = true;
  object().SetActive(false);
}

/// How far it reaches.
float RainyCloudThunder::Measure() const {
  constexpr float farthest = 20, wide = 0.4f;
  const Box foot(object().Position(), {wide, 0, Sprite::boundsDepth});
  return Collision::FindGround(foot, Collision::CollideAgainst::Tiles).value_or(farthest);
}

Box RainyCloudThunder::Path(float length) const {
  constexpr float wide = 0.9f;
  return {object().Position() - Vector3(0, length / 2, 0), {wide, length, Sprite::boundsDepth}};
}

float RainyCloudThunder::FindProximityVolume(float length) const { return ProximityVolume(Path(length), 0, 3); }

void RainyCloudThunder::Announce() const { AudioPlayer::rainyCloudCharge.Play(FindProximityVolume(Measure())); }

void RainyCloudThunder::Show() {
  constexpr float boxAside = -0.2f;
  object().SetActive(true);
  fadeOutStartTime = -1;
  picture->color = {};
  animator->PlayFrom(animator->defaultClip);
  float length = Measure();
  picture->SetSize({width, length / engine::unitsPerPixel});
  picture->object().Require<engine::BoxCollider>().offset.x = boxAside;
  sprite->isIgnored = false;
  sprite->ResetCollisionBoundsAfterMoving();
  AudioPlayer::rainyCloudBolt.Play(FindProximityVolume(length));
  sprite->KillMainCharacterIfOverlapping();
}

void RainyCloudThunder::FadeOut() {
  fadeOutStartTime = GameTime::time;
  animator->Stop();
  sprite->isIgnored = true;
}

void RainyCloudThunder::OnStep() {
  constexpr float fadeOutTime = 0.4f;
  if (fadeOutStartTime < 0) return;
  float share = (GameTime::time - fadeOutStartTime) / fadeOutTime;
  picture->color.a = 1 - Clamp01(share);
  if (share > 1) object().SetActive(false);
}
