#pragma once
#include "engine/graphics/Unseen.h"
#include "kit/Platform.h"
#include "kit/Side.h"

class TriggerPickup;

/// Something that happens when the heroine comes into the trigger zone on the same object. Several may share a zone.
class ZoneBehaviour : public Component, public virtual engine::Unseen {
 public:
  void Mark(engine::Marks& marks) const override;

 protected:
  enum class Arming {
    WithZone,  // whenever the zone is armed
    Once,
    EachLife,
    EachVisit  // of each life
  };

  void OnCreate() override;

  /// The zone's side that she came through, then the direction of the move that took her out.
  virtual void OnEntered(Side side) = 0;
  virtual void OnLeft(Side side) {}
  virtual Arming ArmedFor() const { return Arming::Once; }
  // The zone
  TriggerPickup& Zone() const;
  Box ZoneBounds() const;
  bool IsSheInZone() const;
  bool HasAppearedAroundHer() const;  // she did not come into it

 private:
  friend TriggerPickup;
  bool isArmed = true;
};
