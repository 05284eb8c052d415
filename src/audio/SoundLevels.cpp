#include "audio/SoundLevels.h"

#include "engine/maths/Random.h"
#include "engine/scene/Fields.h"

float SoundLevel::DrawVolume() const { return Vol == 0 ? 0 : Vol + Random::Range(-VolRnd, VolRnd); }
float SoundLevel::DrawPitch() const { return Pitch + Random::Range(-PitchRnd, PitchRnd); }

void SoundLevel::Describe(Fields& fields) { MEMBERS(fields, Vol, VolRnd, Pitch, PitchRnd); }

void SoundLevels::Describe(Fields& fields) {
  MEMBERS(fields, checkpoint, respawn, death, enemyDeath);
  MEMBERS(fields, landOnEnemy, landOnEnemyDie, pearlPoint, spikes);
  MEMBERS(fields, pickupSpawn, pickupCollision, lavaDrop);
  MEMBERS(fields, deathSpawnPearl, vaseSmash, chestOpen, waterDrop);
  MEMBERS(fields, clayheadAppear, fireBlockMouthOpen);
  MEMBERS(fields, fireBlockMouthClose, fallingStreamMouthOpen);
  MEMBERS(fields, fallingStreamMouthClose, mainCharacterWalkStone);
  MEMBERS(fields, mainCharacterWalkCloth, mainCharacterRunStone);
  MEMBERS(fields, mainCharacterRunCloth, mainCharacterWalkSand);
  MEMBERS(fields, mainCharacterRunSand, mainCharacterWalkGrass);
  MEMBERS(fields, mainCharacterRunGrass, mainCharacterLandSoft);
  MEMBERS(fields, mainCharacterLandHard, mainCharacterBumpHead);
  MEMBERS(fields, mainCharacterTurn, mainCharacterWearMask);
  MEMBERS(fields, mainCharacterWakeUp, rotoballRoll, rotoballClimb);
  MEMBERS(fields, rotoballLand, rotoballCapRebound);
  MEMBERS(fields, mermaidPillarChime, mainCharacterFallClothFlapVol);
  MEMBERS(fields, spikeRowImpactVol, spikeRowRollVol, clockTickVol);
  MEMBERS(fields, waterAmbVol, waterInsideAmbVol, windAmbVol);
  MEMBERS(fields, wavesAmbVol, fireBlockFireLoopVol, secretAmbVol);
  MEMBERS(fields, beeFlyingAmbVol, dragonflyFlyingAmbVol);
  MEMBERS(fields, greenTorchFireAmbVol, greenTorchFireAmbVolBend);
  MEMBERS(fields, greenTorchFireAmbPitchBend, musicVol);
  MEMBERS(fields, pauseFadeOutVol);
}
