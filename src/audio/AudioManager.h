#pragma once
#include "audio/Effect.h"
#include "engine/maths/Curve.h"
#include "engine/scene/Component.h"
#include "kit/Instances.h"

struct AudioHub;

/// The sound hub of a scene: one operation for each sound of play, the music, and fades of all that sounds.
///
///   AudioManager::PlayVaseSmashAudioClip();
///   AudioManager::PlayBeetleJumpAudioClip(FindProximityVolume());
///
/// Without a hub in the scene, or without its clip, an operation does nothing. Sounds of the interface, and those
/// of play that need no rule of their own, are in AudioPlayer.h. Loops of level objects are not started by them:
/// each kind says how loud it wants to be (`Notices::AddLoopVolume`).
class AudioManager : public Component, public OnlyOne<AudioManager> {
 public:
  enum class MusicLayerNames { Layer0, Layer1, Layer2, Layer3, Layer4, Layer5 };

  /// The hub of the current scene, or none.
  static const SoundLevels& Levels();

  // The player's settings, 0 to 1.
  static void SetMusicVolume(float volume);
  static void SetSfxVolume(float volume);

  // All sounds of play and the music; interface sounds go on. A speed of 0.3 takes 0.6 s.
  static void FadeVolumeGameplay(float startVolume, float endVolume, float fadeInSpeed, float fadeOutSpeed,
                                 bool onlyBasic = false, float timeDelay = 0);
  static void SetVolumeGameplay(float volume);

  // Music: stems that loop in step and are faded in and out. A fade time of 0 or less means the layer's own.
  static void FadeInMusicLayer(MusicLayerNames layer, float fadeTime, bool getUnstuckIfNeeded,
                               bool startSoloLayerAtFullVolume);
  static void FadeOutMusicLayer(MusicLayerNames layer, float fadeTime, bool useExitPoints);
  static void FadeInCoreMusicLayers(int floorCount, float fadeTime, bool getUnstuckIfNeeded);
  static void FadeOutCoreMusicLayers(float fadeTime, bool useExitPoints);
  static void PlayHubLevelMusic(MusicLayerNames upToMusicLayer);
  static void PlayHubFallingSequenceMusic();
  static MusicLayerNames ChallengeLayerName();
  static MusicLayerNames ChallengePanicLayerName();
  /// While the player is stuck the melody stays away; it comes back with the next success.
  static void OnPlayerStuck();
  static void OnPlayerUnstuck();
  static bool IsPlayerStuck();

