#include "hub/slates/StorySlateGroup.h"

#include "audio/AudioPlayer.h"
#include "camera/OverlayFx.h"
#include "engine/input/Input.h"
#include "engine/interface/Control.h"
#include "engine/scene/Templates.h"
#include "hub/slates/StorySlateScreen.h"
#include "kit/ActiveOnly.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"
#include "services/GameSettings.h"
#include "ui/pages/UIOverlayFx.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/play/Hint.h"
#include "ui/play/UIGearButton.h"

using engine::RealSeconds;

namespace {

constexpr float coverTime = 0.5f;  // seconds, in which the cover closes, and again in which it opens

/// Hides the moment in which one picture gives way to another.
VexaUI::UIOverlayFx& Cover() {
  using VexaUI::UIScreenRoot;
  return *UIScreenRoot::Only<VexaUI::UIOverlayFx>("storySlatesCover", UIScreenRoot::Layer::Notices);
}

/// Waits on the interface clock, which can be hurried.
Routine Wait(float guiSeconds) {
  for (float end = GameTime::guiTime + guiSeconds; GameTime::guiTime < end;) co_yield {};
}

bool IsStonePressed() {
  auto* stone = VexaUI::UIGearButton::Instance();
  return stone && stone->object().Require<engine::Button>().IsPressed();
}

}  // namespace

StorySlateGroup* StorySlateGroup::Instance() {
  static Ref<StorySlateGroup> instance;
  constexpr Vector3 farAway(0, -2000, 0);
  if (instance) return instance;
  if (Object* original = engine::Templates::Find("_prefabs/_storySlates/storySlates"))
    instance = Instantiate(original, farAway)->Get<StorySlateGroup>();
  return instance;
}

void StorySlateGroup::Describe(Fields& fields) {
  MEMBERS(fields, slates, camera, background, storySlateSideArrows);
  curves.Describe(fields);
}

void StorySlateGroup::OnCreate() {
  storySlates = slates->AllBelow<StorySlate>();
  MiscMethods::SetCameraScale(*camera, MiscMethods::CameraTypes::Slates);
  controls.emplace(*camera, curves);
  controls->place = Flat(slates->Position());
}

StorySlateScreen& StorySlateGroup::Screen() const {
  return *VexaUI::UIScreenRoot::Only<StorySlateScreen>("storySlates");
}

int StorySlateGroup::FindSlateIndexFromSlatePieceId(RedcoinCollectedSlateIds id) const {
  for (size_t i = 0; i < storySlates.size(); ++i)
    if (storySlates[i]->FindSlatePieceFromSlatePieceId(id)) return static_cast<int>(i);
  Logging::LogError("couldn't find any slate with a piece with id: " + engine::NameOf(id));
  return -1;
}

void StorySlateGroup::DisappearAllStorySlates(bool doAnimation) {
  for (StorySlate* slate : storySlates) slate->DisappearPieces(doAnimation);
}

// Opening

void StorySlateGroup::ViewSlatePieces(const Ids& collectedSlateIds, int iSlate) {
  Open(iSlate);
  sequence = StartRoutine(AppearingSlates(collectedSlateIds));
}

void StorySlateGroup::UnlockStorySlatePiece(const Ids& collectedSlateIds, RedcoinCollectedSlateIds slateId) {
  UnlockMultipleStorySlatePieces(collectedSlateIds, {slateId});
}

void StorySlateGroup::UnlockMultipleStorySlatePieces(const Ids& collectedSlateIds, Ids slateIds) {
  std::erase_if(slateIds, [this](auto id) { return FindSlateIndexFromSlatePieceId(id) < 0; });
  if (slateIds.empty()) return ViewSlatePieces(collectedSlateIds, 0);
  std::sort(slateIds.begin(), slateIds.end(), [this](auto a, auto b) {
    return std::pair(FindSlateIndexFromSlatePieceId(a), a) < std::pair(FindSlateIndexFromSlatePieceId(b), b);
  });
  Open(FindSlateIndexFromSlatePieceId(slateIds[0]));
  sequence = StartRoutine(UnlockingSlatePieces(collectedSlateIds, slateIds));
}

void StorySlateGroup::Open(int iSlate) {
  StopRoutine(sequence);
  camera->zoom = camera->StartZoom();
  camera->UpdateMatrix();
  CenterSlate(iSlate);
  DisappearAllStorySlates(false);
  Screen().closesByStone = false;
  Screen().OpenScreen();
}

void StorySlateGroup::SetOnStartedDisappearingMethod(Callback<void()> method) {
  ActiveOnly::Set(object(), onStartedDisappearing, std::move(method), "disappeared method already set");
}
void StorySlateGroup::SetOnDisappearedMethod(Callback<void()> method) {
  ActiveOnly::Set(object(), onDisappeared, std::move(method), "disappeared method already set");
}

