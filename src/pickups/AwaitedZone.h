#pragma once
#include <optional>

#include "kit/Platform.h"

class TriggerPickup;

/// A trigger zone that starts its owner once, when she enters it, and is armed again for her next life.
///
///   zone.FindBeside(*this, "trigger");  // when it is created
///   if (zone.Take()) Appear();          // every frame
///   zone.Arm();                         // in her new life
class AwaitedZone {
 public:
  // Without a zone nothing ever starts.
  void FindBeside(const Component& waiting, const char* name);
  void FindBelow(const Component& waiting) { FindBelow(waiting.object()); }
  void FindBelow(const Object& holder);

  explicit operator bool() const { return zone; }
  TriggerPickup* operator->() const { return zone; }

  /// True once after she has entered it.
  bool Take();
  bool IsTaken() const { return isTaken; }
  bool IsEntered() const;  // since it was armed, taken or not
  void Arm();
  /// For owners that do not wait: the zone no longer reacts to anything.
  void SwitchOff() const;
  /// It stays where it was at the first call, wherever the object above it goes: called after each move.
  void StayInPlace();

 private:
  Ref<TriggerPickup> zone;
  bool isTaken = false;
  std::optional<Vector3> place;
};
