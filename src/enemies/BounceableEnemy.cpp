#include "enemies/BounceableEnemy.h"

#include "audio/AudioManager.h"
#include "effects/FxSprite.h"
#include "pickups/TriggerPickup.h"

void BounceableEnemy::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  MEMBERS(fields, appearOnTriggered);
}

void BounceableEnemy::OnCreate() {
  BaseEnemy::OnCreate();
  if (Object* zone = object().Sibling("trigger")) triggerZone = zone->Get<TriggerPickup>();
}

void BounceableEnemy::OnFirstRun() {
  BaseEnemy::OnFirstRun();
  startPosition = object().Position();
  if (triggerZone && !appearOnTriggered) triggerZone->SwitchOff();
}

bool BounceableEnemy::TakeTrigger() {
  if (hasTriggered || !appearOnTriggered || !triggerZone || !triggerZone->HasBeenEntered()) return false;
  hasTriggered = true;
  return !needDestroyIfChallengeModifiers;
}

void BounceableEnemy::ArmAgain() {
  if (triggerZone && appearOnTriggered) triggerZone->Arm();
  hasTriggered = false;
  mainCharacterBounceOffCount = 0;
  CancelFlashToWhiteFor();
}

void BounceableEnemy::OnMainCharacterSpawn() {
  if (IsUsedInGeneratedLevel()) return;
  ArmAgain();
  Respawn();
}

void BounceableEnemy::OnMainCharacterBouncedOff() {
  constexpr float flashTime = 0.1f;
  if (!CheckActive()) return;
  BaseEnemy::OnMainCharacterBouncedOff();
  FlashToWhiteFor(flashTime, FlashEffects::None);
  ++mainCharacterBounceOffCount;
  if (IsDying()) return AudioManager::PlayMainCharacterBounceOffEnemyAudioClip();
  Die();
  AudioManager::PlayMainCharacterBounceOffEnemyDieAudioClip();
}

void BounceableEnemy::ShowAppearingSmoke() const {
  constexpr float below = 0.4f;
  FxSprite::Spawn(object().Position() - Vector3(0, below, 0), FxSprite::Clips::LizardSmokeDying, true, 5);
}
