#pragma once
#include <string>
#include <string_view>

/// The running program: window, scene and frames.
namespace engine::App {

/// Makes the platform's components known to content and gives its modules their places in the frame.
void Register();

/// Opens the window and a scene, then runs frames until the player has had enough. `--help` lists the switches, then
/// shows `helpOfGame`. `begin` is called before the scene opens, with its name. Returns the program's exit
/// code.
int Run(int count, char** arguments, const std::string& title, const std::string& firstScene, const char* helpOfGame,
        void (*begin)(std::string_view scene));

}  // namespace engine::App