/// Ends when the cover has closed over everything. After that the cover opens.
Routine StorySlateGroup::ShowBackground() {
  Cover().DissolveIn(coverTime, {});
  co_yield RealSeconds(coverTime);
  camera->object().SetActive(true);
  background->Appear(true);
  Cover().DissolveOut(coverTime, {});
}

Routine StorySlateGroup::AppearingSlates(Ids collected) {
  co_await ShowBackground();
  AudioPlayer::uiSlateBrowserBackgroundAppear.Play();
  for (StorySlate* slate : storySlates) slate->ShowCollectedPieces(collected, true);
  co_yield RealSeconds(coverTime);
  co_await ViewingSlate();
}

// Pieces fall

Routine StorySlateGroup::UnlockingSlatePieces(Ids collected, Ids slateIds) {
  constexpr float beforeDrop = 0.25f;
  bool isWhole = true;  // nothing is left to do with what is seen: the next slate comes behind the cover
  for (RedcoinCollectedSlateIds id : slateIds) {
    int iSlate = FindSlateIndexFromSlatePieceId(id);
    if (isWhole) {
      co_await ShowBackground();
      CenterSlate(iSlate);
      co_await HoverIn(collected);
      Screen().closesByStone = true;
      if (collected.size() + slateIds.size() > 1) Screen().ShowFastForwardButton();
    } else {
      SwitchToStorySlate(iSlate - iStorySlate);
    }
    co_await Wait(beforeDrop);
    StorySlatePiece& piece = *Slate().FindSlatePieceFromSlatePieceId(id);
    piece.AppearDropped(true);
    while (!piece.IsAppeared()) co_yield {};
    collected.push_back(id);
    isWhole = Slate().AreTheseAllThePieces(collected);
    if (isWhole) co_await UnlockingStorySlate();
  }
  Screen().HideFastForwardButton();
  co_await ViewingSlate();
}

/// Pieces that she already has come down like leaves, one after the other. Slates that are whole come whole.
Routine StorySlateGroup::HoverIn(Ids collected) {
  constexpr float shortest = 0.003f, longest = 0.07f;  // from one to the next
  DisappearAllStorySlates(false);
  std::vector<StorySlatePiece*> coming;
  for (StorySlate* slate : storySlates) {
    if (slate->AreTheseAllThePieces(collected)) {
      slate->AppearCompletePieceHover(true);
      continue;
    }
    for (RedcoinCollectedSlateIds id : collected)
      if (StorySlatePiece* piece = slate->FindSlatePieceFromSlatePieceId(id)) coming.push_back(piece);
  }
  while (!coming.empty()) {
    std::swap(coming[static_cast<size_t>(Random::Range(0, static_cast<int>(coming.size())))], coming.back());
    coming.back()->AppearHover(true);
    coming.pop_back();
    co_await Wait(Random::Range(shortest, longest));
  }
  co_yield RealSeconds(coverTime);  // it opens
  while (!Slate().ArePiecesAlmostFinishedHoveringDown(collected)) co_yield {};
}

/// Its pieces rise, flicker, and fall as one.
Routine StorySlateGroup::UnlockingStorySlate() {
  constexpr float beforeRise = 0.7f, rising = 2.3f, flickering = 6, lookingAtIt = 3;
  constexpr float flashTime = 0.2f, flashAlpha = 0.25f;
  Screen().HideFastForwardButton();
  co_await Wait(beforeRise);
  AudioPlayer::uiSlateBrowserFullSlateUnlock.Play();
  Slate().RisePiecesToHeight();
  co_await Wait(rising);
  Slate().StartHighlightingPieces();
  co_await Wait(flickering);
  OverlayFx::Instance().AnchorToCamera(camera->object());
  OverlayFx::Instance().QueueFadeOutCommand(GameTime::guiTime, flashTime, Color::white.WithAlpha(flashAlpha),
                                            {.useGameTime = false});
  Slate().BecomeWhole();
  co_await Wait(lookingAtIt);
}

// Viewing

Routine StorySlateGroup::ViewingSlate() {
  constexpr float beforeStone = 0.4f;
  isViewing = true;
  co_yield RealSeconds(beforeStone);
  Screen().closesByStone = true;
  AudioPlayer::uiSlateBrowserButtonsAppear.Play();
}

void StorySlateGroup::OnLateStep() {
  if (!camera->object().IsSelfActive()) return;
  PressSideArrows();
  controls->Update(Slate().CalculateBounds(), !isViewing || pressedArrow != 0 || IsStonePressed());
  slates->SetPosition(Vector3(controls->place, 0));
  if (pressedArrow == 0) SwitchToStorySlate(controls->Swiped());
  UpdateSideArrows();
  ShowHints();
}

