#pragma once
#include "engine/files/Base64.h"
#include "engine/files/Document.h"
#include "kit/Logging.h"

namespace GameServices::Utils {

/// Moves a map's value from one key to another, and replaces the value there.
template <class Map, class Key>
void UpdateKey(Map& map, const Key& from, const Key& to) {
  auto moved = map.extract(from);
  if (!moved) return;
  map.erase(to);
  moved.key() = to;
  map.insert(std::move(moved));
}

/// A document in a file, scrambled so that nobody reads or changes it by accident. That keeps no secrets.
template <class T>
class PersistentData {
 public:
  explicit PersistentData(engine::Path file) : file(std::move(file)) {}

  T Data;

  void Load() {
    Data = T();
    if (!engine::Files::Exists(file)) return;
    std::optional<std::string> text = engine::Files::ReadText(file);
    if (text) text = Decode(*text);
    std::optional<T> read = text ? engine::Document::Read<T>(*text) : std::nullopt;
    if (read)
      Data = std::move(*read);
    else
      Logging::LogError("Failed to load PersistentData file at " + file.string());
  }

  void Save() const {
    if (!engine::Files::Write(file, Encode(engine::Document::Write(Data))))
      Logging::LogError("Failed to save PersistentData file at " + file.string());
  }

  static std::string Encode(std::string_view text) {
    engine::Bytes bytes(text.begin(), text.end());
    Scramble(bytes);
    return engine::ToBase64(bytes);
  }

  static std::optional<std::string> Decode(std::string_view fileText) {
    std::optional<engine::Bytes> bytes = engine::FromBase64(fileText);
    if (!bytes) return {};
    Scramble(*bytes);
    return std::string(bytes->begin(), bytes->end());
  }

 private:
  static void Scramble(engine::Bytes& bytes) {
    constexpr uint8_t key = 0x5b;
    for (uint8_t& byte : bytes) byte ^= key;
  }

  engine::Path file;
};

}  // namespace GameServices::Utils
