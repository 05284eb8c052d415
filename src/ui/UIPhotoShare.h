#pragma once
#include "kit/Platform.h"

/// She takes a picture, and may share it.
class UIPhotoShare {
 public:
  /// Of what the screen shows. Calls back when it is closed, or at once where there is no camera.
  static void ShowScreenshot(const Callback<void()>& closed) {
    UNBUILT();
    closed();
  }
  static void Close() { UNBUILT(); }
};
