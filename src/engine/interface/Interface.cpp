#include "engine/interface/Interface.h"

namespace engine {

void Interface::Register() {
  RegisterBuiltIn<Canvas>();
  RegisterBuiltIn<CanvasGroup>();
  RegisterBuiltIn<Mask>();
  RegisterBuiltIn<Element>();
  RegisterBuiltIn<LayoutGroup>();
  RegisterBuiltIn<Image>();
  RegisterBuiltIn<Button>();
  RegisterBuiltIn<Toggle>();
  RegisterBuiltIn<ToggleGroup>();
  RegisterBuiltIn<Slider>();
  RegisterBuiltIn<Dropdown>();
  RegisterBuiltIn<InputField>();
  RegisterBuiltIn<ScrollView>();
  RegisterBuiltIn<ScrollList>();

  Frames::At(Phase::Pointer, Pointers::Frame);
  Frames::At(Phase::Layout, Canvas::ArrangeAll);
}

}  // namespace engine
