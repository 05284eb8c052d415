#include "Folders.h"
#include "Game.h"
#include "engine/App.h"
#include "engine/files/Files.h"

int main(int count, char** arguments) {
  engine::Files::AddContentFolder(Folders::content);
  engine::Files::AddContentFolder(Folders::testContent);
  RegisterGame();
  return engine::App::Run(count, arguments, "One finger, one night", "1-1");
}
