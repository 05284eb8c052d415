#pragma once
#include "engine/interface/Element.h"
#include "engine/sprites/Sprite.h"

namespace engine {

/// A picture that fills the element beside it. Without one it is a field of its colour.
class Image : public Sprite {
 public:
  std::shared_ptr<const Texture> texture;  // in place of a sprite, such as what a camera draws into
  /// With a border the picture has nine fields: corners stay as they are, and what lies between is repeated and cut.
  Insets border;
  bool repeats = false;  // the same for the whole picture, without a border
  float fill = 1;        // the share that is shown, from one side
  Anchor fillFrom = Anchor::MiddleLeft;

  void Describe(Fields& fields) override;
  Vector2 PictureSize() const;  // pixels
  Box LocalBounds() const override;

 protected:
  void Draw(Painter& painter) const override;

 private:
  /// What it shows, none for a broken sprite.
  const Texture* Shown() const;
};

}  // namespace engine
