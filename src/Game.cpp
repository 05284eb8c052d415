#include "Game.h"

#include "engine/App.h"

// Each folder's Register.cpp makes its classes known.
void RegisterAudio();
void RegisterCamera();
void RegisterChallenges();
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

// And a place's Register.cpp what only that place has.
void RegisterFurnace();
void RegisterInsects();
void RegisterSky();
void RegisterWater();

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
  RegisterWater();
  RegisterInsects();
  RegisterFurnace();
  RegisterSky();
  RegisterLevelgen();
  RegisterStage();
  RegisterHub();
  RegisterChallenges();
  RegisterServices();
  RegisterUi();
}
