#pragma once
#include "engine/sprites/TiledSprite.h"
#include "kit/Platform.h"

/// One side of the seam. It is sewn stitch by stitch while a wave lasts, with the needle at its end, so that the player
/// sees how long that will be.
class SeamThread : public Component {
 public:
  void Describe(Fields& fields) override;

  void Sew();
  void Show(bool isSewn);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void PlayStitch() const;
  void ShowStitches(int count);

  float seconds = 10;                   // for the whole side
  Vector2 direction{1};                 // in which it is sewn
  int stitchLength = 30, stitches = 4;  // in pixels

  Ref<engine::TiledSprite> thread;
  Ref<Object> needle;
  float startTime = -1;  // -1: nobody sews
  int sewn = 0;          // stitches, since then
};
