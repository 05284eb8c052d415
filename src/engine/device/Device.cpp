#include "engine/device/Device.h"

#include <cstdio>

#include "engine/device/Screen.h"

namespace engine {

namespace Device {

namespace {
Kind platform = Kind::Phone;
std::vector<std::string> arguments;
void (*logListener)(LogLevel, std::string_view) = nullptr;
}  // namespace

Kind Platform() { return platform; }
void SetPlatform(Kind kind) { platform = kind; }
std::string Model() { return "desktop"; }
std::vector<std::string> Arguments() { return arguments; }
void SetArguments(std::vector<std::string> given) { arguments = std::move(given); }

void Log(LogLevel level, std::string_view text) {
  if (logListener) return logListener(level, text);
  static constexpr const char* names[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
}

void SetLogListener(void (*listener)(LogLevel, std::string_view)) { logListener = listener; }

}  // namespace Device

namespace Screen {

namespace {
int width = 1080, height = 2340, verticalSync = 1, targetFrames = 60;
float density = 420;
}  // namespace

int Width() { return width; }
int Height() { return height; }
float Density() { return density; }
Rect SafeArea() { return {{0, 0}, {static_cast<float>(width), static_cast<float>(height)}}; }
Orientation Turn() { return Orientation::Portrait; }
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
}

}  // namespace Screen
}  // namespace engine
