#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// The kind of an object, kept as a small number. Keep tags that are compared often in a constant.
class Tag {
 public:
  Tag() = default;
  Tag(std::string_view name);
  Tag(const char* name) : Tag(std::string_view(name)) {}
  const std::string& Name() const;
  bool operator==(const Tag&) const = default;

 private:
  uint16_t number = 0;
};

}  // namespace engine
