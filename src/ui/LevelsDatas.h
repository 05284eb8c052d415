#pragma once
#include "engine/sprites/SpriteCollection.h"
#include "stage/CleanLevelLoader.h"

/// Names and icons of the stages and of the endless biomes, for screens that title one.
class LevelsDatas {
 public:
  using StageNames = CleanLevelLoader::StageNames;

  /// For a stage without a world of its own, these return the name and icons of the first stage.
  std::string GetLevelNameTerm(StageNames stage) const { return Of(stage).levelNameTerm; }
  int GetLevelIconS(StageNames stage) const { return icons ? icons->Find(Of(stage).levelIconS) : -1; }

  std::shared_ptr<const engine::SpriteCollection> icons;

  void Describe(Fields& fields) { MEMBERS(fields, icons, levelsDatas); }

 private:
  struct LevelData {
    std::string levelNameTerm = "1";
    std::string levelIconS, levelIconM, levelIconL;  // small, middle, large
    void Describe(Fields& fields) { MEMBERS(fields, levelNameTerm, levelIconS, levelIconM, levelIconL); }
  };

  LevelData Of(StageNames stage) const {
    const auto& worlds = CleanLevelLoader::storyStages;
    const auto* found = std::find(worlds.begin(), worlds.end(), stage);
    size_t index = found == worlds.end() ? 0 : static_cast<size_t>(found - worlds.begin());
    return index < levelsDatas.size() ? levelsDatas[index] : LevelData();
  }

  std::vector<LevelData> levelsDatas;  // from the first stage to the sixth
};
