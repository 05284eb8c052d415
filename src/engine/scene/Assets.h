#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Fields;
class Reader;

/// Reads a data asset, a record in JSON, into `record`. False when it is missing or broken, which is reported.
bool ReadDataAsset(std::string_view path, const Fields& fields, void* record);
/// The same for assets that no list of fields describes.
bool ReadDataAsset(std::string_view path, const std::function<void(const Reader&)>& read);
template <class T>
const Fields& FieldsOf();

/// Shared assets of one kind. The same path always gives the same asset, as long as anybody or the cache holds it.
template <class T>
class AssetCache {
 public:
  template <class Load>
  static std::shared_ptr<T> Get(std::string_view path, Load load) {
    if (auto known = Loaded().find(path); known != Loaded().end()) return known->second;
    std::shared_ptr<T>& loaded = Loaded()[std::string(path)];  // none to an asset that names itself
    return loaded = load(path);
  }

 private:
  static std::map<std::string, std::shared_ptr<T>, std::less<>>& Loaded();
};

/// The reader of one kind of asset. This reads data assets; other modules specialise it for theirs.
template <class T>
struct AssetLoader {
  static std::shared_ptr<T> Load(std::string_view path) {
    auto asset = std::make_shared<T>();
    return ReadDataAsset(path, FieldsOf<T>(), asset.get()) ? asset : nullptr;
  }
};

namespace Resources {

/// The asset at a path below content/resources/, or none.
template <class T>
std::shared_ptr<T> Load(std::string_view path) {
  return AssetCache<T>::Get(path, AssetLoader<T>::Load);
}

/// The content file of a resource whose path is given without its ending.
std::string FileOf(std::string_view path, std::string_view ending);
/// The paths of all resources with that ending in a folder, sorted.
enum class Subfolders { Skip, Include };
std::vector<std::string> In(std::string_view folder, std::string_view ending, Subfolders subfolders = Subfolders::Skip);

/// Releases every asset that nobody uses.
void ReleaseUnused();
void OnReleaseUnused(std::function<void()> release);

}  // namespace Resources

template <class T>
std::map<std::string, std::shared_ptr<T>, std::less<>>& AssetCache<T>::Loaded() {
  static auto* loaded = [] {
    auto* made = new std::map<std::string, std::shared_ptr<T>, std::less<>>;
    Resources::OnReleaseUnused(
        [made] { std::erase_if(*made, [](auto& entry) { return entry.second.use_count() <= 1; }); });
    return made;
  }();
  return *loaded;
}

}  // namespace engine
