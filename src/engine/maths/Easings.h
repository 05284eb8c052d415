#pragma once

namespace engine {

/// How a timed move speeds up and slows down.
enum class Easing {
  Linear,
  QuadraticEaseIn,
  QuadraticEaseOut,
  QuadraticEaseInOut,
  CubicEaseIn,
  CubicEaseOut,
  CubicEaseInOut,
  QuarticEaseIn,
  QuarticEaseOut,
  QuarticEaseInOut,
  QuinticEaseIn,
  QuinticEaseOut,
  QuinticEaseInOut,
  SineEaseIn,
  SineEaseOut,
  SineEaseInOut,
  CircularEaseIn,
  CircularEaseOut,
  CircularEaseInOut,
  ExponentialEaseIn,
  ExponentialEaseOut,
  ExponentialEaseInOut,
  ElasticEaseIn,
  ElasticEaseOut,
  ElasticEaseInOut,
  BackEaseIn,
  BackEaseOut,
  BackEaseInOut,
  BounceEaseIn,
  BounceEaseOut,
  BounceEaseInOut
};

namespace Easings {

/// `p` runs from 0 to 1, and so does the result, though some curves overshoot on the way.
float Interpolate(float p, Easing easing);
/// Five flashes, each stronger than the last; the fifth stays.
float Flash(float p);

}  // namespace Easings

}  // namespace engine
