#pragma once
#include "engine/interface/Canvas.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "ui/pages/TakenScreen.h"

class SocialSharing;

namespace engine {
class Image;
class Texture;
}  // namespace engine

namespace VexaUI {

class UILabel;

/// The screen for taking a picture: the player touches the shutter, and may share it or go on.
///
///   UIPhotoShare::ShowStagePhoto({this, &Temple::OnPhotoShareScreenClosed});
class UIPhotoShare : public Component {
 public:
  using OnDone = Callback<void()>;  // comes in any case, once: shared, put aside, or there was nothing to show

  /// Shows the painted picture of this stage, once in a scene.
  static void ShowStagePhoto(const OnDone& onDone);
  /// Shows what the player sees, without the interface.
  static void ShowScreenshot(const OnDone& onDone);
  /// Closes it, because the player has left the place.
  static void Close();

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;

 private:
  static UIPhotoShare* Instance();

  void Open(const OnDone& onDone);
  void CameraClick();
  Routine Capture();
  void SetPhoto(std::shared_ptr<const engine::Texture> picture);
  void Flash();
  void DropPhoto();
  void OnShareClick();
  void OnCancelClick() { Finish(false); }
  void Finish(bool shared);
  void GoAway();
  void Reset();

  Ref<engine::CanvasGroup> cameraScreen, shareScreen;
  Ref<engine::Image> flash, overlay, vignette, picture;
  Ref<engine::Element> photo, shareModal;
  Ref<UILabel> title;
  std::shared_ptr<engine::Texture> waterPhoto, skyPhoto;
  Vector2 largest;  // a photo may be, in units

  OnDone callback;
  bool invokedOnce = false, isScreenshot = false, awaitsAnswer = false;
  Vector2 photoOriginalPosition, shareModalOriginalPosition;
  float photoOriginalRotation = 0;
  engine::Sequence motion;
  TakenScreen screen;
};

}  // namespace VexaUI
