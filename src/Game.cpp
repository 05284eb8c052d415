#include "Game.h"

#include "engine/App.h"

// Each folder's Register.cpp makes its classes known.
void RegisterAudio();
void RegisterCamera();
void RegisterCollision();
void RegisterEffects();
void RegisterEnemies();
void RegisterHeroine();
void RegisterHub();
void RegisterKit();
void RegisterLevelgen();
void RegisterObjects();
void RegisterPickups();
void RegisterScenery();
void RegisterStage();
void RegisterServices();
void RegisterUi();

void RegisterGame() {
  engine::App::Register();
  RegisterKit();
  RegisterCollision();
  RegisterHeroine();
  RegisterCamera();
  RegisterEffects();
  RegisterScenery();
  RegisterAudio();
  RegisterObjects();
  RegisterPickups();
  RegisterEnemies();
  RegisterLevelgen();
  RegisterStage();
  RegisterHub();
  RegisterServices();
  RegisterUi();
}
