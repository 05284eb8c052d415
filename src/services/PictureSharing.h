#pragma once
#include "engine/graphics/Texture.h"
#include "kit/Platform.h"

/// Shares a picture of the screen with the player's other programs.
class ScreenshotSharing : public Component {
 public:
  void Describe(Fields& fields) override { fields.Operation("ShareScreenshot", &ScreenshotSharing::ShareScreenshot); }

  static void ShareScreenshotTexture(const engine::Texture& texture);
  void ShareScreenshot() { StartRoutine(TakeScreenshotAndShare()); }

 private:
  Routine TakeScreenshotAndShare();
};

/// Offers a drawn picture, enlarged so that its pixels stay sharp squares elsewhere.
class SocialSharing : public Component {
 public:
  void Describe(Fields& fields) override;
  void Share();

  std::shared_ptr<const engine::Texture> _image;

 private:
  int _imageScale = 1;
};
