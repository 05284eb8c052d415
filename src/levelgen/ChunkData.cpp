#include "levelgen/ChunkData.h"

#include "engine/sprites/Sprite.h"

namespace LevelGeneration {

void LevelGenerationChunkData::Describe(Fields& fields) {
  fields("startMovingRight", startMovingRight)("endMovingRight", endMovingRight)(
      "skipOverwritingWithEmptyTileForLayers", skipOverwritingWithEmptyTileForLayers)(
      "forceCroppedBoundsToTilemapDimensions", forceCroppedBoundsToTilemapDimensions)("isUsedBetweenGeneratedFloors",
                                                                                      isUsedBetweenGeneratedFloors)(
      "whenUsedBetweenGeneratedFloorsCanFlip", whenUsedBetweenGeneratedFloorsCanFlip)("betweenGeneratedFloorChunkType",
                                                                                      betweenGeneratedFloorChunkType);
}

void LevelGenerationChunkShiftData::Describe(Fields& fields) {
  fields("shift", shift)("minShift", minShift)("maxShift", maxShift);
}

void LevelGenerationChunkOverwriteData::Describe(Fields& fields) {
  fields("chunkSolidLayerOverwriteType", chunkSolidLayerOverwriteType)("orFilledWith", orFilledWith);
}

void LevelGenerationChunkFlipData::Describe(Fields& fields) { fields("flipOption", flipOption); }
void LevelGenerationChunkAdvanceDirectionData::Describe(Fields& fields) {
  fields("advanceDirection", advanceDirection);
}
void LevelGenerationChunkSidewallFillData::Describe(Fields& fields) { fields("disableSidewall", disableSidewall); }
void LevelGenerationChunkLightingData::Describe(Fields& fields) { fields("lightingBehaviours", lightingBehaviours); }

void ChunkAssets::Describe(Fields& fields) {
  fields("levelGenerationChunkData", levelGenerationChunkData)(
      "levelGenerationChunkShiftData", levelGenerationChunkShiftData)("levelGenerationChunkOverwriteData",
                                                                      levelGenerationChunkOverwriteData)(
      "levelGenerationChunkFlipData", levelGenerationChunkFlipData)("levelGenerationChunkAdvanceDirectionData",
                                                                    levelGenerationChunkAdvanceDirectionData)(
      "levelGenerationChunkSidewallFillData", levelGenerationChunkSidewallFillData)("levelGenerationChunkLightingData",
                                                                                    levelGenerationChunkLightingData);
}

}  // namespace LevelGeneration

void LevelGenerationFlippedSprites::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (!chunk.flip) return;
  for (engine::Sprite* sprite : object().AllBelow<engine::Sprite>()) sprite->flipX = !sprite->flipX;
}
