#include "pickups/SpawnPattern.h"

#include "collision/Collision.h"

void SpawnPattern::Describe(Fields& fields) {
  path.Describe(fields);
  MEMBERS(fields, spawnBehaviour, spawnCount, spawnInterval, startSpawnSkip, spawnNextWhenLastWasPickedUp,
          tileCentersSkip, snakeLength, snakeAutoAdvanceSpeed, snakeAutoAdvanceLoopsBeforeDisappear,
          randomDisplacementRadius, setDefaultParameterValuesForTileTrackLength);
}

void SpawnPattern::SetTrack(std::unique_ptr<TileTrack> track) {
  tileTrack = std::move(track);
  if (!setDefaultParameterValuesForTileTrackLength || spawnBehaviour == SpawnBehaviours::Normal || !tileTrack) return;
  spawnCount = FindDefaultSpawnCount(tileTrack->TileCount(), tileCentersSkip);
  if (spawnBehaviour != SpawnBehaviours::SnakeAutoAdvance) return;
  snakeLength = spawnCount;
  spawnInterval = 1 / static_cast<float>(spawnCount);
}

int SpawnPattern::CalculateSpawnCount() const {
  if (spawnBehaviour == SpawnBehaviours::Normal || spawnBehaviour == SpawnBehaviours::SnakeAutoAdvance)
    return spawnCount;
  return tileTrack ? std::min(spawnCount, FindDefaultSpawnCount(tileTrack->TileCount(), tileCentersSkip)) : 0;
}

Vector3 SpawnPattern::PositionOf(int index, int count, Vector3 spawnPoint, float time) const {
  Vector3 position = spawnPoint;
  if (spawnBehaviour != SpawnBehaviours::Normal) {
    position = TileCenterPosition(index, count, time);
  } else if (tileTrack) {
    int steps = tileTrack->IsLooping() ? count : count - 1;  // both ends of an open track have one
    position = PositionAlongTrack(steps > 0 ? static_cast<float>(index) / static_cast<float>(steps) : 0, time);
  }
  return Collision::AlignedToPixel(position + RandomRadiusDisplacement());
}

Vector3 SpawnPattern::TileCenterPosition(int index, int count, float time) const {
  int tile = index * (tileCentersSkip + 1);
  float t = static_cast<float>(index + 1) / static_cast<float>(count + 1);
  return path.OffsetByWave(tileTrack->EvaluateAtTileCenter(tile), tileTrack->EvaluateNormalAtTileCenter(tile), t, time);
}

Vector3 SpawnPattern::PositionAlongTrack(float t, float time) const {
  return path.OffsetByWave(tileTrack->EvaluateNormalised(t), tileTrack->EvaluateNormalNormalised(t), t, time);
}

Vector3 SpawnPattern::RandomRadiusDisplacement() const {
  return Vector3(Random::InDisc() * randomDisplacementRadius * 0.5f, 0);
}
