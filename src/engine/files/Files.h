#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using Path = std::filesystem::path;
using Bytes = std::vector<uint8_t>;

/// Reads and writes whole files. A failed write leaves the old file as it was, never half a new one.
namespace Files {

Path DataFolder();  // written by the game, kept between runs
Path ApplicationFolder();
Path ReadOnlyFolder();  // shipped with the game
void SetDataFolder(Path folder);
void UseTemporaryDataFolder();  // an empty one, gone with the program
/// Keeps other users and other running games out of the data folder. False when another game has it already.
bool TakeDataFolder();
/// A safe file name for any text, such as an id from outside: characters that could lead elsewhere become numbers.
std::string NameFor(std::string_view text);

bool Exists(const Path& path);
std::optional<Bytes> Read(const Path& path);
std::optional<std::string> ReadText(const Path& path);
bool Write(const Path& path, const Bytes& bytes);
bool Write(const Path& path, std::string_view text);
bool Append(const Path& path, std::string_view text);

/// Adds a folder of bundled content. The first one added is searched first.
void AddContentFolder(Path folder);
const std::vector<Path>& ContentFolders();
/// The file at this path below one of the content folders; none when there is none.
std::optional<Path> FindContent(const Path& relative);

}  // namespace Files
}  // namespace engine
