#pragma once
#include "engine/sprites/Sprite.h"
#include "kit/Platform.h"
#include "kit/RedcoinCollectedSlateIds.h"

/// A small slate on the shrine. Each piece that she has brought lies in its place; all together give way to the whole
/// picture.
class ShrineSlate : public Component {
 public:
  using Ids = std::vector<RedcoinCollectedSlateIds>;
  static constexpr float fadeTime = 2;  // seconds

  void Describe(Fields& fields) override { MEMBERS(fields, completeSprite, pieces); }

  void Show(const Ids& deposited);
  engine::Sprite* Find(RedcoinCollectedSlateIds id) const;  // the piece; null when it belongs to another slate
  static void FadeIn(engine::Sprite& piece);                // it flashes, and stays
  /// True when that was the last piece: then the whole picture flashes.
  bool FadeInWhole(const Ids& deposited);

 private:
  struct Piece {
    RedcoinCollectedSlateIds id = RedcoinCollectedSlateIds::None;
    Ref<engine::Sprite> sprite;
    void Describe(Fields& fields) { MEMBERS(fields, id, sprite); }
  };

  bool IsComplete(const Ids& deposited) const;

  Ref<engine::Sprite> completeSprite;
  std::vector<Piece> pieces;
};
