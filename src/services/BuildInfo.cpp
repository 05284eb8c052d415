#include "services/BuildInfo.h"

#include "engine/files/Document.h"
#include "engine/files/Files.h"

const BuildInfo& BuildInfo::Instance() {
  static const BuildInfo info = [] {
    auto file = engine::Files::FindContent("resources/BuildInfo.json");
    auto text = file ? engine::Files::ReadText(*file) : std::nullopt;
    return engine::Document::Read<BuildInfo>(text.value_or("")).value_or(BuildInfo());
  }();
  return info;
}

void BuildInfo::Store(engine::Document& document) { MEMBERS(document, BuildNumber); }
