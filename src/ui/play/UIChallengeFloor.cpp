#include "ui/play/UIChallengeFloor.h"

#include "challenges/ChallengeRules.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "ui/Terms.h"
#include "ui/boards/UIAchievementNotification.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/play/UICutsceneBorders.h"

using ChallengeFloorChallenges::Modifiers;
using engine::Seconds;
using VexaUI::UIScreenRoot;

constexpr Color good{0.463f, 0.859f, 0.816f}, bad{0.725f, 0.541f, 0.839f};

static const char* PictureOf(Modifiers modifier) {
  switch (modifier) {
    case Modifiers::PearlMagnet: return "magnet";
    case Modifiers::SpikeBlocks: return "spikeBlock";
    case Modifiers::BouncyBubbles: return "bouncyBubble";
    case Modifiers::BouncyBoots: return "bootsBouncy";
    case Modifiers::FloatyBoots: return "bootsFloaty";
    case Modifiers::None: break;
  }
  return "";
}

void UIChallengeFloor::Describe(Fields& fields) {
  MEMBERS(fields, counters, way, wayFill, chest, edges, result, objective, time, modifier);
}

void UIChallengeFloor::OnCreate() {
  SetInstance(this);
  edges->object().SetParent(&UIScreenRoot::Instance()->object());  // also where nothing else may lie
}

void UIChallengeFloor::Show(const ChallengeFloorChallenges::ChallengeCombo& combo, bool useGoldChestIcon) {
  auto* display = UIScreenRoot::Only<UIChallengeFloor>("challengeFloor", UIScreenRoot::Layer::Play);
  if (!display) return;
  display->Begin(combo);
  display->chest->Show(useGoldChestIcon ? "chestGold" : "chest");
}

void UIChallengeFloor::Begin(const ChallengeFloorChallenges::ChallengeCombo& combo) {
  using enum ChallengeFloorChallenges::PlayerPearlBehaviours;
  StopRoutines();
  phase = Phase::Running;
  countersShown = wayShown = lowered = wayFill->fill = 0;
  result->object().SetActive(false);
  for (Counter* counter : {objective.Find(), time.Find(), modifier.Find()}) counter->object().SetActive(false);

  switch (combo.playerPearlBehaviour) {
    case Ignore: break;
    case PickupPearls: objective->Initialize(Counter::Type::Positive, "pearlTake", "pearlDone"); break;
    case AvoidPearls: objective->Initialize(Counter::Type::Negative, "pearlLeave"); break;
    case PickupSkulls: objective->Initialize(Counter::Type::Positive, "skullTake", "skullDone"); break;
    case AvoidSkulls: objective->Initialize(Counter::Type::Negative, "skullLeave"); break;
  }
  if (combo.timeChallenge) time->Initialize(Counter::Type::Time, "hourglass4");
  if (combo.modifiers != Modifiers::None) modifier->Initialize(Counter::Type::Positive, PictureOf(combo.modifiers));
  isPowerup = ChallengeFloorChallenges::IsPowerupModifier(combo.modifiers);
}

void UIChallengeFloor::SetProgress(float progress) {
  if (Instance()) Instance()->wayFill->fill = std::max(Instance()->wayFill->fill, progress);
}

void UIChallengeFloor::SetTime(int time) {
  if (Instance()) Instance()->time->SetValue(time);
}

void UIChallengeFloor::SetObjective(int count) {
  if (Instance() && Instance()->objective->SetValue(count))
    Instance()->Flash(Instance()->objective->IsPositive() ? good : bad);
}

void UIChallengeFloor::DestroyPowerup() {
  if (Instance()) Instance()->modifier->Lose(Instance()->isPowerup);
}

void UIChallengeFloor::Flash(Color color) const {
  constexpr float time = 0.35f;
  engine::Tweens::Stop(*edges);
  edges->color = color;
  engine::Tweens::Fade(*edges, 0, time).Ease(engine::Easing::CubicEaseIn);
}

void UIChallengeFloor::ChallengeEnded(bool playerDied, bool playerFailedDuring, bool playerFailedAtEnd) {
  constexpr float whileABubbleCarriesHer = 4.75f, usual = 1.25f;
  if (!Instance() || Instance()->phase != Phase::Running) return;
  bool isCarried = playerDied || playerFailedDuring;
  Instance()->phase = isCarried ? Phase::CarriedOff : Phase::Judged;
  Instance()->StartRoutine(
      Instance()->Judge(playerDied, isCarried || playerFailedAtEnd, isCarried ? whileABubbleCarriesHer : usual));
}

Routine UIChallengeFloor::Judge(bool playerDied, bool playerFailed, float wait) {
  constexpr float before = 0.3f, after = 0.75f, fadeTime = 0.25f, toRead = 1.5f;
  co_yield Seconds(wait);
  phase = Phase::Judged;
  for (Counter* counter : {objective.Find(), time.Find()}) {
    if (!counter->object().IsActive()) continue;
    co_yield Seconds(before);
    counter->Judge(playerDied);
    co_yield Seconds(after);
  }
  result->object().SetActive(true);
  result->Show(playerFailed ? Terms::lost : Terms::won, true);
  result->Text().color = (playerFailed ? bad : good).WithAlpha(0);
  engine::Tweens::Fade(result->Text(), 1, fadeTime);
  engine::Tweens::Punch(result->object(), 0.15f, fadeTime);
  co_yield Seconds(fadeTime + toRead);
  phase = Phase::Over;
}

/// Its parts appear and disappear on their own. During cutscenes, only what tells how the challenge ended stays.
void UIChallengeFloor::OnStep() {
  constexpr float time = 0.25f, rest = -48, outside = 40, low = 20, besides = 30;
  float passed = engine::Time::Delta() / time;
  auto lead = [=](float& share, bool isWanted) {
    share = engine::MoveTowards(share, isWanted ? 1 : 0, passed);
    return (1 - share) * (1 - share) * (1 - share);  // of the distance that is left
  };
  bool isRunning = phase == Phase::Running && !VexaUI::UICutsceneBorders::IsVisible();
  float toTheSide = lead(wayShown, isRunning || phase == Phase::CarriedOff);  // she may still see how far she came
  float above = lead(countersShown, isRunning || phase > Phase::Running),
        below = 1 - lead(lowered, phase != Phase::Running || VexaUI::UIAchievementNotification::IsShowing());
  counters->alpha = countersShown;
  counters->object().Require<engine::Element>().anchoredPosition.y = rest + above * outside - below * low;
  way->object().Require<engine::Element>().anchoredPosition.x = 10 - toTheSide * besides;
  way->alpha = wayShown;
  result->Text().color.a = std::min(result->Text().color.a, countersShown);
}
