#pragma once
#include "engine/scene/Scene.h"

/// The scene's sound hub. Each sound of the game is one operation: `AudioManager::PlayChestOpenAudioClip()`.
/// Where a scene has no hub they are silent.
class AudioManager : public engine::Component {
 public:
  static AudioManager* Instance() { return nullptr; }

  // Heroine
  static void PlayMainCharacterRespawnAudioClip() { UNBUILT(); }
  static void PlayMainCharacterDieAudioClip() { UNBUILT(); }
  static void PlayMainCharacterTurnAudioClip() { UNBUILT(); }
  static void PlayMainCharacterStepAudioClip(int surface, bool running, float clothVolume, float stepVolume) { UNBUILT(); }
  static void PlayMainCharacterLandAudioClip(bool soft, float landSpeed) { UNBUILT(); }
  static void PlayMainCharacterBumpHeadAudioClip(float velocity) { UNBUILT(); }
  static void PlayMainCharacterFallClothFlapAudioClip(float fallSpeedVolume) { UNBUILT(); }
  static void SetFallSpeedVolumeMainCharacterFallClothFlapAudioClip(float fallSpeedVolume) { UNBUILT(); }
  static void StopMainCharacterFallClothFlapAudioClip(bool kill) { UNBUILT(); }
  static bool IsPlayingMainCharacterFallClothFlapAudioClip() { return false; }
  static void PlayMainCharacterPickupPearlAudioClip(int score) { UNBUILT(); }
  static void PlayMainCharacterPickupSlatePieceAudioClip() { UNBUILT(); }
  static void PlayMainCharacterDeathSpawnPearlAudioClip() { UNBUILT(); }

  // Objects
  static void PlayChestOpenAudioClip() { UNBUILT(); }
  static void PlaySaveTotemActivateAudioClip(float proximityVolume) { UNBUILT(); }
  static void SetProximityVolumeSaveTotemActivateAudioClip(float proximityVolume) { UNBUILT(); }
  static void PlayRisingWaterStreamBurstAudioClip() { UNBUILT(); }
  static void PlayFloorButtonUpAudioClip() { UNBUILT(); }

  // Music
  static void OnPlayerStuck() { UNBUILT(); }
  static void OnPlayerUnstuck() { UNBUILT(); }
};
