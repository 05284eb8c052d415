#pragma once
#include "audio/Effect.h"
#include "audio/NamedSound.h"

/// The table of sounds. Those that are called like functions share sources by number, and their loudness is authored
/// (Effect.h); the others have a source each (NamedSound.h).
///
///   AudioManager::PlayVaseSmashAudioClip();
///   AudioPlayer::confetti.Play();
///   AudioPlayer::buriedPickupSensorTick.Play(FindProximityVolume());
///   AudioPlayer::PlayRandom(AudioPlayer::logLand);
///
/// Without a sound hub in the scene they do nothing. A new sound is a `OneShotAudio`, a `ProximityAudio` when it comes
/// from a place, or a `UiAudio`.
struct Sounds {
  // The heroine
  static constexpr OneShotAudio mainCharacterClimbDragonfly{"_audio/_mainCharacter/mainCharacterClimbDragonfly"};
  static constexpr Effect PlayMainCharacterDeathSpawnPearlAudioClip{10, "_audio/_deathSpawnPearl/",
                                                                    &SoundLevels::deathSpawnPearl};
  static constexpr Effect PlayMainCharacterDieAudioClip{0, "_audio/sfx_death", &SoundLevels::death};
  static constexpr OneShotAudio mainCharacterDragonflyFlap[] = {
      {"_audio/_mainCharacterDragonfly/Dragonfly_Wingflutter_01", 0.1f},
      {"_audio/_mainCharacterDragonfly/Dragonfly_Wingflutter_02", 0.1f},
      {"_audio/_mainCharacterDragonfly/Dragonfly_Wingflutter_03", 0.1f},
      {"_audio/_mainCharacterDragonfly/Dragonfly_Wingflutter_04", 0.1f},
      {"_audio/_mainCharacterDragonfly/Dragonfly_Wingflutter_05", 0.1f}};
  static constexpr OneShotAudio mainCharacterDrown{"_audio/_mainCharacter/Drown_animation"};
  static constexpr OneShotAudio mainCharacterEnterBubble{"_audio/_mainCharacter/Bubble_enter"};
  static constexpr OneShotAudio mainCharacterEnterSecretArea{"_audio/_mainCharacter/mainCharacter_enterSecretArea"};
  static constexpr OneShotAudio mainCharacterFallLavaPool{"_audio/_mainCharacter/mainCharacter_fallLavaPool"};
  static constexpr OneShotAudio mainCharacterFloatyBootsJump{"_audio/_mainCharacter/mainCharacter_floatyBootsJump",
                                                             0.1f};
  static constexpr OneShotAudio mainCharacterFloatyBootsLastJump{
      "_audio/_mainCharacter/mainCharacter_floatyBootsLastJump"};
  static constexpr OneShotAudio mainCharacterFloatyBootsRecharge{
      "_audio/_mainCharacter/mainCharacter_floatyBootsRecharge"};
  static constexpr OneShotAudio mainCharacterLightTeleport{
      "_audio/_mainCharacter/_teleportLight/Waterworld_LightfromAbove"};
  static constexpr OneShotAudio mainCharacterLightTeleportSmoke{
      "_audio/_mainCharacter/_teleportLight/Waterworld_LightfromAbove_teleport"};
  static constexpr Effect PlayMainCharacterPushedAudioClip{EffectSources::clothes, "_audio/_stepCloth/",
                                                           &SoundLevels::mainCharacterWalkCloth};
  static constexpr Effect PlayMainCharacterRespawnAudioClip{0, "_audio/sfx_respawn", &SoundLevels::respawn};
  static constexpr RunEffect PlayMainCharacterRunGrassAudioClip{"_audio/_stepGrass/",
                                                                &SoundLevels::mainCharacterRunGrass};
  static constexpr RunEffect PlayMainCharacterRunSandAudioClip{"_audio/_stepSand/", &SoundLevels::mainCharacterRunSand};
  static constexpr RunEffect PlayMainCharacterRunStoneAudioClip{"_audio/_stepStone/",
                                                                &SoundLevels::mainCharacterRunStone};
  static constexpr Effect PlayMainCharacterTurnAudioClip{EffectSources::turning, "_audio/_stepCloth/",
                                                         &SoundLevels::mainCharacterTurn};
  static constexpr Effect PlayMainCharacterWakeUpAudioClip{0, "_audio/sfx_wake up player",
                                                           &SoundLevels::mainCharacterWakeUp};
  static constexpr WalkEffect PlayMainCharacterWalkGrassAudioClip{"_audio/_stepGrass/",
                                                                  &SoundLevels::mainCharacterWalkGrass};
  static constexpr WalkEffect PlayMainCharacterWalkSandAudioClip{"_audio/_stepSand/",
                                                                 &SoundLevels::mainCharacterWalkSand};
  static constexpr WalkEffect PlayMainCharacterWalkStoneAudioClip{"_audio/_stepStone/",
                                                                  &SoundLevels::mainCharacterWalkStone};
  static constexpr Effect PlayMainCharacterWearMaskAudioClip{0, "_audio/_mainCharacter/hub_cutcene maskbackon",
                                                             &SoundLevels::mainCharacterWearMask};
  static constexpr Effect PlayObjectLandInWaterAudioClip{35, "_audio/sfx_fall into water"};

