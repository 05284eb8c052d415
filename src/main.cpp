#include "Folders.h"
#include "Game.h"
#include "engine/App.h"
#include "engine/files/Files.h"
#include "levelgen/authoring/MapTools.h"
#include "services/DravonManager.h"

constexpr const char* help =
#include "Help.inc"  // which ./play prints before anything is built
    ;

/// Whether floors are only tried out, at a place where the player may never have been.
static bool IsTrial(std::string_view argument) {
  constexpr std::string_view trials[] = {"-biome=", "-difficulty=", "-challenge=", "-piece=", "-kind="};
  return std::ranges::any_of(trials, [=](auto trial) { return argument.starts_with(trial); });
}

int main(int count, char** arguments) {
  engine::Files::AddContentFolder(Folders::content);
  engine::Files::AddContentFolder(Folders::testContent);
  RegisterGame();
  if (count > 1 && std::string_view(arguments[1]) == "map") return MapTools::Run(count - 2, arguments + 2);
  if (std::any_of(arguments + 1, arguments + count, IsTrial)) engine::Files::UseTemporaryDataFolder();
  return engine::App::Run(count, arguments, "One finger, one night", "UI_SplashScreen", help, DravonManager::Begin);
}
