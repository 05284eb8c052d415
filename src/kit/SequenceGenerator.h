#pragma once
#include "kit/Logging.h"
#include "kit/WeightedChoice.h"

/// Builds a row of symbols by placing authored parts one after another, each drawn by weight. Equal seeds and parts
/// give equal rows.
///
/// Each time a part could have been placed but another was drawn, it grows more likely, up to double. A part that would
/// complete an invalid sequence is taken back, and another is tried.
template <class T>
class SequenceGenerator {
 public:
  enum class PartPlacements { Anywhere, Beginning, BeginningOrMiddle, Middle, EndOrMiddle, End, BeginningOrEnd };

  struct Slot {
    std::vector<T> symbols;  // one of them is drawn
    float skipProbability = 0;
  };

  struct Part {
    std::vector<Slot> slots;
    float priority = 1;              // never placed at 0
    int canRepeatAfter = 0;          // how many others must come in between; negative: no limit
    int canUseInSequenceCount = -1;  // negative: any number of times
    PartPlacements partPlacement = PartPlacements::Anywhere;

    // Counted by the generator, never reset by it: give each new row fresh parts.
    int LastUsedAtStep = -1, UsedInSequenceCount = 0, CouldBeSelectedButNotSelectedCount = 0;
  };

  struct InvalidSequence {
    std::vector<T> sequence;
  };

  struct SymbolGenerationData {
    int partIndex = -1;       // in the parts that were given
    int partPlaceIndex = -1;  // in the order of placing
  };
  struct PartGenerationData {
    int partIndex = -1, partPlaceIndex = -1;
    std::vector<T> symbols;
  };
  /// Where each symbol came from, and what each placed part gave. Empty when generation failed.
  struct GenerationData {
    std::vector<SymbolGenerationData> symbolGenerationData;
    std::vector<PartGenerationData> partGenerationData;
  };

  /// Places parts, at least one, until there are enough symbols; then one more that may end the row, if there is such
  /// a part. If just one symbol is wanted, the end part alone provides it. Returns nothing if at some place no part
  /// fits: another seed may work.
  static std::vector<T> Generate(std::vector<Part>& parts, const std::vector<InvalidSequence>& invalidSequences,
                                 int symbolCountToAdd, GenerationData& generationData, SeededRandom& random) {
    SequenceGenerator row(parts, invalidSequences, random);
    bool isDone = row.PlaceAll(symbolCountToAdd);
    if (!isDone) Logging::LogError("couldn't step generation");
    generationData = isDone ? std::move(row.data) : GenerationData();
    return isDone ? std::move(row.symbols) : std::vector<T>();
  }

  /// Whether one of them occurs anywhere in a row.
  static bool ContainsInvalidSequence(const std::vector<T>& symbols,
                                      const std::vector<InvalidSequence>& invalidSequences) {
    return std::any_of(invalidSequences.begin(), invalidSequences.end(), [&](const InvalidSequence& invalid) {
      const std::vector<T>& sequence = invalid.sequence;
      return std::search(symbols.begin(), symbols.end(), sequence.begin(), sequence.end()) != symbols.end();
    });
  }

  // Parts that always give an invalid sequence could never be placed. Only slots with one symbol that is never skipped
  // are certain.
  static bool PartsContainInvalidSequences(const std::vector<Part>& parts,
                                           const std::vector<InvalidSequence>& invalidSequences) {
    return std::any_of(parts.begin(), parts.end(),
                       [&](const Part& part) { return PartContainsInvalidSequences(part, invalidSequences); });
  }
  static bool PartContainsInvalidSequences(const Part& part, const std::vector<InvalidSequence>& invalidSequences) {
    return std::any_of(invalidSequences.begin(), invalidSequences.end(),
                       [&](const InvalidSequence& invalid) { return PartContainsInvalidSequence(part, invalid); });
  }
  static bool PartContainsInvalidSequence(const Part& part, const InvalidSequence& invalid) {
    auto alwaysGives = [](const Slot& slot, const T& symbol) {
      return slot.skipProbability <= 0 && slot.symbols.size() == 1 && slot.symbols[0] == symbol;
    };
    return std::search(part.slots.begin(), part.slots.end(), invalid.sequence.begin(), invalid.sequence.end(),
                       alwaysGives) != part.slots.end();
  }

  /// Logs how often each symbol comes up again after its first time.
  template <class NameOf>
  static void LogSymbolHistogram(const std::vector<T>& symbols, NameOf nameOf) {
    Logging::Log("SYMBOL HISTOGRAM ---------------------------------------------");
    for (auto symbol = symbols.begin(); symbol != symbols.end(); ++symbol)
      if (std::find(symbols.begin(), symbol, *symbol) == symbol)
        Logging::Log(nameOf(*symbol) + ": " + std::to_string(std::count(symbol + 1, symbols.end(), *symbol)));
    Logging::Log("----------------------------------------------------------");
  }

 private:
  enum class CurrentPlacements { Beginning, Middle, End };

  SequenceGenerator(std::vector<Part>& parts, const std::vector<InvalidSequence>& invalidSequences,
                    SeededRandom& random)
      : parts(parts), invalidSequences(invalidSequences), random(random) {}

  int PlacedPartCount() const { return static_cast<int>(data.partGenerationData.size()); }

