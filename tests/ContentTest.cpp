#include <gtest/gtest.h>

#include "Folders.h"
#include "collision/TileCollision.h"
#include "collision/TileMaps.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Templates.h"
#include "engine/time/Time.h"
#include "pickups/StaticPickup.h"

using namespace engine;

namespace {

std::vector<std::string> JsonFilesBelow(const Path& folder) {
  std::vector<std::string> found;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.path().extension() == ".json")
      found.push_back(std::filesystem::relative(entry.path(), folder).replace_extension().string());
  std::sort(found.begin(), found.end());
  return found;
}

/// Whether she can't touch it from anywhere.
bool IsInsideRock(Box box) {
  box.Expand(-0.02f);  // what touches its edge is outside
  auto isRock = [](Vector3 point) {
    return std::ranges::any_of(TileMaps::AllTileMaps(), [&](const auto& map) {
      Point cell = map ? TileCollision::GetTileIndex(point, *map) : Point::none;
      return map && TileCollision::IsTotallySolidTile(cell, *map) && !TileCollision::IsSlopeTile(cell, *map);
    });
  };
  return isRock(box.Min()) && isRock(box.Max()) && isRock({box.Min().x, box.Max().y, 0}) &&
         isRock({box.Max().x, box.Min().y, 0});
}

}  // namespace

// Any error that they log fails this test.
TEST(Content, EveryTemplateAndSceneCanBeLoaded) {
  Time::StepByHand();
  for (const std::string& name : JsonFilesBelow(Path(Folders::content) / "resources/_prefabs")) {
    SCOPED_TRACE(name);
    EXPECT_TRUE(Templates::Find("_prefabs/" + name));
  }
  for (const std::string& name : JsonFilesBelow(Path(Folders::content) / "scenes")) {
    if (name == "emptyScene") continue;  // only between two stages
    SCOPED_TRACE(name);
    Scenes::Load(name);
    for (int i = 0; i < 60; ++i) Frames::Run(1 / 60.0f);
    for (const auto& sprite : ::Sprite::allSprites) {
      if (!sprite || !sprite->object().Get<StaticPickup>()) continue;
      Vector3 place = sprite->Bounds().center;
      EXPECT_FALSE(IsInsideRock(sprite->Bounds()))
          << sprite->object().name << " lies in the rock, at " << place.x << ", " << place.y;
    }
    Frames::Quit();
  }
}
