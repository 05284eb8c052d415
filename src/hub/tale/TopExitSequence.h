#pragma once
#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "ui/pages/TakenScreen.h"

namespace engine {
class Sprite;
}
class TopExitSequenceStar;
class TriggerPickup;

/// The endless stairs above the hub. Each step up lights more stars, until it is day and the first ending comes. If she
/// turns back, it is night again.
class TopExitSequence : public Component, public OnlyOne<TopExitSequence> {
 public:
  void Disable();  // there is no way out yet
  /// Keeps the stars where the player sees them when the stairs set her back by a round.
  void DisplaceStars(float dx, float dy) const;
  /// She has left the hub for the end of the story: the save knows that its last portal is done.
  static void RecordLeaving();

  /// How many stars a step is worth. The fraction is kept for the next one.
  static int UpdateFloorDisplacementSpawn(float displacement, float& accumulatedError);

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void WatchTriggers();
  void Show();
  void Hide();
  void Climb(float displacement);
  void ReachTop();
  void SpawnStars(float displacement);
  void SpawnStar(Vector2 place, int type);
  void FadeOutStars(float displacement);
  void DespawnPassedStars();

  Ref<engine::Sprite> sky;
  Ref<Object> sea;  // heard from the top on
  Ref<TriggerPickup> triggerShow, triggerHide;
  float triggerShowStartX = 0;
  std::vector<Ref<TopExitSequenceStar>> stars;
  int wantedStarCount = 0;
  bool isShowing = false, hasLoadedLevel = false;
  float starSpawnAccumulatedError = 0;
  float skyUnlockedFactor = 0;    // 0 to 1
  float whiteUnlockedFactor = 0;  // 0 to 2; the screen turns white from 1 on
  std::optional<float> reachedTopTime;
  VexaUI::TakenScreen screen;
};
