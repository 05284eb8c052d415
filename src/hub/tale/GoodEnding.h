#pragma once
#include "kit/Platform.h"

class FoxTutorial;

/// Records that the second ending has been seen to its end. Its object is off until that moment, so a player who breaks
/// off may come back.
class GoodEnding : public Component {
 protected:
  void OnFirstRun() override;
};

/// The fox that leads to the second ending. Once that has been seen he is gone, and another one is there.
class FoxHubAlternateEnding : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, foxTutorial); }

 protected:
  void OnFirstRun() override;

 private:
  Ref<FoxTutorial> foxTutorial;
};
