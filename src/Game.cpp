#include "Game.h"

#include "engine/App.h"

void RegisterGame() {
  engine::App::Register();
}
