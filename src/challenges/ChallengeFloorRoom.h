#pragma once
#include "collision/PlacementNotices.h"
#include "kit/Platform.h"

/// The first or the last room of a challenge floor. Its parts are children that it knows by their names.
class ChallengeFloorRoom : public Component, public INotifiedOnPlaceChunk {
 protected:
  template <class T>
  T& Part(std::string_view name) const {
    return object().Child(name)->Require<T>();
  }
  /// True once, when she first comes into the zone.
  bool IsFirstEntered(std::string_view zone);
  /// Another piece of the floor may say where the zone has to be.
  void MoveToMarker(std::string_view zone, const SectionPlacement& section, std::string_view marker) const;

 private:
  std::vector<std::string> entered;
};
