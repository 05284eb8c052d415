#pragma once
#include "engine/text/Text.h"
#include "kit/Platform.h"

/// Shows a text in the label of that name, or in the child of that name if a parent is given.
inline void ShowText(std::string_view name, std::string text, const Object* parent = nullptr) {
  Object* object = parent ? parent->Child(name) : engine::Scenes::Find(name);
  if (auto* label = object ? object->GetBelow<engine::Text>() : nullptr) label->Set(std::move(text));
}
