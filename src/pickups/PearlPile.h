#pragma once
#include "engine/sprites/TextMesh.h"
#include "engine/sprites/TiledSprite.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"
#include "pickups/PearlDispenser.h"

/// The heap of all pearls gathered beyond what the biomes needed, in a bowl that hangs from two chains. The higher it
/// grows, the deeper the bowl sinks. The treasure room has one, and a page after a run, where it rains pearls.
class PearlPile : public Component {
 public:
  void Describe(Fields& fields) override;

  void InitializeHub(int pearlsAmount);

  // At the end of a run
  void InitializeEndOfRunSequence(int accumulatedPearls, int pearlsCollectedInRun);
  void PlayEndOfRunSequence();                                             // they rain onto it
  float PearlsDroppingDuration() const { return pearlsDroppingDuration; }  // seconds

  int Pearls() const { return pearls; }
  Vector3 BowlPosition() const { return bowl->Position(); }
  Vector3 PileTopWorldPosition() const { return BowlPosition() + Vector3(0, PileHeight(), 0); }
  float TraversalDuration() const { return Clamp(PileHeight() / traversalSpeed, 0.5f, 6); }  // seconds along the heap

 protected:
  void OnStep() override;
  void OnLateStep() override;
  void OnDisabled() override;

 private:
  struct Falling {
    Ref<Object> pearl;
    float speed = 0;
  };

  float PileHeight() const { return static_cast<float>(pearls) / pearlsPerMeter; }
  float Sunk() const { return std::max(0.0f, PileHeight() - heightLimit); }
  void CreatePearlPile(int total);
  void Grow(int total);
  void ShowFlags();
  void MoveCameraToBowl();
  void Drop(const PearlDispenser::Pickup& pickup);

  // Authored
  Ref<Object> bowl, flag, falling;
  Ref<engine::TiledSprite> heap, leftChain, rightChain;
  Ref<engine::Sprite> tip;  // the heap's uppermost part
  Ref<engine::TextMesh> pearlsText;
  float pearlsPerMeter = 1000, traversalSpeed = 8;  // a unit is a metre
  float minChainLenght = 4, heightLimit = 3.3f;     // units; up to that height the heap leaves the bowl in its place
  int pearlsFlagInterval = 2000;

  /// A flag, lent to whichever threshold is in view.
  struct Flag {
    Ref<Object> object;
    int number = 0;  // of its threshold, from 1
  };
  std::vector<Flag> flags;
  bool isRoomOpen = true;  // the treasure room

  int pearls = 0, pearlsInTheEnd = 0;  // once all have fallen
  float pearlsDroppingDuration = 0;
  std::vector<std::pair<PearlDispenser::Pickup, float>> toFall;  // and the pause after each; the last one comes first
  std::vector<Falling> air;
  float pause = 0;
};
