#include "services/Achievement.h"

#include "kit/Logging.h"
#include "services/SaveGameManager.h"

namespace Achievements {

void Parameter::Describe(Fields& fields) { fields("name", Name)("value", Value); }

int AchievementTier::GetParameterValue(std::string_view name) const {
  for (const Parameter& parameter : Parameters)
    if (parameter.Name == name) return parameter.Value;
  Logging::LogError("Parameter " + std::string(name) + " not found.");
  return 0;
}

void AchievementTier::Describe(Fields& fields) {
  fields("unlockValue", UnlockValue)("parameters", Parameters)("description", Description)("spriteName", SpriteName);
}

int Achievement::Value() const {
  const std::map<std::string, int>& values = GameServices::SaveGameManager::CurrentSave().Achievements;
  auto stored = values.find(Id);
  return stored == values.end() ? 0 : stored->second;
}

int Achievement::GetCurrentTierNumber() const {
  return static_cast<int>(std::count_if(Tiers.begin(), Tiers.end(), [value = Value()](const AchievementTier& tier) {
    return value >= tier.UnlockValue;
  }));
}

const AchievementTier& Achievement::GetCurrentTier() const {
  return Tiers[static_cast<size_t>(std::max(GetCurrentTierNumber(), 1) - 1)];
}

const AchievementTier& Achievement::GetNextTier() const {
  return Tiers[std::min(static_cast<size_t>(GetCurrentTierNumber()), Tiers.size() - 1)];
}

void Achievement::Describe(Fields& fields) {
  fields("id", Id)("name", Name)("description", Description)("tiers", Tiers)("stageName", StageName);
  fields("isDungeon", IsDungeon)("type", Type)("hidden", Hidden)("spriteName", SpriteName);
  fields("statDescription", StatDescription);
}

void Achievement::FillIn() {
  if (Name.empty()) Name = "achievement/" + Id;
  if (auto trinkets = engine::Resources::Load<engine::SpriteCollection>("_sprites/trinkets")) {
    UIIcon = {trinkets, trinkets->Find(SpriteName)};
    UILockedIcon = {trinkets, trinkets->Find(SpriteName + "_locked")};
  }
  for (AchievementTier& tier : Tiers) {
    if (tier.Description.empty()) tier.Description = Description;
    if (tier.SpriteName.empty()) tier.SpriteName = SpriteName;
    tier.UIIcon = {UIIcon.collection, UIIcon.collection ? UIIcon.collection->Find(tier.SpriteName) : -1};
    tier.Parameters.push_back({"COUNT", tier.UnlockValue});
  }
}

void AchievementsList::Describe(Fields& fields) { MEMBERS(fields, achievements); }

}  // namespace Achievements