  // Portals, the hub, the story
  static constexpr OneShotAudio beachTempleEntrance{"_audio/_music/_beach/mx_walking-sequence_end", 0, 1,
                                                    SoundPool::Beach};
  static constexpr OneShotAudio energyCable_portalToPortal{"_audio/_hub/_energyCables2/Hub_powerline"};
  static constexpr OneShotAudio firstTempleEntranceRise{"_audio/_skyTempleEntrances/Sky_TempleRiseSequence"};
  static constexpr OneShotAudio foxDisappear{"_audio/_fox/fox_disappear"};
  static constexpr OneShotAudio foxJump{"_audio/_fox/fox_jump"};
  static constexpr OneShotAudio foxLand{"_audio/_fox/fox_land"};
  static constexpr OneShotAudio foxPortalJump{"_audio/_fox/fox_portaljump"};
  static constexpr OneShotAudio foxRevealSecretArea{"_audio/_fox/fox_revealsecretarea"};
  static constexpr OneShotAudio foxRun{"_audio/_fox/fox_run"};
  static constexpr OneShotAudio foxWakeUp{"_audio/_fox/fox_wakeup"};
  static constexpr Effect PlayHubCentralDoorActivate{48, "_audio/_hub/_centralDoor/sfx_hub_door_light_all"};
  static constexpr Effect PlayHubCentralDoorMoonIconCharge{
      51, "_audio/_hub/_centralDoor/_moonIcons/sfx_hub_door_moon_icon_charge"};
  static constexpr Effect PlayHubCentralDoorMoonIconPulse{
      48, "_audio/_hub/_centralDoor/_moonIcons/sfx_hub_door_light_pulse"};
  static constexpr Effect PlayHubPortalCharge{48, "_audio/_hub/_portal/sfx_hub_portal_activate"};
  static constexpr OneShotAudio levelPortalEMOpen{"_audio/_levelPortal/Hub_146 Portal Opens"};
  static constexpr OneShotAudio levelPortalUnlocking{"_audio/_levelPortal/Doorappear"};
  static constexpr Effect PlayMainCharacterEndOfLevelExplosionAudioClip{4, "_audio/_endOfLevel/EndofLevelExplosion"};
  static constexpr OneShotAudio mainCharacterEndOfLevelFall{"_audio/_endOfLevel/amb_whiteout"};
  static constexpr OneShotAudio mainCharacterEndOfLevelFallDragonfly{"_audio/_endOfLevel/amb_whiteoutDragonfly"};
  static constexpr OneShotAudio mainCharacterEndOfLevelFallFish{"_audio/_endOfLevel/amb_whiteoutFast_fish"};
  static constexpr OneShotAudio mainCharacterExitingLevelPortal{
      "_audio/_mainCharacter/_levelBeginningEndPortal/LevelPortalBeginningSpawn"};
  static constexpr OneShotAudio mainCharacterFallIntoPortal{"_audio/_mainCharacter/FallingintoPortal_v1_noleadup"};
  static constexpr OneShotAudio mainCharacterHubCutsceneFaint{"_audio/_mainCharacter/liedown"};
  static constexpr OneShotAudio mainCharacterHubCutsceneSick{"_audio/_mainCharacter/CameraZoomSound"};
  static constexpr ProximityAudio mainCharacterHubCutsceneYawn[] = {{"_audio/_mainCharacter/Yawn", 0.04f}};
  static constexpr OneShotAudio mainCharacterLandOnBeach{"_audio/_mainCharacter/hub_cutcene landing by shore"};
  static constexpr OneShotAudio mainCharacterLevelPortalEnter{"_audio/_mainCharacterLevelPortalEnterExit/EnterWater"};
  static constexpr OneShotAudio mainCharacterLevelPortalExit{"_audio/_mainCharacterLevelPortalEnterExit/ExitWater"};
  static constexpr Effect PlayMermaidCameraClick{EffectSources::mermaidHold, "_audio/_mermaid/Sfx_cameraPicture"};
  static constexpr Effect PlayMermaidCenterPillarChime{27, "_audio/_mermaid/Sfx_Mermaid_centerpillar_ping",
                                                       &SoundLevels::mermaidPillarChime};
  static constexpr Effect PlayMermaidCenterPillarRise{27, "_audio/_mermaid/Sfx_MermaidPillarsRise"};
  static constexpr Effect PlayMermaidLeftPillarChime{28, "_audio/_mermaid/Sfx_Mermaid_leftpillar_ping",
                                                     &SoundLevels::mermaidPillarChime};
  static constexpr Effect PlayMermaidLeftPillarRise{28, "_audio/_mermaid/Sfx_MermaidPillarsRise"};
  static constexpr Effect PlayMermaidPillarHold{EffectSources::mermaidHold, "_audio/_mermaid/sfx_PillarHold"};
  static constexpr Effect PlayMermaidPillarSink{34, "_audio/_mermaid/Sfx_mermaid pillar submerge"};
  static constexpr Effect PlayMermaidRightPillarChime{29, "_audio/_mermaid/Sfx_Mermaid_rightpillar_ping",
                                                      &SoundLevels::mermaidPillarChime};
  static constexpr Effect PlayMermaidRightPillarRise{29, "_audio/_mermaid/Sfx_MermaidPillarsRise"};
  static constexpr Effect PlayMermaidRise{27, "_audio/_mermaid/level03_StatueRise"};
  static constexpr OneShotAudio secondTempleEntranceRise{"_audio/_skyTempleEntrances/Sky_Temple2RiseSequence"};
  static constexpr OneShotAudio shrineCharging{"_audio/_hub/Deposit machine_initiate"};
  static constexpr OneShotAudio shrineFinishUnlock{"_audio/_levelPortal/PortalUnlock_RiseFinish"};
  static constexpr OneShotAudio shrineStartingUnlock{"_audio/_levelPortal/PortalUnlock_RiseBegin"};

