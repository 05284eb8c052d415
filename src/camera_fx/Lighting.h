#pragma once

/// Coloured light in dark stages.
class Lighting {
 public:
  static bool IsOn() { return false; }
};
