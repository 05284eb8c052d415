#pragma once
#include "engine/interface/Control.h"

namespace engine {

/// A line of text that the player can write, from the moment it is pressed until something else is.
class InputField : public Control {
 public:
  Ref<Text> label;
  Ref<Object> hint;  // seen while it is empty
  int longest = 0;   // characters; 0: no limit
  Event<std::string> onChanged, onEnded;

  void Describe(Fields& fields) override;
  const std::string& Get() const { return text; }
  void Set(std::string newText, bool notify = true);

  bool OnSelect(const PointerEvent&) override;
  void OnDeselect(const PointerEvent&) override { End(); }

 protected:
  void OnCreate() override { Show(); }
  void OnStep() override;
  void OnDisabled() override;

 private:
  void End();
  void Show();

  std::string text;
  bool isWriting = false;
};

}  // namespace engine
