#pragma once
#include "collision/Sprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Instances.h"

/// A checkpoint: sinks under the heroine and becomes the place of her return. All others pop up again.
class SaveTotem : public Component {
 public:
  struct States;

  SaveTotem();
  ~SaveTotem() override;

  void Describe(Fields& fields) override { fields("timeAlongTileTrack", timeAlongTileTrack); }

  bool HasBeenActivated() const { return hasBeenActivated; }  // stays when the totem pops up again
  Sprite& GetSprite() const { return *sprite; }
  float timeAlongTileTrack = -1;  // where the camera takes up its track again; -1 without one

  static void ResetExcept(const SaveTotem& activated);
  static void ClearInstances() { saveTotems.Clear(); }

 protected:
  void OnCreate() override;
  void OnLateStep() override;

 private:
  void SettleOnGround();

  static Instances<SaveTotem> saveTotems;

  Ref<Sprite> sprite;
  Ref<SpriteAnimator> spriteAnimator;
  bool hasBeenActivated = false;
  bool hasSettled = false;
  Ref<Sprite> stuckToSprite;  // rides it
  float stuckToSpriteSideCoordinate = -1;
  std::unique_ptr<States> states;
};
