#include "engine/files/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>

#include "engine/tasks/Tasks.h"

namespace engine::Files {

namespace {

Path FindDataFolder() {
  if (const char* set = std::getenv("XDG_DATA_HOME"); set && *set) return Path(set) / "one-finger";
  const char* home = std::getenv("HOME");
  return Path(home ? home : ".") / ".local/share/one-finger";
}

Path& TheDataFolder() {
  static Path folder = FindDataFolder();
  return folder;
}

std::vector<Path> contentFolders;

template <class T>
std::optional<T> ReadWhole(const Path& path) {
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file || !std::filesystem::is_regular_file(path)) return {};
  T content(static_cast<size_t>(file.tellg()), typename T::value_type{});
  file.seekg(0);
  if (!content.empty() &&
      !file.read(reinterpret_cast<char*>(content.data()), static_cast<std::streamsize>(content.size())))
    return {};
  return content;
}

void MakeFolderOf(const Path& path) {
  std::error_code error;
  if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), error);
}

/// Waits until the bytes are on the disk itself, or a power cut could leave an empty file. The main thread has no time
/// to wait for that.
bool WriteNew(const Path& path, const char* bytes, size_t count) {
  int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
  if (file < 0) return false;
  ssize_t written = 0;
  for (; count > 0 && written >= 0; bytes += written, count -= static_cast<size_t>(written))
    written = write(file, bytes, count);
  bool isWhole = written >= 0 && (Tasks::IsMain() || fsync(file) == 0);
  return close(file) == 0 && isWhole;
}

bool Write(const Path& path, const char* bytes, size_t count) {
  MakeFolderOf(path);
  std::error_code error;
  Path temporary = path;
  temporary += ".new";
  if (WriteNew(temporary, bytes, count)) {
    std::filesystem::rename(temporary, path, error);
    return !error;
  }
  std::filesystem::remove(temporary, error);
  return false;
}

}  // namespace

Path DataFolder() { return TheDataFolder(); }

Path ApplicationFolder() { return std::filesystem::current_path(); }
Path ReadOnlyFolder() { return FindContent("streamed").value_or(ApplicationFolder()); }
void SetDataFolder(Path folder) { TheDataFolder() = std::move(folder); }

void UseTemporaryDataFolder() {
  static const struct Temporary {
    ~Temporary() {
      std::error_code error;
      std::filesystem::remove_all(folder, error);
    }
    Path folder = std::filesystem::temp_directory_path() / ("one-finger" + std::to_string(getpid()));
  } temporary;
  SetDataFolder(temporary.folder);
}

bool TakeDataFolder() {
  const Path& folder = TheDataFolder();
  std::error_code error;
  if (std::filesystem::create_directories(folder, error) || folder == FindDataFolder())
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, error);
  int file = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);  // until the program ends
  return file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

std::string NameFor(std::string_view text) {
  std::string name;
  for (char letter : text) {
    char number[4];
    std::snprintf(number, sizeof number, "%%%02X", static_cast<unsigned char>(letter));
    bool isHarmless = std::isalnum(static_cast<unsigned char>(letter)) || letter == '-' || letter == '_';
    isHarmless ? name += letter : name += number;
  }
  return name;
}

bool Exists(const Path& path) {
  std::error_code error;
  return std::filesystem::exists(path, error);
}

std::optional<Bytes> Read(const Path& path) { return ReadWhole<Bytes>(path); }
std::optional<std::string> ReadText(const Path& path) { return ReadWhole<std::string>(path); }

bool Write(const Path& path, const Bytes& bytes) {
  return Write(path, reinterpret_cast<const char*>(bytes.data()), bytes.size());
}
bool Write(const Path& path, std::string_view text) { return Write(path, text.data(), text.size()); }

bool Append(const Path& path, std::string_view text) {
  MakeFolderOf(path);
  std::ofstream file(path, std::ios::binary | std::ios::app);
  return file.write(text.data(), static_cast<std::streamsize>(text.size())) && file.flush();
}

void AddContentFolder(Path folder) {
  if (std::find(contentFolders.begin(), contentFolders.end(), folder) == contentFolders.end())
    contentFolders.push_back(std::move(folder));
}
const std::vector<Path>& ContentFolders() { return contentFolders; }

std::optional<Path> FindContent(const Path& relative) {
  for (const Path& folder : contentFolders)
    if (Path path = folder / relative; Exists(path)) return path;
  return {};
}

}  // namespace engine::Files
