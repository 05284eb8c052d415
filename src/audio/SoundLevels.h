#pragma once
#include "kit/Platform.h"

namespace engine {
class Fields;
}

/// The loudness and pitch of a sound, each with a random spread to either side.
struct SoundLevel {
  float Vol = 1, VolRnd = 0, Pitch = 1, PitchRnd = 0;

  SoundLevel Times(float volume, float pitch = 1) const { return {Vol * volume, VolRnd, Pitch * pitch, PitchRnd}; }
  float DrawVolume() const;  // 0 stays 0
  float DrawPitch() const;

  void Describe(Fields& fields);
};

/// The authored levels of the hub's own sounds.
struct SoundLevels {
  SoundLevel checkpoint, respawn, death, enemyDeath, landOnEnemy, landOnEnemyDie, pearlPoint, spikes, pickupSpawn,
      pickupCollision, lavaDrop, deathSpawnPearl, vaseSmash, chestOpen, waterDrop, clayheadAppear;
  SoundLevel fireBlockMouthOpen, fireBlockMouthClose, fallingStreamMouthOpen, fallingStreamMouthClose;
  SoundLevel mainCharacterWalkStone, mainCharacterWalkCloth, mainCharacterRunStone, mainCharacterRunCloth,
      mainCharacterWalkSand, mainCharacterRunSand, mainCharacterWalkGrass, mainCharacterRunGrass, mainCharacterLandSoft,
      mainCharacterLandHard, mainCharacterBumpHead, mainCharacterTurn, mainCharacterWearMask, mainCharacterWakeUp;
  SoundLevel rotoballRoll, rotoballClimb, rotoballLand, rotoballCapRebound, mermaidPillarChime;
  float mainCharacterFallClothFlapVol = 1, spikeRowImpactVol = 1, spikeRowRollVol = 1, clockTickVol = 1;

  float waterAmbVol = 1, waterInsideAmbVol = 1, windAmbVol = 1, wavesAmbVol = 1, fireBlockFireLoopVol = 1;
  float secretAmbVol = 1, beeFlyingAmbVol = 1, dragonflyFlyingAmbVol = 1;
  float greenTorchFireAmbVol = 1, greenTorchFireAmbVolBend = 0.5f, greenTorchFireAmbPitchBend = 0.4f;

  float musicVol = 1;
  float pauseFadeOutVol = 0.4f;  // of play, while a screen covers it

  void Describe(Fields& fields);
};
