#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Members.h"
#include "engine/scene/Enum.h"
#include "engine/time/Date.h"

namespace engine {

/// A JSON document that the game itself writes, and reads again perhaps years later. A record lists its members once,
/// in their order:
///
///   void Store(Document& document) { MEMBERS(document, bestPearls, bestTime); }
///
/// Members are truth values, numbers, texts, dates, enumerations (stored as numbers), records, and lists, maps,
/// optional and shared ones of these. A member that the text lacks, or that doesn't fit, keeps the value it had; what
/// the record doesn't know is skipped.
class Document {
 public:
  template <class T>
  Document& operator()(std::string_view name, T& member) {
    if (Document place = Member(name); place.json) place.Pass(member);
    return *this;
  }

  template <class T>
  static std::string Write(const T& value);
  /// None when the text is no such document.
  template <class T>
  static std::optional<T> Read(std::string_view text);
  /// Whether that member is a record with something in it.
  bool HasRecord(std::string_view name);
  /// Whether one document has members that another one lacks.
  static bool SaysMore(std::string_view text, std::string_view than);

 private:
  struct Root;

  Document(void* json, bool isReading) : json(json), isReading(isReading) {}

  // What stands at this place in the document. When writing, a list or record begins empty.
  Document Member(std::string_view name);
  bool IsRecord() const;
  bool OpenRecord();
  bool OpenList();
  std::vector<std::string> Names() const;
  size_t Size() const;
  Document Element(size_t index);
  bool IsNull() const;

  void Pass(bool& value);
  void Pass(int32_t& value);
  void Pass(int64_t& value);
  void Pass(float& value);
  void Pass(std::string& value);
  void Pass(Date& value);

  template <class T>
  void Pass(T& value) {
    if constexpr (std::is_enum_v<T>) {
      int32_t number = static_cast<int32_t>(value);
      Pass(number);
      value = static_cast<T>(number);
    } else if (OpenRecord()) {
      value.Store(*this);
    }
  }

  template <class T>
  void Pass(std::vector<T>& list) {
    if (!OpenList()) return;
    if (isReading) list = std::vector<T>(Size());
    for (size_t i = 0; i < list.size(); ++i) Element(i).Pass(list[i]);
  }

  template <class Key, class T>
  void Pass(std::map<Key, T>& map) {
    if (!OpenRecord()) return;
    if (isReading) {
      map.clear();
      for (const std::string& name : Names())
        if (auto key = ToKey<Key>(name)) Member(name).Pass(map[*key]);
    } else {
      for (auto& [key, value] : map) Member(ToName(key)).Pass(value);
    }
  }

  template <class T>
  void Pass(std::optional<T>& value) {
    if (isReading) value = IsNull() ? std::nullopt : std::optional<T>(std::in_place);
    if (value) Pass(*value);
  }

  template <class T>
  void Pass(std::shared_ptr<T>& value) {
    if (isReading) value = IsNull() ? nullptr : std::make_shared<T>();
    if (value) Pass(*value);
  }

  static const std::string& ToName(const std::string& key) { return key; }
  template <class E>
  requires std::is_enum_v<E>
  static std::string ToName(E key) { return NameOf(key); }

  template <class Key>
  static std::optional<Key> ToKey(const std::string& name) {
    if constexpr (std::is_enum_v<Key>) {
      if (auto named = ValueOf<Key>(name)) return named;
      auto number = ToNumber(name);
      return number ? std::optional(static_cast<Key>(*number)) : std::nullopt;
    } else {
      return name;
    }
  }
  static std::optional<int32_t> ToNumber(std::string_view text);

  void* json;  // none where the text has nothing
  bool isReading;
};

/// The whole of a document, as the JSON library sees it.
struct Document::Root {
  explicit Root(const std::string_view* text);  // none: a new one
  ~Root();
  std::string ToText() const;

  Document place;
};

template <class T>
std::string Document::Write(const T& value) {
  Root root(nullptr);
  root.place.Pass(const_cast<T&>(value));  // which is only read
  return root.ToText();
}

template <class T>
std::optional<T> Document::Read(std::string_view text) {
  Root root(&text);
  if (!root.place.IsRecord()) return {};
  std::optional<T> value(std::in_place);
  root.place.Pass(*value);
  return value;
}

}  // namespace engine
