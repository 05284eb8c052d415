#pragma once
#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

struct Enumerator {
  long value;
  std::string_view name;
};

/// An enumeration of flags is one whose values can be joined with |.
template <class E>
concept Flags = std::is_enum_v<E> && requires(E e) {
  { e | e } -> std::same_as<E>;
};

namespace detail {

// The values that are asked for their names: small numbers, codes that count from 1000 or 2000, single bits.
constexpr int askedCount = 162 + 16 + 4 + 23;
constexpr long AskedValue(int i) {
  if (i < 162) return i - 2;
  if (i < 178) return 1000 + i - 162;
  if (i < 182) return 2000 + i - 178;
  return 256L << (i - 182);
}

// The compiler spells them out in the function's name: "[with auto ...values = {Side::Left, (Side)9, ...}; ...]".
// One function for all of them keeps compiling quick.
template <auto... values>
const char* Spell() {
  return __PRETTY_FUNCTION__;
}

std::vector<Enumerator> ReadEnumerators(std::string_view spelled, const long* values);
std::string FindName(const std::vector<Enumerator>& known, long value, bool isFlags);
std::optional<long> FindValue(const std::vector<Enumerator>& known, std::string_view name);

template <class E, int... i>
std::vector<Enumerator> FindEnumerators(std::integer_sequence<int, i...>) {
  static constexpr long values[] = {static_cast<long>(static_cast<E>(AskedValue(i)))...};
  return ReadEnumerators(Spell<static_cast<E>(AskedValue(i))...>(), values);
}

}  // namespace detail

/// All enumerators of an enumeration, by rising value.
template <class E>
const std::vector<Enumerator>& EnumeratorsOf() {
  static const auto all = detail::FindEnumerators<E>(std::make_integer_sequence<int, detail::askedCount>());
  return all;
}

/// The enumerator's own name, "First, Second" for joined flags, or its number where it has no name.
template <class E>
requires std::is_enum_v<E> std::string NameOf(E value) {
  return detail::FindName(EnumeratorsOf<E>(), static_cast<long>(value), Flags<E>);
}

template <class E>
std::optional<E> ValueOf(std::string_view name) {
  auto value = detail::FindValue(EnumeratorsOf<E>(), name);
  return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

}  // namespace engine
