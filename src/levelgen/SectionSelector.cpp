/*
 * Draws a section in three linked steps: a kind, a name from that kind's own selector, then a
 * difficulty from the selector for unsafe or for safe kinds. The selectors carry state from call
 * to call, and a draw in one can be noted in another. Update closes a draw in all of them
 * together, including those that took no part in it.
 */
#include "levelgen/SectionSelector.h"

#include "kit/Logging.h"

using LevelGeneration::DifficultyRanks, LevelGeneration::LevelLayout;

using enum SectionSelector::SectionTypes;
using enum SectionSelector::DifficultyLevels;

SectionSelector::SectionSelector(const LevelLayout& layout)
    : types({{Intro, RampDownSelectOnce(0, 8, 1)},
             {Obstacle, RampUp(0, 8, 1)},
             {Bonus, RampUp(3, 8, 1)},
             {Challenge, RampUp(3, 12, 1)},
             {Outro, RampUp(3, 8, 1)}}),
      unsafeLevels({{VeryEasy, RampUp(4, 8, 1)},
                    {Easy, RampUp(0, 4, 1)},
                    {Medium, RampUp(0, 4, 1)},
                    {Hard, RampUp(1, 4, 1)},
                    {VeryHard, RampUp(4, 8, 1)}}),
      safeLevels({{Easy, RampUp(0, 4, 1)}, {Medium, RampUp(0, 4, 1)}, {Hard, RampUp(0, 4, 1)}}) {
  // Empty slots get a selector too, because NamesOf uses the kind's enum value as index. Skipping
  // slot 1 would hand Bonus, value 2, the names of slot 3.
  for (size_t slot = 0; slot < LevelLayout::slotCount; ++slot) {
    const auto& sections = layout.levelLayoutSlots[slot].levelLayoutSlotSections;
    std::vector<Names::Selectable> selectables;
    for (const auto& section : sections)
      selectables.push_back({section.section, RampUp(0, static_cast<int>(sections.size()), 1)});
    names.emplace_back(std::move(selectables));
  }
}

std::optional<SectionSelector::SelectedSection> SectionSelector::SelectNext(SeededRandom& random) {
  constexpr float moreLikely = 1.75f;
  auto type = types.SelectNext(random);
  if (!type) return {};
  bool isUnsafe = *type == Obstacle || *type == Challenge;
  auto name = NamesOf(*type).SelectNext(random);
  auto level = name ? (isUnsafe ? unsafeLevels : safeLevels).SelectNext(random) : std::nullopt;
  // The level stays empty when the name is empty, so this one check covers both and makes the
  // dereferences below valid.
  if (!level) return {};
  // A section should not come back at once as another kind, and bonus and outro take turns.
  if (isUnsafe) {
    NamesOf(*type == Obstacle ? Challenge : Obstacle).SimulateSelected(*name);
  } else if (*type != Intro) {
    SectionTypes other = *type == Bonus ? Outro : Bonus;
    types.SimulateSelected(other);
    types.QueuePriorityScaler(other, moreLikely, -1);
  }
  return SelectedSection{*type, *name, *level};
}

void SectionSelector::Update(bool advance) {
  types.Update(advance);
  unsafeLevels.Update(advance);
  safeLevels.Update(advance);
  for (Names& each : names) each.Update(advance);
}

void SectionSelector::Reset() {
  types.Reset();
  unsafeLevels.Reset();
  safeLevels.Reset();
  for (Names& each : names) each.Reset();
}

void SectionSelector::EnableSectionsOnly(const LevelLayout& layout) {
  // Switching everything off first lets a later layout replace the earlier selection instead of
  // adding to it.
  types.DisableAll();
  for (size_t slot = 0; slot < names.size(); ++slot) {
    names[slot].DisableAll();
    if (!layout.levelLayoutSlots[slot].levelLayoutSlotSections.empty()) types.Enable(static_cast<SectionTypes>(slot));
    for (const auto& section : layout.levelLayoutSlots[slot].levelLayoutSlotSections)
      names[slot].Enable(section.section);
  }
}

void SectionSelector::PrioritizeSection(const std::string& section) {
  for (Names& each : names) {
    int count = each.SelectableCount();
    // The third argument is half the number of names, but at least 1: six names give 3, one name
    // gives 1.
    each.ReplaceRamp(section, RampDownUp(0, 4, std::max(1.0f, 0.5f * static_cast<float>(count)), count, 1));
  }
}

DifficultyRanks SectionSelector::ToSectionDifficultRank(DifficultyRanks player, DifficultyLevels section) {
  using enum DifficultyRanks;
  // Rows are the player's rank, columns the section's level. Each higher rank shifts the row one
  // column to the left: Hard gives Rank1 for a Rank0 player and Rank2 for a Rank1 player.
  static constexpr DifficultyRanks ranks[3][5] = {
      {Rank0, Rank0, Rank0, Rank1, Rank2}, {Rank0, Rank0, Rank1, Rank2, Rank2}, {Rank0, Rank1, Rank2, Rank2, Rank2}};
  int row = player == Rank0 ? 0 : player == Rank1 ? 1 : player == Rank2 ? 2 : -1;
  int column = static_cast<int>(section);
  if (row < 0) Logging::LogError("unexpected player difficulty rank");
  if (column < 0 || column > 4) Logging::LogError("unexpected section difficulty level");
  return row < 0 || column < 0 || column > 4 ? Rank0 : ranks[row][column];
}
