#pragma once
#include "camera/Bump.h"
#include "engine/animation/Animator.h"
#include "engine/sprites/SpriteAnimator.h"
#include "engine/sprites/TextMesh.h"
#include "hub/portals/LevelPortalFades.h"
#include "hub/power/Flicker.h"
#include "kit/Instances.h"
#include "kit/StateMachine.h"
#include "objects/BaseFloorButton.h"
#include "stage/CleanLevelLoader.h"

class CameraSettings;
class EnergyCable;
class EnergyCableConnector;
class TriggeredSpawner;
class TriggerPickup;

/// The button before a portal.
class LevelPortalButton : public BaseFloorButton {
 protected:
  FxSprite::Clips DustClip() const override { return FxSprite::Clips::LevelPortal1_0_ButtonDust; }
};

/// A doorway between scenes. When the heroine stands still on its button, she goes in. In the hall its cable wakes the
/// next one once its stage is done. The save remembers portals by the names of their objects: never rename one.
///
/// Its place is that of its sign, 2.45 above the floor. Its `Animator` plays "_controllers/levelPortal", which calls
/// the operations that are listed in `Describe`: `Completing` waits for `StartPoweringUpNextEnergyCable`.
class LevelPortal : public Component {
 public:
  using StageNames = CleanLevelLoader::StageNames;
  /// In the hall `MainLevel` leads to a stage, `MainLevelBiome` to endless floors. The rest: within a stage; of a
  /// challenge; the copy on the page that shows how the next biome opens; in a room of portals on the floors.
  enum class Behaviours { MainLevel, SubLevel, ChallengeLevel, OnFloatingIsland, PortalRoom, MainLevelBiome };
  enum class FaceDirections { Left, Right };  // of her, when she comes out
  struct States;

  void Describe(Fields& fields) override;

  // Names
  static constexpr std::string_view levelPortalName1_1 = "levelPortal_s1_1", levelPortalName1_2 = "levelPortal_s1_2",
                                    lastStoryLevelPortalName = "levelPortal_s1_6",
                                    firstBiomeLevelPortalName = "levelPortalDungeon_s1_2",
                                    lastBiomeLevelPortalName = "levelPortalDungeon_s1_6";
  /// Not a portal: the save uses this name for the fall out of the hall.
  static constexpr std::string_view levelPortalName1_beach = "levelPortal_s1_beach";
  static bool IsEndlessModePortalName(std::string_view name);
  static std::string HubStoryLevelPortalNameFromStageName(StageNames stage);  // empty when it has none
  static std::string HubBiomeLevelPortalNameFromStageName(StageNames stage);  // to its endless floors; likewise
  static StageNames NextLevelPortalStageName(StageNames stage);               // None after the last
  static LevelPortal* FindInstanceWithName(std::string_view name);
  /// Completes what the save says of the portals to the story. Saves from before there was a hall know only stages.
  static void CatchUpWithStages();

  // The copy on the page after a run
  static LevelPortal* IslandInstance();  // made when it is first asked for
  static void ShowIslandInstanceUnlocking(Vector3 canvasScaleFactor, Object& parent, float frameManualUnlockFactor,
                                          StageNames stage);
  static void ShowIslandInstanceUnlocking(Vector3 position, float frameManualUnlockFactor, StageNames stage);
  static void ShowIslandInstanceComplete(Vector3 position, StageNames stage);
  static void HideIslandInstance();
  static void DeactivateIslandInstance();
  void SetIslandBackgroundBounds(const Box& bounds) { islandBackground.Cover(bounds); }
  void IslandBackgroundDisappear() { islandBackground.Disappear(GameTimeTime()); }

  // All portals of a scene
  static void HideExceptLightingSprites();
  static void HideStatsUI();
  static void ResetParallax();
  static float FindWaterSoundEmitterLoopVolume();  // -1 when none is heard
  static float FindLavaSoundEmitterLoopVolume();

  // Authored
  Behaviours behaviour = Behaviours::MainLevel;
  StageNames stageName = StageNames::None;  // for endless floors, that of their biome

  // What others ask of it
  void Unlock();
  void SwitchToHidden();
  void SwitchToWaitingToAppear(bool appearingComplete);
  void SwitchToDisappearingPortal(bool fromComplete);
  void SwitchToUnlockedProgressBetweenUnlockAnimation();
  /// She comes out of it. When its stage is done and she hasn't seen that yet, its light runs on to the next portal.
  void StartMainCharacterTeleportingFromLevelSequence(bool isLevelComplete);
  void UpdateSaveGameToShownCompletingSequence(bool save) const;
  void MoveToPosition(Vector3 position);  // of its sign

  // The pearls that open the next biome lift its frame out of the floor
  void UnlockProgressBetween(int unlockValueStart, int unlockValueEnd, int unlockValueTotal);
  void UnlockProgressBetweenAddToTarget(int value);
  void UnlockProgressBetweenFinished(float unlockFactor);

