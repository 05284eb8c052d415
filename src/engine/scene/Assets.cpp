#include "engine/scene/Assets.h"

#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "engine/scene/Fields.h"

namespace engine {

namespace {
std::vector<std::function<void()>> releases;
}

bool ReadDataAsset(std::string_view path, const std::function<void(const Reader&)>& read) {
  std::string file = Resources::FileOf(path, ".json");
  auto json = ReadJson(file);
  if (json) read(Reader(&*json, file + ": "));
  return json.has_value();
}

bool ReadDataAsset(std::string_view path, const Fields& fields, void* record) {
  return ReadDataAsset(path, [&](const Reader& reader) { fields.Read(reader, record); });
}

std::string Resources::FileOf(std::string_view path, std::string_view ending) {
  return "resources/" + std::string(path) + std::string(ending);
}

std::vector<std::string> Resources::In(std::string_view folder, std::string_view ending, Subfolders subfolders) {
  std::set<std::string> paths;
  for (const Path& content : Files::ContentFolders()) {
    std::error_code none;
    for (std::filesystem::recursive_directory_iterator entry(content / "resources" / folder, none), end; entry != end;
         ++entry) {
      if (subfolders == Subfolders::Skip) entry.disable_recursion_pending();
      if (entry->path().extension() == ending)
        paths.insert(entry->path().lexically_relative(content / "resources").replace_extension().string());
    }
  }
  return {paths.begin(), paths.end()};
}

void Resources::OnReleaseUnused(std::function<void()> release) { releases.push_back(std::move(release)); }
void Resources::ReleaseUnused() {
  for (auto& release : releases) release();
}

}  // namespace engine
