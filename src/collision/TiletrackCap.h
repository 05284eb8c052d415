#pragma once
#include "kit/Platform.h"

/// Marks the end of a track, for things that roll along it.
class TiletrackCap : public Component {
 public:
  enum class CapTypes { None, Slot, Rebound };
  CapTypes capType = CapTypes::None;

  void Describe(Fields& fields) override { MEMBERS(fields, capType); }

  /// The first one within that distance of a point, or none.
  static TiletrackCap* IsThereAnyCloserThan(Vector3 point, float distance);

 protected:
 private:
};
