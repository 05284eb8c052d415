#include <gmock/gmock.h>

#include "Folders.h"
#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Templates.h"
#include "engine/time/Time.h"
#include "support/Logged.h"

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

std::vector<std::string> Errors(const Logged& logged) {
  std::vector<std::string> errors;
  for (const std::string& line : logged.Lines())
    if (line.starts_with("error")) errors.push_back(line);
  return errors;
}

}  // namespace

TEST(Content, EveryTemplateAndSceneCanBeLoaded) {
  Time::StepByHand();
  for (const std::string& name : JsonFilesBelow(Path(Folders::content) / "resources/_prefabs")) {
    Logged logged;
    EXPECT_TRUE(Templates::Find("_prefabs/" + name)) << name;
    EXPECT_THAT(Errors(logged), testing::IsEmpty()) << name;
  }
  for (const std::string& name : JsonFilesBelow(Path(Folders::content) / "scenes")) {
    Logged logged;
    Scenes::Load(name);
    for (int i = 0; i < 60; ++i) Frames::Run(1 / 60.0f);
    Frames::Quit();
    EXPECT_THAT(Errors(logged), testing::IsEmpty()) << name;
  }
}
