#pragma once

/// The tools for maps, started from a terminal: `./play map ...`.
namespace MapTools {

extern const char* const help;

/// Runs the arguments that follow "map". Returns the program's exit code.
int Run(int count, char** arguments);

}  // namespace MapTools
