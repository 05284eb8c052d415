#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/Texture.h"

/// What all drawing shares.
///
/// How a frame comes about: `Drawing` goes through the cameras. Each `Renderer` hands its pictures to a `Painter`,
/// which joins those that can be drawn at once. `ViewMaps` works out how light falls on the view, then `Gpu` draws,
/// with the one shader that Shaders.cpp holds.
namespace engine::Graphics {

/// The id of a shader value ("_Fill"); the same for as long as the program runs.
int ValueId(std::string_view name);
/// Values for every shader, where neither renderer nor material has its own.
ShaderValues& Globals();
template <class T>
void SetGlobal(int id, const T& value) {
  Globals().Set(id, value);
}

/// Every material of content/resources/_materials/, and every copy that a renderer made for itself.
std::vector<Material*> Materials();

/// What the player sees, as large as the phone's screen. After drawing it is the finished frame.
std::shared_ptr<Texture> Capture();
/// Draw calls of the last frame.
int DrawCalls();

}  // namespace engine::Graphics
