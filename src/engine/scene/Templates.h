#pragma once
#include <string_view>
#include <vector>

#include "engine/scene/Object.h"

/// Templates of objects, read from content/resources/. They never step, can be read in place, and any part of
/// one can be copied with `Instantiate`.
namespace engine::Templates {

/// The same path always gives the same template. None when there is no such file.
Object* Find(std::string_view path);
/// All templates of a folder, sorted by file name.
std::vector<Object*> In(std::string_view folder);

// Everything that is missing is summed up in one line a frame: templates that code looks up, and components that
// templates name. Such templates are made without these components.
void NoteMissingComponent(std::string_view name, std::string_view place);
void ReportMissing();

}  // namespace engine::Templates