  // Creatures and their shots
  static constexpr ProximityEffect PlayBeetleDungBallBounceAudioClip{52, "_audio/_beetle/Bug_DungbeetleRockBounce",
                                                                     0.1f};
  static constexpr ProximityEffect PlayBeetleDungBallBreakAudioClip{52, "_audio/_beetle/Bug_DungbeetleRockBreak", 0.1f};
  static constexpr ProximityEffect PlayBeetleGetDungBallAudioClip{36, "_audio/_beetle/Bug_DungbeetleGetRock", 0.1f};
  static constexpr ProximityEffect PlayBeetleJumpAudioClip{53, "_audio/_beetle/Bug_JumpBeetleJump", 0.1f};
  static constexpr ProximityAudio beetleLand{"_audio/_beetle/Bug_JumpBeetleLand", 0.04f};
  static constexpr ProximityEffect PlayBeetlePreJumpAudioClip{52, "_audio/_beetle/Bug_JumpBeetlePreJump", 0.1f};
  static constexpr ProximityEffect PlayBeetleThrowDungBallAudioClip{37, "_audio/_beetle/Bug_DungbeetleThrowRock", 0.1f};
  static constexpr ProximityEffect PlayBouncyFireballJumpAudioClip{36, "_audio/_bouncyFireball/Fire_FireballJump",
                                                                   0.1f};
  static constexpr ProximityEffect PlayBouncyFireballLandAudioClip{37, "_audio/_bouncyFireball/Fire_FireballLand",
                                                                   0.1f};
  static constexpr Effect PlayButterflySpawnerFlashAudioClip{53, "_audio/_butterflySpawner/Dragonfly_Flash"};
  static constexpr Effect PlayClayheadAppearAudioClip{41, "_audio/sfx_waterrockSpawn", &SoundLevels::clayheadAppear};
  static constexpr ProximityAudio discShotBounce[] = {
      {"_audio/_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Bounce_01", 0.1f},
      {"_audio/_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Bounce_02", 0.1f},
      {"_audio/_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Bounce_03", 0.1f},
      {"_audio/_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Bounce_04", 0.1f}};
  static constexpr Effect PlayEnemyDieAudioClip{0, "_audio/sfx_enemy_die_02", &SoundLevels::enemyDeath};
  static constexpr ProximityEffect PlayFacePlatformShootShootAudioClip{
      55, "_audio/_facePlatformShoot/Fire_InkaheadShoot", 0.1f};
  static constexpr ProximityEffect PlayFacePlatformShootSmashAudioClip{
      52, "_audio/_facePlatformShoot/fire_InkaheadSmash", 0.1f};
  static constexpr ProximityEffect PlayFacePlatformShootWakeUpAudioClip{
      53, "_audio/_facePlatformShoot/fire_InkaheadLand", 0.065f};
  static constexpr ProximityEffect PlayFireBlockRoundShotExplodeAudioClip{
      65, "_audio/_fireBlockRoundShot/Fire_HeadshootCannonballsExplode", 0.04f};
  static constexpr ProximityEffect PlayFireBlockRoundShotShootAudioClip{
      64, "_audio/_fireBlockRoundShot/Fire_HeadshootCannonballsFire", 0.04f};
  static constexpr OneShotAudio fishAppear{"_audio/_waterfallFish/sfx_fishsappear Splash", 0.1f};
  static constexpr OneShotAudio fishDisappear[] = {{"_audio/_waterfallFish/sfx_fishdisappear Splash_01", 0.1f},
                                                   {"_audio/_waterfallFish/sfx_fishdisappear Splash_02", 0.1f}};
  static constexpr ProximityEffect PlayInsectNestShowAudioClip{41, "_audio/_bee/Bug_PurplePortalOn"};
  static constexpr Effect PlayMainCharacterBounceOffEnemyAudioClip{0, "_audio/sfx_landonenemy",
                                                                   &SoundLevels::landOnEnemy};
  static constexpr Effect PlayMainCharacterBounceOffEnemyDieAudioClip{0, "_audio/sfx_enemy_died",
                                                                      &SoundLevels::landOnEnemyDie};
  static constexpr OneShotAudio medusaHeadAppear{"_audio/_medusaHead/Cloud_DogBlockMouthOpen", 0.1f};
  static constexpr OneShotAudio medusaHeadDisappear{"_audio/_medusaHead/Cloud_DogBlockMouthClose", 0.1f};
  static constexpr OneShotAudio medusaHeadLand[] = {{"_audio/_medusaHead/Cloud_DogBlockLand_01", 0.1f},
                                                    {"_audio/_medusaHead/Cloud_DogBlockLand_02", 0.1f},
                                                    {"_audio/_medusaHead/Cloud_DogBlockLand_03", 0.1f}};
  static constexpr OneShotAudio rotoballSleep{"_audio/_rotoball/rotoball_sleep"};
  static constexpr ProximityAudio spikyBlockWakeUp{"_audio/_spikyBlock/spikyBlock_wakeUp", 0.04f};
  static constexpr OneShotAudio spikyTurnyBodyClose{"_audio/_spikyTurny/Bug_LarvaballClose", 0.1f};
  static constexpr OneShotAudio spikyTurnyBodyOpen{"_audio/_spikyTurny/Bug_LarvaballOpen", 0.1f};
  static constexpr Effect PlaySpikyTurnyHatchAudioClip{38, "_audio/_spikyTurny/Bug_CocoonOpen"};
  static constexpr LoudEffect PlaySpikyTurnyLandAudioClip{39, "_audio/_spikyTurny/Bug_LarvaballLand"};
  static constexpr OneShotAudio spikyTurnySpinAttackStart{"_audio/_spikyTurny/Bug_LarvaballStartSpin", 0.1f};
  static constexpr ProximityAudio stoneFaceShootDisappear{"_audio/_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Disappear"};
  static constexpr OneShotAudio stoneFaceShootShoot{"_audio/_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Shoot"};
  static constexpr OneShotAudio stoneFaceShootSpawn{"_audio/_stoneFaceShoot/Cloud_DragonSpawnFireOrb_Spawn"};
  static constexpr Effect PlayVaseSmashAudioClip{11, "_audio/_vaseSmash/", &SoundLevels::vaseSmash};
  static constexpr OneShotAudio waterfallFishBounce[] = {{"_audio/_waterfallFish/Fish_BounceOn_01", 0.04f},
                                                         {"_audio/_waterfallFish/Fish_BounceOn_02", 0.04f},
                                                         {"_audio/_waterfallFish/Fish_BounceOn_03", 0.04f}};

