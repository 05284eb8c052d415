#pragma once
#include <span>

#include "camera/Bump.h"
#include "hub/slates/StorySlatePiece.h"
#include "kit/RedcoinCollectedSlateIds.h"

using SlateIds = std::span<const RedcoinCollectedSlateIds>;

/// One of the three slates, with its pieces below it.
class StorySlate : public Component {
 public:
  struct Piece {
    RedcoinCollectedSlateIds slateId = RedcoinCollectedSlateIds::None;
    Ref<StorySlatePiece> piece;
    void Describe(Fields& fields) { MEMBERS(fields, slateId, piece); }
  };

  void Describe(Fields& fields) override { MEMBERS(fields, pieces, completeStorySlate); }

  Box CalculateBounds() const { return completeStorySlate->Bounds(); }
  StorySlatePiece* FindSlatePieceFromSlatePieceId(RedcoinCollectedSlateIds id) const;  // none: on another slate
  bool AreTheseAllThePieces(SlateIds ids) const;

  /// Shows those of its pieces that are in `ids`, or the whole slate when all are.
  void ShowCollectedPieces(SlateIds ids, bool doAnimation);
  void AppearCompletePieceHover(bool doAnimation) { completeStorySlate->AppearHover(doAnimation); }
  void ShowPiecesAsMissing(SlateIds skipIds);  // all but these
  void DisappearPieces(bool doAnimation);
  bool ArePiecesAlmostFinishedHoveringDown(SlateIds ids) const;

  // Its last piece has come
  void RisePiecesToHeight();
  void StartHighlightingPieces();
  void BecomeWhole();

  /// Makes the other pieces jump.
  void OnStorySlatePieceDropped(const StorySlatePiece& dropped);
  bool IsFirstToLandAgain() { return !std::exchange(hasThudded, true); }

  std::vector<Piece> pieces;

 private:
  Ref<StorySlatePiece> completeStorySlate;
  bool hasThudded = true;
};