void StorySlateGroup::CenterSlate(int iSlate) {
  iStorySlate = iSlate;
  controls->CenterAtOnce(Slate().CalculateBounds());
  slates->SetPosition(Vector3(controls->place, 0));
}

bool StorySlateGroup::CanSwitchToStorySlate(int step) const {
  int next = iStorySlate + step;
  return step != 0 && next >= 0 && next < static_cast<int>(storySlates.size());
}

void StorySlateGroup::SwitchToStorySlate(int step) {
  if (!CanSwitchToStorySlate(step)) return;
  iStorySlate += step;
  controls->GoTo(Slate().CalculateBounds());
}

StorySlateSideArrow* StorySlateGroup::GetSideArrow(int step) const {
  if (!CanSwitchToStorySlate(step)) return nullptr;
  return storySlateSideArrows[static_cast<size_t>(2 * iStorySlate + (step < 0 ? -1 : 0))];
}

/// Hides the arrows when a slate is seen close up, where they would be in the way.
void StorySlateGroup::UpdateSideArrows() {
  constexpr float hiddenFrom = 0.5f, shownBelow = 0.3f;  // of zoom
  float closer = camera->zoom - camera->StartZoom();
  if (!isViewing || closer > hiddenFrom) areSideArrowsDisplayed = false;
  if (isViewing && closer < shownBelow) areSideArrowsDisplayed = true;
  for (const auto& arrow : storySlateSideArrows) {
    bool isOfSlate = &*arrow == GetSideArrow(-1) || &*arrow == GetSideArrow(1);
    if (isOfSlate && areSideArrowsDisplayed)
      arrow->Appear();
    else
      arrow->Disappear();
    arrow->KeepInView(camera->View());
  }
}

/// A finger that comes down on an arrow leads to the next slate when it is lifted, wherever that is.
void StorySlateGroup::PressSideArrows() {
  using namespace engine::Input;
  if (pressedArrow != 0 && !Held(Button::Primary)) {
    GetSideArrow(pressedArrow)->Depress();
    SwitchToStorySlate(std::exchange(pressedArrow, 0));
  }
  if (!isViewing || !WentDown(Button::Primary)) return;
  for (int step : {-1, 1})
    if (auto* arrow = GetSideArrow(step); arrow && arrow->IsWorldPositionOver(Flat(camera->ToWorld(Pointer())))) {
      arrow->Press();
      pressedArrow = step;
    }
}

/// First how to drag a slate, then how to pull one close. Each goes when the player has done it.
void StorySlateGroup::ShowHints() const {
  constexpr float close = 1;
  auto& settings = GameServices::GameSettings::Instance();
  bool &knowsSwipe = settings.HasSeenStorySlateSwipeTutorial, &knowsZoom = settings.HasSeenStorySlateZoomTutorial;
  bool canZoom = engine::Input::HasTouch() && !engine::Input::IsByMouse() && iStorySlate == 0;
  bool isZoomShown = isViewing && knowsSwipe && !knowsZoom && canZoom;
  bool hasZoomed = isZoomShown && camera->zoom > camera->StartZoom() + close;
  if ((controls->IsPulledTooFar() && !knowsSwipe) || hasZoomed) {
    knowsSwipe = true;
    knowsZoom |= hasZoomed;
    settings.Save();
  }
  using namespace VexaUI;
  TutorialPrompt_StorySlates::ShowSwipeTutorial(isViewing && !knowsSwipe);
  TutorialPrompt_StorySlates::ShowPinchAndZoomTutorial(isZoomShown && !hasZoomed);
}

// Closing

void StorySlateGroup::OnOkButtonActivated() {
  StopRoutine(sequence);
  isViewing = false;
  pressedArrow = 0;
  Screen().HideFastForwardButton();
  sequence = StartRoutine(DisappearingSlates());
}

Routine StorySlateGroup::DisappearingSlates() {
  constexpr float beforeCover = 0.35f, afterwards = 0.15f;
  DisappearAllStorySlates(true);
  background->Disappear(true);
  co_yield RealSeconds(beforeCover);
  std::exchange(onStartedDisappearing, {})();
  Cover().DissolveIn(coverTime, {});
  co_yield RealSeconds(coverTime);
  camera->object().SetActive(false);
  if (engine::Camera* play = engine::Camera::Main()) OverlayFx::Instance().AnchorToCamera(play->object());
  AudioPlayer::uiSlateBrowserBackgroundDisappear.Play();
  Cover().DissolveOut(coverTime, {});
  co_yield RealSeconds(afterwards);
  std::exchange(onDisappeared, {})();
}
