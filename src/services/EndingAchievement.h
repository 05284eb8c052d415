#pragma once
#include "kit/Platform.h"

/// Stands in a scene of the ending. Its achievement was won silently before; the first time, this one reveals it.
class EndingAchievement : public Component {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;

 private:
  bool isNormalEnding = true;
};
