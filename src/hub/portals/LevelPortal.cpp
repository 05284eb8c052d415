#include "audio/AudioPlayer.h"
#include "camera/CameraSettings.h"
#include "engine/scene/Enum.h"
#include "engine/scene/Templates.h"
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortalStates.h"
#include "hub/power/EnergyCable.h"
#include "hub/power/EnergyCableConnector.h"
#include "kit/ExtensionMethods.h"
#include "levelgen/BaseLevelGenerator.h"
#include "levelgen/Progression.h"
#include "pickups/Spawner.h"
#include "pickups/TriggerPickup.h"
#include "services/SaveGame.h"
#include "stage/MainLoop.h"

using enum CleanLevelLoader::StageNames;
using StageNames = LevelPortal::StageNames;

// Its life

void LevelPortal::Describe(Fields& fields) {
  MEMBERS(fields, behaviour, stageName, faceDirection, cameraSettings, prevEnergyCable, nextEnergyCable);
  MEMBERS(fields, prevLevelPortal, nextLevelPortal, spawnOnFirstCompleted, parallaxDistance, waveSpeed);
  MEMBERS(fields, lightIntensity, statsCanvas, medalsStatsIcon, medalsStatsLabel, slatesStatsLabel);
  MEMBERS(fields, haloSpriteIncompleteToCompleteFactor, frameChargeFactor);
  fields.Operation("StartPoweringUpNextEnergyCable", &LevelPortal::StartPoweringUpNextEnergyCable);
  fields.Operation("PoweredDownNextEnergyCable", &LevelPortal::PoweredDownNextEnergyCable);
  fields.Operation("ShowCompletingIcon", &LevelPortal::ShowCompletingIcon);
  fields.Operation("SetLightsFromIncompleteToComplete", &LevelPortal::SetLightsFromIncompleteToComplete);
  fields.Operation("SetParticleSystemCompleteAnim", &LevelPortal::SetParticleSystemCompleteAnim);
}

void LevelPortal::OnCreate() {
  Object& portal = object();
  animator = portal.Get<engine::Animator>();
  frame = portal.Get<SpriteAnimator>("frame");
  icon = portal.Get<SpriteAnimator>("icon");
  iconFrame = portal.Get<SpriteAnimator>("iconFrame");
  iconBack = portal.Get<SpriteAnimator>("iconBack");
  portalSeeInside = portal.Get<SpriteAnimator>("portalSeeInside");
  haloComplete = portal.Get<SpriteAnimator>("haloComplete");
  haloIncomplete = portal.Get<SpriteAnimator>("haloIncomplete");
  lights = portal.Get<SpriteAnimator>("lights");
  particlesComplete = portal.Get<engine::ParticleSystem>("particlesComplete");
  particlesIncomplete = portal.Get<engine::ParticleSystem>("particlesIncomplete");
  particleSize = particlesComplete->startSize;
  button = portal.Get<BaseFloorButton>("button");
  sidePillars = portal.Child("sidePillars");
  appearTrigger = portal.Get<TriggerPickup>("appearTrigger");
  floorSprite = portal.Get<engine::Sprite>("floorSprite");
  cameraFramePosition = Flat(portal.Child("cameraFramePosition")->Position());

  if (behaviour != Behaviours::OnFloatingIsland) levelIndex = StageNameToLevelIndex(stageName);
  for (auto& part : {icon, iconFrame, iconBack})
    if (part) part->object().SetActive(HasIcon());
  if (levelIndex >= 0) PlayPortalSeeInsideClip(levelIndex);
  haloComplete->PlayFrom(IsMeasured() ? "halo_complete_unlockingManual" : "halo_complete");
  haloIncomplete->PlayFrom(IsMeasured() ? "halo_incomplete_unlockingManual" : "halo_incomplete");
  button->SetOnPressedMethod({this, &LevelPortal::OnButtonPressed});
  button->SetOnExitMethod({this, &LevelPortal::OnButtonExit});
  if (sidePillars) sidePillars->SetActive(false);
  if (appearTrigger) appearTrigger->object().SetActive(false);

  decorations.Find(portal);
  completeFader.SetParticles(particlesComplete);
  incompleteFader.SetParticles(particlesIncomplete);
  islandBackground.SetSprite(portal.Get<engine::Sprite>("islandBackground"));
  SetParticleSystemHidden(true);
  for (auto* renderer : portal.AllBelow<engine::Renderer>(Inactive::Include)) allRenderers.emplace_back(renderer);
  for (Object* part : {&frame->object(), &haloComplete->object(), &haloIncomplete->object(), &lights->object(),
                       &portalSeeInside->object(), &particlesComplete->object(), &particlesIncomplete->object()})
    risingParts.emplace_back(part, part->LocalPosition());
  SetClipBelow();
}

