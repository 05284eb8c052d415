#include "engine/localisation/Localisation.h"

namespace engine::Localisation {

namespace {

struct Format {
  std::string_view language;   // the code or its beginning; the last row is for all others
  std::string_view separator;  // between thousands
  std::string_view dateTime;   // d, M, H, h: as short as may be; dd, MM, mm, HH: two digits; t: half of the day
  std::string_view morning = "AM", afternoon = "PM";
};

const Format formats[] = {
    {"ar", ",", "d/M/y h:mm t", "ص", "م"},
    {"de", ".", "dd.MM.y HH:mm"},
    {"es", ".", "d/M/y H:mm"},
    {"fr", "\u202f", "dd/MM/y HH:mm"},
    {"he", ",", "d.M.y H:mm"},
    {"hi", ",", "d/M/y h:mm t", "am", "pm"},
    {"it", ".", "dd/MM/y HH:mm"},
    {"ja", ",", "y/MM/dd H:mm"},
    {"ko", ",", "y. M. d. t h:mm", "오전", "오후"},
    {"pl", "\u00a0", "dd.MM.y HH:mm"},
    {"pt", ".", "dd/MM/y HH:mm"},
    {"ru", "\u00a0", "dd.MM.y HH:mm"},
    {"th", ",", "d/M/B HH:mm"},
    {"tr", ".", "d.MM.y HH:mm"},
    {"zh-TW", ",", "y/M/d th:mm", "上午", "下午"},
    {"zh", ",", "y/M/d HH:mm"},
    {"", ",", "M/d/y h:mm t"},
};

const Format& FormatOf(std::string_view code) {
  return *std::find_if(std::begin(formats), std::end(formats), [&](auto& f) { return code.starts_with(f.language); });
}

std::string Digits(int value, size_t least) {
  std::string digits = std::to_string(value);
  return std::string(least > digits.size() ? least - digits.size() : 0, '0') + digits;
}

}  // namespace

std::string Number(int64_t value, std::string_view code) {
  std::string digits = std::to_string(value);
  size_t first = value < 0 ? 1 : 0, group = 3;
  for (size_t end = digits.size(); end > first + group; group = code.starts_with("hi") ? 2 : 3) {
    end -= group;
    digits.insert(end, FormatOf(code).separator);
  }
  return digits;
}

std::string DateTime(Time::LocalTime time, std::string_view code) {
  const Format& format = FormatOf(code);
  std::string written;
  for (std::string_view rest = format.dateTime; !rest.empty();) {
    size_t same = std::min(rest.find_first_not_of(rest[0]), rest.size());
    switch (rest[0]) {
      case 'd': written += Digits(time.day, same); break;
      case 'M': written += Digits(time.month, same); break;
      case 'y': written += Digits(time.year, 4); break;
      case 'B': written += Digits(time.year + 543, 4); break;  // counted from the Buddha's death
      case 'H': written += Digits(time.hour, same); break;
      case 'h': written += Digits((time.hour + 11) % 12 + 1, same); break;
      case 'm': written += Digits(time.minute, same); break;
      case 't': written += time.hour < 12 ? format.morning : format.afternoon; break;
      default: written += rest.substr(0, same);
    }
    rest.remove_prefix(same);
  }
  return written;
}

}  // namespace engine::Localisation
