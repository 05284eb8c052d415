#include "engine/scene/ComponentClass.h"

#include <cxxabi.h>

#include <cstdlib>
#include <deque>

#include "engine/scene/Fields.h"

namespace engine {

namespace {

std::deque<ComponentClass>& Classes() {
  static auto* classes = new std::deque<ComponentClass>;
  return *classes;
}

}  // namespace

std::string ReadableName(const std::type_info& type) {
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  std::string name = text;
  std::free(text);
  return name.starts_with("engine::") ? name.substr(8) : name;
}

ComponentClass& detail::AddClass(const std::type_info& type, std::unique_ptr<Component> (*make)()) {
  ComponentClass& added = Classes().emplace_back();
  added.name = ReadableName(type);
  added.type = &type;
  added.index = static_cast<int>(Classes().size()) - 1;
  added.make = make;
  return added;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
  for (const ComponentClass& known : Classes())
    if (known.isRegistered && known.name == name) return &known;
  return nullptr;
}

const Fields& ComponentClass::FieldsFor(Component& sample) const {
  if (!fields) {
    fields = std::make_unique<Fields>(&sample);
    sample.Describe(*fields);
  }
  return *fields;
}

}  // namespace engine
