#include "engine/interface/ScrollList.h"

#include "engine/tween/Tween.h"

namespace engine {

void ScrollList::Describe(Fields& fields) { MEMBERS(fields, row, spacing); }

void ScrollList::OnCreate() {
  if (row) row->SetActive(false);
}

void ScrollList::OnLateStep() { Refresh(); }

float ScrollList::Step() const { return row->Require<Element>().Size().y + spacing; }

void ScrollList::Fill(int newCount, std::function<void(Object&, int)> newShow) {
  count = newCount;
  show = std::move(newShow);
  for (Shown& shown : rows) shown.index = -1;
  Refresh();
}

void ScrollList::ShowFrom(int index) {
  object().Require<ScrollView>().SetOffset(static_cast<float>(index) * Step());
  Refresh();
}

void ScrollList::Refresh() {
  auto& view = object().Require<ScrollView>();
  if (!row || !view.content || !show) return;
  float step = Step(), height = object().Require<Element>().Size().y;
  view.content->SetHeight(std::max(0.0f, static_cast<float>(count) * step - spacing));

  auto room = static_cast<size_t>(std::ceil(height / step)) + 1;
  if (rows.size() < room) {  // all move to other places
    rows.resize(room);
    for (Shown& shown : rows) shown.index = -1;
  }
  int first = std::max(0, static_cast<int>(std::floor(view.Offset() / step)));
  for (size_t i = 0; i < rows.size(); ++i) {
    int index = first + static_cast<int>(i);
    Shown& shown = rows[static_cast<size_t>(index) % rows.size()];
    if (shown.index == index && shown.object) continue;
    shown.index = index;
    if (index >= count) {
      if (shown.object) shown.object->SetActive(false);
      continue;
    }
    if (!shown.object) shown.object = Make();
    shown.object->Require<Element>().anchoredPosition.y = -static_cast<float>(index) * step;
    shown.object->SetActive(true);
    show(*shown.object, index);
  }
}

Object* ScrollList::Make() const {
  Object* made = Instantiate(row, {}, unturned, &object().Require<ScrollView>().content->object());
  auto& element = made->Require<Element>();
  element.anchorMin.y = element.anchorMax.y = element.pivot.y = 1;
  return made;
}

void ScrollList::ScrollTo(int index) {
  auto& view = object().Require<ScrollView>();
  float height = object().Require<Element>().Size().y;
  float middle = (static_cast<float>(index) + 0.5f) * Step() - spacing / 2;
  Tweens::Stop(*this);
  Tweens::To(
      *this, [&view] { return view.Offset(); }, [&view](float offset) { view.SetOffset(offset); },
      Clamp(middle - height / 2, 0, view.Range()), 0.15f);
}

Object* ScrollList::Centered() const {
  const auto& view = object().Require<ScrollView>();
  float middle = view.Offset() + object().Require<Element>().Size().y / 2;
  return count > 0 ? RowAt(std::clamp(static_cast<int>(middle / Step()), 0, count - 1)) : nullptr;
}

Object* ScrollList::RowAt(int index) const {
  if (index < 0 || index >= count || rows.empty()) return nullptr;
  const Shown& shown = rows[static_cast<size_t>(index) % rows.size()];
  return shown.index == index ? shown.object.Find() : nullptr;
}

}  // namespace engine
