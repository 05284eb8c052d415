#include "ui/pages/UIPageController.h"

#include "audio/AudioPlayer.h"
#include "engine/time/Time.h"
#include "kit/Haptics.h"

namespace VexaUI {

void UIPageCountDisplay::SetTotalPageCount(int newPageCount) {
  constexpr float step = 14, gap = 4;
  pageCount = newPageCount;
  object().SetActive(pageCount > 1);
  object().Require<engine::Element>().SetWidth(step * static_cast<float>(pageCount) - gap);
  SetPageDisplay(0);
}

void UIPageCountDisplay::SetPageDisplay(int pageNumber) {
  constexpr float step = 14, first = 1;
  int shown = std::clamp(pageNumber, 0, std::max(pageCount - 1, 0));
  if (fillImage) fillImage->anchoredPosition.x = step * static_cast<float>(shown) + first;
}

void UIPageController::Describe(Fields& fields) {
  MEMBERS(fields, swipeDistanceThreshold, swipeTimeThreshold, pageSwitchCurve, contentPanel, pageDisplay);
  MEMBERS(fields, onSwipe, onStartPageSwitch, onEndPageSwitch);
  fields.Operation("ShowPage", &UIPageController::ShowPage);
}

std::vector<Object*> UIPageController::Pages() const {
  std::vector<Object*> pages;
  for (Object* page : contentPanel->object().Children())
    if (page->IsSelfActive()) pages.push_back(page);
  return pages;
}

int UIPageController::PageCount() const { return static_cast<int>(Pages().size()); }

Object* UIPageController::GetActivePage(int pageIndex) const {
  std::vector<Object*> pages = Pages();
  return pageIndex >= 0 && pageIndex < std::ssize(pages) ? pages[static_cast<size_t>(pageIndex)] : nullptr;
}

void UIPageController::SetPageActive(int pageId, bool isActive) {
  if (pageId < 0 || pageId >= contentPanel->object().ChildCount()) return;
  PageAt(pageId)->SetActive(isActive);
  Refresh();
}

void UIPageController::Refresh() {
  float place = 0;
  for (Object* page : Pages()) {
    page->Require<engine::Element>().anchoredPosition = {place, 0};
    place += Width();
  }
  if (!pageDisplay) return;
  pageDisplay->SetTotalPageCount(PageCount());
  pageDisplay->SetPageDisplay(currentPage);
}

void UIPageController::ChangePage(int newPage, bool isInstant, bool sendNotifyEvent) {
  currentPage = std::clamp(newPage, 0, std::max(PageCount() - 1, 0));
  isNotifying = sendNotifyEvent;
  isAnimating = !isInstant;
  animationTime = 0;
  if (isInstant) contentPanel->anchoredPosition = {-Width() * static_cast<float>(currentPage), 0};
  if (isNotifying) onStartPageSwitch(currentPage);
  if (pageDisplay) pageDisplay->SetPageDisplay(currentPage);
}

void UIPageController::OnStep() {
  if (!isAnimating) return;
  float& x = contentPanel->anchoredPosition.x;
  animationTime += engine::Time::Delta();
  float next = Lerp(x, -Width() * static_cast<float>(currentPage), pageSwitchCurve.At(animationTime));
  onSwipe(next - std::exchange(x, next));
  if (animationTime <= pageSwitchCurve.Length()) return;
  isAnimating = false;
  if (isNotifying) onEndPageSwitch(currentPage);
}

float UIPageController::AlongPanel(Vector2 pixels) const {
  const auto& view = object().Require<engine::Element>();
  return view.FromPixels(pixels).x - view.FromPixels({}).x;
}

// Drags up and down are left to lists.
bool UIPageController::OnBeginDrag(const engine::PointerEvent& event) {
  Vector2 moved = glm::abs(event.position - event.pressPosition);
  if (moved.y > moved.x) return false;
  isAnimating = false;
  return true;
}

/// Beyond both ends the pages follow the finger less and less.
bool UIPageController::OnDrag(const engine::PointerEvent& event) {
  float moved = AlongPanel(event.delta), width = Width(), give = width * swipeDistanceThreshold;
  float& x = contentPanel->anchoredPosition.x;
  float share = 1, all = width * static_cast<float>(PageCount());
  if (give > 0 && currentPage == 0 && moved > 0) share = (give - x) / give;
  if (give > 0 && currentPage == PageCount() - 1 && moved < 0) share = (all + give + x) / (all + give);
  x += moved * share;
  onSwipe(moved);
  return true;
}

void UIPageController::OnEndDrag(const engine::PointerEvent& event) {
  float moved = AlongPanel(event.pressPosition - event.position);
  bool isQuick = engine::Time::UnscaledNow() - event.pressTime < swipeTimeThreshold;
  if (!isQuick && std::abs(moved) <= Width() * swipeDistanceThreshold) return ShowPage(currentPage);
  int next = std::clamp(currentPage + (moved > 0 ? 1 : -1), 0, PageCount() - 1);
  if (next != currentPage) {
    AudioPlayer::uiSwipePage.Play();
    Haptics::Vibrate(HapticsPattern::SoftImpact);
  }
  ChangePage(next, false);
}

}  // namespace VexaUI
