#include "services/PictureSharing.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/graphics/Drawing.h"
#include "kit/Logging.h"
#include "services/ResizeTool.h"

namespace {

/// False, with a message, when the file could not be written.
bool WriteScreenshot(const engine::Picture& picture, const engine::Path& file) {
  if (picture.Write(file)) return true;
  Logging::LogError("could not write " + file.string());
  return false;
}

engine::Path ScreenshotPath() { return engine::Files::DataFolder() / "Tamblor.png"; }

}  // namespace

void ScreenshotSharing::ShareScreenshotTexture(const engine::Texture& texture) {
  WriteScreenshot(texture.Read(), ScreenshotPath());
  engine::Device::Share(texture);
}

Routine ScreenshotSharing::TakeScreenshotAndShare() {
  co_yield engine::EndOfFrame();
  if (WriteScreenshot(engine::Drawing::Shown(), ScreenshotPath())) engine::Device::ShareFile(ScreenshotPath().string());
}

void SocialSharing::Describe(Fields& fields) {
  MEMBERS(fields, _image, _imageScale);
  fields.Operation("Share", &SocialSharing::Share);
}

void SocialSharing::Share() {
  engine::Picture picture = _image->Read();
  ResizeTool::Resize(picture, picture.width * _imageScale, picture.height * _imageScale);
  engine::Device::Share(engine::Texture("Image", std::move(picture)));
}
