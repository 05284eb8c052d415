// What a contact does to the heroine: walls, bounces, being hurt, death.
#include "audio/AudioManager.h"
#include "camera/CameraFollow.h"
#include "collision/PushingLiquidStream.h"
#include "heroine/Controls.h"
#include "heroine/DeathPickups.h"
#include "heroine/DragonflyFlyOff.h"
#include "heroine/HeroineStates.h"
#include "heroine/states/BounceStates.h"
#include "heroine/states/DyingStates.h"
#include "heroine/states/FallingStates.h"
#include "heroine/states/FloorStates.h"
#include "heroine/states/InsideBubble.h"
#include "heroine/states/StunStates.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "kit/Notices.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/FloorNumber.h"
#include "services/AchievementsManager.h"
#include "services/AnalyticsManager.h"
#include "services/GamePlayerPrefs.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "stage/MainLoop.h"
#include "ui/play/UIGameHudStats.h"

using States = MainCharacterMove::States;
using TileCollision::TileFxNames;

namespace {

constexpr int noLiquid = -1;

int LiquidOf(const Sprite& sprite) {
  PushingLiquidStream* stream = sprite.ParentPushingLiquidStream();
  return stream ? static_cast<int>(stream->liquidType) : noLiquid;
}

// A quarter of her pearls, in round numbers, but at least 20 of them: if she has fewer, she loses them all.
int PearlsToLose() {
  constexpr int least = 20, most = 1000;
  int pearls = CurrentGameData::Pearls();
  int lost = std::min(pearls, std::clamp(pearls / 4, least, most));
  return lost > 10 ? lost / 10 * 10 : lost;
}

}  // namespace

// Contacts

void States::OnTileCollision(const BoxAgainstTileCollisionInfo& info) {
  if (!Is<OnTheFloorAppearing>() && mainObject.characterPhysics->collisionEnabled) Current().OnTileCollision(info);
}
void States::OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) {
  if (!Is<OnTheFloorAppearing>() && mainObject.characterPhysics->collisionEnabled) Current().OnSpriteCollision(info);
}
void States::OnEnteredPushingLiquidStream(Sprite& streamSprite, Side enteredSide) {
  if (!IsDyingOrAppearing() && mainObject.characterPhysics->collisionEnabled)
    Current().OnEnteredPushingLiquidStream(streamSprite, enteredSide);
}
void States::OnLeftPushingLiquidStream(Sprite& streamSprite, Side leftSide) {
  if (!IsDyingOrAppearing() && mainObject.characterPhysics->collisionEnabled)
    Current().OnLeftPushingLiquidStream(streamSprite, leftSide);
}

void States::BaseState::StopSideways() {
  Vector3 velocity = Physics().Velocity();
  Physics().SetVelocity({0, velocity.y, velocity.z});
  Machine().walkVelocity.x = Machine().walkVelocityFiltered.x = 0;
  Machine().isRunning = false;
  Ground().OnHorizontalCollision();
}

void States::BaseState::OnTileCollision(const BoxAgainstTileCollisionInfo& info) {
  if (info.tileSide.IsVertical()) StopSideways();
  if (Machine().CanBeHurt() && info.tileColliderInfo.IsSideHurtsTouch(info.tileSide))
    Machine().StartHurting(info.tileColliderInfo.tileFxName, noLiquid);
}

void States::BaseState::OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) {
  if (info.spriteSide.IsVertical()) StopSideways();
  if (info.spriteSide == Side::Top && Machine().BounceOffTop(info.sprite)) return;
  if (Machine().CanBeHurt() && info.sprite.Info().IsSideHurtsTouch(info.spriteSide))
    Machine().StartHurting(TileFxNames::None, LiquidOf(info.sprite));
}

// A contact that has just hurt her ends in a dying state: no rebound then.
void States::AirborneState::OnTileCollision(const BoxAgainstTileCollisionInfo& info) {
  bool wasInvulnerable = Machine().isInvulnerable;
  BaseState::OnTileCollision(info);
  const auto& tile = info.tileColliderInfo;
  if (info.tileSide != Side::Bottom || !tile.solidBottom || (tile.IsSideHurtsTouch(Side::Bottom) && !wasInvulnerable))
    return;
  OnBumpedIntoCeiling();
  Machine().ReboundOffCeiling();
}

void States::AirborneState::OnSpriteCollision(const BoxAgainstSpriteCollisionInfo& info) {
  bool wasInvulnerable = Machine().isInvulnerable;
  BaseState::OnSpriteCollision(info);
  SpriteColliderInfo sprite = info.sprite.Info();
  if (info.spriteSide != Side::Bottom || !sprite.solidBottom || (sprite.hurtsTouchBottom && !wasInvulnerable)) return;
  OnBumpedIntoCeiling();
  Machine().ReboundOffCeiling();
}

void States::ReboundOffCeiling() {
  constexpr float dustySpeed = 0.3f, slowestRebound = 0.5f;
  CharacterPhysics& physics = *mainObject.characterPhysics;
  float speed = physics.Velocity().y;
  if (speed > dustySpeed) ShowDustSprite(DustAnimations::BumpHead);
  float rebound = speed * -0.5f;
  physics.SetVerticalVelocity(rebound > -slowestRebound ? 0 : rebound);
  if (!IsInsidePushingLiquidStream()) SwitchToFalling();
}

