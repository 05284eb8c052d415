#include "hub/slates/ShrineSlate.h"

#include "engine/maths/Easings.h"
#include "engine/tween/Tween.h"

static bool IsAmong(RedcoinCollectedSlateIds id, const ShrineSlate::Ids& ids) {
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

bool ShrineSlate::IsComplete(const Ids& deposited) const {
  return std::all_of(pieces.begin(), pieces.end(), [&](const Piece& piece) { return IsAmong(piece.id, deposited); });
}

void ShrineSlate::Show(const Ids& deposited) {
  bool isComplete = IsComplete(deposited);
  completeSprite->color.a = isComplete;
  for (Piece& piece : pieces) piece.sprite->color.a = !isComplete && IsAmong(piece.id, deposited);
}

engine::Sprite* ShrineSlate::Find(RedcoinCollectedSlateIds id) const {
  for (const Piece& piece : pieces)
    if (piece.id == id) return piece.sprite;
  return nullptr;
}

bool ShrineSlate::FadeInWhole(const Ids& deposited) {
  if (completeSprite->color.a > 0 || !IsComplete(deposited)) return false;
  FadeIn(*completeSprite);
  return true;
}

void ShrineSlate::FadeIn(engine::Sprite& piece) {
  constexpr float delay = 0.5f;
  engine::Tweens::Fade(piece, 1, fadeTime - delay).Delay(delay).Ease(engine::Easings::Flash);
}
