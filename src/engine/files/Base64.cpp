#include "engine/files/Base64.h"

namespace engine {

namespace {
constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
}

std::string ToBase64(const Bytes& bytes) {
  std::string text;
  for (size_t i = 0; i < bytes.size(); i += 3) {
    size_t count = std::min<size_t>(3, bytes.size() - i);
    uint32_t group = 0;
    for (size_t j = 0; j < 3; ++j) group = group << 8 | (j < count ? bytes[i + j] : 0u);
    for (size_t j = 0; j < 4; ++j) text += j <= count ? alphabet[group >> (18 - 6 * j) & 63] : '=';
  }
  return text;
}

std::optional<Bytes> FromBase64(std::string_view text) {
  if (text.size() % 4) return {};
  size_t filling = text.ends_with("==") ? 2 : text.ends_with('=');
  text.remove_suffix(filling);
  Bytes bytes;
  uint32_t group = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    size_t digit = alphabet.find(text[i]);
    if (digit == alphabet.npos) return {};
    group = group << 6 | static_cast<uint32_t>(digit);
    if (i % 4) bytes.push_back(static_cast<uint8_t>(group >> (6 - 2 * (i % 4))));
  }
  return bytes;
}

}  // namespace engine
