#include "collision/TileMaps.h"

#include "engine/scene/Scene.h"
#include "support/Level.h"

#include <gmock/gmock.h>

using testing::ElementsAre, testing::IsEmpty;

TEST(TileMapRegistry, KeepsTheMapsNearTheHeroineAtHand) {
  Level level({"...", ".1.", "###"});
  Heroine& heroine = level.AddHeroine('1');
  engine::TileMap& home = level.Map();
  auto addCopy = [&](const char* name, engine::Vector3 place) {
    engine::Object* copy = engine::Instantiate(&home.object(), place);
    copy->name = name;
    return copy->Get<engine::TileMap>();
  };
  engine::TileMap* far = addCopy("far", {100, 0, 0});
  addCopy("backgroundIgnore", {});
  TileMaps::Reset();
  EXPECT_THAT(TileMaps::AllTileMaps(), ElementsAre(&home, far));

  level.Run(0.1f);
  EXPECT_THAT(TileMaps::TileMapsInMainCharacterActionArea(), ElementsAre(&home));
  heroine.MoveToPosition(far->CellPosition(1, 2));
  EXPECT_THAT(TileMaps::TileMapsInMainCharacterActionArea(), ElementsAre(far)) << "at once";
  heroine.MoveToPosition({50, 50, 0});
  EXPECT_THAT(TileMaps::TileMapsInMainCharacterActionArea(), IsEmpty());
}
