#pragma once
#include "kit/Platform.h"

/// The sparks over a heap: one twinkles now and then.
class Pile : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, sparkSpawnRadius, heightOffset); }

 protected:
  void OnEnabled() override { StartRoutine(Sparkle()); }

 private:
  Routine Sparkle() const;

  float sparkSpawnRadius = 1, heightOffset = 0;  // units
};
