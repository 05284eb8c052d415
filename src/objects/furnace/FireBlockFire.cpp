#include "objects/furnace/FireBlockFire.h"

#include "kit/GameTime.h"
#include "kit/Pooling.h"

void FireBlockFire::Spawn(Vector3 position, Vector2 direction, float speed, int order,
                          NotifyWhenMovedOptions notifyWhenMovedOption) {
  constexpr float fastest = 1.25f * 5.5f;
  Pooling* pools = Pooling::Instance();
  auto* puff = pools ? pools->Spawn<FireBlockFire>(Pooling::Prefab::FireBlockFire, position) : nullptr;
  if (!puff) return;
  puff->velocity = Vector3(Normalized(direction) * speed * fastest, 0);
  puff->animator->ShownOn().order = order;
  puff->animator->PlayFrom("fire");
  puff->sprite->info.notifyWhenMovedOption = notifyWhenMovedOption;
  puff->glow.Show(puff->overlayAlpha.At(0));
}

void FireBlockFire::OnCreate() {
  animator = object().Get<SpriteAnimator>("sprite");
  sprite = &object().Require<GenericSprite>();
  glow.Find(*this);
}

void FireBlockFire::OnStep() {
  if (!animator->IsPlaying("fire")) return DespawnOrDestroy();
  float share = animator->Share();
  object().SetPosition(object().Position() + velocity * advanceVelocity.At(share) * GameTime::deltaTime);
  glow.Show(overlayAlpha.At(share));
}