  // The heroine
  static constexpr Effect PlayMainCharacterRespawnAudioClip{0, "_audio/sfx_respawn", &SoundLevels::respawn};
  static constexpr Effect PlayMainCharacterDieAudioClip{0, "_audio/sfx_death", &SoundLevels::death};
  static constexpr Effect PlayMainCharacterWakeUpAudioClip{0, "_audio/sfx_wake up player",
                                                           &SoundLevels::mainCharacterWakeUp};
  static constexpr Effect PlayMainCharacterWearMaskAudioClip{0, "_audio/_mainCharacter/hub_cutcene maskbackon",
                                                             &SoundLevels::mainCharacterWearMask};
  static constexpr Effect PlayMainCharacterPushedAudioClip{EffectSources::clothes, "_audio/_stepCloth/",
                                                           &SoundLevels::mainCharacterWalkCloth};
  static constexpr Effect PlayMainCharacterTurnAudioClip{EffectSources::turning, "_audio/_stepCloth/",
                                                         &SoundLevels::mainCharacterTurn};
  static constexpr WalkEffect PlayMainCharacterWalkStoneAudioClip{"_audio/_stepStone/",
                                                                  &SoundLevels::mainCharacterWalkStone};
  static constexpr WalkEffect PlayMainCharacterWalkGrassAudioClip{"_audio/_stepGrass/",
                                                                  &SoundLevels::mainCharacterWalkGrass};
  static constexpr WalkEffect PlayMainCharacterWalkSandAudioClip{"_audio/_stepSand/",
                                                                 &SoundLevels::mainCharacterWalkSand};
  static constexpr RunEffect PlayMainCharacterRunStoneAudioClip{"_audio/_stepStone/",
                                                                &SoundLevels::mainCharacterRunStone};
  static constexpr RunEffect PlayMainCharacterRunGrassAudioClip{"_audio/_stepGrass/",
                                                                &SoundLevels::mainCharacterRunGrass};
  static constexpr RunEffect PlayMainCharacterRunSandAudioClip{"_audio/_stepSand/", &SoundLevels::mainCharacterRunSand};
  static void PlayMainCharacterLandAudioClip(bool soft, float landSpeed);
  static void SetVolumeMainCharacterLandAudioClip(float volume);  // of all landings
  static void PlayMainCharacterBumpHeadAudioClip(float velocity);
  static void PlayMainCharacterFallClothFlapAudioClip(float fallSpeedVolume);
  static void SetFallSpeedVolumeMainCharacterFallClothFlapAudioClip(float fallSpeedVolume);
  static void StopMainCharacterFallClothFlapAudioClip(bool kill);  // `kill` lasts until play is next faded in
  static bool IsPlayingMainCharacterFallClothFlapAudioClip();
  static constexpr Effect PlayMainCharacterDeathSpawnPearlAudioClip{10, "_audio/_deathSpawnPearl/",
                                                                    &SoundLevels::deathSpawnPearl};

  // Enemies and their shots
  static constexpr Effect PlayMainCharacterBounceOffEnemyAudioClip{0, "_audio/sfx_landonenemy",
                                                                   &SoundLevels::landOnEnemy};
  static constexpr Effect PlayMainCharacterBounceOffEnemyDieAudioClip{0, "_audio/sfx_enemy_died",
                                                                      &SoundLevels::landOnEnemyDie};
  static constexpr Effect PlayEnemyDieAudioClip{0, "_audio/sfx_enemy_die_02", &SoundLevels::enemyDeath};
  static constexpr ProximityEffect PlayBeetleGetDungBallAudioClip{36, "_audio/_beetle/Bug_DungbeetleGetRock", 0.1f};
  static constexpr ProximityEffect PlayBeetleThrowDungBallAudioClip{37, "_audio/_beetle/Bug_DungbeetleThrowRock", 0.1f};
  static constexpr ProximityEffect PlayBeetlePreJumpAudioClip{52, "_audio/_beetle/Bug_JumpBeetlePreJump", 0.1f};
  static constexpr ProximityEffect PlayBeetleJumpAudioClip{53, "_audio/_beetle/Bug_JumpBeetleJump", 0.1f};
  static constexpr ProximityEffect PlayBeetleDungBallBounceAudioClip{52, "_audio/_beetle/Bug_DungbeetleRockBounce",
                                                                     0.1f};
  static constexpr ProximityEffect PlayBouncyFireballJumpAudioClip{36, "_audio/_bouncyFireball/Fire_FireballJump",
                                                                   0.1f};
  static constexpr ProximityEffect PlayBouncyFireballLandAudioClip{37, "_audio/_bouncyFireball/Fire_FireballLand",
                                                                   0.1f};
  static constexpr ProximityEffect PlayFireBlockRoundShotShootAudioClip{
      64, "_audio/_fireBlockRoundShot/Fire_HeadshootCannonballsFire", 0.04f};
  static constexpr ProximityEffect PlayFireBlockRoundShotExplodeAudioClip{
      65, "_audio/_fireBlockRoundShot/Fire_HeadshootCannonballsExplode", 0.04f};
  static constexpr ProximityEffect PlayInsectNestShowAudioClip{41, "_audio/_bee/Bug_PurplePortalOn"};
  static constexpr Effect PlayButterflySpawnerFlashAudioClip{53, "_audio/_butterflySpawner/Dragonfly_Flash"};
  static constexpr Effect PlaySpikyTurnyHatchAudioClip{38, "_audio/_spikyTurny/Bug_CocoonOpen"};
  static constexpr LoudEffect PlaySpikyTurnyLandAudioClip{39, "_audio/_spikyTurny/Bug_LarvaballLand"};
  static constexpr Effect PlayClayheadAppearAudioClip{41, "_audio/sfx_waterrockSpawn", &SoundLevels::clayheadAppear};
  static constexpr Effect PlayVaseSmashAudioClip{11, "_audio/_vaseSmash/", &SoundLevels::vaseSmash};
  static constexpr Effect PlayLavaDropAppearAudioClip{6, "_audio/sfx_lavadrop_appear", &SoundLevels::lavaDrop};
  static constexpr Effect PlayLavaDropSplatAudioClip{6, "_audio/sfx_lavadrop_splat", &SoundLevels::lavaDrop};