  // Platforms, machines and hazards
  static constexpr OneShotAudio activePlatformDisappear{"_audio/_activePlatform/activePlatform_vanish"};
  static constexpr OneShotAudio activePlatformStepOn{"_audio/_activePlatform/activePlatform_stepon"};
  static constexpr OneShotAudio bouncyFlowerLow{"_audio/_bouncyFlower/low", 0.04f};
  static constexpr OneShotAudio bouncyFlowerHigh{"_audio/_bouncyFlower/high", 0.04f};
  static constexpr OneShotAudio bouncyBlockBounce{"_audio/_bouncyBlock/Cloud_BouncingMovePlatform_Move", 0.1f};
  static constexpr ProximityAudio collapsingLandDisappear{"_audio/_collapsingLand/collapsingLand_disappear"};
  static constexpr OneShotAudio crumblingPlatformLanded{"_audio/_crumblingPlatform/Cloud_CrumblePlatformStartCrumble",
                                                        0.04f};
  static constexpr OneShotAudio elevatorArrive{"_audio/_elevator/elevator_arrive", 0.04f};
  static constexpr Effect PlayElevatorBlink{47, "_audio/_elevator/sfx_hub_platform_blink"};
  static constexpr Effect PlayElevatorButtonPress{50, "_audio/_elevator/hub_elevatorButtonPress"};
  static constexpr Effect PlayElevatorFirstElevatorActivate{50, "_audio/_elevator/hub_firstElevattorSFX"};
  static constexpr ProximityEffect PlayFallingSpikeDislodgeAudioClip{61, "_audio/_fallingSpike/world02_greySpikesFall",
                                                                     0.04f};
  static constexpr ProximityEffect PlayFallingSpikesBreakAudioClip{62, "_audio/_fallingSpike/world02_greySpikesLand",
                                                                   0.04f};
  static constexpr ProximityEffect PlayFallingSpikesShakeAudioClip{60, "_audio/_fallingSpike/world02_greySpikesShake",
                                                                   0.04f};
  static constexpr ProximityEffect PlayFallingStreamMouthCloseAudioClip{13, "_audio/sfx_firemouth_close",
                                                                        &SoundLevels::fallingStreamMouthClose};
  static constexpr ProximityEffect PlayFallingStreamMouthOpenAudioClip{12, "_audio/_fireBlockMouthOpen/",
                                                                       &SoundLevels::fallingStreamMouthOpen};
  static constexpr Effect PlayFallingWallCloseAudioClip{43, "_audio/_fallingWall/fallingWall_close"};
  static constexpr Effect PlayFallingWallOpenAudioClip{43, "_audio/_fallingWall/sfx_World01_Challenge_reopen Door"};
  static constexpr ProximityAudio fireBlockBump{"_audio/_fireBlockMoving/fireblock_bumping"};
  static constexpr ProximityEffect PlayFireBlockMouthCloseAudioClip{13, "_audio/sfx_firemouth_close",
                                                                    &SoundLevels::fireBlockMouthClose};
  static constexpr ProximityEffect PlayFireBlockMouthOpenAudioClip{12, "_audio/_fireBlockMouthOpen/",
                                                                   &SoundLevels::fireBlockMouthOpen};
  static constexpr Effect PlayFloorButtonDownAudioClip{11, "_audio/_floorButton/PortalStepSwitchDown", 0.04f};
  static constexpr Effect PlayFloorButtonUpAudioClip{11, "_audio/_floorButton/PortalStepSwitchUp", 0.04f};
  static constexpr OneShotAudio cagedSunChain{"_audio/_cagedSun/cagedSun_chain"};
  static constexpr OneShotAudio cagedSunWake{"_audio/_cagedSun/cagedSun_wake"};
  static constexpr OneShotAudio jellyBlockStop{"_audio/_jellyBlock/jellyBlock_stop"};
  static constexpr Effect PlayLavaDropAppearAudioClip{6, "_audio/sfx_lavadrop_appear", &SoundLevels::lavaDrop};
  static constexpr Effect PlayLavaDropSplatAudioClip{6, "_audio/sfx_lavadrop_splat", &SoundLevels::lavaDrop};
  static constexpr ProximityEffect PlayLavaSinkingPlatformDownwardsDescendAudioClip{
      57, "_audio/_lavaSinkingPlatform/DrumElevatorDownwardsDescend", 0.02f};
  static constexpr Effect PlayLavaSinkingPlatformDownwardsLandAudioClip{
      56, "_audio/_lavaSinkingPlatform/DrumElevatorDownwardsLand", 0.01f};
  static constexpr ProximityEffect PlayLavaSinkingPlatformDownwardsStopAudioClip{
      58, "_audio/_lavaSinkingPlatform/DrumElevatorDownwardsStop", 0.02f};
  static constexpr Effect PlayLavaSinkingPlatformUpwardsLandAudioClip{
      56, "_audio/_lavaSinkingPlatform/DrumElevatorUpwardsLand", 0.01f};
  static constexpr OneShotAudio logLand[] = {{"_audio/_waterfallLog/sfx_logland Land_01", 0.04f},
                                             {"_audio/_waterfallLog/sfx_logland Land_02", 0.04f},
                                             {"_audio/_waterfallLog/sfx_logland Land_03", 0.04f}};
  static constexpr ProximityAudio propellerPlatformDisappear{"_audio/_propellerPlatform/propellerPlatform_disappear",
                                                             0.04f};
  static constexpr ProximityAudio rainyCloudCharge{"_audio/_rainyCloud/charge", 0.04f};
  static constexpr ProximityAudio rainyCloudBolt{"_audio/_rainyCloud/bolt", 0.06f};
  static constexpr Effect PlayRisingWaterStreamBurstAudioClip{44, "_audio/_risingWaterStream/Splash_05"};
  static constexpr OneShotAudio spikeRowAutoScrollAppear{"_audio/_spikeRowAutoscroll/Sky_HorizontalSpikesAppear"};
  static constexpr OneShotAudio spikeRowAutoScrollDisappear{"_audio/_spikeRowAutoscroll/Sky_HorizontalSpikesDisappear"};
  static constexpr Effect PlaySpikesAppearAudioClip{4, "_audio/sfx_spike_appear", &SoundLevels::spikes};
  static constexpr Effect PlaySpikesDisappearAudioClip{4, "_audio/sfx_spike_disappear", &SoundLevels::spikes};
  static constexpr ProximityEffect PlaySpikyPillarHitAudioClip{58, "_audio/_spikyPillar/world02_bigSpike_Impact",
                                                               0.04f};
  static constexpr ProximityEffect PlaySpikyPillarRedLightAudioClip{56, "_audio/_spikyPillar/world02_bigSpike_redlight",
                                                                    0.04f};
  static constexpr ProximityEffect PlaySpikyPillarStartMovingAudioClip{
      57, "_audio/_spikyPillar/world02_bigSpike_Trigger", 0.04f};
  static constexpr OneShotAudio switchPlatformIn{"_audio/_switchPlatform/Cloud_LedgePullIn", 0.1f};
  static constexpr OneShotAudio switchPlatformOut{"_audio/_switchPlatform/Cloud_LedgePopOut", 0.1f};
  static constexpr OneShotAudio switchPlatformShake{"_audio/_switchPlatform/Cloud_LedgeShake", 0.1f};
  static constexpr Effect PlayWaterDropAudioClip{40, "_audio/sfx_waterdrop", &SoundLevels::waterDrop};
  static constexpr Effect PlayWaterfallLogCrackAudioClip{39, "_audio/_waterfallLog/sfx_logland Crack"};

