#include "hub/slates/StorySlateGroup.h"

#include "audio/AudioPlayer.h"
#include "engine/input/Input.h"
#include "engine/scene/Templates.h"
#include "hub/slates/StorySlateScreen.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "services/GameSettings.h"
#include "ui/pages/UIOverlayFx.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/play/Hint.h"

using engine::RealSeconds;

StorySlateGroup* StorySlateGroup::Instance() {
  static Ref<StorySlateGroup> instance;
  constexpr Vector3 farAway(0, -2000, 0);
  if (instance) return instance;
  if (Object* original = engine::Templates::Find("_prefabs/_storySlates/storySlates"))
    instance = Instantiate(original, farAway)->Get<StorySlateGroup>();
  return instance;
}

void StorySlateGroup::OnCreate() {
  storySlates = slates->AllBelow<StorySlate>();
  MiscMethods::SetCameraScale(*camera, MiscMethods::CameraTypes::Slates);
  touch.emplace(*camera);
}

StorySlateScreen& StorySlateGroup::Screen() const {
  return *VexaUI::UIScreenRoot::Only<StorySlateScreen>("storySlates");
}

int StorySlateGroup::FindSlateIndexFromSlatePieceId(RedcoinCollectedSlateIds id) const {
  for (size_t i = 0; i < storySlates.size(); ++i)
    if (storySlates[i]->FindSlatePieceFromSlatePieceId(id)) return static_cast<int>(i);
  Logging::LogError("couldn't find any slate with a piece with id: " + engine::NameOf(id));
  return 0;
}

// Opening

void StorySlateGroup::ViewSlatePieces(const Ids& collectedSlateIds, int iSlate) { Open(collectedSlateIds, {}, iSlate); }

void StorySlateGroup::UnlockMultipleStorySlatePieces(const Ids& collectedSlateIds, Ids slateIds) {
  std::stable_sort(slateIds.begin(), slateIds.end(), [this](auto a, auto b) {
    return std::pair(FindSlateIndexFromSlatePieceId(a), a) < std::pair(FindSlateIndexFromSlatePieceId(b), b);
  });
  Open(collectedSlateIds, slateIds, slateIds.empty() ? 0 : FindSlateIndexFromSlatePieceId(slateIds[0]));
}

void StorySlateGroup::Open(Ids collected, Ids toUnlock, int iSlate) {
  StopRoutine(sequence);
  for (StorySlate* slate : storySlates) slate->DisappearPieces(false);
  camera->zoom = camera->StartZoom();
  iStorySlate = iSlate;
  isViewing = false;
  Screen().OpenScreen();
  sequence = StartRoutine(Show(std::move(collected), std::move(toUnlock)));
}

/// Waits on the interface clock, which a held finger makes faster.
Routine StorySlateGroup::Wait(float guiSeconds) {
  for (float end = GameTime::guiTime + guiSeconds; GameTime::guiTime < end;) co_yield {};
}

/// The one picture gives way to the other behind a cover.
Routine StorySlateGroup::Cover(bool showsSlates) {
  constexpr float time = 0.5f;
  auto* cover =
      VexaUI::UIScreenRoot::Only<VexaUI::UIOverlayFx>("storySlatesCover", VexaUI::UIScreenRoot::Layer::Notices);
  cover->DissolveIn(time, {});
  co_yield RealSeconds(time);
  camera->object().SetActive(showsSlates);
  (showsSlates ? AudioPlayer::uiSlateBrowserBackgroundAppear : AudioPlayer::uiSlateBrowserBackgroundDisappear).Play();
  cover->DissolveOut(time, {});
}

Routine StorySlateGroup::Show(Ids collected, Ids toUnlock) {
  constexpr float settling = 1.2f;
  camera->UpdateMatrix();
  touch->place = LimitsOf(iStorySlate).min;
  co_await Cover(true);
  for (StorySlate* slate : storySlates) slate->ShowCollectedPieces(collected, true);
  isUnlocking = !toUnlock.empty();
  if (isUnlocking && !collected.empty()) co_await Wait(settling);
  for (RedcoinCollectedSlateIds id : toUnlock) {
    iStorySlate = FindSlateIndexFromSlatePieceId(id);
    StorySlate& slate = *storySlates[static_cast<size_t>(iStorySlate)];
    collected.push_back(id);
    co_await Unlock(slate, id, collected);
  }
  isUnlocking = false;
  if (toUnlock.empty()) co_yield RealSeconds(0.4f);
  isViewing = true;
  AudioPlayer::uiSlateBrowserButtonsAppear.Play();
}

