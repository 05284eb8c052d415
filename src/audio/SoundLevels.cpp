#include "audio/SoundLevels.h"

#include "engine/maths/Random.h"
#include "engine/scene/Fields.h"

float SoundLevel::DrawVolume() const { return Vol == 0 ? 0 : Vol + Random::Range(-VolRnd, VolRnd); }
float SoundLevel::DrawPitch() const { return Pitch + Random::Range(-PitchRnd, PitchRnd); }

void SoundLevel::Describe(Fields& fields) {
  fields("Vol", Vol)("VolRnd", VolRnd)("Pitch", Pitch)("PitchRnd", PitchRnd);
}

void SoundLevels::Describe(Fields& fields) {
  fields("checkpoint", checkpoint)("respawn", respawn)("death", death)("enemyDeath", enemyDeath);
  fields("landOnEnemy", landOnEnemy)("landOnEnemyDie", landOnEnemyDie)("pearlPoint", pearlPoint)("spikes", spikes);
  fields("pickupSpawn", pickupSpawn)("pickupCollision", pickupCollision)("lavaDrop", lavaDrop);
  fields("deathSpawnPearl", deathSpawnPearl)("vaseSmash", vaseSmash)("chestOpen", chestOpen)("waterDrop", waterDrop);
  fields("clayheadAppear", clayheadAppear)("fireBlockMouthOpen", fireBlockMouthOpen);
  fields("fireBlockMouthClose", fireBlockMouthClose)("fallingStreamMouthOpen", fallingStreamMouthOpen);
  fields("fallingStreamMouthClose", fallingStreamMouthClose)("mainCharacterWalkStone", mainCharacterWalkStone);
  fields("mainCharacterWalkCloth", mainCharacterWalkCloth)("mainCharacterRunStone", mainCharacterRunStone);
  fields("mainCharacterRunCloth", mainCharacterRunCloth)("mainCharacterWalkSand", mainCharacterWalkSand);
  fields("mainCharacterRunSand", mainCharacterRunSand)("mainCharacterWalkGrass", mainCharacterWalkGrass);
  fields("mainCharacterRunGrass", mainCharacterRunGrass)("mainCharacterLandSoft", mainCharacterLandSoft);
  fields("mainCharacterLandHard", mainCharacterLandHard)("mainCharacterBumpHead", mainCharacterBumpHead);
  fields("mainCharacterTurn", mainCharacterTurn)("mainCharacterWearMask", mainCharacterWearMask);
  fields("mainCharacterWakeUp", mainCharacterWakeUp)("rotoballRoll", rotoballRoll)("rotoballClimb", rotoballClimb);
  fields("rotoballLand", rotoballLand)("rotoballCapRebound", rotoballCapRebound);
  fields("mermaidPillarChime", mermaidPillarChime)("mainCharacterFallClothFlapVol", mainCharacterFallClothFlapVol);
  fields("spikeRowImpactVol", spikeRowImpactVol)("spikeRowRollVol", spikeRowRollVol)("clockTickVol", clockTickVol);
  fields("waterAmbVol", waterAmbVol)("waterInsideAmbVol", waterInsideAmbVol)("windAmbVol", windAmbVol);
  fields("wavesAmbVol", wavesAmbVol)("fireBlockFireLoopVol", fireBlockFireLoopVol)("secretAmbVol", secretAmbVol);
  fields("beeFlyingAmbVol", beeFlyingAmbVol)("dragonflyFlyingAmbVol", dragonflyFlyingAmbVol);
  fields("greenTorchFireAmbVol", greenTorchFireAmbVol)("greenTorchFireAmbVolBend", greenTorchFireAmbVolBend);
  fields("greenTorchFireAmbPitchBend", greenTorchFireAmbPitchBend)("musicVol", musicVol);
  fields("pauseFadeOutVol", pauseFadeOutVol);
}
