#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/files/Files.h"

namespace engine {

/// Bytes as text: the standard alphabet, filled up with "=", without line breaks.
std::string ToBase64(const Bytes& bytes);
/// None when the text is not Base64.
std::optional<Bytes> FromBase64(std::string_view text);

}  // namespace engine
