#pragma once
#include "engine/interface/Control.h"
#include "engine/interface/Element.h"

namespace engine {

/// A control for choosing one of several texts, from a list that opens over everything else. `_prefabs/_ui/dropdown`
/// shows its parts. The area around the open list also belongs to it, so that a press there closes the list.
class Dropdown : public Control {
 public:
  Ref<Text> label;     // shows what is chosen
  Ref<Object> list;    // on while it is open
  Ref<Element> panel;  // what is seen of the list: below the dropdown or above it, as high as there is room
  Ref<Object> item;    // a toggle with a text, in a scroll view of the panel; is copied for each option
  Event<int> onChanged;

  void Describe(Fields& fields) override;
  int Value() const { return value; }
  void Set(int newValue, bool notify = true);
  void SetOptions(std::vector<std::string> newOptions);

  void Open();
  void Close();
  bool OnDown(const PointerEvent& event) override;
  bool OnClick(const PointerEvent&) override;

 protected:
  void OnCreate() override;
  void OnDisabled() override;

 private:
  void ShowChoice();
  void PlacePanel();

  std::vector<std::string> options;
  int value = 0;
  std::vector<Ref<Object>> rows;
};

}  // namespace engine
