#include "challenges/ChallengeFloorRoom.h"

#include "camera/ActionArea.h"
#include "kit/ExtensionMethods.h"
#include "levelgen/Chunk.h"
#include "pickups/TriggerPickup.h"

bool ChallengeFloorRoom::IsFirstEntered(std::string_view zone) {
  if (std::ranges::find(entered, zone) != entered.end() || !Part<TriggerPickup>(zone).HasBeenEntered()) return false;
  entered.emplace_back(zone);
  return true;
}

void ChallengeFloorRoom::MoveToMarker(std::string_view zone, const SectionPlacement& section,
                                      std::string_view marker) const {
  for (const LevelGeneration::ChunkInstanceInfo* chunk : *section.sectionChunkInstanceInfos)
    for (const auto& thing : chunk->objectsInChunk)
      if (const Object* there = ExtensionMethods::FindInHierarchy(*thing, marker)) {
        Object& moved = *object().Child(zone);
        moved.SetPosition(there->Position());
        if (auto* element = moved.Get<ActionAreaElement>()) element->RecalculateBounds();
        return;
      }
}
