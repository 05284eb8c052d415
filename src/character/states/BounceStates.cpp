#include "character/states/BounceStates.h"

#include "camera_fx/FxSprite.h"
#include "character/states/FallingStates.h"
#include "frame/Haptics.h"

using States = MainCharacterMove::States;

void States::BouncingOffEnemy::begin() {
  currentAnimationFrame = 0;
  restart();
}

void States::BouncingOffEnemy::restart() {
  ForgetArguments();
  Play("bounceOffEnemy");
  Animator().Stop();
  Haptics::Vibrate(HapticsPattern::MediumImpact);
  animationSpeed = 1;
  startTime = GameTime::time;
  Physics().SetVerticalVelocity(VerticalVelocity());
}

void States::BouncingOffEnemy::Initialize(engine::Ref<Sprite> bouncingOffSprite, const Box& newBounds,
                                          bool shouldNotify, bool isUsingBouncyBoots) {
  if (shouldNotify && bouncingOffSprite) bouncingOffSprite->OnMainCharacterBouncedOff();
  if (isUsingBouncyBoots) UNBUILT();  // the boots shine, with sparks of their own
  Vector3 place(Owner().Position().x, newBounds.Max().y, 0);
  FxSprite::Spawn(place, FxSprite::Clips::MainCharacterBounceOffEnemySparks, true, 4);
}

float States::BouncingOffEnemy::VerticalVelocity() const {
  return std::max(0.4f * Heroine().curves.bouncingOffEnemyVelocity.At(GameTime::time - startTime),
                  FallingBase::maxFallVelocity);
}

// Her legs whirl, slower and slower.
void States::BouncingOffEnemy::update(float deltaTime) {
  constexpr float framesPerSecond = 50, slowest = 0.15f;
  float speed = VerticalVelocity();
  if (speed <= 0 && FallingBase::CheckHasLandedAndLand(Owner())) return;
  Physics().SetVerticalVelocity(speed);
  currentAnimationFrame += animationSpeed * deltaTime * framesPerSecond;
  Animator().ShowFrame(
      static_cast<int>(engine::Repeat(currentAnimationFrame, static_cast<float>(Animator().Current()->frames.size()))));
  animationSpeed = std::max(slowest, animationSpeed - deltaTime);
}
