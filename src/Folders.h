#pragma once

/// Where this build has its files. CMake writes the .cpp.
namespace Folders {
extern const char *const content, *const testContent;
extern const char* const journeys;  // for the pictures that tests leave
}  // namespace Folders
