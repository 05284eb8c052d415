#include "engine/scene/Tag.h"

#include <deque>

namespace engine {

namespace {
std::deque<std::string>& Names() {
  static auto* names = new std::deque<std::string>{""};
  return *names;
}
}  // namespace

Tag::Tag(std::string_view name) {
  auto known = std::find(Names().begin(), Names().end(), name);
  number = static_cast<uint16_t>(known - Names().begin());
  if (known == Names().end()) Names().emplace_back(name);
}

const std::string& Tag::Name() const { return Names()[number]; }

}  // namespace engine
