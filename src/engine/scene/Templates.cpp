#include "engine/scene/Templates.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

std::map<std::string, Object*, std::less<>>& Known() {
  static auto* known = new std::map<std::string, Object*, std::less<>>;
  return *known;
}

std::string FileOf(std::string_view path) { return "resources/" + std::string(path) + ".json"; }

// Since the last report.
std::vector<std::string> missingTemplates, missingComponents;

void ReportAll(std::vector<std::string>& missing, std::string line) {
  if (missing.empty()) return;
  for (const std::string& name : std::exchange(missing, {})) line += " " + name;
  Device::Log(LogLevel::Warning, line);
}

}  // namespace

Object* Content::FindTemplate(std::string_view path) {
  if (path.empty()) return nullptr;
  if (auto known = Known().find(path); known != Known().end()) return known->second;
  Object*& found = Known()[std::string(path)];
  if (Files::FindContent(FileOf(path))) ReadTemplate(path, World::Templates(), found);
  return found;
}

Object* Templates::Find(std::string_view path) {
  static std::set<std::string, std::less<>> missed;
  Object* found = Content::FindTemplate(path);
  if (!found && !path.empty() && !Files::FindContent(FileOf(path)) && missed.emplace(path).second)
    missingTemplates.emplace_back(path);
  return found;
}

std::vector<Object*> Templates::In(std::string_view folder) {
  std::set<std::string> names;
  for (const Path& content : Files::ContentFolders()) {
    std::error_code error;
    for (auto& entry : std::filesystem::directory_iterator(content / "resources" / folder, error))
      if (entry.path().extension() == ".json") names.insert(entry.path().stem().string());
  }
  std::vector<Object*> templates;
  for (const std::string& name : names)
    if (Object* found = Find(std::string(folder) + "/" + name)) templates.push_back(found);
  return templates;
}

void Templates::NoteMissingComponent(std::string_view name, std::string_view place) {
  missingComponents.push_back(std::string(name) + " (" + std::string(place) + ")");
}

void Templates::ReportMissing() {
  ReportAll(missingTemplates, "templates that do not exist yet:");
  ReportAll(missingComponents, "components that do not exist yet:");
}

}  // namespace engine
