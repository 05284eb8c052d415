#pragma once
#include "engine/interface/Image.h"
#include "engine/text/Text.h"
#include "ui/pages/UITooltip.h"

namespace VexaUI {

struct UILeaderboardCardData;

/// A row of a leaderboard: rank, a small creature for the player, name and score. Holding it shows the whole name.
class UILeaderboardCard : public Component {
 public:
  enum class LeaderboardCardType { Odd, Even, Player, Break };

  void UpdateScrollObject(const UILeaderboardCardData& item, int index);
  /// Hides the card while her score is still on its way there.
  void ShowCard(bool doShow, bool isInstant);

  void Describe(Fields& fields) override;

 protected:
  void OnFirstRun() override;
  void OnStep() override;
  void OnDisabled() override;

 private:
  void HandleOnNewIdentitiesCached();

  Ref<engine::Text> positionLabel, emojiLabel, usernameLabel, scoreLabel;
  Ref<Object> playerImage;  // her face, in her own row
  Ref<Object> breakObject;  // in place of the ranks that are left out
  Ref<UITooltip> tooltip;
  std::string playerId;
  float heldTime = -1;  // seconds; -1: not held, or told already
};

struct UILeaderboardCardData {
  int position = 0, score = 0;
  std::string playerId, emoji;
  UILeaderboardCard::LeaderboardCardType cardType = UILeaderboardCard::LeaderboardCardType::Odd;
};

}  // namespace VexaUI
