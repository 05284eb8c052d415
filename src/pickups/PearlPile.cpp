#include "pickups/PearlPile.h"

#include <limits>

#include "audio/AudioPlayer.h"
#include "engine/graphics/Camera.h"
#include "engine/interface/Canvas.h"
#include "engine/maths/Random.h"
#include "engine/time/Time.h"
#include "kit/Haptics.h"
#include "services/SaveGame.h"
#include "ui/pages/UIUtils.h"

namespace Tweens = engine::Tweens;

void PearlPile::Describe(Fields& fields) {
  MEMBERS(fields, bowl, flag, falling, heap, tip, leftChain, rightChain, pearlsText);
  MEMBERS(fields, pearlsPerMeter, traversalSpeed, minChainLenght, heightLimit, pearlsFlagInterval);
}

void PearlPile::InitializeHub(int pearlsAmount) {
  CreatePearlPile(pearlsAmount);
  pearlsInTheEnd = pearlsAmount;
}

void PearlPile::CreatePearlPile(int total) {
  pearls = total;
  float tipHeight = tip->LocalBounds().Size().y, body = std::max(0.0f, PileHeight() - tipHeight);
  bowl->SetLocalPosition({0, -Sunk(), 0});
  heap->SetSize({heap->Size().x, std::max(1.0f, body / engine::unitsPerPixel)});
  tip->object().SetLocalPosition({0, PileHeight() - tipHeight / 2, 0});
  tip->object().SetActive(pearls > 0);
  for (auto& chain : {leftChain, rightChain})
    chain->SetSize({chain->Size().x, (Sunk() + minChainLenght) / engine::unitsPerPixel});
  pearlsText->text = VexaUI::UIUtils::GetNumberString(pearls);
}

/// Vibrates with each piece that is added.
void PearlPile::Grow(int total) {
  constexpr float piece = 0.3f;  // units
  float before = std::floor(PileHeight() / piece);
  CreatePearlPile(total);
  if (std::floor(PileHeight() / piece) > before) Haptics::Vibrate(HapticsPattern::FailureNotification);
}

/// There is a flag for every few thousand; the highest says how many the next will stand for. A growing heap has all of
/// them from the start. However high it is, only the part in view has flags.
void PearlPile::ShowFlags() {
  constexpr const char* flagSprites[] = {"thresholdFlag_Green", "thresholdFlag_Pink", "thresholdFlag_Blue",
                                         "thresholdFlag_Red", "thresholdFlag_Purple"};
  constexpr float tall = 3;  // units
  constexpr int most = 20;
  if (!isRoomOpen) return;  // nobody knows yet what they are for
  const auto* page = engine::Canvas::Of(object());
  const auto* camera = engine::Camera::Main();
  if (!page && !camera) return;
  float lowest = (page ? page->Bounds() : camera->View()).Min().y - tall - BowlPosition().y;
  float between = static_cast<float>(pearlsFlagInterval) / pearlsPerMeter;
  int first = std::max(1, static_cast<int>(std::ceil(lowest / between)));
  int last = (pearlsInTheEnd + pearlsFlagInterval - 1) / pearlsFlagInterval;
  flags.resize(most);
  for (int number = first; number < first + most; ++number) {
    Flag& shown = flags[static_cast<size_t>(number % most)];
    if (shown.object) shown.object->SetActive(number <= last);
    if (number > last || std::exchange(shown.number, number) == number) continue;
    if (!shown.object) shown.object = Instantiate(flag, {}, engine::unturned, flag->Parent());
    shown.object->SetLocalPosition({0, static_cast<float>(number) * between, 0});
    shown.object->Require<engine::Sprite>().Show(flagSprites[static_cast<size_t>(number) % std::size(flagSprites)]);
    shown.object->GetBelow<engine::TextMesh>(engine::Inactive::Include)->text =
        VexaUI::UIUtils::GetNumberString(number * pearlsFlagInterval);
    shown.object->SetActive(true);
  }
}

void PearlPile::OnLateStep() {
  tip->HideBelow(BowlPosition().y);
  ShowFlags();
}

void PearlPile::InitializeEndOfRunSequence(int accumulatedPearls, int pearlsCollectedInRun) {
  constexpr float shortest = 0.005f, longest = 0.1f;
  isRoomOpen = SaveGame::UnlockedTreasureRoom();
  pearlsText->object().SetActive(isRoomOpen);
  CreatePearlPile(accumulatedPearls);
  pearlsInTheEnd = accumulatedPearls + pearlsCollectedInRun;
  pearlsDroppingDuration = 0;
  PearlDispenser dispenser(pearlsCollectedInRun);
  while (auto pickup = dispenser.NextPrefab()) {
    toFall.emplace_back(*pickup, engine::Random::Range(shortest, longest));
    pearlsDroppingDuration += toFall.back().second;
  }
  pause = std::numeric_limits<float>::infinity();
}

/// The player may leave the page in the midst of the rain, and come back to it after the next run.
void PearlPile::OnDisabled() {
  Tweens::Stop(*this);
  Tweens::Stop(object());
  toFall.clear();
  for (const Falling& one : std::exchange(air, {}))
    if (one.pearl) one.pearl->Destroy();
}

void PearlPile::PlayEndOfRunSequence() {
  constexpr float firstLands = 1;
  pause = 0;
  Tweens::To(
      *this, [this] { return pearls; }, [this](int now) { Grow(now); }, pearlsInTheEnd, pearlsDroppingDuration)
      .Delay(firstLands)
      .Ease(engine::Easing::Linear)
      .OnComplete({this, &PearlPile::MoveCameraToBowl});
}

/// The more pearls there are, the deeper the bowl hangs. As long as its room is a secret, it stays out of view.
void PearlPile::MoveCameraToBowl() {
  constexpr float pauseBefore = 1;
  if (!isRoomOpen || Sunk() <= 0) return;
  Tweens::MoveLocal(object(), object().LocalPosition() + Vector3(0, Sunk(), 0), TraversalDuration())
      .Ease(engine::Easing::ExponentialEaseInOut)
      .Delay(pauseBefore);
}

void PearlPile::Drop(const PearlDispenser::Pickup& pickup) {
  constexpr float height = 7, width = 1.05f;
  Object* pearl = Instantiate(falling, {}, engine::unturned, &object());
  pearl->SetLocalPosition({engine::Random::Range(-width, width), std::min(PileHeight(), heightLimit) + height, 0});
  auto sheet = engine::Resources::Load<engine::SpriteCollection>("_sprites/_pickups/" + std::string(pickup.sheet));
  if (sheet) pearl->Require<engine::Sprite>().Show(sheet, sheet->Find("idle 0"));
  pearl->SetActive(true);
  air.push_back({pearl});
}

/// Lets pearls fall into the heap, which closes over them.
void PearlPile::OnStep() {
  constexpr float gravity = 12;
  float passed = engine::Time::Delta();
  for (pause -= passed; pause <= 0 && !toFall.empty(); toFall.pop_back()) {
    Drop(toFall.back().first);
    pause += toFall.back().second;
  }
  if (toFall.empty()) pause = 0;
  float top = std::min(PileHeight(), heightLimit);
  std::erase_if(air, [&](Falling& one) {
    one.speed += gravity * passed;
    Vector3 place = one.pearl->LocalPosition() - Vector3(0, one.speed * passed, 0);
    one.pearl->SetLocalPosition(place);
    if (place.y > top - std::abs(place.x)) return false;
    AudioPlayer::uiPearlOntoHeap.Play();
    one.pearl->Destroy();
    return true;
  });
}
