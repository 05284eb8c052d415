#include "hub/tale/TopExitSequence.h"

#include "audio/AudioManager.h"
#include "camera/OverlayFx.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Random.h"
#include "engine/sprites/Sprite.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "hub/tale/TopExitSequenceStar.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "pickups/TriggerPickup.h"
#include "services/SaveGame.h"
#include "stage/CleanLevelLoader.h"

using engine::Random::Range;
using VexaUI::TakenScreen;

static Box View() { return MiscMethods::CalculateCameraBounds(1, 1, *engine::Camera::Main()); }

void TopExitSequence::OnCreate() {
  if (Instance()) Logging::LogError("should be singleton");
  SetInstance(this);
  sky = object().Get<engine::Sprite>("sky");
  triggerShow = object().Get<TriggerPickup>("triggerShow");
  triggerHide = object().Get<TriggerPickup>("triggerHide");
  triggerShowStartX = triggerShow->object().Position().x;
  sea = object().Child("sea");
  triggerHide->object().SetActive(false);
  Hide();
}

void TopExitSequence::Disable() {
  for (const auto& star : std::exchange(stars, {}))
    if (star) star->DespawnOrDestroy();
  object().SetActive(false);
}

void TopExitSequence::DisplaceStars(float dx, float dy) const {
  for (const auto& star : stars)
    if (star) star->Displace(dx, dy);
}

void TopExitSequence::Show() {
  constexpr float starsPerArea = 0.85f, margin = 0.2f;
  Vector3 view = View().Size(), size = sky->LocalBounds().Size();
  starSpawnAccumulatedError = skyUnlockedFactor = whiteUnlockedFactor = 0;
  wantedStarCount = static_cast<int>(view.x * view.y * starsPerArea);
  if (engine::CameraAnchor* anchor =
          MiscMethods::FindCameraAnchorComponent(engine::Anchor::MiddleCenter, engine::Camera::Main()->object()))
    sky->object().SetParent(&anchor->object());
  sky->object().SetLocalPosition({});
  sky->object().SetLocalScale({std::max(1.0f, (view.x + margin) / size.x), (view.y + margin) / size.y, 1});
  sky->color = Color(1, 1, 1, 0);
  sky->object().SetActive(true);
  isShowing = true;
}

void TopExitSequence::Hide() {
  isShowing = false;
  sky->object().SetActive(false);
}

void TopExitSequence::OnStep() {
  constexpr float whiteTime = 7;
  if (!reachedTopTime) WatchTriggers();
  if (isShowing) Climb(MainCharacterMove::Instance()->FloorLastDisplacement());
  if (reachedTopTime && GameTime::time - *reachedTopTime >= whiteTime && !std::exchange(hasLoadedLevel, true))
    return CleanLevelLoader::LoadLevelAfterCleaning(CleanLevelLoader::StageNames::NormalEnding, Color::white, false,
                                                    false);
  DespawnPassedStars();
}

/// One of them is on at a time.
void TopExitSequence::WatchTriggers() {
  auto passes = [](TriggerPickup& entered, TriggerPickup& next) {
    if (!entered.object().IsActive() || !entered.HasBeenEntered()) return false;
    entered.object().SetActive(false);
    next.object().SetActive(true);
    next.Arm();
    return true;
  };
  if (passes(*triggerShow, *triggerHide)) {
    Show();
    screen.Take(TakenScreen::Gear);
  } else if (passes(*triggerHide, *triggerShow)) {
    Hide();
    screen.GiveBack();
  }
}

void TopExitSequence::Climb(float displacement) {
  constexpr float skyRise = 0.05f, whiteRise = 0.035f, fall = 0.075f, top = 1.25f;
  if (displacement > 0) {
    SpawnStars(displacement);
    if (MainCharacterMove::Instance()->object().Position().x <= triggerShowStartX) {
      skyUnlockedFactor = std::min(1.0f, skyUnlockedFactor + skyRise * displacement);
      whiteUnlockedFactor = std::min(2.0f, whiteUnlockedFactor + whiteRise * displacement);
    }
  } else if (displacement < 0) {
    FadeOutStars(displacement);
    skyUnlockedFactor = std::max(0.0f, skyUnlockedFactor + fall * displacement);
    whiteUnlockedFactor = std::max(0.0f, whiteUnlockedFactor + fall * displacement);
  }
  sky->color = Color(1, 1, 1, skyUnlockedFactor);
  OverlayFx::Instance().SetColor(Color(1, 1, 1, InverseLerp(1, 2, whiteUnlockedFactor)));
  if (whiteUnlockedFactor >= top) ReachTop();
}

