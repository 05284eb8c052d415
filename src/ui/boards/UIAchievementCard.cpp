#include "ui/boards/UIAchievementCard.h"

#include "engine/interface/Element.h"
#include "engine/text/Text.h"
#include "ui/Terms.h"
#include "ui/boards/UIAchievements.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

using Achievements::Achievement, Achievements::AchievementTier;

constexpr int gold = 3;

void UIAchievementCard::Describe(Fields& fields) {
  MEMBERS(fields, niche, icon, titleLabel, progressBar, progressFill, progressLabel, showsProgress);
  fields.Operation("OnCardPressed", &UIAchievementCard::OnCardPressed);
}

/// How much of the distance from the last tier to the next is done.
float UIAchievementCard::GetProgressFillAmount(const Achievement& achievement) {
  size_t next = std::min(static_cast<size_t>(achievement.GetCurrentTierNumber()), achievement.Tiers.size() - 1);
  int from = next == 0 ? 0 : achievement.Tiers[next - 1].UnlockValue, to = achievement.Tiers[next].UnlockValue;
  return to > from ? Clamp01(static_cast<float>(achievement.Value() - from) / static_cast<float>(to - from)) : 1;
}

void UIAchievementCard::Init(const Achievement& newAchievement) {
  achievement = &newAchievement;
  ChangeGraphicsToTier(achievement->Tiered()     ? achievement->GetCurrentTierNumber()
                       : achievement->Unlocked() ? gold
                                                 : 0);
}

void UIAchievementCard::ChangeGraphicsToTier(int tier) {
  constexpr float alone = 36, overBar = 26;  // heights of the name
  std::string number = std::to_string(tier);
  object().Require<engine::Image>().Show("card" + number);
  niche->Show("niche" + number);
  icon->object().SetActive(!IsSecret());
  size_t won = std::min(static_cast<size_t>(std::max(tier, 1)), achievement->Tiers.size()) - 1;
  const engine::SpriteRef& picture = tier > 0 ? achievement->Tiers[won].UIIcon : achievement->UILockedIcon;
  icon->Show(picture.collection, picture.id);

  Color color = UIUtils::GetTierColor(tier);
  titleLabel->Show(IsSecret() ? Terms::secret : achievement->Name, true);
  titleLabel->Text().color = progressLabel->color = progressFill->color = color;

  // Three single steps are seen well enough by their number.
  bool isCounted = showsProgress && achievement->Type == Achievements::Type::Incremental && !achievement->Unlocked() &&
                   achievement->UnlockValue() > std::ssize(achievement->Tiers);
  progressBar->SetActive(isCounted);
  progressFill->fill = GetProgressFillAmount(*achievement);
  progressLabel->object().SetActive(achievement->Tiered());
  progressLabel->Set(number + "/3");
  titleLabel->object().Require<engine::Element>().SetHeight(isCounted || achievement->Tiered() ? overBar : alone);
}

void UIAchievementCard::ShowStatistic() {
  std::string text = achievement->StatDescription;
  constexpr std::string_view place = "{value}";
  if (size_t at = text.find(place); at != text.npos)
    text.replace(at, place.size(), std::to_string(achievement->Value()));
  titleLabel->Show(text, false);
}

void UIAchievementCard::OnCardPressed() {
  if (auto* details = UIAchievementDetails::Instance()) details->OpenScreen(*achievement);
}

}  // namespace VexaUI
