#include "levelgen/EndlessRun.h"

#include <filesystem>
#include <sstream>

#include "Folders.h"
#include "heroine/MainCharacterMove.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/results/UIEndOfRun.h"

std::vector<std::string> EndlessRun::Places() {
  std::vector<std::string> places;
  for (const auto& folder :
       std::filesystem::directory_iterator(std::string(Folders::content) + "/resources/_prefabs/_chunks"))
    if (folder.is_directory()) places.push_back("1_" + folder.path().filename().string().substr(2));
  std::ranges::sort(places);
  return places;
}

void EndlessRun::GoOnFromResults() {
  auto* results = VexaUI::UIScreenRoot::Only<VexaUI::UIEndOfRun>("endOfRun");
  RunUntil(20, [&] { return results->TakesAnswers(); });
  results->OnReplayButtonPressed();
}

void EndlessRun::FallToNextFloor() {
  int floor = Generator().GeneratedSectionInRunCount();
  for (size_t i = Generator().Chunks().size() - 2; i < Generator().Chunks().size(); ++i) {
    Vector2 end = Generator().Chunks()[i]->EndSocketWorldPosition(*Generator().DestTilemaps()[0]);
    MainCharacterMove::Instance()->RespawnTo(Vector3(end + Vector2(0, 1), 0), RespawnTypes::RespawnUnnoticeable, false);
    Run(0.5f);
  }
  RunUntil(30, [&] { return Generator().GeneratedSectionInRunCount() > floor && !Generator().IsGenerating(); });
}

std::string EndlessRun::Print() const {
  std::ostringstream all;
  for (const engine::TileMap* map : Generator().DestTilemaps())
    for (int layer = 0; layer < map->LayerCount(); ++layer)
      for (int y = 0; y < map->Height(); ++y)
        for (int x = 0; x < map->Width(); ++x)
          if (int raw = map->Raw(x, y, layer); raw >= 0) all << layer << ' ' << x << ' ' << y << ' ' << raw << '\n';
  for (const auto& chunk : Generator().Chunks()) {
    all << chunk->Name() << ' ' << chunk->iDestTile.ToString() << (chunk->isFlipped ? " mirrored\n" : "\n");
    for (const auto& object : chunk->objectsInChunk) all << object->name << '\n';
  }
  return all.str();
}

std::string EndlessRun::FirstDifference(const std::string& a, const std::string& b) {
  std::istringstream linesOfA(a), linesOfB(b);
  for (std::string lineOfA, lineOfB; a != b && std::getline(linesOfA, lineOfA);)
    if (!std::getline(linesOfB, lineOfB) || lineOfA != lineOfB) return lineOfA + " / " + lineOfB;
  return a == b ? "" : "one is longer";
}
