#pragma once
#include "hub/RedcoinCollectedSlateIds.h"
#include "kit/Platform.h"

/// One piece of a story slate, as the viewer shows it.
class StorySlatePiece : public Component {
 public:
  RedcoinCollectedSlateIds redcoinCollectedSlateId = RedcoinCollectedSlateIds::None;

  void Describe(Fields& fields) override { MEMBERS(fields, redcoinCollectedSlateId); }

  void AppearHover(bool doAnimation) { UNBUILT(); }
  void Disappear(bool doAnimation) { UNBUILT(); }
  bool IsAppeared() const { return UNBUILT(), false; }
};
