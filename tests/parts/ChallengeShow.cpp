#include "challenges/hazards/BouncyBubble.h"
#include "challenges/hazards/SpikeBlock.h"
#include "ui/play/UIChallengeFloor.h"
#include "ui/play/UIObjectiveNotification.h"

/// A show of one challenge rule after another, as on a challenge floor but with nothing to do: `./play toys`.
class ChallengeShow : public Component {
 protected:
  void OnFirstRun() override { StartRoutine(Show()); }

 private:
  static Routine Show() {
    using enum ChallengeFloorChallenges::PlayerPearlBehaviours;
    using enum ChallengeFloorChallenges::Modifiers;
    static constexpr ChallengeFloorChallenges::ChallengeCombo rules[] = {{false, PickupPearls, SpikeBlocks},
                                                                         {true, AvoidSkulls, BouncyBubbles},
                                                                         {true, Ignore, PearlMagnet},
                                                                         {false, AvoidPearls, BouncyBoots},
                                                                         {false, PickupSkulls, FloatyBoots}};
    constexpr int steps = 6;
    for (size_t round = 0;; ++round) {
      const auto& rule = rules[round % std::size(rules)];
      VexaUI::UIObjectiveNotification::Show(rule);
      co_yield engine::Seconds(4);
      if (rule.modifiers == SpikeBlocks) SpikeBlock::Show();
      if (rule.modifiers == BouncyBubbles) BouncyBubble::Show();
      UIChallengeFloor::Show(rule, round % 2 == 1);
      for (int left = steps; left >= 0; --left) {
        UIChallengeFloor::SetPearls(left);
        UIChallengeFloor::SetTime(left + 5);
        UIChallengeFloor::SetProgress(1 - static_cast<float>(left) / steps);
        co_yield engine::Seconds(1.5f);
      }
      SpikeBlock::Hide();
      BouncyBubble::Hide();
      UIChallengeFloor::DestroyPowerup();
      UIChallengeFloor::ChallengeEnded(false, false, false);
      co_yield engine::Seconds(8);
    }
  }
};

static const bool isKnown = (Register<ChallengeShow>(), true);
