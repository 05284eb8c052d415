#include "pickups/RedcoinPrize.h"

#include "effects/FxSprite.h"
#include "pickups/PickupRelease.h"
#include "pickups/Redcoin.h"

namespace RedcoinPrize {

static RedcoinPhysicsPickup* Launch(Pooling& pools, const Prize& prize) {
  auto* coin = pools.Spawn<RedcoinPhysicsPickup>(Pooling::Prefab::RedcoinPhysics, prize.place);
  if (!coin) return nullptr;
  PickupRelease::Launch(coin->object().Require<Spawnable>(),
                        {.velocity = {0, 1.4f, 0},
                         .collideAgainst = PickupRelease::CollideAgainstOptions::Tiles,
                         .notifyWhenMoved = PickupRelease::NotifyWhenMovedOptions::MainCharacterOnly});
  coin->Body().SetAutojumpScale(prize.autojumpScale);
  return coin;
}

template <class Coin>
static void Give(Coin* coin, const Prize& prize, const Callback<void()>& onTaken, const Callback<void()>& onSeen) {
  if (!coin) {
    onTaken();
    return onSeen();
  }
  coin->Initialize(prize.slate);
  FxSprite::Spawn(prize.place, FxSprite::Clips::PickupAppear, true, 8);
  coin->SetFinishedDisappearingMethod(
      {coin, [onTaken, onSeen, slate = prize.slate, isEmpty = coin->IsEmpty()](AnimatedPickup&, bool) {
         onTaken();
         isEmpty ? onSeen() : SlatePiece::ShowCollectionPopup(slate, onSeen);
       }});
}

void Spawn(const Prize& prize, const Callback<void()>& onTaken, const Callback<void()>& onSeen) {
  Pooling* pools = Pooling::Instance();
  if (prize.hangsInTheAir)
    return Give(pools ? pools->Spawn<RedcoinStaticPickup>(Pooling::Prefab::RedcoinStatic, prize.place) : nullptr, prize,
                onTaken, onSeen);
  Give(pools ? Launch(*pools, prize) : nullptr, prize, onTaken, onSeen);
}

}  // namespace RedcoinPrize