// Bounces

bool States::BounceOffTop(Sprite& sprite) {
  SpriteColliderInfo info = sprite.Info();
  if (!info.bouncyTop || (info.hurtsTouchTop && !mainObject.HasBouncyBootsPowerup()) || !CanBounceOff(info))
    return false;
  BounceOffEnemy(sprite, sprite.Bounds(), info.hurtsTouchTop);
  return true;
}

bool States::CanBounceOff(const SpriteColliderInfo& info) const {
  constexpr float rising = 0.001f;
  if (!Current().CanBeStopped()) return false;
  Sprite* stream = InsidePushingLiquidStreamSprite();
  if (stream && stream->ParentPushingLiquidStream()->PushForce() > 0) return false;
  if (info.hurtsTouchTop) return Current().CanBounceOffSpikes();
  if (mainObject.characterPhysics->Velocity().y > rising || IsDying()) return false;
  auto* hop = As<BouncingOffEnemy>();
  return !hop || hop->CanStartBouncingOffEnemyAgain();
}

void States::BounceOffEnemy(Sprite& sprite, const Box& newBounds, bool isUsingBouncyBoots) {
  Achievements::AchievementsManager::CharacterLanded(mainObject.characterPhysics->EndFall());
  auto* hop = As<BouncingOffEnemy>();
  bool notifies = !hop || hop->ShouldNotifySpriteBounceOff();
  SwitchTo<BouncingOffEnemy>(Ref<Sprite>(&sprite), newBounds, notifies, isUsingBouncyBoots);
}

// The wider view of the ground during a flight off a flower ends when she falls by herself or stands.
void States::ReturnCameraFromFlowerFlight() {
  CameraFollow* camera = CameraFollow::Instance();
  if (std::exchange(looksFarDown, false) && camera) camera->RestoreSettings(false);
}

// Hurt and death

bool States::CanBeHurt() const { return !isInvulnerable && !IsDyingOrAppearing() && !Is<KnockingBack>(); }

void States::StartHurting(TileFxNames killedByTileFxName, int killedByLiquidType) {
  if (isInvulnerable) Logging::LogError("can't get hurt if still invulnerable!");
  if (IsDyingOrAppearing()) Logging::LogError("can't get hurt if dying or appearing!");
  DieOrGoInsideBubble(killedByTileFxName, killedByLiquidType);
}

void States::DieOrGoInsideBubble(TileFxNames killedByTileFxName, int killedByLiquidType, bool isInBottomlessPit) {
  if (!Current().CanBeStopped()) return;
  if (mainObject.goInsideBubbleWhenHurt)
    SwitchTo<InsideBubble>(mainObject.bubbleTarget, mainObject.bubbleTargetFaceRight);
  else
    Die(killedByTileFxName, killedByLiquidType, isInBottomlessPit);
  mainObject.behaviour = mainObject.respawnBehaviour;
}

static void RecordDeath(TileFxNames killedBy, int killedByLiquidType, Vector2 place) {
  const CurrentGameData::BaseGameData& run = CurrentGameData::GameData();
  MainLoop* loop = MainLoop::Instance();
  if (!loop) return;
  if (loop->IsGeneratedLevel()) {
    if (run.hasSetStartTime) CurrentGameData::StopCountingTime();
    Achievements::AchievementsManager::PlayerDiedEndless(killedBy, static_cast<LiquidTypes>(killedByLiquidType));
    AnalyticsManager::PlayerDiedDungeon(CleanLevelLoader::CurrentStageName(), engine::NameOf(killedBy),
                                        run.CalculatePassedTime(GameTime::time), place, FloorNumber::TriggeredCount(),
                                        "");
  } else if (loop->behaviour == MainLoop::Behaviours::Default) {
    AnalyticsManager::PlayerDiedTemple(CleanLevelLoader::CurrentStageNameNotOverridden(), engine::NameOf(killedBy),
                                       run.CalculatePassedTime(GameTime::time), place);
  }
}

void States::Die(TileFxNames killedByTileFxName, int killedByLiquidType, bool isInBottomlessPit) {
  constexpr int deathCountStuck = 5;
  RecordDeath(killedByTileFxName, killedByLiquidType, Position());
  EndInvulnerable();
  UIGameHudStats::OnMainCharacterDied();
  deathPickups->MakePickupsDisappear();
  if (mainObject.IsFlyingBehaviour()) SpawnDragonflyFlyOff(MainLoop::Instance()->IsGeneratedLevel());
  Notices::mainCharacterDie.Call();
  if (MainLoop* mainLoop = MainLoop::Instance())
    if (auto* generator = mainLoop->BaseLevelGenerator(); generator && generator->IsGenerating())
      generator->CancelGeneration();
  bool canBeStuck = !mainObject.endOfGeneratedLevelRunSequence;  // else her next life is a new run
  if (canBeStuck && ++deathCountSinceSaveTotemActivated == deathCountStuck) AudioManager::OnPlayerStuck();
  isInBottomlessPit ? SwitchTo<FallingIntoBottomlessPit>() : SwitchToDying(killedByTileFxName);
}

