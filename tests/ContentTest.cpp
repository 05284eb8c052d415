#include <gtest/gtest.h>

#include "Folders.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Templates.h"
#include "engine/time/Time.h"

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
    Frames::Quit();
  }
}