void LevelPortal::OnFirstRun() {
  bool isLit = Lighting::IsOn() && behaviour != Behaviours::OnFloatingIsland;  // pages have no lamps
  const Object* light = isLit ? engine::Templates::Find("_prefabs/_lighting/portalLight") : nullptr;
  if (light) {
    lightSprite = Instantiate(light, object().Position() + Vector3(0, 1.5f, 0), engine::unturned, &object())
                      ->GetBelow<engine::Sprite>();
    lightStartColor = lightSprite->color;
  }
  MakeStates();
  SetStatsUI();
}

void LevelPortal::MakeStates() {
  if (!states) states.Make(*this, behaviour != Behaviours::OnFloatingIsland && IsStageComplete());
}

void LevelPortal::OnLateStep() {
  states->Update();
  ShowLook();
}

// What it knows

bool LevelPortal::IsStageComplete() const {
  if (behaviour != Behaviours::MainLevelBiome) return SaveGame::IsStageStateCompleted(stageName);
  return LevelGeneration::IsBiomeComplete(SaveGame::GetLevelGenerationData().progressionRank, stageName);
}

bool LevelPortal::HasShownCompletingSequence() const {
  return SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(object().name);
}

bool LevelPortal::HasJustBeenSaved() const {
  StageNames previous = CleanLevelLoader::PreviousStageNameNotOverridden();
  return previous != None && previous == stageName && !CleanLevelLoader::QuitFromPreviouStage();
}

EnergyCableConnector* LevelPortal::Connector() const {
  return IsUsedInHub() ? EnergyCableConnector::GetInstance(behaviour == Behaviours::MainLevel) : nullptr;
}

int LevelPortal::StageNameToLevelIndex(StageNames stage) {
  constexpr StageNames order[] = {S1_1, S1_2, S1_3, S1_4, S1_5, S1_6, S1_3B, S1_4B, S1_0};
  auto found = std::find(std::begin(order), std::end(order), stage);
  if (found != std::end(order)) return static_cast<int>(found - std::begin(order));
  Logging::LogError("unexpected stage name value");
  return -1;
}

int LevelPortal::IconIndex() const { return behaviour == Behaviours::MainLevelBiome ? levelIndex - 1 : levelIndex; }

// What others ask of it

void LevelPortal::Unlock() {
  if (behaviour == Behaviours::MainLevelBiome) return SwitchToUnlockedProgressBetweenUnlockAnimation();
  states->SwitchTo<States::Unlocking>();
}

void LevelPortal::SwitchToHidden() { states->SwitchTo<States::Hidden>(); }
void LevelPortal::SwitchToWaitingToAppear(bool appearingComplete) {
  states->SwitchTo<States::WaitingToAppear>(appearingComplete);
}
void LevelPortal::SwitchToDisappearingPortal(bool fromComplete) {
  states->SwitchTo<States::DisappearingPortal>(fromComplete);
}
void LevelPortal::SwitchToUnlockedProgressBetweenUnlockAnimation() {
  states->SwitchTo<States::UnlockedProgressBetweenUnlockAnimation>();
}

void LevelPortal::StartMainCharacterTeleportingFromLevelSequence(bool isLevelComplete) {
  states->StartMainCharacterTeleportingFromLevelSequence(isLevelComplete);
}

void LevelPortal::MoveToPosition(Vector3 position) {
  object().SetPosition(position);
  SetClipBelow();
}

void LevelPortal::UpdateSaveGameToShownCompletingSequence(bool save) const {
  SaveGame::UpdateLevelPortalData(object().name, SaveGame::LevelPortalData::States::AlreadyShownCompletingSequence);
  if (save) SaveGame::Save();
}

void LevelPortal::UnlockProgressBetween(int unlockValueStart, int unlockValueEnd, int unlockValueTotal) {
  states->SwitchTo<States::UnlockingProgressBetween>(unlockValueStart, unlockValueEnd, unlockValueTotal);
}

void LevelPortal::UnlockProgressBetweenAddToTarget(int value) {
  if (auto* unlocking = states->As<States::UnlockingProgressBetween>()) return unlocking->AddToTarget(value);
  Logging::LogError("not in UnlockingProgressBetween state");
}

void LevelPortal::UnlockProgressBetweenFinished(float unlockFactor) {
  if (states) states->SwitchTo<States::UnlockedProgressBetween>(unlockFactor);
}

bool LevelPortal::IsStateIncomplete() const { return states->Is<States::Incomplete>(); }
bool LevelPortal::IsStateUnlocking() const { return states->Is<States::Unlocking>(); }
bool LevelPortal::IsStateUnlockedProgressBetween() const { return states->Is<States::UnlockedProgressBetween>(); }
bool LevelPortal::IsMainCharacterTeleportingFromLevel() const { return states->IsMainCharacterTeleportingFromLevel(); }

// The heroine

void LevelPortal::OnButtonPressed(BaseFloorButton&) {
  if (!states || !(states->Is<States::Incomplete>() || states->Is<States::Complete>() ||
                   states->Is<States::Discharging>() || states->Is<States::Hidden>()))
    return;
  if (!IsMainCharacterTeleportingFromLevel()) states->SwitchTo<States::Charging>();
  button->Press(true);
}

