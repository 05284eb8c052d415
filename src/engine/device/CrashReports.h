#pragma once
#include <string>
#include <string_view>

/// Tells the game's makers of crashes, and of errors that play survives. On a desktop the reports go to the file
/// "crash-reports" in the data folder, the oldest first. Everything may be called from any thread.
namespace engine::CrashReports {

/// Nothing is reported before. The key names the project that the reports belong to.
void Start(std::string_view projectKey);
/// What every later report tells besides, by section and name: ("User", "guid", ...).
void Set(std::string_view section, std::string_view name, std::string value);
/// A step on the way to the next report, which tells the last hundred.
void LeaveBreadcrumb(std::string_view text);
/// An error that play survives. The same one is reported once a run.
void Report(std::string_view error);

}  // namespace engine::CrashReports
