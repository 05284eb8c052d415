#pragma once
#include <vector>

namespace engine {

class Component;

/// Called with each component that is ready to play: created, and past its first run if its class has one.
inline constinit std::vector<void (*)(Component&)> onReady;

}  // namespace engine
