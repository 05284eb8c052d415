#include "engine/scene/Component.h"

#include <cxxabi.h>

#include <cstdlib>
#include <deque>

#include "engine/scene/Fields.h"
#include "engine/scene/Living.h"

namespace engine {

void Component::SetEnabled(bool newEnabled) {
  enabled = newEnabled;
  Living::Settle(*this);
}

bool Component::IsActiveAndEnabled() const { return enabled && holder->IsActive(); }
void Component::Remove() { Living::Remove(*this); }

RoutineHandle Component::StartRoutine(Routine routine) { return Routines::Start(*this, std::move(routine)); }
void Component::StopRoutine(const RoutineHandle& routine) { Routines::Stop(routine); }
void Component::StopRoutines() { Routines::StopAll(*this); }
void Component::CallAfter(float seconds, std::function<void()> call) {
  Routines::CallAfter(*this, seconds, std::move(call));
}
void Component::CancelCalls() { Routines::CancelCalls(*this); }

namespace {

std::deque<ComponentClass>& Classes() {
  static auto* classes = new std::deque<ComponentClass>;
  return *classes;
}

std::string ReadableName(const std::type_info& type) {
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  std::string name = text;
  std::free(text);
  return name.starts_with("engine::") ? name.substr(8) : name;
}

}  // namespace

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

void Fields::Read(const Reader& reader, void* target) const {
  if (!reader.IsList()) {
    for (const std::string& name : reader.Names()) ReadMember(name, reader[name], target);
  } else if (reader.Size() != all.size()) {
    reader.Report("must have " + std::to_string(all.size()) + " values");
  } else {
    for (size_t i = 0; i < all.size(); ++i) all[i].type->read(reader[i], static_cast<char*>(target) + all[i].offset);
  }
}

void Fields::ReadMember(std::string_view name, const Reader& value, void* target) const {
  auto field = std::find_if(all.begin(), all.end(), [&](const Field& known) { return known.name == name; });
  if (field == all.end())
    value.Report("there is no such field");
  else
    field->type->read(value, static_cast<char*>(target) + field->offset);
}

void Fields::Copy(void* to, const void* from) const {
  for (const Field& field : all)
    field.type->assign(static_cast<char*>(to) + field.offset, static_cast<const char*>(from) + field.offset);
}

void Fields::Retarget(void* target) const {
  for (const Field& field : all)
    if (field.type->retarget) field.type->retarget(static_cast<char*>(target) + field.offset);
}

void Fields::Call(std::string_view operation, Component& component, std::span<const Value> arguments) const {
  auto found = operations.find(operation);
  if (found != operations.end() && !found->second(&component, arguments))
    throw std::runtime_error(std::string(operation) + " needs other arguments");
}

}  // namespace engine
