#include "engine/device/Screen.h"

namespace engine::Screen {

namespace {
int width = 1080, height = 2340, verticalSync = 1, targetFrames = 60;
float density = 420;
Rect safeArea{{0, 0}, {1080, 2340}};
Orientation turn = Orientation::Portrait;
}  // namespace

int Width() { return width; }
int Height() { return height; }
float Density() { return density; }
Rect SafeArea() { return safeArea; }
Orientation Turn() { return turn; }
void SetPacing(int sync, int target) {
  verticalSync = sync;
  targetFrames = target;
}
int VerticalSync() { return verticalSync; }
int TargetFrames() { return targetFrames; }

void Set(int newWidth, int newHeight, float newDensity) {
  width = newWidth;
  height = newHeight;
  density = newDensity;
  safeArea = {{0, 0}, {static_cast<float>(width), static_cast<float>(height)}};
  turn = Orientation::Portrait;
}

void SetSafeArea(Rect area) { safeArea = area; }
void SetTurn(Orientation newTurn) { turn = newTurn; }

}  // namespace engine::Screen
