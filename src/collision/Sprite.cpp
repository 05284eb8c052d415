#include "collision/Sprite.h"

#include "collision/PhysicsSprite.h"
#include "collision/PushingLiquidStream.h"
#include "engine/graphics/Graphics.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "kit/SceneMemory.h"

SpriteList Sprite::allSprites, Sprite::allSpritesExceptEnemyAndShot, Sprite::solidSprites,
    Sprite::solidSpritesExceptEnemyAndShot, Sprite::solidSpritesExceptEnemyAndShotWithEnterFx,
    Sprite::receiveShadowSprites, Sprite::mainCharacterPlatformSprites;

namespace {

const Tag enemy = "enemy", shot = "shot", pickup = "pickup", pushingWater = "pushingWater", nonSolid = "nonSolid",
          cloud = "cloud", buriedPickupSensor = "buriedPickupSensor";
const int fillId = engine::Graphics::ValueId("_Fill");

SpriteList* const registryList[] = {&Sprite::allSprites,
                                    &Sprite::allSpritesExceptEnemyAndShot,
                                    &Sprite::solidSprites,
                                    &Sprite::solidSpritesExceptEnemyAndShot,
                                    &Sprite::solidSpritesExceptEnemyAndShotWithEnterFx,
                                    &Sprite::receiveShadowSprites,
                                    &Sprite::mainCharacterPlatformSprites};

}  // namespace

uint32_t Sprite::BitOf(const SpriteList& registry) {
  auto found = std::find(std::begin(registryList), std::end(registryList), &registry);
  return found == std::end(registryList) ? 0 : 1u << (found - std::begin(registryList));
}

bool Sprite::IsSolidTag(const Object& object) {
  Tag tag = object.tag;
  return tag != pickup && tag != pushingWater && tag != nonSolid && tag != cloud && tag != buriedPickupSensor;
}

bool Sprite::IsEnterFxTag(const Object& object) { return object.tag == pushingWater || object.tag == cloud; }

// Life

void Sprite::OnCreate() {
  Tag tag = object().tag;
  bool isSolid = IsSolidTag(object()), isShot = tag == shot, isEnemyOrShot = isShot || tag == enemy;
  SpriteColliderInfo info = Info();
  auto join = [this](SpriteList& registry, bool belongs) {
    if (!belongs) return;
    registry.push_back(this);
    registries |= BitOf(registry);
  };
  static uint32_t count = 0;
  registeredAs = ++count;
  join(allSprites, true);
  join(allSpritesExceptEnemyAndShot, !isEnemyOrShot);
  join(solidSprites, isSolid);
  join(solidSpritesExceptEnemyAndShot, isSolid && !isEnemyOrShot);
  join(solidSpritesExceptEnemyAndShotWithEnterFx, (isSolid && !isEnemyOrShot) || IsEnterFxTag(object()));
  join(receiveShadowSprites,
       isSolid && !isShot && info.receiveFloorShadowOption != Collision::ReceiveFloorShadowOptions::FromNothing);
  join(mainCharacterPlatformSprites, isSolid && !isEnemyOrShot && info.solidTop && !info.HasAtLeastOneHurtsTouchSide());

  for (engine::Sprite* drawn : object().AllBelow<engine::Sprite>()) spriteRenderers.push_back(drawn);
  if (Object* parent = object().Parent()) parentPushingLiquidStream = parent->Get<PushingLiquidStream>();
}

void Sprite::OnEnabled() {
  if (registeredAs == 0) Logging::LogError(Class().name + "::OnCreate must call that of its base");
  Reset();
}

void Sprite::OnSpawned() {
  if (CheckActive()) Reset();
}
void Sprite::OnDespawned() {
  if (CheckActive()) Reset();
}

void Sprite::Reset() {
  CancelFlashToWhiteFor();
  hasRequestedBoundsUpdate = false;
}

void Sprite::OnDestroyed() {
  if (!isWaitingForLevelToLoad) Reset();
  for (SpriteList* registry : registryList)
    std::erase_if(*registry, [this](const auto& entry) { return entry == this; });
  FileUnder(Point::zero, Point::none);
}

const ForgetScene Sprite::forget([](SceneMemory::Moment moment) {
  if (moment == SceneMemory::Moment::LevelUnloaded) return;
  bool isLeavingLevel = moment == SceneMemory::Moment::LevelAboutToUnload;
  if (isLeavingLevel) isWaitingForLevelToLoad = true;
  ClearInstances(isLeavingLevel);
});

void Sprite::ClearInstances(bool clearAllInstances) {
  auto isCleared = [=](Sprite* sprite) {
    return clearAllInstances || !sprite || ConsiderDontClearInstanceNeedClear(*sprite);
  };
  for (Sprite* sprite : allSprites)
    if (sprite && isCleared(sprite)) sprite->registries = 0;
  for (SpriteList* registry : registryList) std::erase_if(*registry, isCleared);
}

bool Sprite::ConsiderDontClearInstanceNeedClear(const Sprite& sprite) {
  Object* parent = sprite.object().Parent();
  bool isPooled = sprite.object().Get<Spawnable>() || (parent && parent->Get<Spawnable>());
  return !sprite.dontClearInstance && !isPooled;
}

