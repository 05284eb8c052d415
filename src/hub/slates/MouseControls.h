#pragma once
#include <deque>

#include "engine/graphics/Camera.h"
#include "kit/Platform.h"

/// Moves the slates under the player's fingers: one finger drags them, two pull them close. They resist when they are
/// pulled too far, slide on when they are let go, and rebound before a slate leaves the view, or a large one shows what
/// is behind it.
class MouseControls {
 public:
  struct Curves {
    // Shares of the distance, over the share of its time that has passed since letting go
    Curve releaseInsideAnimationCurve;             // it slides on
    Curve releaseToPositionAnimationCurve;         // it goes to a certain place
    Curve releaseToPositionReboundAnimationCurve;  // it overshoots its limit and comes back: ends with 0
    Curve overflowPositionDampCurve;               // how far it follows a finger beyond its limits
    void Describe(Fields& fields);
  };

  MouseControls(engine::Camera& camera, const Curves& curves) : camera(camera), curves(curves) {}

  /// One frame, given where the present slate lies.
  void Update(const Box& slate, bool ignoresInput);
  /// A slate that fits into the view comes to its middle. Of a larger one the nearest part comes into view.
  void GoTo(const Box& slate);
  void CenterAtOnce(const Box& slate);

  /// 1 when the last finger has just let go of a slate after pulling it far enough for the next one, -1 for the
  /// previous one, otherwise 0.
  int Swiped() const { return swiped; }
  bool IsPulledTooFar() const { return pulled != Vector2(); }

  Vector2 place;  // of all slates together, in units

 private:
  /// The limits within which the slates may come to rest.
  struct Limits {
    Vector2 min, max;
    Vector2 Nearest(Vector2 place) const { return glm::clamp(place, min, max); }
  };

  /// One coordinate on its way after it has been let go.
  class Released {
   public:
    void Start(const Curve& newCurve, float newStart, float newDistance, float newSeconds);
    void Reset() { curve = nullptr; }
    bool IsActive() const { return curve; }
    bool IsOn(const Curve& asked) const { return curve == &asked; }
    float CalculateAdvancingSign() const { return distance < 0 ? -1.0f : 1.0f; }
    float CalculateSlope() const;
    float CalculateValue();  // the last one ends it

   private:
    float Share() const;

    const Curve* curve = nullptr;
    float start = 0, distance = 0;  // units
    float startTime = 0, seconds = 0;
  };

  /// The places of the pointer in the last moments.
  class TimeAveraged {
   public:
    void Reset() { values.clear(); }
    void SupplyNewSample(Vector2 point);  // or not, when the last one is too young
    Vector2 CalculateVelocity() const;    // units in 1/60 s; late steps count more
    std::optional<Vector2> CalculateAverage() const;

   private:
    static size_t SumOfFirst(size_t n) { return n * (n + 1) / 2; }  // 1 to n

    std::deque<std::pair<float, Vector2>> values;  // with their times
  };

  bool Fits(const Box& slate) const { return slate.extents.x <= camera.View().extents.x; }
  Limits LimitsOf(const Box& slate) const;
  void Grab(Vector2 pointer, float apart);
  void Drag(const Box& slate, Vector2 pointer, float apart);
  void LetGo(const Box& slate);
  void Slide(const Box& slate);
  void StartReleaseToPosition(int axis, float end);
  void StartReleaseFromVelocity(int axis, float velocity);
  void StartReleaseToPositionRebound(int axis, float velocity);

  engine::Camera& camera;
  const Curves& curves;
  std::vector<int> holding;            // the fingers on it, two at most
  Vector2 grabbedPoint, grabbedPlace;  // of the slates, under the fingers; where they lay
  float fingersApart = 0;
  Vector2 pulled;  // beyond the limits, by these fingers
  int swiped = 0;
  bool isArriving = false;  // or caught on its way: then it goes on when it is let go
  TimeAveraged timeAveraged;
  Released released[2];
};