/// With what she has by now, this piece included.
Routine StorySlateGroup::Unlock(StorySlate& slate, RedcoinCollectedSlateIds id, Ids collected) {
  constexpr float beforeDrop = 0.6f, afterwards = 0.4f;
  StorySlatePiece* piece = slate.FindSlatePieceFromSlatePieceId(id);
  if (!piece) co_return;
  co_await Wait(beforeDrop);
  piece->AppearDropped(true);
  while (!piece->IsAppeared()) co_yield {};
  co_await Wait(afterwards);
  if (slate.AreTheseAllThePieces(collected)) co_await MakeWhole(slate);
}

Routine StorySlateGroup::MakeWhole(StorySlate& slate) {
  constexpr float beforeRise = 0.3f, rising = 2.3f, flickering = 5.8f, lookingAtIt = 3;
  co_await Wait(beforeRise);
  AudioPlayer::uiSlateBrowserFullSlateUnlock.Play();
  slate.RisePiecesToHeight();
  co_await Wait(rising);
  slate.StartHighlightingPieces();
  co_await Wait(flickering);
  slate.BecomeWhole();
  co_await Wait(lookingAtIt);
}

// Viewing

/// A slate that is smaller than the view rests in its middle, a larger one fills it.
StorySlateTouch::Limits StorySlateGroup::LimitsOf(int iSlate) const {
  Box view = camera->View(), box = storySlates[static_cast<size_t>(iSlate)]->CalculateBounds();
  Vector2 now = Flat(slates->Position()), middle = now + Flat(view.center - box.center);
  Vector2 room = glm::max(Flat(box.extents - view.extents), Vector2(0));
  return {middle - room, middle + room};
}

void StorySlateGroup::OnLateStep() {
  constexpr float fast = 3, enoughToChange = 0.25f;  // share of the view
  if (!camera->object().IsSelfActive()) return;
  GameTime::guiTimeScale = isUnlocking && !engine::Input::Touches().empty() ? fast : 1;
  touch->Update(LimitsOf(iStorySlate), !isViewing || Screen().IsAnyPressed());
  slates->SetPosition(Vector3(touch->place, 0));
  float way = touch->LetGoBeyond().x / camera->View().Size().x;
  if (std::abs(way) > enoughToChange) ShowNeighbour(way < 0 ? 1 : -1);
  UpdateSideArrows();
  ShowHints(std::abs(way) > enoughToChange);
}

void StorySlateGroup::ShowNeighbour(int step) {
  int next = iStorySlate + step;
  if (isViewing && next >= 0 && next < static_cast<int>(storySlates.size())) iStorySlate = next;
}

void StorySlateGroup::UpdateSideArrows() {
  constexpr float closeUp = 0.4f;
  bool doShow = isViewing && camera->zoom < camera->StartZoom() + closeUp;
  Screen().ShowSideArrows(doShow && iStorySlate > 0, doShow && iStorySlate + 1 < static_cast<int>(storySlates.size()));
}

/// First how to come to the next slate, then how to pull one close. Each goes when the player has done it.
void StorySlateGroup::ShowHints(bool hasSwiped) const {
  constexpr float close = 1;
  auto& settings = GameServices::GameSettings::Instance();
  bool &knowsSwipe = settings.HasSeenStorySlateSwipeTutorial, &knowsZoom = settings.HasSeenStorySlateZoomTutorial;
  bool hasZoomed = camera->zoom > camera->StartZoom() + close;
  if ((hasSwiped && !knowsSwipe) || (hasZoomed && !knowsZoom)) {
    knowsSwipe |= hasSwiped;
    knowsZoom |= hasZoomed;
    settings.Save();
  }
  using namespace VexaUI;
  TutorialPrompt_StorySlates::ShowSwipeTutorial(isViewing && !knowsSwipe);
  bool canZoom = engine::Input::HasTouch() && iStorySlate == 0;
  TutorialPrompt_StorySlates::ShowPinchAndZoomTutorial(isViewing && knowsSwipe && !knowsZoom && canZoom);
}

// Closing

void StorySlateGroup::Close() {
  StopRoutine(sequence);
  isViewing = isUnlocking = false;
  GameTime::guiTimeScale = 1;
  Screen().HideSideArrows();
  ShowHints(false);
  sequence = StartRoutine(Disappear());
}

Routine StorySlateGroup::Disappear() {
  constexpr float beforeCover = 0.35f;
  for (StorySlate* slate : storySlates) slate->DisappearPieces(true);
  co_yield RealSeconds(beforeCover);
  std::exchange(onStartedDisappearing, {})();
  co_await Cover(false);
  std::exchange(onDisappeared, {})();
}
