#pragma once
#include <string>

namespace engine::App {

/// Enters the platform's own components and their places in the frame.
void Register();

/// Opens the window and the first scene, then runs frames until the player has had enough.
/// `--help` lists the start switches. Returns the program's exit code.
int Run(int count, char** arguments, const std::string& firstScene);

}  // namespace engine::App
