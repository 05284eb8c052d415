#include "Game.h"

#include "engine/App.h"

// Each folder's Register.cpp makes its classes known.
void RegisterAudio();
void RegisterCameraFx();
void RegisterCharacter();
void RegisterCollision();
void RegisterFrame();
void RegisterHub();
void RegisterObjects();
void RegisterPickups();
void RegisterServices();

void RegisterGame() {
  engine::App::Register();
  RegisterFrame();
  RegisterCollision();
  RegisterCharacter();
  RegisterCameraFx();
  RegisterAudio();
  RegisterObjects();
  RegisterPickups();
  RegisterServices();
  RegisterHub();
}
