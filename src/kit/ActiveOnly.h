#pragma once
#include "kit/Logging.h"
#include "kit/Platform.h"

/// Guards for operations that make no sense while their object is off, usually because it is back in its pool.
namespace ActiveOnly {

/// Whether the object is on; an error is logged when it is not. The message ends with `name`, if given.
inline bool Check(const Object& object, std::string_view name = {}) {
  if (object.IsActive()) return true;
  std::string message = "this should only be called on objects which are active";
  Logging::LogError(name.empty() ? message : message + " " + std::string(name));
  return false;
}

/// Sets a callback that can only be set once: the first one stays, and any other attempt logs the complaint.
template <class Method>
void Set(const Object& object, Method& kept, Method method, std::string_view complaint) {
  if (!Check(object)) return;
  if (kept) return Logging::LogError(complaint);
  kept = std::move(method);
}

template <class Method>
void Clear(const Object& object, Method& kept, std::string_view complaint) {
  if (!Check(object)) return;
  if (!kept) Logging::LogError(complaint);
  kept = {};
}

}  // namespace ActiveOnly
