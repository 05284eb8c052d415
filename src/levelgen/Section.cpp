#include "levelgen/Section.h"

#include "kit/GlobalRandom.h"
#include "levelgen/Progression.h"
#include "services/SaveGame.h"

namespace LevelGeneration {

void Section::PartSlot::Describe(Fields& fields) { MEMBERS(fields, name, chunks, skipProbability); }
void Section::Part::Describe(Fields& fields) {
  MEMBERS(fields, name, progressionRanked, priority, canRepeatAfter, canUseInSequenceCount, placement, flipBehaviour,
          partSlots);
}
void Section::InvalidSequence::Describe(Fields& fields) { MEMBERS(fields, name, chunks); }
void Section::Describe(Fields& fields) {
  MEMBERS(fields, name, alwaysFlip, sidewallFillWidthOverride, baselineTimeDurationScale, look, parts,
          invalidSequences);
}

// The row of chunks

namespace {

const ChunkPrefabInfo* Find(const ChunkCatalogue& catalogue, Object* root) {
  auto found = catalogue.find(root);
  return found == catalogue.end() ? nullptr : found->second.get();
}

ChunkSequence::Part MakePart(const Section& section, size_t index, const ChunkCatalogue& catalogue) {
  const Section::Part& authored = section.parts[index];
  ChunkSequence::Part part;
  part.priority = authored.priority;
  part.canRepeatAfter = authored.canRepeatAfter;
  part.canUseInSequenceCount = authored.canUseInSequenceCount;
  part.partPlacement = authored.placement;
  for (const Section::PartSlot& slot : authored.partSlots) {
    part.slots.push_back({{}, slot.skipProbability});
    for (const Ref<Object>& root : slot.chunks)
      if (auto* chunk = Find(catalogue, root))
        part.slots.back().symbols.push_back(chunk);
      else
        Logging::LogError("section with empty part slot: " + section.name + " part index: " + std::to_string(index) +
                          " part slot index:" + std::to_string(part.slots.size() - 1) +
                          (root ? " chunk: " + root->name : ""));
  }
  return part;
}

bool AddInvalidSequences(const Section& section, const ChunkCatalogue& catalogue,
                         std::vector<ChunkSequence::InvalidSequence>& sequences) {
  for (const Section::InvalidSequence& authored : section.invalidSequences) {
    sequences.emplace_back();
    for (const Ref<Object>& root : authored.chunks) {
      auto* chunk = Find(catalogue, root);
      if (!chunk) {
        Logging::LogError("couldn't find chunk: " + (root ? root->name : "") +
                          " for invalid sequence: " + authored.name + " inside list of chunk prefab infos");
        return false;
      }
      sequences.back().sequence.push_back(chunk);
    }
  }
  return true;
}

/// In front of the drawn chunks or behind them. Rooms come from no part.
void AddRoom(SectionChunks& section, const ChunkPrefabInfo& room, bool inFront) {
  auto add = [&](auto& list, auto entry) { list.insert(inFront ? list.begin() : list.end(), std::move(entry)); };
  add(section.chunks, &room);
  add(section.data.symbolGenerationData, ChunkSequence::SymbolGenerationData());
  add(section.data.partGenerationData, ChunkSequence::PartGenerationData{-1, -1, {&room}});
}

void AddSpecialRooms(SectionChunks& made, const std::string& name, bool isChallenge, bool showNewFloorNumber,
                     const SpecialRooms& rooms) {
  bool hasChallengeRooms = rooms.challengeFloorEntrance && rooms.challengeFloorExit;
  if (isChallenge && hasChallengeRooms) {
    AddRoom(made, *rooms.challengeFloorEntrance, true);
    AddRoom(made, *rooms.challengeFloorExit, false);
  }
  if (showNewFloorNumber && rooms.floorNumberRoom) AddRoom(made, *rooms.floorNumberRoom, true);
  if (rooms.floorEnd) AddRoom(made, *rooms.floorEnd, false);
  if (isChallenge && !hasChallengeRooms)
    Logging::LogError("can't add challenge floor entrance and exit chunks to section: " + name +
                      " because they haven't been set");
  if (showNewFloorNumber && !rooms.floorNumberRoom)
    Logging::LogError("can't add floor number chunk to section: " + name + " because it hasn't been set");
}

}  // namespace

SectionChunks GenerateSection(const Section& section, int chunkCount, bool isChallenge, bool showNewFloorNumber,
                              const ChunkCatalogue& catalogue, const SpecialRooms& rooms, bool logHistogram) {
  ProgressionRanks reached = SaveGame::GetLevelGenerationData().progressionRank;
  std::vector<ChunkSequence::Part> parts;
  std::vector<int> places;  // of the parts in the section
  for (size_t i = 0; i < section.parts.size(); ++i)
    if (IsProgressionUnlocked(reached, section.parts[i].progressionRanked)) {
      parts.push_back(MakePart(section, i, catalogue));
      places.push_back(static_cast<int>(i));
    }
  if (parts.empty()) {
    Logging::LogError("Couldn't find any unlocked parts in section: " + section.name);
    return {};
  }
  std::vector<ChunkSequence::InvalidSequence> invalidSequences;
  if (!AddInvalidSequences(section, catalogue, invalidSequences)) return {};

  SectionChunks made;
  made.chunks = ChunkSequence::Generate(parts, invalidSequences, chunkCount, made.data, *GlobalRandom::Random());
  if (made.chunks.empty()) return {};
  for (auto& symbol : made.data.symbolGenerationData) symbol.partIndex = places[static_cast<size_t>(symbol.partIndex)];
  for (auto& part : made.data.partGenerationData) part.partIndex = places[static_cast<size_t>(part.partIndex)];
  AddSpecialRooms(made, section.name, isChallenge, showNewFloorNumber, rooms);
  if (logHistogram) ChunkSequence::LogSymbolHistogram(made.chunks, [](auto* chunk) { return chunk->name; });
  return made;
}

std::vector<bool> GenerateTurnAroundChunk(int length) {
  using Sequence = SequenceGenerator<int>;
  constexpr int f = 0, t = 1;
  constexpr int seed = 100;
  std::vector<Sequence::Part> parts{
      {{{{t}}, {{f, t}}, {{t}}}}, {{{{t}}, {{t, f}}, {{t}}, {{t}}}},           {{{{f, t}}, {{f, t}}}},
      {{{{t}}, {{f}}, {{t}}}},    {{{{t, f}}, {{f}}, {{t}}, {{f, t}}, {{t}}}},
  };
  SeededRandom random(seed);
  Sequence::GenerationData data;
  std::vector<int> made = Sequence::Generate(parts, {{{f, f, f}}}, length, data, random);
  return {made.begin(), made.end()};
}

// Its course through the level

bool ChunkChain::IsNextChunkFlipped(bool lastPlacedChunkEndMovingRight, size_t index) const {
  const ChunkPrefabInfo& chunk = *chunks.chunks[index];
  bool turns = turnAroundAfterChunk[index % turnAroundAfterChunk.size()];
  bool flip = index == 0
                  ? turns
                  : (chunk.StartMovingRight(false) != lastPlacedChunkEndMovingRight) != (turns || section.alwaysFlip);
  if (const auto& data = chunk.assets.levelGenerationChunkFlipData)
    flip = data->flipOption == LevelGenerationChunkFlipData::FlipOptions::Always;

  auto [part, place] = chunks.data.symbolGenerationData[index];
  if (part < 0) return flip;
  switch (section.parts[static_cast<size_t>(part)].flipBehaviour) {
    case PartFlipBehaviours::ChunksRandomizedFlip: return flip;
    case PartFlipBehaviours::ChunksSameFlipPartsRandomizedFlip: return (flipRandomize + place) * 33 % 6 < 3;
    case PartFlipBehaviours::ChunksSameFlipPartsAlternatingFlip: return (flipRandomize + place) % 2 == 0;
  }
  return flip;
}

void ChunkChain::Measure(Point borderPadding, Point& iTileStart, Point& tileDimensions) const {
  Point socket, min{INT_MAX, INT_MAX}, max{INT_MIN, INT_MIN};
  bool isMovingRight = false;
  for (size_t i = 0; i < chunks.chunks.size(); ++i) {
    const ChunkPrefabInfo& chunk = *chunks.chunks[i];
    bool flip = IsNextChunkFlipped(isMovingRight, i);
    Point low, high;
    chunk.FindUncroppedBounds(flip, socket, low, high);
    min = {std::min(min.x, low.x), std::min(min.y, low.y)};
    max = {std::max(max.x, high.x), std::max(max.y, high.y)};
    socket = socket + chunk.StartToEndSocketTileOffset(flip) + chunk.NextChunkSocketOffset();
    isMovingRight = chunk.EndMovingRight(flip);
  }
  iTileStart = borderPadding - min;
  tileDimensions = max - min + Point{1, 1} + borderPadding * 2;
}

}  // namespace LevelGeneration
