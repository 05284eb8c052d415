#include "ui/UpdateCanvasScalingToResolution.h"

#include "engine/device/Screen.h"
#include "engine/interface/Canvas.h"

namespace Screen = engine::Screen;

float UpdateCanvasScalingToResolution::DeviceDiagonalSizeInInches() {
  float pixels = glm::length(Vector2(Screen::Width(), Screen::Height()));
  return Screen::Density() > 0 ? pixels / Screen::Density() : 0;
}

void UpdateCanvasScalingToResolution::UpdateCanvasSize() {
  constexpr int referenceWidth = 187, referenceHeight = 406;  // units
  constexpr float smallestTablet = 6.8f;                      // inches
  auto* canvas = object().Get<engine::Canvas>();
  if (!canvas) return;
  int scale = DeviceDiagonalSizeInInches() > smallestTablet
                  ? Screen::Height() / referenceHeight
                  : (2 * Screen::Width() + referenceWidth) / (2 * referenceWidth);  // rounded
  canvas->scale = static_cast<float>(std::max(scale, 1));
  canvas->Arrange();  // for components that ask for places during their creation
}