  bool PlaceAll(int symbolCount) {
    bool hasEndParts = std::any_of(parts.begin(), parts.end(), [](const Part& part) {
      return part.partPlacement != PartPlacements::Anywhere && CanPlace(part, CurrentPlacements::End);
    });
    if (hasEndParts && symbolCount == 1) return Step(CurrentPlacements::End);
    if (!Step(CurrentPlacements::Beginning)) return false;
    while (static_cast<int>(symbols.size()) < symbolCount)
      if (!Step(CurrentPlacements::Middle)) return false;
    return !hasEndParts || Step(CurrentPlacements::End);
  }

  bool Step(CurrentPlacements placement) {
    std::vector<int> possible = FindPossibleParts(placement);
    if (possible.empty()) {
      Logging::LogError("couldn't find any possible parts to place, generation step is unsuccessful");
      return false;
    }
    while (!possible.empty()) {
      int selected = SelectPart(possible);
      if (selected < 0) break;
      if (PlacePart(possible[static_cast<size_t>(selected)])) return true;
      possible.erase(possible.begin() + selected);
    }
    Logging::LogError("couldn't place any of the possible parts, generation step is unsuccessful");
    return false;
  }

  std::vector<int> FindPossibleParts(CurrentPlacements placement) {
    std::vector<int> found;
    for (size_t i = 0; i < parts.size(); ++i) {
      if (parts[i].priority > 0 && CanRepeat(parts[i]) && CanPlace(parts[i], placement))
        found.push_back(static_cast<int>(i));
      else
        parts[i].CouldBeSelectedButNotSelectedCount = 0;
    }
    return found;
  }

  bool CanRepeat(const Part& part) const {
    if (part.canUseInSequenceCount >= 0 && part.UsedInSequenceCount >= part.canUseInSequenceCount) return false;
    bool isLimited = part.canRepeatAfter >= 0 && part.LastUsedAtStep >= 0;
    return !isLimited || part.canRepeatAfter < PlacedPartCount() - part.LastUsedAtStep;
  }

  static bool CanPlace(const Part& part, CurrentPlacements placement) {
    switch (part.partPlacement) {
      case PartPlacements::Anywhere: return true;
      case PartPlacements::Beginning: return placement == CurrentPlacements::Beginning;
      case PartPlacements::BeginningOrMiddle: return placement != CurrentPlacements::End;
      case PartPlacements::Middle: return placement == CurrentPlacements::Middle;
      case PartPlacements::EndOrMiddle: return placement != CurrentPlacements::Beginning;
      case PartPlacements::End: return placement == CurrentPlacements::End;
      case PartPlacements::BeginningOrEnd: return placement != CurrentPlacements::Middle;
    }
    return false;
  }

  /// An index into `possible`.
  int SelectPart(const std::vector<int>& possible) {
    int passedOver = 0;
    for (int i : possible) passedOver += PartAt(i).CouldBeSelectedButNotSelectedCount;
    std::vector<float> priorities;
    for (int i : possible) {
      auto share = static_cast<float>(PartAt(i).CouldBeSelectedButNotSelectedCount) /
                   static_cast<float>(std::max(passedOver, 1));
      priorities.push_back(PartAt(i).priority * (share + 1));
    }
    int selected = MiscMethods::SelectRandomizedIndex(priorities, random, true);
    for (int i : possible) ++PartAt(i).CouldBeSelectedButNotSelectedCount;
    if (selected >= 0) PartAt(possible[static_cast<size_t>(selected)]).CouldBeSelectedButNotSelectedCount = 0;
    return selected;
  }

  bool PlacePart(int index) {
    Part& part = PartAt(index);
    auto start = static_cast<std::ptrdiff_t>(symbols.size());
    if (!AddSymbols(part)) {
      symbols.erase(symbols.begin() + start, symbols.end());
      return false;
    }
    int place = PlacedPartCount();
    data.symbolGenerationData.resize(symbols.size(), {index, place});
    data.partGenerationData.push_back({index, place, {symbols.begin() + start, symbols.end()}});
    part.LastUsedAtStep = place;
    ++part.UsedInSequenceCount;
    return true;
  }

  bool AddSymbols(const Part& part) {
    if (part.slots.empty()) {
      Logging::LogError("found part with no slots");
      return false;
    }
    for (const Slot& slot : part.slots) {
      if (slot.skipProbability >= 1 || ExtensionMethods::value(random) < slot.skipProbability) continue;
      if (slot.symbols.empty()) {
        Logging::LogError("found slot with no symbols");
        return false;
      }
      int drawn = ExtensionMethods::Range(random, 0, static_cast<int>(slot.symbols.size()));
      symbols.push_back(slot.symbols[static_cast<size_t>(drawn)]);
      if (EndsInInvalidSequence()) return false;
    }
    return true;
  }

  bool EndsInInvalidSequence() const {
    return std::any_of(invalidSequences.begin(), invalidSequences.end(), [&](const InvalidSequence& invalid) {
      const std::vector<T>& end = invalid.sequence;
      return end.size() <= symbols.size() && std::equal(end.rbegin(), end.rend(), symbols.rbegin());
    });
  }

  Part& PartAt(int index) const { return parts[static_cast<size_t>(index)]; }

  std::vector<Part>& parts;
  const std::vector<InvalidSequence>& invalidSequences;
  SeededRandom& random;
  std::vector<T> symbols;
  GenerationData data;
};
