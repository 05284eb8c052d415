#include "audio/ProximityVolume.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Templates.h"
#include "engine/tween/Tween.h"
#include "heroine/MainCharacterMove.h"
#include "hub/portals/LevelPortalStates.h"
#include "kit/MiscMethods.h"
#include "ui/pages/UIUtils.h"

using engine::Graphics::ValueId;

// In every frame

void LevelPortal::ShowLook() {
  static const int wave = ValueId("_mySinTime"), uvBounds = ValueId("_SpriteUvBounds");
  float now = GameTimeTime();
  accTime += GameTimeDelta() * waveSpeed;
  engine::Sprite& inside = portalSeeInside->ShownOn();
  inside.Apply(wave, std::sin(accTime));
  if (const engine::SpriteDefinition* picture = inside.Definition())
    inside.Apply(uvBounds, engine::Vector4(picture->uv[0], picture->uv[3]));
  haloIncomplete->ShownOn().color.a = (1 - haloSpriteIncompleteToCompleteFactor) * haloAlphaScale;
  haloComplete->ShownOn().color.a = haloSpriteIncompleteToCompleteFactor * haloAlphaScale;
  completeFader.Update(now);
  incompleteFader.Update(now);
  decorations.Update(now);
  islandBackground.Update(now);
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (heroine && !heroine->IsEnteringPortal() && !heroine->IsExitingPortal()) SetParallax();
  ShowGlow();
}

// The world inside lies farther away, and moves in half pixels as she passes.
void LevelPortal::SetParallax() {
  static const int parallax = ValueId("_Parallax");
  constexpr float farthest = 5, range = 48;
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  if (!heroine || !IsUsingGameTime()) return;
  float away = heroine->object().Position().x - object().Position().x;
  float shift = parallaxDistance.At(InverseLerp(0, farthest, std::abs(away))) * (away >= 0 ? range : -range);
  portalSeeInside->ShownOn().Apply(parallax, std::nearbyint(shift) / 2);
}

void LevelPortal::ShowGlow() {
  constexpr float dip = 0.93f;
  if (!lightSprite) return;
  lightSprite->color.a = lightIntensityScale * lightIntensity * flicker.At(GameTimeTime(), dip) * lightStartColor.a;
}

// Its sign

void LevelPortal::SetIcon(Look look, bool showRipple) {
  if (!HasIcon()) return;
  struct Names {
    std::string icon;
    const char *frame, *back;
    bool backTurnsOn;
  };
  std::string number = "icon" + std::to_string(IconIndex());
  Names names = behaviour == Behaviours::MainLevel        ? Names{number, "iconFrame", "iconBack", true}
                : behaviour == Behaviours::MainLevelBiome ? Names{number, "grey_iconFrame", "grey_iconBack", false}
                : behaviour == Behaviours::ChallengeLevel
                    ? Names{"iconChallenge", "iconFrameChallenge", "iconBack", true}
                    : Names{"iconFloatingIsland", "iconFrameFloatingIsland", "iconFloatingIslandBack", true};
  constexpr const char* looks[] = {"_incomplete", "_selected", "_complete", "_flash"};
  const char* suffix = looks[static_cast<int>(look)];
  icon->PlayFrom(names.icon + (showRipple ? "_ripple" : suffix));
  iconFrame->PlayFrom(names.frame + std::string(suffix));
  iconBack->PlayFrom(names.back + std::string(look == Look::Flash && names.backTurnsOn ? "_turnOn" : "_off"));
}

bool LevelPortal::IsIconPlayingAnimation(std::string_view clip) const { return icon->IsPlaying(clip); }

// Its parts

void LevelPortal::PlayPortalSeeInsideClip(int newLevelIndex) {
  levelIndex = newLevelIndex;
  portalSeeInside->PlayFrom("background" + std::to_string(levelIndex));
}

void LevelPortal::SetParticleSystemHidden(bool hidden) const {
  for (auto& particles : {particlesComplete, particlesIncomplete}) particles->object().SetActive(!hidden);
}

void LevelPortal::SetParticleSystemComplete(bool complete, bool doAnimation) {
  constexpr float fadeTime = 0.4f;
  for (auto [fader, isIn] : {std::pair(&completeFader, complete), {&incompleteFader, !complete}})
    doAnimation ? fader->Fade(isIn, GameTimeTime(), fadeTime) : fader->SetAlpha(isIn ? 1 : 0);
}

void LevelPortal::HideInside(bool hide) const {
  for (auto& part : {haloComplete, haloIncomplete, lights, portalSeeInside}) part->object().SetActive(!hide);
}

