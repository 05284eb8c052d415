#pragma once
#include "pickups/ZoneBehaviour.h"
#include "stage/CleanLevelLoader.h"

/// A stage ends: its result is kept, and a portal takes her in and leads on to the next one.
class StageEnd : public ZoneBehaviour {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, nextStage); }

 protected:
  void OnEntered(Side) override;

 private:
  void KeepResult() const;
  void LeadOn() const;

  CleanLevelLoader::StageNames nextStage = CleanLevelLoader::StageNames::None;  // the same one again
};
