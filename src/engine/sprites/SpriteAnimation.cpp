#include "engine/sprites/SpriteAnimation.h"

#include "engine/device/Device.h"

namespace engine {

ClipRef SpriteAnimation::Find(std::string_view clip) const {
  for (const Clip& known : clips)
    if (known.name == clip) return {shared_from_this(), &known};
  if (missed.emplace(clip).second) Device::Log(LogLevel::Warning, name + " has no clip \"" + std::string(clip) + "\"");
  return nullptr;
}

}  // namespace engine
