#include "enemies/BounceableEnemy.h"

#include "audio/AudioManager.h"
#include "camera/ActionArea.h"

void BounceableEnemy::Describe(Fields& fields) {
  BaseEnemy::Describe(fields);
  MEMBERS(fields, appearOnTriggered, isUsedInGeneratedLevel);
}

void BounceableEnemy::OnCreate() {
  BaseEnemy::OnCreate();
  zone.FindBeside(*this, ZoneName());
  if (!appearOnTriggered) zone.SwitchOff();
}

bool BounceableEnemy::TakeTrigger() { return appearOnTriggered && zone.Take() && !needDestroyIfChallengeModifiers; }

void BounceableEnemy::ArmAgain() {
  if (appearOnTriggered) zone.Arm();
  mainCharacterBounceOffCount = 0;
  CancelFlashToWhiteFor();
}

void BounceableEnemy::CenterActionAreaElement() const {
  if (auto* element = object().GetAbove<ActionAreaElement>())
    element->CenterBoundsToPosition(Flat(object().Position()));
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