  bool IsStateIncomplete() const;
  bool IsStateUnlocking() const;
  bool IsStateUnlockedProgressBetween() const;
  bool IsMainCharacterTeleportingFromLevel() const;
  bool IsLastLevel() const { return !nextLevelPortal && behaviour == Behaviours::MainLevel; }
  bool IsUsedInHub() const { return behaviour == Behaviours::MainLevel || behaviour == Behaviours::MainLevelBiome; }
  bool IsStageComplete() const;
  int LevelIndex() const { return levelIndex; }
  Vector2 CameraFramePosition() const { return cameraFramePosition; }
  Bump* CameraBump() const { return ReplaceCameraBump ? &*ReplaceCameraBump : Bump::OfMainCamera(); }
  Ref<Bump> ReplaceCameraBump;  // where another camera films it

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override;

 private:
  enum class Look { Incomplete, Selected, Complete, Flash };  // of its sign

  bool HasIcon() const { return behaviour != Behaviours::SubLevel && behaviour != Behaviours::PortalRoom; }
  bool IsMeasured() const {
    return behaviour == Behaviours::MainLevelBiome || behaviour == Behaviours::OnFloatingIsland;
  }
  bool HasShownCompletingSequence() const;
  bool HasJustBeenSaved() const;  // she comes from its stage, and has not given up there
  static int StageNameToLevelIndex(StageNames stage);
  int IconIndex() const;                    // also of its light in the connector
  EnergyCableConnector* Connector() const;  // none but in the hall

  // Its clock stands still with play, but for the copy
  bool IsUsingGameTime() const { return behaviour != Behaviours::OnFloatingIsland; }
  float GameTimeTime() const { return IsUsingGameTime() ? GameTime::time : GameTime::guiTime; }
  float GameTimeDelta() const { return IsUsingGameTime() ? GameTime::deltaTime : GameTime::guiDeltaTime; }

  // The heroine
  void OnButtonPressed(BaseFloorButton&);
  void OnButtonExit(BaseFloorButton&);
  void MainCharacterStartTeleportingToLevelAnimation();
  void LoadLevel() const;

  // Called by its controller
  void StartPoweringUpNextEnergyCable();
  void PoweredDownNextEnergyCable();
  void ShowCompletingIcon();
  void SetLightsFromIncompleteToComplete();
  void SetParticleSystemCompleteAnim();

  void MakeStates();  // in its first run, or when it is asked for something before that

  // Its looks (LevelPortalLooks.cpp)
  void ShowLook();  // what changes in every frame
  void ShowGlow();
  void PlayPortalSeeInsideClip(int newLevelIndex);
  void SetParallax();
  void SetIcon(Look look, bool showRipple = false);
  bool IsIconPlayingAnimation(std::string_view clip) const;
  void SetParticleSystemHidden(bool hidden) const;
  void SetParticleSystemComplete(bool complete, bool doAnimation);
  void HideInside(bool hide) const;
  void ShowDecorations();
  void FadeDecorations(float seconds, float from, float to);
  void SetFrameChargeFactor(float factor) const;
  void SetFrameManualUnlockFactor(float factor);
  void SetLightColor(Color color) const;
  void SetClipBelow();
  void SetStatsUI();
  bool IsVisible() const;
  bool IsStateAnimationComplete(std::string_view state) const;
  /// Where the current frame holds the halos and the picture; none when its sheet doesn't say.
  std::optional<Vector3> GetFrameAttachPointWorld() const;
  void AddBump(float x, float y) const;
  float FindProximityVolume() const;
  static float FindLoopVolume(StageNames stage);
  static LevelPortal* ShowIslandInstance(Vector3 position, StageNames stage);

  // Authored
  FaceDirections faceDirection = FaceDirections::Right;
  Ref<CameraSettings> cameraSettings;                 // where she comes out; may be left out
  Ref<EnergyCable> prevEnergyCable, nextEnergyCable;  // from the portal before it, and to the next
  Ref<LevelPortal> prevLevelPortal, nextLevelPortal;
  Ref<TriggeredSpawner> spawnOnFirstCompleted;
  Curve parallaxDistance;  // of the view inside, over how far away she is
  float waveSpeed = 1, lightIntensity = 1;
  Ref<Object> statsCanvas, medalsStatsIcon;
  Ref<engine::TextMesh> medalsStatsLabel, slatesStatsLabel;
  // Written by its controller, 0 to 1
  float haloSpriteIncompleteToCompleteFactor = 0, frameChargeFactor = 0;

  Ref<engine::Animator> animator;
  Ref<SpriteAnimator> frame, icon, iconFrame, iconBack, portalSeeInside, haloComplete, haloIncomplete, lights;
  Ref<engine::ParticleSystem> particlesComplete, particlesIncomplete;
  engine::Between particleSize;  // authored, of both
  Ref<BaseFloorButton> button;
  Ref<Object> sidePillars;
  Ref<engine::Sprite> floorSprite;  // of the copy
  Ref<TriggerPickup> appearTrigger;
  std::vector<Ref<engine::Renderer>> allRenderers;           // without the glow
  std::vector<std::pair<Ref<Object>, Vector3>> risingParts;  // with their places when it stands

  int levelIndex = -1;
  Vector2 cameraFramePosition{};
  float accTime = 0, haloAlphaScale = 1, lightIntensityScale = 1;
  bool isStatsCanvasDisplayed = false;
  Ref<engine::Sprite> lightSprite;  // none in an unlit scene
  Color lightStartColor;
  Flicker flicker;

  Decorations decorations;
  ParticleFader completeFader, incompleteFader;
  IslandBackground islandBackground;
  Hidden<States> states;
};
