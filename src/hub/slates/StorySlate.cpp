#include "hub/slates/StorySlate.h"

static bool IsAmong(RedcoinCollectedSlateIds id, SlateIds ids) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

StorySlatePiece* StorySlate::FindSlatePieceFromSlatePieceId(RedcoinCollectedSlateIds id) const {
  for (const Piece& piece : pieces)
    if (piece.slateId == id) return piece.piece;
  return nullptr;
}

bool StorySlate::AreTheseAllThePieces(SlateIds ids) const {
  return std::all_of(pieces.begin(), pieces.end(), [&](const Piece& piece) { return IsAmong(piece.slateId, ids); });
}

void StorySlate::ShowCollectedPieces(SlateIds ids, bool doAnimation) {
  if (AreTheseAllThePieces(ids)) return AppearCompletePieceHover(doAnimation);
  for (const Piece& piece : pieces)
    if (IsAmong(piece.slateId, ids)) piece.piece->AppearHover(doAnimation);
}

void StorySlate::ShowPiecesAsMissing(SlateIds skipIds) {
  for (const Piece& piece : pieces)
    if (!IsAmong(piece.slateId, skipIds)) piece.piece->ShowMissing();
}

bool StorySlate::ArePiecesAlmostFinishedHoveringDown(SlateIds ids) const {
  return std::all_of(pieces.begin(), pieces.end(), [&](const Piece& piece) {
    return !IsAmong(piece.slateId, ids) || piece.piece->IsAppeared() || piece.piece->IsAlmostFinishedHoveringDown();
  });
}

void StorySlate::DisappearPieces(bool doAnimation) {
  for (const Piece& piece : pieces) piece.piece->Disappear(doAnimation);
  completeStorySlate->Disappear(doAnimation);
}

void StorySlate::RisePiecesToHeight() {
  for (const Piece& piece : pieces) piece.piece->RiseToHeight();
}

void StorySlate::StartHighlightingPieces() {
  for (const Piece& piece : pieces) piece.piece->StartHighlighting();
}

void StorySlate::BecomeWhole() {
  for (const Piece& piece : pieces) {
    piece.piece->StopHighlighting();
    piece.piece->Disappear(false);
  }
  completeStorySlate->DropAfterHighlighted();
}

void StorySlate::OnStorySlatePieceDropped(const StorySlatePiece& dropped) {
  constexpr size_t fewest = 3;  // that make a sound
  hasThudded = pieces.size() < fewest;
  for (const Piece& piece : pieces)
    if (&*piece.piece != &dropped && piece.piece->IsAppeared()) piece.piece->Jump();
}
