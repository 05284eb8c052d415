#pragma once
#include <string>
#include <string_view>

/// Rewrites Hindi for those who show its letters one after the other, unshaped: signs stand where they are seen.
namespace HindiCorrector {
std::string Correct(std::string_view text);
}
