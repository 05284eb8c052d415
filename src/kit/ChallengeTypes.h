#pragma once
#include "kit/Platform.h"

/// A challenge floor is a stretch of an endless floor that she runs under one rule.
namespace ChallengeFloorChallenges {

/// What makes it easier or harder: things that she wears, or hazards that fill the view.
enum class Modifiers { None, PearlMagnet = 1, SpikeBlocks = 2, BouncyBubbles = 4, BouncyBoots = 8, FloatyBoots = 16 };
enum class PlayerPearlBehaviours { Ignore = 1, PickupPearls = 2, AvoidPearls = 4, PickupSkulls = 8, AvoidSkulls = 16 };
/// The steps of a biome's challenges. Each has harder rules than the one before.
enum class Tiers { None, Tier0 = 1, Tier1 = 2, Tier2 = 4, Tier3 = 8, Tier4 = 16 };

template <class E>
concept OneOfThese =
    std::is_same_v<E, Modifiers> || std::is_same_v<E, PlayerPearlBehaviours> || std::is_same_v<E, Tiers>;
template <OneOfThese E>
constexpr E operator|(E a, E b) {
  return static_cast<E>(static_cast<int>(a) | static_cast<int>(b));
}
template <OneOfThese E>
constexpr E operator&(E a, E b) {
  return static_cast<E>(static_cast<int>(a) & static_cast<int>(b));
}
template <OneOfThese E>
constexpr bool Has(E all, E some) {
  return (all & some) == some;
}

/// 0 to 4; none, with a message, for anything that is not a single tier.
std::optional<size_t> IndexOf(Tiers tier);

/// The rule of a challenge floor. An author allows several modifiers; in the end it has one, or none.
struct ChallengeCombo {
  bool timeChallenge = false;
  PlayerPearlBehaviours playerPearlBehaviour = PlayerPearlBehaviours::Ignore;
  Modifiers modifiers = Modifiers::None;
  bool noneModifierAllowed = false;

  /// Whether it allows everything that `other` allows.
  bool Spans(const ChallengeCombo& other) const;
  bool IsValid() const { return timeChallenge || playerPearlBehaviour != PlayerPearlBehaviours::Ignore; }
  std::string ToString() const;
  void Describe(Fields& fields);
};

struct ChallengeTweaks {
  float timeScale = 0;  // scales the time limit; 0 leaves it as it is
  void Describe(Fields& fields);
};

}  // namespace ChallengeFloorChallenges

/// What the slot machine of a challenge floor shows.
enum class ChallengeFloorSlotsIcons {
  None,
  Grab,
  DontGrab,
  Pearl,
  Skull,
  Hourglass,
  Magnet,
  SpikeBlock,
  BouncyBubble,
  BouncyBoots,
  FloatyBoots
};
