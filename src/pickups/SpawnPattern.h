#pragma once
#include "collision/TileTrackPath.h"

/// The layout of a spawner's group: how many pickups it has, how they follow each other, and where each appears, at the
/// spawner or along its track.
struct SpawnPattern {
  enum class SpawnBehaviours {
    Normal,            // from one end of the track to the other
    Snake,             // on tile centres; it grows ahead as she picks it up
    SnakeAutoAdvance,  // a train that runs along the track by itself
    TileCenters
  };

  SpawnBehaviours spawnBehaviour = SpawnBehaviours::Normal;
  int spawnCount = 1;
  float spawnInterval = 0.5f;                // seconds; 0: all at once. In a train a share of the track
  int startSpawnSkip = 0;                    // how many are left out at the beginning
  bool spawnNextWhenLastWasPickedUp = true;  // at once; without it a snake never grows
  int tileCentersSkip = 0;                   // tiles between two that are used
  int snakeLength = 8;
  float snakeAutoAdvanceSpeed = 1;                           // about units a second; below 0 it runs backwards
  int snakeAutoAdvanceLoopsBeforeDisappear = 0;              // 0: it runs for ever
  float randomDisplacementRadius = 0;                        // the width of the area that each is strewn in
  bool setDefaultParameterValuesForTileTrackLength = false;  // as many as the track has room for
  TileTrackPath path;

  void Describe(Fields& fields);

  void SetTrack(std::unique_ptr<TileTrack> track);
  const TileTrack* Track() const { return tileTrack.get(); }
  int CalculateSpawnCount() const;
  /// Snakes and trains leave none out.
  int FirstIndex() const { return IsSnake() ? 0 : startSpawnSkip; }
  bool IsSnake() const {
    return spawnBehaviour == SpawnBehaviours::Snake || spawnBehaviour == SpawnBehaviours::SnakeAutoAdvance;
  }
  static int FindDefaultSpawnCount(int tileCount, int tileCentersSkip) {
    return (tileCount + tileCentersSkip) / (tileCentersSkip + 1);
  }

  /// The position of one pickup in a group of `count`. `time` is that of the wave.
  Vector3 PositionOf(int index, int count, Vector3 spawnPoint, float time) const;
  Vector3 PositionAlongTrack(float t, float time) const;  // 0 to 1
  Vector3 RandomRadiusDisplacement() const;

 private:
  Vector3 TileCenterPosition(int index, int count, float time) const;

  std::unique_ptr<TileTrack> tileTrack;
};