void LevelPortal::SetFrameChargeFactor(float factor) const {
  engine::ClipRef clip = frame->Find("frame_charge");
  if (!clip) return;
  int last = static_cast<int>(clip->frames.size()) - 1;
  frame->ShowFrame(clip, std::min(static_cast<int>(static_cast<float>(last) * factor), last));
}

void LevelPortal::SetFrameManualUnlockFactor(float factor) {
  constexpr float depth = 5.1f, dimmest = 0.3f;
  for (auto& [part, place] : risingParts) part->SetLocalPosition(place - Vector3(0, depth * (1 - factor), 0));
  lightIntensityScale = Lerp(dimmest, 1, factor);
}

void LevelPortal::SetLightColor(Color color) const {
  if (lightSprite) lightSprite->color = color.WithAlpha(lightSprite->color.a);
}

// Hides the part that is in the floor. Frames of the story are already drawn cut off.
void LevelPortal::SetClipBelow() {
  constexpr float floorBelow = 2.45f;
  float floor = object().Position().y - floorBelow;
  for (auto& [part, place] : risingParts)
    if (part != &frame->object() || IsMeasured())
      for (auto* renderer : part->AllBelow<engine::Renderer>(Inactive::Include)) renderer->HideBelow(floor);
}

void LevelPortal::ShowDecorations() {
  if (IsUsedInHub()) decorations.Show(stageName, behaviour == Behaviours::MainLevel);
}

void LevelPortal::FadeDecorations(float seconds, float from, float to) {
  decorations.Fade(stageName, behaviour == Behaviours::MainLevel, GameTimeTime(), seconds, from, to);
}

bool LevelPortal::IsVisible() const {
  const engine::Camera* camera = engine::Camera::Main();
  return camera && MiscMethods::IsVisible({object().Position(), {2.5f, 4, 1}}, *camera);
}

bool LevelPortal::IsStateAnimationComplete(std::string_view state) const {
  return animator->StateName() == state && animator->StateTime() >= 1;
}

std::optional<Vector3> LevelPortal::GetFrameAttachPointWorld() const {
  const engine::SpriteDefinition* picture = frame->ShownOn().Definition();
  if (picture && picture->attachPoints.size() == 1) return frame->object().ToWorld(picture->attachPoints[0].place);
  Logging::LogError("unexpected number of attach points");
  return std::nullopt;
}

void LevelPortal::AddBump(float x, float y) const {
  if (Bump* bump = CameraBump()) bump->AddBump(x, y);
}

// What she has won there

void LevelPortal::SetStatsUI() {
  if (!statsCanvas || !states) return;
  bool isStory = behaviour == Behaviours::MainLevel;
  isStatsCanvasDisplayed = isStory ? states->Is<States::Complete>()
                                   : behaviour == Behaviours::MainLevelBiome && !states->Is<States::Hidden>() &&
                                         !states->Is<States::UnlockedProgressBetween>() &&
                                         !states->Is<States::Locked>() && !states->Is<States::DisappearingPortal>();
  statsCanvas->SetActive(isStatsCanvasDisplayed);
  if (!isStatsCanvasDisplayed) return;
  auto fadeIn = [](auto* part) {
    constexpr float fadeTime = 0.5f;
    part->color.a = 0;
    engine::Tweens::Fade(*part, 1, fadeTime);
  };
  for (auto* picture : statsCanvas->AllBelow<engine::Sprite>(Inactive::Include)) fadeIn(picture);
  for (auto* label : statsCanvas->AllBelow<engine::TextMesh>(Inactive::Include)) fadeIn(label);
  auto show = [](engine::TextMesh* label, int reached, int of) {
    if (label) label->text = std::to_string(reached) + "/" + std::to_string(of);
  };
  using namespace VexaUI::UIUtils;
  constexpr int allMedals = 3;
  int medals = stageName == StageNames::S1_1 ? allMedals - 1 : allMedals;  // nobody counts her first deaths
  if (medalsStatsIcon) medalsStatsIcon->SetActive(isStory);
  if (medalsStatsLabel) medalsStatsLabel->object().SetActive(isStory);
  if (isStory) {
    show(medalsStatsLabel, GetNumOfMedalsAchievedInStoryLevel(stageName), medals);
    show(slatesStatsLabel, GetNumOfStorySlatesCollectedInStoryLevel(stageName),
         GetNumOfStorySlatesInStoryLevel(stageName));
  } else {
    show(slatesStatsLabel, GetNumOfStorySlatesCollectedInEndlessLevel(stageName),
         GetNumOfStorySlatesInEndlessLevel(stageName));
  }
}