void States::SwitchToDying(TileFxNames killedBy) {
  float surface = Bounds().Min().y;
  if (killedBy == TileFxNames::Water)
    SwitchTo<Drowning>(surface);
  else if (killedBy == TileFxNames::Lava || killedBy == TileFxNames::Lavafall)
    SwitchTo<FallingIntoLava>(surface);
  if (IsIn(Families::FallingIntoHurtingLiquid)) return Haptics::Vibrate(HapticsPattern::FailureNotification);

  if (killedBy != TileFxNames::None) Logging::LogError("this liquid shouldn't be able to kill the main character");
  AudioManager::PlayMainCharacterDieAudioClip();
  Haptics::Vibrate(HapticsPattern::WarningNotification);
  FloorUnderFeet floor;
  bool isStanding = IsIn(Families::OnTheFloor) && IsTouchingFloor(OnTheFloor::reach, floor);
  isStanding ? void(SwitchOnFloor<OnTheFloorDying>()) : SwitchTo<DyingFalling>(0.0f);
}

void States::StartInvulnerable(bool forever, bool flashColor) {
  isInvulnerable = true;
  invulnerableFrameCount = 0;
  startedInvulnerabilityTime = forever ? -1 : GameTime::time;
  invulnerableFlashColor = flashColor;
}

void States::EndInvulnerable() {
  isInvulnerable = invulnerableFlashColor = false;
  invulnerableFrameCount = -1;
  startedInvulnerabilityTime = -1;
  mainObject.Picture().color = baseSpriteColor;
}

void States::UpdateInvulnerability() {
  constexpr float invulnerabilityTime = 2;
  if (!isInvulnerable) return;
  float passed = GameTime::time - startedInvulnerabilityTime;
  bool isForever = startedInvulnerabilityTime < 0;
  int period = !isForever && passed < invulnerabilityTime / 2 ? 6 : 4;  // it flashes faster towards its end
  invulnerableFrameCount %= period;
  if (invulnerableFlashColor)
    mainObject.Picture().color = invulnerableFrameCount < period / 2 ? Color(1, 0, 0, 1) : baseSpriteColor;
  ++invulnerableFrameCount;
  if (!isForever && passed >= invulnerabilityTime) EndInvulnerable();
}

void States::WaitForNewLife(float passed, float startTime, float waitTime, bool canBeLong) {
  if (!mainObject.useDeathPickups) {
    if (passed <= waitTime) return;
  } else {
    if (passed > startTime && deathPickups->IsUninitialized()) StartDeathPickups(!canBeLong);
    if (!IsDeathPickupsFinished()) return;
  }
  mainObject.RespawnOrStartEndOfGeneratedLevelRunSequence();
}

// She keeps her pearls when she dies near her checkpoint. The long version is for the first losses, far from it.
void States::StartDeathPickups(bool isLongVersionDisabled) {
  constexpr float nearCheckpoint = 4, reach = 25;
  Vector3 lastStood = mainObject.lastPositionStandingOn, home = mainObject.RespawnPosition();
  bool isNearHome = glm::distance(Flat(lastStood), Flat(home)) <= nearCheckpoint;
  bool staysThere = isNearHome || mainObject.lastPositionStandingOnIsSaveTotem;
  bool isInReach = glm::distance(lastStood, Position()) < reach;
  int lostScore = PearlsToLose(), &longVersionCount = mainObject.deathPickupsLongVersionCount;
  bool isLong = !isLongVersionDisabled && longVersionCount >= 1 && isInReach && !GamePlayerPrefs::IsKiosModeEnabled();
  if (!isLongVersionDisabled && lostScore >= 1 && !staysThere && isInReach) --longVersionCount;
  deathPickups->Initialize({lostScore, Position(), lastStood, home, staysThere, isLong});
}

// A tap cuts the scene short once all pearls are out.
bool States::IsDeathPickupsFinished() const {
  bool isTapped = mainObject.Controls().JustPressedRanWakeupButton();
  return deathPickups->IsFinished() || (isTapped && deathPickups->IsFinishedSpawning());
}

void States::SpawnDragonflyFlyOff(bool autoDespawn) {
  if (!mainObject.IsFlyingBehaviour()) return Logging::LogError("not in flying behaviour");
  ForgetDragonfly();
  DragonflyFlyOff* dragonfly = DragonflyFlyOff::Spawn(Position(), mainObject.Picture().flipX);
  if (dragonfly && autoDespawn)
    dragonfly->autoDespawn = true;
  else
    mainObject.dragonflyFlyOff = dragonfly;
}

void States::ForgetDragonfly() {
  if (mainObject.dragonflyFlyOff) mainObject.dragonflyFlyOff->DespawnOrDestroy();
  mainObject.dragonflyFlyOff = nullptr;
}

void States::OnActivatedSaveTotem() {
  if (AudioManager::IsPlayerStuck()) AudioManager::OnPlayerUnstuck();
  deathCountSinceSaveTotemActivated = 0;
}
