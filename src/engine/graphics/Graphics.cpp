/*
 * Holds the state that drawing shares, each piece made when it is first asked for, and draws a
 * frame into a texture on demand.
 */
#include "engine/graphics/Graphics.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Drawing.h"

namespace engine::Graphics {

int ValueId(std::string_view name) {
  static std::map<std::string, int, std::less<>> ids;
  auto found = ids.find(name);
  // Ids count up from 0 in the order in which names are first asked for.
  if (found == ids.end()) found = ids.emplace(name, static_cast<int>(ids.size())).first;
  return found->second;
}

ShaderValues& Globals() {
  static ShaderValues globals;
  return globals;
}

std::shared_ptr<Texture> Capture() {
  auto picture = std::make_shared<RenderTexture>("capture", Screen::Width(), Screen::Height());
  if (Gpu::IsOpen()) Drawing::FrameInto({picture.get(), {{0, 0}, {picture->Width(), picture->Height()}}});
  return picture;
}

int DrawCalls() { return Gpu::DrawCalls(); }

}  // namespace engine::Graphics
