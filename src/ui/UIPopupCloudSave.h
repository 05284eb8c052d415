#pragma once
#include "engine/text/Text.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Asks a player who has gone on with two devices which of her saves she wants. The game is not begun before.
class UIPopupCloudSave : public Component {
 public:
  /// As long as it is so, the question is open.
  static bool IsNeeded();

  void Describe(Fields& fields) override;

 private:
  void OpenScreen(const std::string& localDate, bool localIsNewer, const std::string& cloudDate, bool cloudIsNewer);
  void OnLocalButtonPressed();
  void OnCloudButtonPressed();

  Ref<engine::Text> localDateLabel, cloudDateLabel;
  Ref<Object> localNewTagObject, cloudNewTagObject;
};

}  // namespace VexaUI
