#pragma once
#include "collision/PlacementNotices.h"
#include "engine/graphics/Unseen.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"

/// Lets a level object sleep while it is far from the camera. Objects from pools do not take part, nor do elements that
/// are switched off. Objects that must keep in step share one element above them all. Components that list
/// "OnElementEnteredActiveArea" or "OnElementLeftActiveArea" among their operations are told.
class ActionAreaElement : public Component, public INotifiedOnPlaceChunk, public engine::Unseen {
 public:
  void Describe(Fields& fields) override;
  void Mark(engine::Marks& marks) const override { marks.AreaUnderPointer(Bounds()); }

  Box Bounds() const;  // where it is now
  /// Measures the box from colliders, pictures and tracks, on the object and below. It counts from now on.
  void RecalculateBounds();
  void OverrideBounds(const Box& box);
  /// For objects that let something fall: they stay awake while any part of the drop down to that height is near.
  void ReachDownTo(float height);
  /// For objects that leave their place and take the box along.
  void CenterBoundsToPosition(Vector2 point);

  /// Called each time it leaves, before the object goes off. One owner; the first stays.
  void SetOnLeftActiveAreaMethod(Callback<void(ActionAreaElement&)> method);
  void ClearOnLeftActiveAreaMethod();

  virtual void OnEnteredActiveArea();
  virtual void OnLeftActiveArea();

  void OnPlaceChunk(const ChunkPlacement& chunk) override;

 protected:
  void OnCreate() override;

 private:
  Vector3 Center() const;

  // Authored
  Box bounds;                // relative to the object; without a size it is measured
  Vector2 padding, offset;   // added to size and centre
  bool stayInPlace = false;  // the box stays where the object began, wherever it goes

  bool isMeasured = false;
  Vector3 size;
  Vector3 startPosition;
  Vector2 extraOffset;
  Callback<void(ActionAreaElement&)> onLeftActiveAreaMethod;
};

/// Switches level objects off when they are far from the camera, and on when it comes near.
class ActionArea : public Component, public OnlyOne<ActionArea> {
 public:
  void Reset();  // takes in the scene's elements, while all of them are on
  void Clear() { elements.clear(); }
  /// Looks at all of them at once, after the heroine was moved.
  void Refresh();
  void Refresh(Vector2 around);

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void Examine(const Box& area, size_t first, size_t step);

  std::vector<Ref<ActionAreaElement>> elements;
};