  // Platforms and hazards
  static constexpr ProximityEffect PlayFacePlatformShootShootAudioClip{
      55, "_audio/_facePlatformShoot/Fire_InkaheadShoot", 0.1f};
  static constexpr ProximityEffect PlayFacePlatformShootSmashAudioClip{
      52, "_audio/_facePlatformShoot/fire_InkaheadSmash", 0.1f};
  static constexpr ProximityEffect PlayFacePlatformShootWakeUpAudioClip{
      53, "_audio/_facePlatformShoot/fire_InkaheadLand", 0.065f};
  static constexpr Effect PlayLavaSinkingPlatformDownwardsLandAudioClip{
      56, "_audio/_lavaSinkingPlatform/DrumElevatorDownwardsLand", 0.01f};
  static constexpr Effect PlayLavaSinkingPlatformUpwardsLandAudioClip{
      56, "_audio/_lavaSinkingPlatform/DrumElevatorUpwardsLand", 0.01f};
  static constexpr ProximityEffect PlayLavaSinkingPlatformDownwardsDescendAudioClip{
      57, "_audio/_lavaSinkingPlatform/DrumElevatorDownwardsDescend", 0.02f};
  static constexpr ProximityEffect PlayLavaSinkingPlatformDownwardsStopAudioClip{
      58, "_audio/_lavaSinkingPlatform/DrumElevatorDownwardsStop", 0.02f};
  static constexpr ProximityEffect PlayFallingSpikesShakeAudioClip{60, "_audio/_fallingSpike/world02_greySpikesShake",
                                                                   0.04f};
  static constexpr ProximityEffect PlayFallingSpikeDislodgeAudioClip{61, "_audio/_fallingSpike/world02_greySpikesFall",
                                                                     0.04f};
  static constexpr ProximityEffect PlayFallingSpikesBreakAudioClip{62, "_audio/_fallingSpike/world02_greySpikesLand",
                                                                   0.04f};
  static constexpr ProximityEffect PlaySpikyPillarRedLightAudioClip{56, "_audio/_spikyPillar/world02_bigSpike_redlight",
                                                                    0.04f};
  static constexpr ProximityEffect PlaySpikyPillarStartMovingAudioClip{
      57, "_audio/_spikyPillar/world02_bigSpike_Trigger", 0.04f};
  static constexpr ProximityEffect PlaySpikyPillarHitAudioClip{58, "_audio/_spikyPillar/world02_bigSpike_Impact",
                                                               0.04f};
  static constexpr ProximityEffect PlayFireBlockMouthOpenAudioClip{12, "_audio/_fireBlockMouthOpen/",
                                                                   &SoundLevels::fireBlockMouthOpen};
  static constexpr ProximityEffect PlayFireBlockMouthCloseAudioClip{13, "_audio/sfx_firemouth_close",
                                                                    &SoundLevels::fireBlockMouthClose};
  static constexpr ProximityEffect PlayFallingStreamMouthOpenAudioClip{12, "_audio/_fireBlockMouthOpen/",
                                                                       &SoundLevels::fallingStreamMouthOpen};
  static constexpr ProximityEffect PlayFallingStreamMouthCloseAudioClip{13, "_audio/sfx_firemouth_close",
                                                                        &SoundLevels::fallingStreamMouthClose};
  static constexpr Effect PlayRisingWaterStreamBurstAudioClip{44, "_audio/_risingWaterStream/Splash_05"};
  static constexpr Effect PlaySpikesDisappearAudioClip{4, "_audio/sfx_spike_disappear", &SoundLevels::spikes};
  static constexpr Effect PlaySpikesAppearAudioClip{4, "_audio/sfx_spike_appear", &SoundLevels::spikes};
  static constexpr Effect PlayFallingWallCloseAudioClip{43, "_audio/_fallingWall/fallingWall_close"};
  static constexpr Effect PlayFallingWallOpenAudioClip{43, "_audio/_fallingWall/sfx_World01_Challenge_reopen Door"};
  static constexpr Effect PlayFloorButtonDownAudioClip{11, "_audio/_floorButton/PortalStepSwitchDown", 0.04f};
  static constexpr Effect PlayFloorButtonUpAudioClip{11, "_audio/_floorButton/PortalStepSwitchUp", 0.04f};
  static constexpr Effect PlayWaterfallLogCrackAudioClip{39, "_audio/_waterfallLog/sfx_logland Crack"};
  static constexpr Effect PlayWaterDropAudioClip{40, "_audio/sfx_waterdrop", &SoundLevels::waterDrop};
  static void PlayRotoballRollAudioClip(float volume, float pitch);
  static void PlayRotoballClimbAudioClip(float volume, float pitch);
  static void PlayRotoballLandOnTiletrackAudioClip(float volume);
  static void PlayRotoballCapReboundAudioClip(float volume);
  static void PlayRotoballWakeup(float volume);
  static void PlaySpikeRowImpactClip(int clip);
  static void PlaySpikeRowRollClip();
  static void StopSpikeRowRollClip();
  static constexpr Effect PlayElevatorBlink{47, "_audio/_elevator/sfx_hub_platform_blink"};
  static constexpr Effect PlayElevatorButtonPress{50, "_audio/_elevator/hub_elevatorButtonPress"};
  static constexpr Effect PlayElevatorFirstElevatorActivate{50, "_audio/_elevator/hub_firstElevattorSFX"};

