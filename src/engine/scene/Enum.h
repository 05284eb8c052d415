#pragma once
#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {

namespace detail {

// The compiler spells the value out in the function's name: "[with auto value = Side::Left]" or "(Side)9".
template <auto value>
constexpr std::string_view EnumeratorName() {
  std::string_view text = __PRETTY_FUNCTION__;
  size_t start = text.find("value = ") + 8;
  text = text.substr(start, text.find_first_of(";]", start) - start);
  if (text.empty() || text.find('(') == 0 || text.find(')') != text.npos) return {};
  return text.substr(text.rfind(':') == text.npos ? 0 : text.rfind(':') + 1);
}

template <class E, long first, size_t... i>
constexpr auto Names(std::index_sequence<i...>) {
  return std::array{EnumeratorName<static_cast<E>(first + static_cast<long>(i))>()...};
}

}  // namespace detail

/// Enumerators from -2 to 159 are known by name.
template <class E>
struct EnumNames {
  static constexpr long first = -2;
  static constexpr auto names = detail::Names<E, first>(std::make_index_sequence<162>());
};

/// The enumerator's own name, or its number where it has none.
template <class E>
std::string NameOf(E value) {
  long number = static_cast<long>(value), index = number - EnumNames<E>::first;
  if (index >= 0 && index < static_cast<long>(EnumNames<E>::names.size()) && !EnumNames<E>::names[index].empty())
    return std::string(EnumNames<E>::names[index]);
  return std::to_string(number);
}

template <class E>
std::optional<E> ValueOf(std::string_view name) {
  for (size_t i = 0; i < EnumNames<E>::names.size(); ++i)
    if (!name.empty() && EnumNames<E>::names[i] == name)
      return static_cast<E>(EnumNames<E>::first + static_cast<long>(i));
  return {};
}

}  // namespace engine