// Looks

void Sprite::SetHidden(bool hidden) {
  if (hidden == isHidden) return;
  isHidden = hidden;
  for (auto& renderer : spriteRenderers)
    if (renderer) renderer->visible = !hidden;
}

bool Sprite::IsInsideVisibleArea() const {
  const engine::Camera* camera = engine::Camera::Main();
  return camera && MiscMethods::IsVisible(Bounds(), *camera);
}

bool Sprite::IsMainCharacterStanding() const {
  const Heroine* heroine = Heroine::Instance();
  return heroine && !heroine->IsDying() && heroine->StandingOnSprite() == this;
}

void Sprite::KillMainCharacterIfOverlapping() const {
  Heroine* heroine = Heroine::Instance();
  if (heroine && heroine->CanDie() && Bounds().Overlaps(heroine->MakeBounds())) heroine->DieOrGoInsideBubble();
}

void Sprite::SetSpriteFillColor(Color color) {
  for (auto& renderer : spriteRenderers)
    if (renderer) renderer->Apply(fillId, color);
}

void Sprite::FlashToWhiteFor(float time, FlashEffects effect) {
  flash = {true, GameTime::time, GameTime::time + time, effect};
  SetSpriteFillColor(Color::white);
}

void Sprite::CancelFlashToWhiteFor() {
  if (flash.isOn) SetFlashToWhite(false);
}

void Sprite::SetFlashToWhite(bool enabled) {
  flash = {};
  SetSpriteFillColor(enabled ? Color::white : Color::clear);
}

void Sprite::OnLateStep() {
  if (!flash.isOn) return;
  if (GameTime::time > flash.end) return CancelFlashToWhiteFor();
  constexpr float fadeStart = 0.75f;
  float share = (GameTime::time - flash.start) / (flash.end - flash.start);
  if (flash.effect == FlashEffects::FadeOut && share > fadeStart)
    SetSpriteFillColor(Lerp(Color::white, Color::clear, share - fadeStart));
}

void Sprite::DrawShadows() {
  for (size_t i = 0; i < allSprites.size(); ++i)
    if (allSprites[i]) allSprites[i]->DrawShadowInternal();
}

// The heroine bouncing off

void Sprite::OnMainCharacterBouncedOff() { onMainCharacterBouncedOffMethod(*this); }

void Sprite::ClearOnMainCharacterBouncedOffMethod() {
  if (CheckActive()) onMainCharacterBouncedOffMethod = {};
}

// Moves

void Sprite::RequestBoundsUpdate(const Box& newBounds) {
  requestedUpdatedBounds = newBounds;
  hasRequestedBoundsUpdate = true;
}

void Sprite::OnSpriteRequestBoundsUpdate(Sprite&, const Box&) { CheckActive(); }

void Sprite::ProcessRequestedBoundsUpdate() {
  Heroine* heroine = Heroine::Instance();
  Ref<Sprite> platform = heroine ? heroine->StandingOnSprite() : nullptr;
  if (platform) ProcessRequestedBoundsUpdateInternal(*platform);
  for (size_t i = 0; i < allSprites.size(); ++i)
    if (Sprite* sprite = allSprites[i]; sprite && sprite != platform) ProcessRequestedBoundsUpdateInternal(*sprite);
}

void Sprite::ProcessRequestedBoundsUpdateInternal(Sprite& sprite) {
  if (!sprite.hasRequestedBoundsUpdate) return;
  sprite.ProcessRequestedBoundsUpdate(sprite.requestedUpdatedBounds);
  sprite.hasRequestedBoundsUpdate = false;
}

void Sprite::ProcessRequestedBoundsUpdate(const Box& newBounds) {
  if (!object().IsActive()) Logging::LogWarning("this should only be called on objects which are active");
  NotifyWhenMovedOptions notify = Info().notifyWhenMovedOption;
  if (isIgnored || notify == NotifyWhenMovedOptions::None) return SetBounds(newBounds);
  Box motion = Bounds();
  if (ExtensionMethods::SameBoundsNoZ(motion, newBounds)) return;
  motion.Enclose(newBounds);
  motion.Expand(Collision::motionBoundsExpandDistance);

  if (notify != NotifyWhenMovedOptions::MainCharacterOnly && typeid(*this) != typeid(PhysicsSprite))
    for (size_t i = 0; i < PhysicsSprite::physicsSprites.size(); ++i) {  // they see this sprite where it was
      PhysicsSprite* body = PhysicsSprite::physicsSprites[i];
      if (body && body != this && body->object().IsActive() && body->Bounds().Overlaps(motion))
        body->OnSpriteRequestBoundsUpdate(*this, newBounds);
    }
  Heroine* heroine = Heroine::Instance();
  if (notify == NotifyWhenMovedOptions::SpritesOnly || !heroine || !heroine->MakeBounds().Overlaps(motion))
    return SetBounds(newBounds);
  heroine->OnSpriteRequestBoundsUpdate(*this, newBounds);  // her response moves this sprite's box
}
