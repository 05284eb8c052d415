#include "engine/java/JavaObject.h"

#include <map>
#include <mutex>
#include <stdexcept>

// The desktop's implementation, in which every object is written in C++. On a phone the same header needs another one,
// on top of Java's virtual machine, to which each thread is attached before its first call.

namespace engine {

struct JavaObject::Body {
  std::string name;  // of its class or interface
  std::map<std::string, JavaProxy::Method, std::less<>> methods;
  std::map<std::string, JavaValue, std::less<>> fields;
};

namespace {

constexpr std::string_view playerClass = "engine.Player";

struct Classes {
  std::mutex mutex;
  std::map<std::string, std::function<JavaObject()>, std::less<>> makers;
};

JavaObject NewDesktopPlayer() {
  JavaProxy activity("android.app.Activity");
  activity.On("getApplicationContext", [](const JavaValues&) { return JavaProxy("android.content.Context"); });
  activity.On("getSystemService", [](const JavaValues&) { return JavaObject(); });  // it has none
  return JavaProxy(playerClass).Has("currentActivity", activity);
}

Classes& Get() {
  static auto* classes = [] {
    auto* made = new Classes;  // threads may ask until the very end
    made->makers.emplace(playerClass, NewDesktopPlayer);
    return made;
  }();
  return *classes;
}

template <class Map>
auto& Find(const Map& map, std::string_view name, const std::string& owner) {
  auto found = map.find(name);
  if (found == map.end()) throw std::runtime_error("Java: " + owner + " has no " + std::string(name));
  return found->second;
}

}  // namespace

JavaObject JavaObject::New(std::string_view className) {
  std::function<JavaObject()> make;
  {
    std::lock_guard lock(Get().mutex);
    make = Find(Get().makers, className, "this device");
  }
  return make();
}

JavaObject JavaObject::Class(std::string_view className) { return New(className); }

JavaObject JavaObject::Activity() { return Class(playerClass).Field<JavaObject>("currentActivity"); }

JavaValue JavaObject::Invoke(std::string_view method, const JavaValues& arguments) const {
  if (!body) throw std::runtime_error("Java: " + std::string(method) + " was called on nothing");
  return Find(body->methods, method, body->name)(arguments);
}

JavaValue JavaObject::Read(std::string_view field) const {
  if (!body) throw std::runtime_error("Java: " + std::string(field) + " was read from nothing");
  return Find(body->fields, field, body->name);
}

std::string JavaObject::ToText() const {
  return body && body->methods.contains("toString") ? Call<std::string>("toString") : body ? body->name : "null";
}

JavaProxy::JavaProxy(std::string_view interfaceName) {
  body = std::make_shared<Body>();
  body->name = interfaceName;
}

JavaProxy& JavaProxy::Add(std::string_view method, Method function) {
  body->methods.insert_or_assign(std::string(method), std::move(function));
  return *this;
}

JavaProxy& JavaProxy::Add(std::string_view field, JavaValue value) {
  body->fields.insert_or_assign(std::string(field), std::move(value));
  return *this;
}

std::function<JavaObject()> RegisterJavaClass(std::string_view className, std::function<JavaObject()> make) {
  std::lock_guard lock(Get().mutex);
  return std::exchange(Get().makers[std::string(className)], std::move(make));
}

JavaObject NewJavaList(JavaValues elements) {
  auto shared = std::make_shared<const JavaValues>(std::move(elements));
  JavaProxy list("java.util.List");
  list.On("size", [shared](const JavaValues&) { return static_cast<int32_t>(shared->size()); });
  list.On("get", [shared](const JavaValues& arguments) { return shared->at(FromJava<int32_t>(arguments.at(0))); });
  return list;
}

void detail::ThrowOtherType() { throw std::runtime_error("Java gave a value of another type"); }

}  // namespace engine
