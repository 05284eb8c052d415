#include "engine/scene/Templates.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/scene/World.h"

namespace engine::Templates {

namespace {

std::map<std::string, Object*, std::less<>>& Known() {
  static auto* known = new std::map<std::string, Object*, std::less<>>;
  return *known;
}

std::vector<std::string> missing;

}  // namespace

Object* Find(std::string_view path) {
  if (path.empty()) return nullptr;
  if (auto known = Known().find(path); known != Known().end()) return known->second;
  Object* found = nullptr;
  if (Files::FindContent("resources/" + std::string(path) + ".json"))
    found = Content::ReadTemplate(path, World::Templates());
  else
    missing.emplace_back(path);
  Known().emplace(path, found);
  return found;
}

std::vector<Object*> In(std::string_view folder) {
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

void ReportMissing() {
  if (missing.empty()) return;
  std::string line = "templates that do not exist yet:";
  for (const std::string& path : std::exchange(missing, {})) line += " " + path;
  Device::Log(LogLevel::Info, line);
}

}  // namespace engine::Templates