  // Pickups
  static void PlayMainCharacterPickupPearlAudioClip(int score);
  static constexpr Effect PlayMainCharacterPickupSlatePieceAudioClip{19, "_audio/_slatePiece/Sfx_CoinPickup"};
  static constexpr Effect PlayChestOpenAudioClip{19, "_audio/sfx_chestpop", &SoundLevels::chestOpen};
  static constexpr Effect PlayPickupSpawnAudioClip{5, "_audio/_spawnPickup/", &SoundLevels::pickupSpawn};
  static constexpr Effect PlayPickupPrizeSpawnAudioClip{5, "_audio/sfx_pickup_prizeSpawn", &SoundLevels::pickupSpawn};
  static constexpr Effect PlayObjectLandInWaterAudioClip{35, "_audio/sfx_fall into water"};
  static constexpr LoudEffect PlaySlatePieceCollisionAudioClip{0, "_audio/_slatePiece/Sfx_coinBounce",
                                                               &SoundLevels::pickupCollision};

  // Hub, story and challenge rooms
  static void PlaySaveTotemActivateAudioClip(float proximityVolume);
  static void SetProximityVolumeSaveTotemActivateAudioClip(float proximityVolume);
  static bool IsPlayingSaveTotemActivateAudioClip();
  static constexpr Effect PlayMainCharacterEndOfLevelExplosionAudioClip{4, "_audio/_endOfLevel/EndofLevelExplosion"};
  static constexpr Effect PlayProgressTrackerStartAudioClip{42, "_audio/_progressTracker/sfx_World01_Challenge_Enter"};
  static constexpr Effect PlayProgressTrackerCompleteAudioClip{
      42, "_audio/_progressTracker/sfx_World01_Challenge_Complete square"};
  static void PlayClock(bool fast);  // fades the other one out
  static bool IsPlayingClock(bool fast);
  static void StopClock();
  static constexpr Effect PlayMermaidCenterPillarChime{27, "_audio/_mermaid/Sfx_Mermaid_centerpillar_ping",
                                                       &SoundLevels::mermaidPillarChime};
  static constexpr Effect PlayMermaidLeftPillarChime{28, "_audio/_mermaid/Sfx_Mermaid_leftpillar_ping",
                                                     &SoundLevels::mermaidPillarChime};
  static constexpr Effect PlayMermaidRightPillarChime{29, "_audio/_mermaid/Sfx_Mermaid_rightpillar_ping",
                                                      &SoundLevels::mermaidPillarChime};
  static constexpr Effect PlayMermaidCenterPillarRise{27, "_audio/_mermaid/Sfx_MermaidPillarsRise"};
  static constexpr Effect PlayMermaidLeftPillarRise{28, "_audio/_mermaid/Sfx_MermaidPillarsRise"};
  static constexpr Effect PlayMermaidRightPillarRise{29, "_audio/_mermaid/Sfx_MermaidPillarsRise"};
  static constexpr Effect PlayMermaidPillarHold{EffectSources::mermaidHold, "_audio/_mermaid/sfx_PillarHold"};
  static constexpr Effect PlayMermaidPillarSink{34, "_audio/_mermaid/Sfx_mermaid pillar submerge"};
  static constexpr Effect PlayMermaidCameraClick{EffectSources::mermaidHold, "_audio/_mermaid/Sfx_cameraPicture"};
  static constexpr Effect PlayMermaidRise{27, "_audio/_mermaid/level03_StatueRise"};
  static constexpr Effect PlayHubCentralDoorActivate{48, "_audio/_hub/_centralDoor/sfx_hub_door_light_all"};
  static constexpr Effect PlayHubCentralDoorMoonIconCharge{
      51, "_audio/_hub/_centralDoor/_moonIcons/sfx_hub_door_moon_icon_charge"};
  static constexpr Effect PlayHubCentralDoorMoonIconPulse{
      48, "_audio/_hub/_centralDoor/_moonIcons/sfx_hub_door_light_pulse"};
  static void PlayHubEnergyCableActivate(int cable);
  static constexpr Effect PlayHubPortalCharge{48, "_audio/_hub/_portal/sfx_hub_portal_activate"};
  static bool PlayHubFallingSequenceStarClip();  // whether a star twinkled: asked every frame, few do

  // Weather: loops that go on until they are stopped
  static void PlayRainLoopAmbientAudioClip(float volume);
  static void StopRainLoopAmbientAudioClip();
  static void PlayWindLoopAmbientAudioClip(float volume);
  static void StopWindLoopAmbientAudioClip();
  static void PlayWavesLoopAmbientAudioClip(float volume);
  static void SetVolumeWavesLoopAmbientAudioClip(float volume);
  static void StopWavesLoopAmbientAudioClip();
  static bool IsPlayingWavesLoopAmbientAudioClip();

  // Interface
  static constexpr Effect PlayTouchToPlayAudioClip{67, "_audio/TouchToPlay", 0.017f};

  AudioManager();
  ~AudioManager() override;
  void Describe(Fields& fields) override;
  AudioHub& Hub();

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  SoundLevels levels;
  // From a setting of 0 to 1 to decibels
  Curve masterMixerMusicVolumeCurve, masterMixerSfxVolumeCurve;

  std::unique_ptr<AudioHub> hub;
  bool isGameplayFadePending = false;
};
