#pragma once
#include "engine/interface/Element.h"
#include "engine/interface/PointerListener.h"
#include "kit/Platform.h"

namespace VexaUI {

/// A small moon for each page; the one that is shown is lit.
class UIPageCountDisplay : public Component {
 public:
  void SetTotalPageCount(int newPageCount);  // of a single one there is nothing to show
  void SetPageDisplay(int pageNumber);

  void Describe(Fields& fields) override { MEMBERS(fields, fillImage); }

 private:
  Ref<engine::Element> fillImage;
  int pageCount = 2;
};

/// Pages side by side, turned by a swipe: the children of its panel that are on, in their order. Pages are counted
/// without those that are off.
class UIPageController : public Component, public engine::PointerListener {
 public:
  Event<float> onSwipe;  // how far the pages have moved in this step
  Event<int> onStartPageSwitch, onEndPageSwitch;

  int CurrentPage() const { return currentPage; }
  int PageCount() const;
  Object* GetActivePage(int pageIndex) const;

  // Here `pageId` counts all pages, those that are off included
  Object* PageAt(int pageId) const { return contentPanel->object().ChildAt(pageId); }
  void SetPageActive(int pageId, bool isActive);
  void Refresh();
  void ChangePage(int newPage, bool isInstant, bool sendNotifyEvent = true);
  void ShowPage(int newPage) { ChangePage(newPage, false, false); }  // for tabs
  void NextPage(bool isInstant, bool sendNotifyEvent) { ChangePage(currentPage + 1, isInstant, sendNotifyEvent); }
  void PreviousPage(bool isInstant, bool sendNotifyEvent) { ChangePage(currentPage - 1, isInstant, sendNotifyEvent); }

  void Describe(Fields& fields) override;
  bool OnBeginDrag(const engine::PointerEvent& event) override;
  bool OnDrag(const engine::PointerEvent& event) override;
  void OnEndDrag(const engine::PointerEvent& event) override;

 protected:
  void OnFirstRun() override { Refresh(); }
  void OnStep() override;

 private:
  std::vector<Object*> Pages() const;
  float Width() const { return contentPanel->Size().x; }
  float AlongPanel(Vector2 pixels) const;  // in the direction of the pages, which may be mirrored

  float swipeDistanceThreshold = 0.35f;  // of a page's width
  float swipeTimeThreshold = 0.2f;       // seconds; a quicker swipe turns the page over any distance
  Curve pageSwitchCurve;                 // a share of the remaining distance, by seconds
  Ref<engine::Element> contentPanel;
  Ref<UIPageCountDisplay> pageDisplay;

  int currentPage = 0;
  bool isAnimating = false, isNotifying = true;
  float animationTime = 0;
};

}  // namespace VexaUI
