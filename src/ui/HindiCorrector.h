#pragma once
#include <string>
#include <string_view>

/// Reorders Hindi text for renderers that do no shaping: each sign is stored where it appears on screen.
namespace HindiCorrector {
std::string Correct(std::string_view text);
}