  // Pickups
  static constexpr ProximityAudio buriedPickupSensorPluck{"_audio/_buriedPickupSensor/Cloud_FanSpinnable_liftoff"};
  static constexpr ProximityAudio buriedPickupSensorTick{"_audio/_buriedPickupSensor/Cloud_FanSpinnable_Tick", 0.1f};
  static constexpr Effect PlayChestOpenAudioClip{19, "_audio/sfx_chestpop", &SoundLevels::chestOpen};
  static constexpr OneShotAudio confetti{"_audio/Confetti"};
  static constexpr OneShotAudio hoopAppear{"_audio/_hoop/Cloud_PurpleRingAppear", 0.1f};
  static constexpr OneShotAudio hoopCollect[] = {{"_audio/_hoop/_collect/Cloud_PurpleRing_01", 0.1f},
                                                 {"_audio/_hoop/_collect/Cloud_PurpleRing_02", 0.1f},
                                                 {"_audio/_hoop/_collect/Cloud_PurpleRing_03", 0.1f}};
  static constexpr Effect PlayMainCharacterPickupSlatePieceAudioClip{19, "_audio/_slatePiece/Sfx_CoinPickup"};
  static constexpr ProximityAudio pickupBounce[] = {{"_audio/_pickupBounce/Sfx_Jewel_01"},
                                                    {"_audio/_pickupBounce/Sfx_Jewel_02"},
                                                    {"_audio/_pickupBounce/Sfx_Jewel_03"},
                                                    {"_audio/_pickupBounce/Sfx_Jewel_04"},
                                                    {"_audio/_pickupBounce/Sfx_Jewel_05"}};
  static constexpr OneShotAudio pickupCollectedBad[] = {{"_audio/_pickupCollectedBad/pickup_collectedBad_01", 0.1f},
                                                        {"_audio/_pickupCollectedBad/pickup_collectedBad_02", 0.1f},
                                                        {"_audio/_pickupCollectedBad/pickup_collectedBad_02", 0.1f},
                                                        {"_audio/_pickupCollectedBad/pickup_collectedBad_03", 0.1f},
                                                        {"_audio/_pickupCollectedBad/pickup_collectedBad_04", 0.1f},
                                                        {"_audio/_pickupCollectedBad/pickup_collectedBad_05", 0.1f},
                                                        {"_audio/_pickupCollectedBad/pickup_collectedBad_06", 0.1f}};
  static constexpr OneShotAudio pickupDisappear{"_audio/_pickupDisappear/Fire_OrbtimeoutPop", 0.1f};
  static constexpr OneShotAudio pickupGem15Points[] = {{"_audio/_pickupSpecial15Points/0_sfx_pickups3_9_v1", 0.04f},
                                                       {"_audio/_pickupSpecial15Points/0_sfx_pickups3_9_v02", 0.04f},
                                                       {"_audio/_pickupSpecial15Points/0_sfx_pickups3_9_v03", 0.04f}};
  static constexpr OneShotAudio pickupJesterBad{"_audio/_jesterPickupCollect/pickup_jesterCollectedBad", 0.04f};
  static constexpr OneShotAudio pickupJesterGood{"_audio/_jesterPickupCollect/pickup_jesterCollectedGood", 0.04f};
  static constexpr OneShotAudio pickupJesterNeutral{"_audio/_jesterPickupCollect/pickup_jesterCollectedNeutral", 0.04f};
  static constexpr Effect PlayPickupPrizeSpawnAudioClip{5, "_audio/sfx_pickup_prizeSpawn", &SoundLevels::pickupSpawn};
  static constexpr Effect PlayPickupSpawnAudioClip{5, "_audio/_spawnPickup/", &SoundLevels::pickupSpawn};
  static constexpr OneShotAudio pickupSquash{"_audio/pickup_squash", 0.04f};
  static constexpr LoudEffect PlaySlatePieceCollisionAudioClip{0, "_audio/_slatePiece/Sfx_coinBounce",
                                                               &SoundLevels::pickupCollision};
  static constexpr OneShotAudio storySlateDisappear{"_audio/_slatePiece/UI_stonediscSpin"};

