#pragma once
#include "engine/sprites/SpriteAnimator.h"
#include "kit/ChallengeTypes.h"

/// A lamp on the board.
class ChallengeFloorTiersLight : public Component {
 public:
  bool isCorner = false;
  void Describe(Fields& fields) override { MEMBERS(fields, isCorner); }
};

/// The boards that show how many challenges the player has won in this biome: a lamp for each, and a picture for the
/// tier that they have led to. All of a floor change together.
///
/// Its object has the children "icon", "frame" and "tierLights", which has "light0" to "light12".
class ChallengeFloorTiers : public Component {
 public:
  using Tiers = ChallengeFloorChallenges::Tiers;

  // Lamps are counted within their tier.
  static void SetCompletedChallenge(bool unlockingNewTier, int completedCount, Tiers tier);
  static void ShowLightOn(int light, bool stayActive, Tiers tier);
  static void TurnOnLight(int completedCount, bool active, Tiers tier);

 protected:
  void OnCreate() override;
  void OnFirstRun() override;

 private:
  enum class Look { Off, On, OnStayActive, TurnOnStayActive };

  void ShowProgress(bool isUnlocking, int completedCount, Tiers tier);
  void ShowTier(bool isUnlocking, Tiers tier) const;
  void Show(size_t light, Look look) const;

  Ref<SpriteAnimator> icon, frame;
  std::vector<Ref<SpriteAnimator>> lights;
};
