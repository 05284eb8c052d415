#include "hub/slates/ShrineSlate.h"

#include "engine/maths/Easings.h"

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

void ShrineSlate::FadeIn(const Ids& brought) {
  for (Piece& piece : pieces)
    if (IsAmong(piece.id, brought)) Flash(*piece.sprite);
}

bool ShrineSlate::FadeInWhole(const Ids& deposited) {
  if (completeSprite->color.a > 0 || !IsComplete(deposited)) return false;
  Flash(*completeSprite);
  return true;
}

engine::Tween ShrineSlate::Flash(engine::Sprite& sprite) {
  constexpr float delay = 0.5f;
  return engine::Tweens::Fade(sprite, 1, fadeTime - delay).Delay(delay).Ease(engine::Easings::Flash);
}
