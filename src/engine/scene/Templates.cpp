#include "engine/scene/Templates.h"

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Content.h"

namespace engine {

namespace {

// Since the last report.
std::vector<std::string> missingTemplates, missingComponents;

void ReportAll(std::vector<std::string>& missing, std::string line) {
  if (missing.empty()) return;
  for (const std::string& name : std::exchange(missing, {})) line += " " + name;
  Device::Log(LogLevel::Warning, line);
}

}  // namespace

Object* Templates::Find(std::string_view path) {
  static std::set<std::string, std::less<>> missed;
  Object* found = Content::FindTemplate(path);
  if (!found && !path.empty() && !Files::FindContent(Resources::FileOf(path, ".json")) && missed.emplace(path).second)
    missingTemplates.emplace_back(path);
  return found;
}

std::vector<Object*> Templates::In(std::string_view folder) {
  std::vector<Object*> templates;
  for (const std::string& path : Resources::In(folder, ".json"))
    if (Object* found = Find(path)) templates.push_back(found);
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
