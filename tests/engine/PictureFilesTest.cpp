#include <gmock/gmock.h>

#include "Folders.h"
#include "engine/files/Files.h"
#include "engine/sprites/SpriteAnimation.h"
#include "engine/tilemaps/TileCells.h"
#include "support/Logged.h"

using namespace engine;

TEST(PictureFiles, EverySheetAndMapOfTheGameCanBeRead) {
  Logged logged;
  int count = 0;
  const Path resources = Path(Folders::content) / "resources";
  for (auto& entry : std::filesystem::recursive_directory_iterator(resources)) {
    std::string path = entry.path().lexically_relative(resources).replace_extension().string();
    std::string ending = entry.path().extension();
    if (ending == ".json" && path.starts_with("_sprites/")) count += Resources::Load<SpriteAnimation>(path) != nullptr;
    if (ending == ".tsj") count += Resources::Load<TileMapData>(path) != nullptr;
    if (ending == ".tmj") count += Resources::Load<TileCells>(path) != nullptr;
  }
  EXPECT_THAT(logged.Lines(), testing::IsEmpty());
  EXPECT_GT(count, 40);
}
