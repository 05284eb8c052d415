#include "Folders.h"
#include "Game.h"
#include "engine/App.h"
#include "engine/files/Files.h"
#include "levelgen/authoring/MapTools.h"
#include "services/DravonManager.h"

constexpr const char* help = R"(
  -without-service   as where the games service is missing: nothing is saved
  -kiosk             an exhibition: from now on every start and every visitor begins anew, until
                     "isKioskModeEnabled" is 0 in the file "preferences" of the data folder
  -record=FILE       keeps a stage as it was played, for exhibitions: see content/README.md

The endless floors, ./play 1-7, take what follows. With the first five, progress is not kept.
  -biome=S1_2        the place, with all its kinds of floors: S1_2 for the spikes
  -difficulty=0      0 to 2
  -challenge=9       every floor is a challenge, as after nine that were won; with a rule of one's own:
                     -challenge=9,PickupPearls,PearlMagnet. Their names are in challenges/ChallengeTypes.h
  -piece=tower       floors of one piece only, as its file in content/source/pieces/ is called
  -kind=mill         floors of one kind only; their names are in content/source/floors/
  -seed=5            the same floors again; without it every run has others
  -names             shows what the pieces are called
)";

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
