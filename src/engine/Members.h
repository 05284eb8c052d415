#pragma once
#include <algorithm>
#include <string_view>

/// Lists members under their own names: `MEMBERS(fields, speed, startMoveDirection);` says `fields("speed",
/// speed)("startMoveDirection", startMoveDirection);`. Members that have another name in content or in a file need the
/// long form.
#define MEMBERS(list, ...) engine::AddMembers(list, #__VA_ARGS__, __VA_ARGS__)

namespace engine {

template <class List, class... Members>
void AddMembers(List& list, std::string_view names, Members&... members) {
  auto next = [&names] {
    std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(name.size());
    names.remove_prefix(std::min(names.find_first_not_of(", \n"), names.size()));
    return name;
  };
  (list(next(), members), ...);
}

}  // namespace engine