  // Challenges
  static constexpr OneShotAudio bouncyBubbleBurst[] = {{"_audio/_bouncyBubbleBurst/sfx_bubbles01.3_2", 0.1f},
                                                       {"_audio/_bouncyBubbleBurst/sfx_bubbles01.4_1", 0.1f},
                                                       {"_audio/_bouncyBubbleBurst/sfx_bubbles03.2_1", 0.1f}};
  static constexpr OneShotAudio challengeFloorPanicTransition{"_audio/_music/_challenge/mx_challenge_panic-transition"};
  static constexpr OneShotAudio challengeFloorPowerup{"_audio/_challengeFloor/Challengefloor_powerup"};
  static constexpr UiAudio challengeFloorPowerupDestroy{"_audio/_challengeFloor/Challengefloor_powerupDestroy"};
  static constexpr OneShotAudio challengeRoomEntrance_complete{
      "_audio/_challengeRoom/Challengeroom_entranceCompleteState"};
  static constexpr OneShotAudio floorNumberRoomShowFloor{"_audio/_floorNumberRoom/Floor Number"};
  static constexpr Effect PlayProgressTrackerCompleteAudioClip{
      42, "_audio/_progressTracker/sfx_World01_Challenge_Complete square"};
  static constexpr Effect PlayProgressTrackerStartAudioClip{42, "_audio/_progressTracker/sfx_World01_Challenge_Enter"};
  static constexpr OneShotAudio roomCarillonBell[] = {{"_audio/_challengeRoom/_carillon/bell_01"},
                                                      {"_audio/_challengeRoom/_carillon/bell_02"},
                                                      {"_audio/_challengeRoom/_carillon/bell_03"}};
  static constexpr OneShotAudio roomCarillonFloor{"_audio/_challengeRoom/_carillon/floor"};
  static constexpr OneShotAudio roomFigure{"_audio/_challengeRoom/figure"};
  static constexpr OneShotAudio roomGong[] = {{"_audio/_challengeRoom/_gongs/gong_01"},
                                              {"_audio/_challengeRoom/_gongs/gong_02"},
                                              {"_audio/_challengeRoom/_gongs/gong_03"}};
  static constexpr OneShotAudio roomLatch[] = {{"_audio/_challengeRoom/_latches/latch_01"},
                                               {"_audio/_challengeRoom/_latches/latch_02"},
                                               {"_audio/_challengeRoom/_latches/latch_03"},
                                               {"_audio/_challengeRoom/_latches/latch_04"}};
  static constexpr OneShotAudio roomSeamEyelet{"_audio/_challengeRoom/_seam/eyelet"};
  static constexpr OneShotAudio roomSeamStitch[] = {{"_audio/_challengeRoom/_seam/stitch_01"},
                                                    {"_audio/_challengeRoom/_seam/stitch_02"},
                                                    {"_audio/_challengeRoom/_seam/stitch_03"},
                                                    {"_audio/_challengeRoom/_seam/stitch_04"}};
  static constexpr OneShotAudio roomSorterPicture[] = {{"_audio/_challengeRoom/_sorter/picture_01"},
                                                       {"_audio/_challengeRoom/_sorter/picture_02"},
                                                       {"_audio/_challengeRoom/_sorter/picture_03"},
                                                       {"_audio/_challengeRoom/_sorter/picture_04"}};
  static constexpr OneShotAudio slotMachineEndResult{"_audio/_slotMachine/Slotmachine_EndResult"};
  static constexpr OneShotAudio slotMachineResult{"_audio/_slotMachine/Slotmachine_Result"};
  static constexpr OneShotAudio slotMachineStart{"_audio/_slotMachine/Slotmachine_start"};
  static constexpr OneShotAudio spikeBlocksAllDisappear{
      "_audio/_challengeFloor/challengeFloor_spikeBlocks_allDisappear"};

