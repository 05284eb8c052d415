#include "Game.h"

#include "engine/App.h"

// The Register.cpp of each folder
void RegisterAudio();

void RegisterGame() {
  engine::App::Register();
  RegisterAudio();
}
