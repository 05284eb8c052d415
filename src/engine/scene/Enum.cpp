/*
 * Turns the compiler's spelling of a list of values into a table of names sorted by value, and
 * searches that table both ways.
 */
#include "engine/scene/Enum.h"

namespace engine::detail {

std::vector<Enumerator> ReadEnumerators(std::string_view spelled, const long* values) {
  std::vector<Enumerator> found;
  spelled.remove_prefix(spelled.find("values = ") + 10);
  for (int i = 0; i < askedCount; ++i) {
    std::string_view name = spelled.substr(0, spelled.find(", "));
    spelled.remove_prefix(std::min(name.size() + 2, spelled.size()));
    // "(Side)9" has a digit after its last parenthesis and is skipped; "(anonymous
    // namespace)::Side::Left" has a colon there and is kept.
    if (size_t cast = name.rfind(')'); cast != name.npos && name[cast + 1] != ':') continue;  // a mere number
    name.remove_prefix(name.rfind(':') + 1);
    name = name.substr(0, name.find_first_of("}>]"));
    // Different asked numbers can end as one value: with an unsigned byte as underlying type 256
    // becomes 0, whose name is already listed.
    if (!FindValue(found, name)) found.push_back({values[i], name});
  }
  std::sort(found.begin(), found.end(), [](const Enumerator& a, const Enumerator& b) { return a.value < b.value; });
  return found;
}

std::string FindName(const std::vector<Enumerator>& known, long value, bool isFlags) {
  for (const Enumerator& one : known)
    if (one.value == value) return std::string(one.name);
  std::string names;
  long left = value;
  for (const Enumerator& flag : known)
    if (isFlags && flag.value && (left & flag.value) == flag.value) {
      names.append(names.empty() ? "" : ", ").append(flag.name);
      left &= ~flag.value;
    }
  // With flags 1 and 2 known, 3 gives both names, but 5 leaves 4 over and comes out as "5".
  return left || names.empty() ? std::to_string(value) : names;
}

std::optional<long> FindValue(const std::vector<Enumerator>& known, std::string_view name) {
  for (const Enumerator& one : known)
    if (one.name == name) return one.value;
  return {};
}

}  // namespace engine::detail
