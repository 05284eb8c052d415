#include "Game.h"
#include "engine/App.h"
#include "engine/files/Files.h"

int main(int count, char** arguments) {
  engine::Files::AddContentFolder(CONTENT_FOLDER);
  engine::Files::AddContentFolder(TEST_CONTENT_FOLDER);
  RegisterGame();
  return engine::App::Run(count, arguments, "One finger, one night", "1-1");
}
