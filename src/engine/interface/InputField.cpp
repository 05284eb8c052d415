#include "engine/interface/InputField.h"

#include "engine/input/Input.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

bool IsStart(char c) { return (c & 0xc0) != 0x80; }  // of a character in UTF-8

void TakeLast(std::string& text) {
  while (!text.empty() && !IsStart(text.back())) text.pop_back();
  if (!text.empty()) text.pop_back();
}

}  // namespace

void InputField::Describe(Fields& fields) {
  Control::Describe(fields);
  MEMBERS(fields, label, hint, longest, text, onChanged, onEnded);
}

void InputField::Set(std::string newText, bool notify) {
  if (newText == text) return;
  text = std::move(newText);
  Show();
  if (notify) onChanged(text);
}

bool InputField::OnSelect(const PointerEvent&) {
  if (!IsInteractable()) return false;
  isWriting = true;
  Input::SetKeyboard(true);
  return true;
}

void InputField::OnDisabled() {
  Control::OnDisabled();
  End();
}

void InputField::End() {
  if (!std::exchange(isWriting, false)) return;
  Input::SetKeyboard(false);
  Show();
  onEnded(text);
}

void InputField::OnStep() {
  if (!isWriting) return;
  std::string written = text;
  bool isEnd = false;
  for (char c : Input::Typed()) {
    if ((isEnd = c == '\n')) break;
    c == '\b' ? TakeLast(written) : written.push_back(c);
  }
  while (longest > 0 && std::count_if(written.begin(), written.end(), IsStart) > longest) TakeLast(written);
  Set(written);
  isEnd ? End() : Show();
}

void InputField::Show() {
  bool hasCaret = isWriting && std::fmod(Time::UnscaledNow(), 1.0f) < 0.5f;
  if (label) label->Set(text + (hasCaret ? "_" : ""));
  if (hint) hint->SetActive(text.empty() && !isWriting);
}

}  // namespace engine
