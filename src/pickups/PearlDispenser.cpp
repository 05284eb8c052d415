#include "pickups/PearlDispenser.h"

#include "engine/maths/Random.h"
#include "pickups/BasePickup.h"

using enum Pooling::Prefab;

static constexpr PearlDispenser::Pickup pickups[] = {{"pearl", PearlPhysics},         {"smallGem4", SmallGem4Physics},
                                                     {"smallGem0", SmallGem0Physics}, {"smallGem1", SmallGem1Physics},
                                                     {"smallGem2", SmallGem2Physics}, {"smallGem3", SmallGem3Physics},
                                                     {"pearlBlue", PearlBluePhysics}, {"pearlRed", PearlRedPhysics},
                                                     {"diamond", DiamondPhysics},     {"crystal", CrystalPhysics}};

int PearlDispenser::Pickup::Score() const { return std::max(BasePickup::GetPickupScore(prefab), 1); }

std::optional<PearlDispenser::Pickup> PearlDispenser::NextPrefab() {
  constexpr int smallOnes = 30;
  constexpr size_t notLarge = 8;
  bool favorsLowValue = spawnedCount < smallOnes;
  std::span<const Pickup> choice(pickups, favorsLowValue ? notLarge : std::size(pickups));
  std::optional<Pickup> chosen;
  for (const Pickup& pickup : choice) {
    if (pickup.Score() > spawnScoreRemaining) continue;
    chosen = pickup;
    if (engine::Random::Value() > (favorsLowValue ? 0.2f : 0.8f)) break;
  }
  if (!chosen) return chosen;
  ++spawnedCount;
  spawnScoreRemaining -= chosen->Score();
  return chosen;
}
