#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "Folders.h"
#include "engine/files/Files.h"

using namespace engine;

// In the game a wrong path is merely silent, so it would go unnoticed.
TEST(SoundFiles, ExistForEveryPathInTheCode) {
  const Path resources = Path(Folders::content) / "resources";
  std::vector<Path> files{resources / "_audio/_music/stages.json"};
  for (auto& entry : std::filesystem::recursive_directory_iterator(Path(Folders::content).parent_path() / "src"))
    if (entry.is_regular_file()) files.push_back(entry.path());

  const std::regex sound("\"(_audio/[^\"]+)\"");
  int count = 0;
  for (const Path& file : files) {
    std::string text = Files::ReadText(file).value();
    for (std::sregex_iterator found(text.begin(), text.end(), sound), end; found != end; ++found, ++count) {
      std::string path = (*found)[1];
      bool isThere = path.back() == '/'
                         ? !std::filesystem::is_empty(resources / path)
                         : Files::Exists(resources / (path + ".ogg")) || Files::Exists(resources / (path + ".json"));
      EXPECT_TRUE(isThere) << path << ", in " << file;
    }
  }
  EXPECT_GT(count, 300);
}
