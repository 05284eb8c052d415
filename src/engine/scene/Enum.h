#pragma once
#include <algorithm>
#include <array>
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

template <class E>
struct Enumerator {
  E value;
  std::string_view name;
};

/// An enumeration of flags is one whose values can be joined with |.
template <class E>
concept Flags = std::is_enum_v<E> && requires(E e) { { e | e } -> std::same_as<E>; };

namespace detail {

// The values that are asked for their names: small numbers, codes that count from 1000 or 2000, single bits.
constexpr auto askedValues = [] {
  std::array<long, 162 + 16 + 4 + 23> values{};
  size_t count = 0;
  for (long value = -2; value < 160; ++value) values[count++] = value;
  for (long value = 1000; value < 1016; ++value) values[count++] = value;
  for (long value = 2000; value < 2004; ++value) values[count++] = value;
  for (int bit = 8; bit < 31; ++bit) values[count++] = 1L << bit;
  std::sort(values.begin(), values.end());
  return values;
}();

// The compiler spells the value out in the function's name: "[with auto value = Side::Left]" or "(Side)9".
template <auto value>
constexpr std::string_view EnumeratorName() {
  std::string_view text = __PRETTY_FUNCTION__;
  size_t start = text.find("value = ") + 8;
  text = text.substr(start, text.find_first_of(";]", start) - start);
  if (text.empty() || text.find('(') == 0 || text.find(')') != text.npos) return {};
  return text.substr(text.rfind(':') == text.npos ? 0 : text.rfind(':') + 1);
}

}  // namespace detail

/// What an enumeration declares, by rising value.
template <class E>
const std::vector<Enumerator<E>>& EnumeratorsOf() {
  static const std::vector<Enumerator<E>> all = []<size_t... i>(std::index_sequence<i...>) {
    std::vector<Enumerator<E>> found;
    auto add = [&](long asked, E value, std::string_view name) {
      if (!name.empty() && static_cast<long>(value) == asked) found.push_back({value, name});
    };
    (add(detail::askedValues[i], static_cast<E>(detail::askedValues[i]),
         detail::EnumeratorName<static_cast<E>(detail::askedValues[i])>()), ...);
    return found;
  }(std::make_index_sequence<detail::askedValues.size()>());
  return all;
}

/// The enumerator's own name, "First, Second" for joined flags, or its number where it has no name.
template <class E>
std::string NameOf(E value) {
  for (auto& [known, name] : EnumeratorsOf<E>())
    if (known == value) return std::string(name);
  auto left = static_cast<long>(value);
  if constexpr (Flags<E>) {
    std::string names;
    for (auto& [flag, name] : EnumeratorsOf<E>())
      if (long bits = static_cast<long>(flag); bits && (left & bits) == bits) {
        names.append(names.empty() ? "" : ", ").append(name);
        left &= ~bits;
      }
    if (!left) return names;
  }
  return std::to_string(static_cast<long>(value));
}

template <class E>
std::optional<E> ValueOf(std::string_view name) {
  for (auto& known : EnumeratorsOf<E>())
    if (known.name == name) return known.value;
  return {};
}

}  // namespace engine
