#include "engine/interface/Dropdown.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Toggle.h"
#include "engine/text/Text.h"

namespace engine {

void Dropdown::Describe(Fields& fields) {
  Control::Describe(fields);
  MEMBERS(fields, label, list, panel, item);
  MEMBERS(fields, options, value, onChanged);
}

void Dropdown::OnCreate() {
  if (item) item->SetActive(false);
  Close();
  ShowChoice();
}

void Dropdown::OnDisabled() {
  Control::OnDisabled();
  Close();
}

void Dropdown::ShowChoice() {
  bool isThere = value >= 0 && static_cast<size_t>(value) < options.size();
  if (label) label->Set(isThere ? options[static_cast<size_t>(value)] : "");
}

void Dropdown::SetOptions(std::vector<std::string> newOptions) {
  options = std::move(newOptions);
  Close();
  ShowChoice();
}

void Dropdown::Set(int newValue, bool notify) {
  if (newValue == value) return;
  value = newValue;
  ShowChoice();
  if (notify) onChanged(value);
}

bool Dropdown::OnDown(const PointerEvent& event) {
  if (!list || !list->IsActive()) return Control::OnDown(event);
  Close();
  return true;
}

bool Dropdown::OnClick(const PointerEvent&) {
  if (IsInteractable()) Open();
  return true;
}

void Dropdown::Open() {
  if (!list || !item || !panel || list->IsActive()) return;
  list->SetActive(true);
  for (size_t i = 0; i < options.size(); ++i) {
    Object* row = Instantiate(item, {}, unturned, item->Parent());
    rows.emplace_back(row);
    row->SetActive(true);
    row->GetBelow<Text>()->Set(options[i]);
    auto& toggle = row->Require<Toggle>();
    toggle.Set(static_cast<int>(i) == value, false);
    toggle.onChanged.Add({this, [this, i](bool) {
                            Close();
                            Set(static_cast<int>(i));
                          }});
  }
  PlacePanel();
}

void Dropdown::Close() {
  if (list) list->SetActive(false);
  for (const Ref<Object>& row : std::exchange(rows, {}))
    if (row) row->DestroyNow();
}

void Dropdown::PlacePanel() {
  constexpr float margin = 4;     // to the edge of the screen
  constexpr float longest = 156;  // then it scrolls: half a row shows that there are more
  const Canvas* canvas = Canvas::Of(object());
  auto* view = panel->object().GetBelow<ScrollView>();
  if (!canvas || !view || !view->content) return;
  const auto& screen = canvas->object().Require<Element>();
  Rect own = object().Require<Element>().Area();
  auto heightOf = [&](float edge) {
    return screen.FromWorld(object().ToWorld({0, edge * unitsPerPixel, 0})).y - screen.Area().min.y;
  };
  float gap = std::abs(panel->anchoredPosition.y) + margin;
  float below = heightOf(own.min.y) - gap, above = screen.Size().y - heightOf(own.Max().y) - gap;
  float frame = panel->Size().y - view->object().Require<Element>().Size().y;
  float wanted = frame + std::min(view->content->Size().y, longest);

  bool isBelow = below >= std::min(wanted, above);
  panel->SetHeight(std::min(wanted, isBelow ? below : above));
  panel->anchorMin.y = panel->anchorMax.y = isBelow ? 0 : 1;
  panel->pivot.y = isBelow ? 1 : 0;
  panel->anchoredPosition.y = std::abs(panel->anchoredPosition.y) * (isBelow ? -1.0f : 1.0f);
  float row = view->content->Size().y / static_cast<float>(std::max<size_t>(options.size(), 1));
  view->SetOffset((static_cast<float>(value) + 0.5f) * row - view->object().Require<Element>().Size().y / 2);
}

}  // namespace engine
