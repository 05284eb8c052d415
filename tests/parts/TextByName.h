#pragma once
#include "engine/text/Text.h"
#include "kit/Platform.h"

/// Shows it in the text of that name, or of the given object's child of that name.
inline void ShowText(std::string_view name, std::string text, const Object* parent = nullptr) {
  Object* object = parent ? parent->Child(name) : engine::Scenes::Find(name);
  if (auto* label = object ? object->GetBelow<engine::Text>() : nullptr) label->Set(std::move(text));
}
