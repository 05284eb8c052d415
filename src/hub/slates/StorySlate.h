#pragma once
#include <span>

#include "hub/slates/StorySlatePiece.h"

/// One of the three slates, with its pieces below it.
class StorySlate : public Component {
 public:
  StorySlatePiece* FindSlatePieceFromSlatePieceId(RedcoinCollectedSlateIds id) const { return UNBUILT(), nullptr; }
  void ShowCollectedPieces(std::span<const RedcoinCollectedSlateIds> ids, bool doAnimation) { UNBUILT(); }
  void DisappearPieces(bool doAnimation) { UNBUILT(); }
};