void LevelPortal::OnButtonExit(BaseFloorButton&) {
  const auto* charging = states->As<States::Charging>();
  if (charging && charging->HasSheGoneIn()) return;  // too late to turn back
  if (charging) states->SwitchTo<States::Discharging>();
  bool isOpen = states->Is<States::Discharging>() || states->Is<States::Incomplete>() || states->Is<States::Complete>();
  if (isOpen) button->Unpress(false);
}

void LevelPortal::MainCharacterStartTeleportingToLevelAnimation() {
  MainCharacterMove::Instance()->SwitchToEnteringPortal(object().Position());
  MainLoop::Instance()->OnLevelPortalTriggered(*this);
}

void LevelPortal::LoadLevel() const {
  BaseLevelGenerator* generator = MainLoop::Instance()->BaseLevelGenerator();
  if (generator && behaviour == Behaviours::PortalRoom) return generator->LeaveForBiome(stageName);
  bool isEndless = behaviour == Behaviours::MainLevelBiome || behaviour == Behaviours::PortalRoom;
  CleanLevelLoader::LoadLevelAfterCleaning(isEndless ? CleanLevelLoader::endlessModeStageName : stageName,
                                           behaviour == Behaviours::SubLevel);
}

// Called by its controller

void LevelPortal::StartPoweringUpNextEnergyCable() {
  if (!nextEnergyCable) return;
  nextEnergyCable->StartPoweringUpFromStartToConnectorAndDisappear(IsLastLevel(),
                                                                   behaviour == Behaviours::MainLevelBiome);
  AudioPlayer::energyCable_portalToPortal.Play();
}
void LevelPortal::PoweredDownNextEnergyCable() {
  if (nextEnergyCable) nextEnergyCable->PoweredDown();
}
void LevelPortal::ShowCompletingIcon() { SetIcon(Look::Complete); }
void LevelPortal::SetLightsFromIncompleteToComplete() { lights->PlayFrom("lights_incompleteToComplete"); }
void LevelPortal::SetParticleSystemCompleteAnim() {
  constexpr float fadeTime = 0.7f;
  completeFader.Fade(true, GameTimeTime(), fadeTime);
  incompleteFader.Fade(false, GameTimeTime(), fadeTime);
}

// Their names

bool LevelPortal::IsEndlessModePortalName(std::string_view name) {
  return ExtensionMethods::CaseInsensitiveContains(name, "dungeon");
}

static std::string PortalName(std::string_view kind, StageNames stage, StageNames first) {
  for (auto [known, number] : {std::pair(S1_1, "1"), {S1_2, "2"}, {S1_3, "3"}, {S1_4, "4"}, {S1_5, "5"}, {S1_6, "6"}})
    if (stage == known && stage >= first) return std::string(kind) + "_s1_" + number;
  Logging::LogError("unexpected stage name: " + engine::NameOf(stage));
  return {};
}

std::string LevelPortal::HubStoryLevelPortalNameFromStageName(StageNames stage) {
  return PortalName("levelPortal", stage, S1_1);
}

std::string LevelPortal::HubBiomeLevelPortalNameFromStageName(StageNames stage) {
  return PortalName("levelPortalDungeon", stage, S1_2);
}

StageNames LevelPortal::NextLevelPortalStageName(StageNames stage) {
  for (auto [from, to] : {std::pair(S1_1, S1_2), {S1_2, S1_3}, {S1_3, S1_4}, {S1_4, S1_5}, {S1_5, S1_6}})
    if (stage == from) return to;
  Logging::LogError("unexpected stage name: " + engine::NameOf(stage));
  return None;
}

LevelPortal* LevelPortal::FindInstanceWithName(std::string_view name) {
  return instancesOf<LevelPortal>.FindFirst([&](const LevelPortal& portal) { return portal.object().name == name; });
}

void LevelPortal::CatchUpWithStages() {
  using PortalStates = SaveGame::LevelPortalData::States;
  constexpr auto& stages = CleanLevelLoader::storyStages;
  if (SaveGame::LastLevelPortalTriggeredName().empty())
    for (StageNames stage : stages) {
      if (!SaveGame::IsStageStateCompleted(stage)) continue;
      SaveGame::UpdateLastLevelPortalTriggeredName(HubStoryLevelPortalNameFromStageName(stage));
      SaveGame::UpdateLastStoryStageEnteredName(stage);
    }
  std::string lastPortal = SaveGame::LastLevelPortalTriggeredName();
  auto last = std::ranges::find(stages, lastPortal, HubStoryLevelPortalNameFromStageName);
  if (last == stages.end()) return;
  // She has seen those before it completed.
  for (auto stage = stages.begin(); stage != last; ++stage)
    if (SaveGame::IsStageStateCompleted(*stage))
      SaveGame::UpdateLevelPortalData(HubStoryLevelPortalNameFromStageName(*stage),
                                      PortalStates::AlreadyShownCompletingSequence);
  if (!SaveGame::HasLevelPortalData(lastPortal))
    SaveGame::UpdateLevelPortalData(lastPortal, PortalStates::NotShownCompletingSequence);
}
