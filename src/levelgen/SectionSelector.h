#pragma once
#include "kit/PseudoRandomSelector.h"
#include "levelgen/LevelLayout.h"

/// Chooses what kind of section comes next, which one, and how hard it is. Each choice has a memory, so that kinds,
/// names and difficulties come back in a varied rhythm.
class SectionSelector {
 public:
  /// In the order of the layout's slots.
  enum class SectionTypes { Intro, Obstacle, Bonus, Challenge, Outro };
  enum class DifficultyLevels { VeryEasy, Easy, Medium, Hard, VeryHard };
  struct SelectedSection {
    SectionTypes sectionType;
    std::string sectionName;
    DifficultyLevels sectionDifficultyLevel;
  };

  explicit SectionSelector(const LevelGeneration::LevelLayout& layout);

  std::optional<SelectedSection> SelectNext(SeededRandom& random);
  /// Ends a choice; only one that counts goes into the memory.
  void Update(bool advance);
  void Reset();

  /// Leaves out kinds without sections.
  void EnableSectionsOnly(const LevelGeneration::LevelLayout& layout);
  /// Makes a section come up soon.
  void PrioritizeSection(const std::string& section);

  static LevelGeneration::DifficultyRanks ToSectionDifficultRank(LevelGeneration::DifficultyRanks player,
                                                                 DifficultyLevels section);

 private:
  using Names = PseudoRandomSelector<std::string>;
  Names& NamesOf(SectionTypes type) { return names[static_cast<size_t>(type)]; }

  PseudoRandomSelector<SectionTypes> types;
  PseudoRandomSelector<DifficultyLevels> unsafeLevels, safeLevels;
  std::vector<Names> names;  // by type
};
