#include "engine/time/Date.h"

#include <chrono>
#include <cstdio>

namespace engine {

namespace {

using namespace std::chrono;
using Ticks = duration<int64_t, std::ratio<1, 10'000'000>>;

constexpr Ticks before1970 = sys_days(year(1970) / 1 / 1) - sys_days(year(1) / 1 / 1);

}  // namespace

Date Date::Now() { return {(microseconds(Time::Utc().microseconds) + before1970).count(), true}; }

Time::UtcTime Date::ToUtc() const { return {duration_cast<microseconds>(Ticks(ticks) - before1970).count()}; }

std::string Date::ToText() const {
  auto moment = sys_time<Ticks>(Ticks(ticks) - before1970);
  auto day = floor<days>(moment);
  year_month_day date(day);
  hh_mm_ss time(moment - day);
  char text[40];
  std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d.%07d", static_cast<int>(date.year()),
                static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()),
                static_cast<int>(time.hours().count()), static_cast<int>(time.minutes().count()),
                static_cast<int>(time.seconds().count()), static_cast<int>(time.subseconds().count()));
  std::string shown = text;
  shown.erase(shown.find_last_not_of('0') + 1);
  if (shown.back() == '.') shown.pop_back();
  return isUtc ? shown + 'Z' : shown;
}

std::optional<Date> Date::FromText(std::string_view text) {
  int y, hour, minute, second, length = 0;
  unsigned month, day;
  std::string whole(text);
  if (std::sscanf(whole.c_str(), "%4d-%2u-%2uT%2d:%2d:%2d%n", &y, &month, &day, &hour, &minute, &second, &length) < 6)
    return {};
  year_month_day date{year(y), std::chrono::month(month), std::chrono::day(day)};
  if (!date.ok() || y < 1 || hour > 23 || minute > 59 || second > 59) return {};

  Ticks moment = sys_days(date).time_since_epoch() + hours(hour) + minutes(minute) + seconds(second) + before1970;
  text.remove_prefix(static_cast<size_t>(length));
  if (text.starts_with('.')) {
    text.remove_prefix(1);
    for (int64_t unit = 1'000'000; !text.empty() && text[0] >= '0' && text[0] <= '9'; unit /= 10, text.remove_prefix(1))
      moment += Ticks(unit * (text[0] - '0'));
  }
  if (!text.empty() && text != "Z") return {};
  return Date{moment.count(), text == "Z"};
}

}  // namespace engine