void LevelPortal::HideStatsUI() {
  instancesOf<LevelPortal>.ForEach([](LevelPortal& portal) {
    if (portal.statsCanvas) portal.statsCanvas->SetActive(false);
  });
}

// All of them

void LevelPortal::HideExceptLightingSprites() {
  instancesOf<LevelPortal>.ForEach([](LevelPortal& portal) {
    for (auto& renderer : portal.allRenderers)
      if (renderer) renderer->visible = false;
    portal.SetParticleSystemHidden(true);
    portal.decorations.HideAll();
  });
}

void LevelPortal::ResetParallax() { instancesOf<LevelPortal>.ForEach(&LevelPortal::SetParallax); }

float LevelPortal::FindProximityVolume() const {
  constexpr float size = 5, outerDistance = 2;
  return ProximityVolume({object().Position(), {size, size, 50}}, 0, outerDistance);
}

float LevelPortal::FindLoopVolume(StageNames stage) {
  return instancesOf<LevelPortal>.FindLoudest([=](const LevelPortal& portal) {
    return portal.stageName == stage && portal.decorations.IsAnyShowing() ? portal.FindProximityVolume() : -1;
  });
}
float LevelPortal::FindWaterSoundEmitterLoopVolume() { return FindLoopVolume(StageNames::S1_3); }
float LevelPortal::FindLavaSoundEmitterLoopVolume() { return FindLoopVolume(StageNames::S1_5); }

// The copy on the page after a run

LevelPortal* LevelPortal::IslandInstance() {
  constexpr int overPages = 100;
  static Ref<LevelPortal> island;
  if (island) return island;
  const Object* original = engine::Templates::Find("_prefabs/levelPortalIsland");
  if (!original) return nullptr;
  island = Instantiate(original, {})->Get<LevelPortal>();
  for (auto& renderer : island->allRenderers) renderer->order += overPages;
  return island;
}

LevelPortal* LevelPortal::ShowIslandInstance(Vector3 position, StageNames stage) {
  LevelPortal* island = IslandInstance();
  if (!island) return nullptr;
  island->object().SetPosition(Vector3(Flat(position), 0));
  island->object().SetActive(true);
  island->MakeStates();
  island->stageName = stage;
  island->SetFrameManualUnlockFactor(1);
  island->SetClipBelow();
  island->haloComplete->PlayFrom("halo_complete_unlockingManual");
  island->haloIncomplete->PlayFrom("halo_incomplete_unlockingManual");
  island->PlayPortalSeeInsideClip(StageNameToLevelIndex(stage));
  island->islandBackground.Appear(GameTime::guiTime);
  return island;
}

void LevelPortal::ShowIslandInstanceUnlocking(Vector3 position, float frameManualUnlockFactor, StageNames stage) {
  LevelPortal* island = ShowIslandInstance(position, stage);
  if (!island) return;
  island->states->SwitchTo<States::LockedOnFloatingIsland>();
  island->SetFrameManualUnlockFactor(frameManualUnlockFactor);
}

void LevelPortal::ShowIslandInstanceUnlocking(Vector3 canvasScaleFactor, Object& parent, float frameManualUnlockFactor,
                                              StageNames stage) {
  LevelPortal* island = IslandInstance();
  if (!island) return;
  island->object().SetParent(&parent, engine::Keep::Local);
  island->object().SetLocalScale({1, 1, 1});
  island->object().SetLocalPosition({});
  ShowIslandInstanceUnlocking(parent.Position(), frameManualUnlockFactor, stage);
  const engine::Between& size = island->particleSize;
  for (auto& particles : {island->particlesComplete, island->particlesIncomplete}) {
    particles->shapeScale = {Flat(canvasScaleFactor), 1};
    particles->startSize = {size.min * canvasScaleFactor.x, size.max * canvasScaleFactor.x};
  }
}

void LevelPortal::ShowIslandInstanceComplete(Vector3 position, StageNames stage) {
  if (LevelPortal* island = ShowIslandInstance(position, stage))
    island->states->SwitchTo<States::Complete>(false, false);
}

void LevelPortal::HideIslandInstance() {
  if (LevelPortal* island = IslandInstance()) {
    island->MakeStates();
    island->states->SwitchTo<States::DisappearingOnFloatingIsland>();
  }
}

void LevelPortal::DeactivateIslandInstance() {
  constexpr float away = -10000;
  LevelPortal* island = IslandInstance();
  if (!island) return;
  island->object().SetPosition(Vector3(away));
  island->object().SetActive(false);
}
