#pragma once
#include "kit/Platform.h"

namespace VexaUI {

/// Lets the player choose between the save on the device and the one in the cloud.
class UIPopupCloudSave {
 public:
  static void OpenScreen(const std::string& localDate, bool localIsNewer, const std::string& cloudDate,
                         bool cloudIsNewer, const Callback<void()>& onLocal, const Callback<void()>& onCloud) {
    UNBUILT();
    cloudIsNewer ? onCloud() : onLocal();
  }
};

}  // namespace VexaUI
