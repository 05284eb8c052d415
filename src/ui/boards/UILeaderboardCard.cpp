#include "ui/boards/UILeaderboardCard.h"

#include "engine/device/Device.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/localisation/Localisation.h"
#include "engine/time/Time.h"
#include "engine/tween/Tween.h"
#include "services/PlayerIdentities.h"

namespace VexaUI {

namespace Identities = GameServices::DravonPlayerIdentities;
using enum UILeaderboardCard::LeaderboardCardType;

/// The tag for the emoji that the server names. It comes from other players, so only a plain name is let through.
static std::string EmojiTag(const std::string& emoji) {
  bool isName = !emoji.empty() && emoji.find_first_not_of("0123456789abcdefABCDEF-") == emoji.npos;
  return "<sprite name=\"" + (isName ? emoji : "1f643") + "\">";
}

void UILeaderboardCard::Describe(Fields& fields) {
  MEMBERS(fields, positionLabel, emojiLabel, usernameLabel, scoreLabel, playerImage, breakObject, tooltip);
}

void UILeaderboardCard::UpdateScrollObject(const UILeaderboardCardData& item, int) {
  bool isBreak = item.cardType == Break, isPlayer = item.cardType == Player;
  playerId = item.playerId;
  auto& image = object().Require<engine::Image>();
  image.SetEnabled(!isBreak);
  image.Show(isPlayer ? "rowYou" : item.cardType == Even ? "rowEven" : "rowOdd");
  for (engine::Text* label : {positionLabel.Find(), scoreLabel.Find(), usernameLabel.Find(), emojiLabel.Find()})
    label->object().SetActive(!isBreak);
  breakObject->SetActive(isBreak);
  playerImage->SetActive(isPlayer);
  ShowCard(true, true);
  if (isBreak) return;
  std::string language = engine::Device::Language();
  positionLabel->Set("#" + engine::Localisation::Number(item.position, language));
  scoreLabel->Set(engine::Localisation::Number(item.score, language));
  emojiLabel->Set(isPlayer ? "" : EmojiTag(item.emoji));
  HandleOnNewIdentitiesCached();
}

/// The name may come later, when the row shows somebody else.
void UILeaderboardCard::HandleOnNewIdentitiesCached() {
  Identities::OnNewIdentitiesCached.Remove(this);
  std::string handle;
  if (!Identities::TryGetPlayerIdentity(playerId, handle) || handle == Identities::RequestingHandle)
    Identities::OnNewIdentitiesCached.Add({this, &UILeaderboardCard::HandleOnNewIdentitiesCached});
  usernameLabel->Set(handle);
}

void UILeaderboardCard::OnFirstRun() {
  auto& button = object().Require<engine::Button>();
  button.onPressed.Add({this, [this] { heldTime = 0; }});
  button.onReleased.Add({this, [this] {
                           heldTime = -1;
                           tooltip->Hide();
                         }});
}

void UILeaderboardCard::OnStep() {
  constexpr float holdTime = 0.5f;
  if (heldTime < 0 || (heldTime += engine::Time::UnscaledDelta()) < holdTime) return;
  heldTime = -1;
  if (!breakObject->IsSelfActive()) tooltip->Show(usernameLabel->Get(), object(), {0, 18}, false);
}

/// The page may be closed while a finger still holds the row.
void UILeaderboardCard::OnDisabled() {
  Identities::OnNewIdentitiesCached.Remove(this);
  heldTime = -1;
  if (tooltip) tooltip->Hide();
}

void UILeaderboardCard::ShowCard(bool doShow, bool isInstant) {
  auto& group = object().Require<engine::CanvasGroup>();
  engine::Tweens::Stop(group);
  float alpha = doShow ? 1 : 0;
  if (isInstant)
    group.alpha = alpha;
  else
    engine::Tweens::Fade(group, alpha, 0.15f);
}

}  // namespace VexaUI
