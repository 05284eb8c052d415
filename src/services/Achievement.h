#pragma once
#include "engine/sprites/SpriteRef.h"
#include "stage/CleanLevelLoader.h"

namespace Achievements {

enum class Type {
  Standard,
  Incremental  // screens show how far the player has come
};

struct Parameter {
  std::string Name;
  int Value = 0;
  void Describe(Fields& fields);
};

/// One tier of an achievement: what the player has to do for it.
struct AchievementTier {
  int UnlockValue = 1;
  std::vector<Parameter> Parameters;  // numbers that the description names; COUNT, the unlock value, is always there
  std::string Description;            // a term; that of the achievement if there is none
  std::string SpriteName;             // likewise
  engine::SpriteRef UIIcon;           // of that name

  /// The number of that name; 0 if there is none, which is reported.
  int GetParameterValue(std::string_view name) const;
  void Describe(Fields& fields);
};

/// An achievement. What the player does for it adds up in the save.
struct Achievement {
  std::string Id;
  std::string Name, Description;          // terms; "achievement/" and the id is the name if there is no other
  std::vector<AchievementTier> Tiers{1};  // one; or three, for bronze, silver and gold
  CleanLevelLoader::StageNames StageName = CleanLevelLoader::StageNames::None;
  bool IsDungeon = false;  // won on the endless floors
  Achievements::Type Type = Achievements::Type::Standard;
  std::string StatDescription;             // tells how far she is; "{value}" is the number
  bool Hidden = false;                     // a secret until it is unlocked
  std::string SpriteName;                  // in the sheet "trinkets"; while it is locked, with "_locked" behind it
  engine::SpriteRef UIIcon, UILockedIcon;  // these two

  int Value() const;  // of the current save

  bool Tiered() const { return Tiers.size() > 1; }
  int UnlockValue() const { return Tiers.back().UnlockValue; }
  bool Unlocked() const { return Value() >= UnlockValue(); }
  bool UnlockedTier() const { return GetCurrentTierNumber() > 0; }
  int GetCurrentTierNumber() const;  // 0 before the first
  /// The tier that was reached last; the first one before that.
  const AchievementTier& GetCurrentTier() const;
  /// The tier to aim at next; when all are reached, the last one.
  const AchievementTier& GetNextTier() const;

  void Describe(Fields& fields);
  void FillIn();  // what its record leaves to the rules above
};

/// `achievements.json`, in the order in which they are shown.
struct AchievementsList {
  std::vector<Achievement> achievements;
  void Describe(Fields& fields);
};

}  // namespace Achievements
