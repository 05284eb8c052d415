#pragma once
#include <vector>

namespace engine {

class Camera;
class Renderer;

/// Draws the frame: all that the cameras see, camera by camera.
class Drawing {
 public:
  static void Frame();

  // Those that are on.
  static std::vector<Camera*>& Cameras();
  static void Add(Renderer& renderer);
  static void Remove(Renderer& renderer);
};

}  // namespace engine
