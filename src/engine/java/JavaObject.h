#pragma once
#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

class JavaObject;

/// A value that passes between the game and Java. An empty object is Java's null, of whatever type.
using JavaValue = std::variant<JavaObject, bool, int32_t, int64_t, std::string, std::vector<std::string>,
                               std::vector<int32_t>, std::vector<int64_t>>;
using JavaValues = std::vector<JavaValue>;

/// An object of the phone's Java, usable from any thread. A desktop has no Java: there C++ stands behind it (see
/// `RegisterJavaClass`). Errors in a call are thrown to the caller.
///
///   auto vibrator = JavaObject::Activity().Call<JavaObject>("getSystemService", "vibrator");
///   if (vibrator) vibrator.Call("vibrate", int64_t{40});
class JavaObject {
 public:
  static JavaObject New(std::string_view className);
  static JavaObject Class(std::string_view className);  // for what is static
  /// The game's window, as Java sees it. The phone may replace it, so don't keep it.
  static JavaObject Activity();

  JavaObject() = default;  // none
  explicit operator bool() const { return body != nullptr; }

  /// Arguments and results are the types of `JavaValue`, and optional texts.
  template <class Result = void, class... Arguments>
  Result Call(std::string_view method, const Arguments&... arguments) const;
  template <class Result>
  Result Field(std::string_view name) const;
  std::string ToText() const;

 protected:
  struct Body;
  std::shared_ptr<Body> body;

 private:
  JavaValue Invoke(std::string_view method, const JavaValues& arguments) const;
  JavaValue Read(std::string_view field) const;
};

namespace detail {

[[noreturn]] void ThrowOtherType();

template <class T>
JavaValue ToJava(const T& value) {
  if constexpr (std::is_enum_v<T>)
    return static_cast<int32_t>(value);
  else if constexpr (std::derived_from<T, JavaObject>)
    return static_cast<const JavaObject&>(value);
  else if constexpr (std::same_as<T, std::optional<std::string>>)
    return value ? JavaValue(*value) : JavaObject();
  else
    return value;
}

}  // namespace detail

/// C++ that Java can call, by the names of its methods and from any thread. Add its methods and fields before handing
/// it over. It can be called until its last holder lets go of it.
///
///   JavaProxy listener("android.view.View$OnClickListener");
///   listener.On("onClick", [](const JavaValues& arguments) { ... });
class JavaProxy : public JavaObject {
 public:
  using Method = std::function<JavaValue(const JavaValues& arguments)>;

  explicit JavaProxy(std::string_view interfaceName);
  template <class Function>
  JavaProxy& On(std::string_view method, Function function) {
    if constexpr (std::is_void_v<std::invoke_result_t<Function, const JavaValues&>>)
      return Add(method, [function](const JavaValues& arguments) { return function(arguments), JavaObject(); });
    else
      return Add(method, [function](const JavaValues& arguments) { return detail::ToJava(function(arguments)); });
  }
  template <class T>
  JavaProxy& Has(std::string_view field, const T& value) {  // on a desktop
    return Add(field, detail::ToJava(value));
  }

 private:
  JavaProxy& Add(std::string_view method, Method function);
  JavaProxy& Add(std::string_view field, JavaValue value);
};

/// For the desktop and for tests: sets what `New` and `Class` return for that name. Returns the previous function.
std::function<JavaObject()> RegisterJavaClass(std::string_view className, std::function<JavaObject()> make);
/// A desktop's java.util.List.
JavaObject NewJavaList(JavaValues elements);

/// A value from Java as the expected type. Throws when it is of another one.
template <class T>
T FromJava(const JavaValue& value) {
  if constexpr (std::same_as<T, JavaValue>) {
    return value;
  } else if constexpr (std::is_enum_v<T>) {
    return static_cast<T>(FromJava<int32_t>(value));
  } else if constexpr (std::same_as<T, std::optional<std::string>>) {  // any object has a text
    if (auto* object = std::get_if<JavaObject>(&value)) return *object ? std::optional(object->ToText()) : std::nullopt;
    return FromJava<std::string>(value);
  } else {
    if (auto* same = std::get_if<T>(&value)) return *same;
    detail::ThrowOtherType();
  }
}

template <class Result, class... Arguments>
Result JavaObject::Call(std::string_view method, const Arguments&... arguments) const {
  JavaValue result = Invoke(method, {detail::ToJava(arguments)...});
  if constexpr (!std::is_void_v<Result>) return FromJava<Result>(result);
}

template <class Result>
Result JavaObject::Field(std::string_view name) const {
  return FromJava<Result>(Read(name));
}

}  // namespace engine
