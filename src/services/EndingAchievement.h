#pragma once
#include "kit/Platform.h"

/// Reveals an achievement in a scene of the ending. It was won silently before, and is revealed once.
class EndingAchievement : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;

 private:
  bool isNormalEnding = true;
};