void TopExitSequence::ReachTop() {
  constexpr float pace = -1, walkTime = 10, whiteAfter = 1, whiteTime = 3;
  OverlayFx::Instance().QueueColorCommand(GameTime::time + whiteAfter, whiteTime, Color::white, Color::white,
                                          {.continueFromLast = true});
  AudioManager::FadeVolumeGameplay(1, 0, 0.2f, 0.2f);
  sea->SetActive(true);
  MainCharacterMove::Instance()->Controls().WalkForTime(pace, walkTime);
  screen.Take(TakenScreen::Gear);
  isShowing = false;
  reachedTopTime = GameTime::time;
  RecordLeaving();
}

void TopExitSequence::RecordLeaving() {
  constexpr std::string_view lastPortal = "levelPortal_s1_6";
  if (SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(lastPortal)) return;
  SaveGame::UpdateLevelPortalData(lastPortal, SaveGame::LevelPortalData::States::AlreadyShownCompletingSequence);
  SaveGame::Save();
}

// The stars

int TopExitSequence::UpdateFloorDisplacementSpawn(float displacement, float& accumulatedError) {
  float wanted = std::abs(displacement * 8);
  int count = static_cast<int>(wanted);
  accumulatedError += wanted - static_cast<float>(count);
  if (accumulatedError < 1) return count;
  accumulatedError -= 1;
  return count + 1;
}

/// In clusters, beside the view, where she is going.
void TopExitSequence::SpawnStars(float displacement) {
  constexpr int largestCluster = 4;
  int count = UpdateFloorDisplacementSpawn(displacement, starSpawnAccumulatedError);
  if (std::min(wantedStarCount - static_cast<int>(stars.size()), count) < 1) return;
  Box view = View();
  Vector2 size(0.65f * view.Size().x, view.Size().y + 0.43965f * view.Size().x);
  bool goesRight = MainCharacterMove::Instance()->FloorLastHorizontalNonZeroDisplacementFiltered() < 0;
  Vector2 corner =
      goesRight ? Vector2(view.Max().x, view.Max().y - size.y) : Vector2(view.Min().x - size.x, view.Min().y);
  while (count > 0) {
    int type = Range(0, 3);
    int most = std::min(largestCluster, count);
    int cluster = Range(1, std::max(1, type == 1 ? most - 2 : most) + 1);
    Vector2 place = corner + size * Vector2(Range(0.0f, 1.0f), Range(0.0f, 1.0f));
    for (int i = 0; i < cluster; ++i) SpawnStar(place, type);
    count -= cluster;
  }
}

void TopExitSequence::SpawnStar(Vector2 place, int type) {
  constexpr float spread = 1.5f;
  if (auto* star = TopExitSequenceStar::Spawn(place + engine::Random::InDisc() * spread, type)) stars.push_back(star);
}

void TopExitSequence::FadeOutStars(float displacement) {
  int count = UpdateFloorDisplacementSpawn(displacement, starSpawnAccumulatedError);
  for (; count > 0 && !stars.empty(); --count) {
    auto chosen = stars.begin() + Range(0, static_cast<int>(stars.size()));
    if (*chosen) (*chosen)->FadeOut();
    stars.erase(chosen);
  }
}

void TopExitSequence::DespawnPassedStars() {
  if (stars.empty()) return;
  Box view = View();
  bool goesRight = MainCharacterMove::Instance()->FloorLastHorizontalNonZeroDisplacementFiltered() < 0;
  std::erase_if(stars, [&](const Ref<TopExitSequenceStar>& star) {
    if (!star) return true;
    float x = star->object().Position().x;
    bool hasPassed = goesRight ? x <= view.Min().x : x >= view.Max().x;
    if (hasPassed) star->DespawnOrDestroy();
    return hasPassed;
  });
}
