#pragma once
#include "kit/GameTime.h"
#include "kit/Platform.h"

/// A strip that slides to the left, and begins again on the right.
class Ticker : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, timeOffset); }

 protected:
  void OnCreate() override { startLocalPosition = object().LocalPosition(); }
  void OnStep() override {
    constexpr float speed = 1.5f, round = 45, right = 30;  // units
    float gone = engine::Repeat(GameTime::time * speed + timeOffset, round);
    // Strips were placed with it, so height and depth count twice.
    object().SetLocalPosition(startLocalPosition + Vector3(right - gone, startLocalPosition.y, startLocalPosition.z));
  }

 private:
  float timeOffset = 0;
  Vector3 startLocalPosition;
};
