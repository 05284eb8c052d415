#include "engine/graphics/Graphics.h"

#include "engine/device/Screen.h"

namespace engine::Graphics {

int ValueId(std::string_view name) {
  static std::map<std::string, int, std::less<>> ids;
  auto found = ids.find(name);
  if (found == ids.end()) found = ids.emplace(name, static_cast<int>(ids.size())).first;
  return found->second;
}

ShaderValues& Globals() {
  static ShaderValues globals;
  return globals;
}

std::shared_ptr<Texture> Capture() {
  return std::make_shared<Texture>("capture", Picture(Screen::Width(), Screen::Height()));
}

int DrawCalls() { return 0; }

}  // namespace engine::Graphics
