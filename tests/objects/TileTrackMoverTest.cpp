#include "objects/TileTrackMover.h"

#include "collision/GenericSprite.h"
#include "stage/MainLoop.h"
#include "support/Bodies.h"
#include "support/Level.h"

#include <gtest/gtest.h>

using engine::Vector3;

namespace {

struct Mover : GenericSprite, TileTrackMover {
  Mover() : TileTrackMover(static_cast<Sprite&>(*this)) {}
  void CreateStates() override { ++timesCreated; }
  using TileTrackMover::CreateMover, TileTrackMover::path, TileTrackMover::tileTrack;
  int timesCreated = 0;
};

}  // namespace

TEST(TileTrackMover, MovesItsTrackAlongWithItsChunk) {
  Level level({"..............", "..ooooo..ooooo", ".............."});
  MainLoop::Instance()->behaviour = MainLoop::Behaviours::GeneratedLevel;
  struct {
    bool flip;
    Point destination, start;
    float direction;
  } cases[] = {{false, {8, 0}, {9, 1}, 1}, {true, {7, 0}, {6, 1}, -1}};
  for (auto& expected : cases) {
    auto& mover = Bodies::Add<Mover>({}, {1, 1}, [](Mover&) {});
    mover.path.tileTrackTileMap = &level.Map();
    mover.path.tileTrackLayer = 1;
    mover.path.iTileTrack = {1, 1};  // in its chunk
    mover.path.tileTrackStartDistanceAlongTile = 0;
    mover.CreateMover();
    EXPECT_FALSE(mover.tileTrack) << "it waits for its place";

    mover.OnPlaceChunk({expected.flip, expected.destination});
    TileMapList maps{&level.Map()};
    ASSERT_TRUE(mover.OnPlaceSectionChunks({NotifiedOnPlaceChunkOrder::Order0, maps}));
    ASSERT_TRUE(mover.OnPlaceSectionChunks({NotifiedOnPlaceChunkOrder::Order1, maps}));
    EXPECT_EQ(mover.timesCreated, 1);
    Vector3 start = level.CellCenter(expected.start.x, expected.start.y) - Vector3(0.2f * expected.direction, 0, 0);
    EXPECT_NEAR(glm::distance(mover.object().Position(), start), 0, 1e-3f);
    EXPECT_NEAR(mover.tileTrack->Length(), 5 * 0.4f, 1e-3f);
  }
}
