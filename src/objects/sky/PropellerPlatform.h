#pragma once
#include "kit/Platform.h"

/// A platform held up by a propeller.
class PropellerPlatform : public Component {
 public:
  void TriggedByCutscene() { UNBUILT(); }  // it starts as if she had stepped on it
};