  // Interface
  static constexpr UiAudio powerBlockCompletelyCharged{"_audio/_slotMachine/Slotmachine_EndResult"};
  static constexpr UiAudio powerBlockFinishChargingIncrement{"_audio/_ui/UI_BlockShine"};
  static constexpr UiAudio powerBlockIdleActive{"_audio/_ui/UI_BlockShine_init"};
  static constexpr Effect PlayTouchToPlayAudioClip{67, "_audio/TouchToPlay", 0.017f};
  static constexpr UiAudio uiAchievementCompleteBronze{"_audio/_ui/sfx_ui_achievementComplete_bronze"};
  static constexpr UiAudio uiAchievementCompleteClose{"_audio/_ui/sfx_ui_achievementComplete_close"};
  static constexpr UiAudio uiAchievementCompleteGold{"_audio/_ui/sfx_ui_achievementComplete_gold"};
  static constexpr UiAudio uiAchievementCompleteSilver{"_audio/_ui/sfx_ui_achievementComplete_silver"};
  static constexpr UiAudio uiBestTag{"_audio/_ui/sfx_ui_bestTag"};
  static constexpr UiAudio uiButtonClose{"_audio/_ui/sfx_ui_button_close_press"};
  static constexpr UiAudio uiButtonGear{"_audio/_ui/sfx_ui_button_gear_press"};
  static constexpr UiAudio uiButtonPress{"_audio/_ui/sfx_ui_button_press"};
  static constexpr UiAudio uiButtonSkip{"_audio/_ui/UI_ButtonSkip", 0, 0.4f};
  static constexpr UiAudio uiButtonSwitch{"_audio/_ui/sfx_ui_button_switch"};
  static constexpr UiAudio uiButtonUnpress{"_audio/_ui/sfx_ui_button_unpress"};
  static constexpr UiAudio uiChallengeObjectiveComplete{"_audio/_ui/ObjectComplete"};
  static constexpr UiAudio uiChallengeObjectiveFailed{"_audio/_ui/ObjectFailed"};
  static constexpr UiAudio uiEorMedalBronzeAnim{"_audio/_ui/EoR_Medal_BronzeAnim"};
  static constexpr UiAudio uiEorMedalGoldAnim{"_audio/_ui/EoR_Medal_GoldAnim"};
  static constexpr UiAudio uiEorMedalSelected{"_audio/_ui/EoR_Medal_HighlightMedalTap"};
  static constexpr UiAudio uiEorMedalSilverAnim{"_audio/_ui/EoR_Medal_SilverAnim"};
  static constexpr UiAudio uiEorMedalUnfillAnim{"_audio/_ui/EoR_Medal_Toofewpoints"};
  static constexpr UiAudio uiEorPackingUp{"_audio/_ui/sfx_ui_eor_packingUp"};
  static constexpr UiLoopAudio uiHandDrag{"_audio/_ui/sfx_ui_handGesture_drag"};
  static constexpr UiAudio uiHandRelease{"_audio/_ui/sfx_ui_handGesture_release", 0, 0.5f};
  static constexpr UiAudio uiHandTap{"_audio/_ui/sfx_ui_handGesture_tap", 0, 0.5f};
  static constexpr UiAudio uiLandingProgressComplete{"_audio/_ui/SplashScreen_Complete"};
  static constexpr UiLoopAudio uiLandingProgressLoop{"_audio/_ui/SplashScreen_Drag"};
  static constexpr UiAudio uiLandingProgressStart{"_audio/_ui/SplashScreen_Touch"};
  static constexpr UiAudio uiLeaderboardSuccess{"_audio/_ui/sfx_ui_leaderboard_success"};
  static constexpr UiAudio uiMenuClose{"_audio/_ui/sfx_ui_menu_close"};
  static constexpr UiAudio uiMenuOpen{"_audio/_ui/sfx_ui_menu_open"};
  static constexpr ProximityAudio uiMuralControls{"_audio/_ui/mirrorControl_panel"};
  static constexpr UiAudio uiPearlOntoHeap{"_audio/_pickupPearlWhite/", 0.1f, 0.5f};
  static constexpr UiAudio uiPhotoShareAppear{"_audio/_ui/sfx_ui_fotoShare_uiPanelAppear"};
  static constexpr UiAudio uiPhotoShareDrop{"_audio/_ui/sfx_ui_fotoShare_dropFoto"};
  static constexpr UiAudio uiPortalUnlockActivate{"_audio/_levelPortal/PortalUnlock_Activate"};
  static constexpr UiAudio uiPortalUnlockRiseBegin{"_audio/_levelPortal/PortalUnlock_RiseBegin"};
  static constexpr UiAudio uiPortalUnlockRiseFinish{"_audio/_levelPortal/PortalUnlock_RiseFinish"};
  static constexpr UiAudio uiSaveBlueIcon{"_audio/_ui/UI_SaveBlueIcon"};
  static constexpr UiAudio uiScoreCounter{"_audio/_ui/EoR_NumberCounterBottomScreen"};
  static constexpr UiAudio uiScoreCountIncrement{"_audio/_ui/sfx_ui_scoreCount_increment"};
  static constexpr UiLoopAudio uiScoreCountLoop{"_audio/_ui/sfx_ui_scoreCount_loop"};
  static constexpr UiAudio uiSlateBrowserBackgroundAppear{"_audio/_ui/sfx_ui_slateBrowser_background_appear"};
  static constexpr UiAudio uiSlateBrowserBackgroundDisappear{"_audio/_ui/sfx_ui_slateBrowser_background_disappear"};
  static constexpr UiAudio uiSlateBrowserButtonsAppear{"_audio/_ui/sfx_ui_slateBrowser_buttonsappear"};
  static constexpr UiAudio uiSlateBrowserFullSlateUnlock{"_audio/_ui/sfx_ui_slateBrowser_fullSlateUnlock"};
  static constexpr UiAudio uiSlateBrowserNewSlateAppear{"_audio/_ui/sfx_ui_slateBrowser_newSlatePiece_appear"};
  static constexpr UiAudio uiSlateBrowserNewSlateDrop{"_audio/_ui/sfx_ui_slateBrowser_newSlatePiece_drop"};
  static constexpr UiAudio uiSlateBrowserOldSlateThud{"_audio/_ui/sfx_ui_slateBrowser_oldSlatePiece_thud", 0, 0.75f};
  static constexpr UiAudio uiSlateCollected{"_audio/_ui/EoR_SlateScreen"};
  static constexpr UiAudio uiSliderIncrement{"_audio/_ui/sfx_ui_slider_increment"};
  static constexpr UiAudio uiSwipePage{"_audio/_ui/UI_SwipeTab", 0.1f};
  static constexpr UiAudio uiTabChange{"_audio/_ui/sfx_ui_tab_change"};
  static constexpr UiAudio uiTextLineAppear{"_audio/_ui/textLine_appear"};
  static constexpr UiAudio uiTutorialOpen{"_audio/_ui/sfx_ui_tutorial_open"};
};
