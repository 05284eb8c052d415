#pragma once
#include <any>
#include <string>
#include <string_view>

namespace engine {

/// Anything, or nothing. Texts of every kind become a std::string.
class Value {
 public:
  Value() = default;
  Value(const char* text) : content(std::string(text)) {}
  Value(std::string_view text) : content(std::string(text)) {}
  template <class T>
  requires(!std::is_same_v<std::decay_t<T>, Value>) Value(T&& value) : content(std::forward<T>(value)) {}

  template <class T>
  const T* As() const {
    return std::any_cast<T>(&content);
  }
  bool IsEmpty() const { return !content.has_value(); }

 private:
  std::any content;
};

}  // namespace engine
