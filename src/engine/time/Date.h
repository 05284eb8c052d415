#pragma once
#include <compare>
#include <optional>
#include <string>
#include <string_view>

#include "engine/time/Time.h"

namespace engine {

/// A moment as stored documents write it, "2024-05-01T09:30:12.345Z". A date that was never set lies in the year 1.
struct Date {
  int64_t ticks = 0;  // of 100 ns, since the year 1
  bool isUtc = false;

  static Date Now();
  static std::optional<Date> FromText(std::string_view text);
  std::string ToText() const;
  Time::UtcTime ToUtc() const;

  std::strong_ordering operator<=>(const Date& other) const { return ticks <=> other.ticks; }
  bool operator==(const Date& other) const { return ticks == other.ticks; }
};

}  // namespace engine
