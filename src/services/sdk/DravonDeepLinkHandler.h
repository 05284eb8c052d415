#pragma once
#include "kit/Platform.h"

namespace Dravon {

/// Remembers the link by which the game was last opened. There is one, on an object of its own.
class DravonDeepLinkHandler : public Component {
 public:
  static inline Ref<DravonDeepLinkHandler> Instance;
  std::string deeplinkURL = "[none]";

 protected:
  void OnCreate() override;

 private:
  void onDeepLinkActivated(std::string_view url);
};

}  // namespace Dravon
