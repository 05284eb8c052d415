#include "camera/CameraFitting.h"

#include "engine/device/Screen.h"
#include "engine/sprites/Sprite.h"
#include "kit/Logging.h"

namespace Screen = engine::Screen;

constexpr float referenceZoom = 4;

Vector3 StayWithinCameraBounds::ClampWithinCameraBounds(Vector3 localPosition, const engine::CameraAnchor& anchor,
                                                        const engine::Camera& camera) {
  const Vector2 reach = Vector2(24.1f, 16.8f) * (referenceZoom / camera.zoom / 2);
  Vector2 offset = anchor.offset * engine::unitsPerPixel;
  if (const engine::ScreenOverride* screen = camera.Override())
    offset -= screen->offset * (engine::unitsPerPixel / screen->scale / camera.zoom);
  Vector2 place = glm::clamp(Flat(localPosition) - offset, -reach, reach) + offset;
  return {place, localPosition.z};
}

void UpdateCameraSizeToResolution::OnFirstRun() {
  if (auto* camera = object().Get<engine::Camera>()) camera->SetHalfHeight(static_cast<float>(Screen::Height()) * 0.5f);
}

void UpdateRenderTextureCameraSize::OnFirstRun() {
  constexpr float largestPhone = 6.8f;  // inches
  auto* camera = object().Get<engine::Camera>();
  if (!camera) return;
  float width = static_cast<float>(Screen::Width()), height = static_cast<float>(Screen::Height());
  bool isTablet = Screen::Density() > 0 && std::hypot(width, height) / Screen::Density() > largestPhone;
  float share = isTablet ? height / 406 : width / 187;  // of the screen for which it was made
  camera->SetHalfHeight(std::floor(referenceOrthographicSize * share));
}

void DisplaceByCameraOverrideFitModeOffset::OnFirstRun() {
  camera = object().GetAbove<engine::Camera>();
  startLocalPosition = object().LocalPosition();
}

void DisplaceByCameraOverrideFitModeOffset::OnLateStep() {
  if (!camera) return;
  float scale = referenceZoom / camera->zoom;
  object().SetLocalScale({scale, scale, 1});
  if (const engine::ScreenOverride* screen = camera->Override())
    object().SetLocalPosition(startLocalPosition -
                              Vector3(screen->offset * (engine::unitsPerPixel / screen->scale / camera->zoom), 0));
}

void ResizeAccordingToCameraZoom::OnStep() {
  const engine::Camera* main = engine::Camera::Main();
  if (!main) return;
  float zoomedOut = std::max(1.0f, main->StartZoom() / main->zoom);
  object().SetLocalScale(startLocalScale * Vector3(zoomedOut, zoomedOut, 1));
}

void ResizeSpriteToScreen::OnFirstRun() {
  auto* sprite = object().Get<engine::Sprite>();
  if (!camera) camera = engine::Camera::Main();
  if (!sprite || !sprite->Definition()) return Logging::LogError("Can't resize sprite when no sprite is present.");
  if (!camera) return Logging::LogError("Can't resize sprite without a camera.");
  Vector2 view = Flat(camera->View().Size());
  if (resizeType == ResizeSpriteType::FitToWidthAndHeight) {
    sprite->scale *= Vector3(view / Flat(sprite->LocalBounds().Size()), 1);
  } else {
    int axis = resizeType == ResizeSpriteType::FitToWidth ? 0 : 1;
    sprite->scale = Vector3(view[axis] / sprite->Definition()->untrimmedBounds.Size()[axis]);
  }
}
