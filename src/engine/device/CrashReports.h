#pragma once
#include <string>
#include <string_view>

/// Reports crashes to the game's makers, and errors that play survives. On a desktop the reports go to the file
/// "crash-reports" in the data folder, the oldest first. Everything may be called from any thread.
namespace engine::CrashReports {

/// Nothing is reported before this call. The key names the project that the reports belong to.
void Start(std::string_view projectKey);
/// Adds a value to every later report, by section and name: ("User", "guid", ...).
void Set(std::string_view section, std::string_view name, std::string value);
/// Notes a step. A report lists the last hundred.
void LeaveBreadcrumb(std::string_view text);
/// An error that play survives. The same one is reported once a run.
void Report(std::string_view error);

}  // namespace engine::CrashReports
