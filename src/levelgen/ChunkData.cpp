#include "levelgen/ChunkData.h"

#include "engine/sprites/Sprite.h"

namespace LevelGeneration {

void LevelGenerationChunkData::Describe(Fields& fields) {
  MEMBERS(fields, startMovingRight, endMovingRight, skipOverwritingWithEmptyTileForLayers,
          forceCroppedBoundsToTilemapDimensions, isUsedBetweenGeneratedFloors, whenUsedBetweenGeneratedFloorsCanFlip,
          betweenGeneratedFloorChunkType);
}

void LevelGenerationChunkShiftData::Describe(Fields& fields) { MEMBERS(fields, shift, minShift, maxShift); }

void LevelGenerationChunkOverwriteData::Describe(Fields& fields) {
  MEMBERS(fields, chunkSolidLayerOverwriteType, orFilledWith);
}

void LevelGenerationChunkFlipData::Describe(Fields& fields) { MEMBERS(fields, flipOption); }
void LevelGenerationChunkAdvanceDirectionData::Describe(Fields& fields) { MEMBERS(fields, advanceDirection); }
void LevelGenerationChunkSidewallFillData::Describe(Fields& fields) { MEMBERS(fields, disableSidewall); }
void LevelGenerationChunkLightingData::Describe(Fields& fields) { MEMBERS(fields, lightingBehaviours); }

void ChunkAssets::Describe(Fields& fields) {
  MEMBERS(fields, levelGenerationChunkData, levelGenerationChunkShiftData, levelGenerationChunkOverwriteData,
          levelGenerationChunkFlipData, levelGenerationChunkAdvanceDirectionData, levelGenerationChunkSidewallFillData,
          levelGenerationChunkLightingData);
}

}  // namespace LevelGeneration

void LevelGenerationFlippedSprites::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (!chunk.flip) return;
  for (engine::Sprite* sprite : object().AllBelow<engine::Sprite>()) sprite->flipX = !sprite->flipX;
}
