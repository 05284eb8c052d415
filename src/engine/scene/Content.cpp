#include "engine/scene/Content.h"

#include "engine/files/Files.h"
#include "engine/files/Json.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Living.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"

namespace engine {

namespace {

std::vector<std::string> templatesInWork;  // those that are read at this moment, each for the one before it

template <class T>
T ReadAs(const Reader& reader, T value) {
  reader.Read(value);
  return value;
}

std::string TextOf(const Reader& reader) { return reader.IsText() ? ReadAs(reader, std::string()) : ""; }

/// Makes the objects of one file first, then reads their fields, so that references find what stands further down.
class Builder {
 public:
  explicit Builder(bool isTemplate) : isTemplate(isTemplate) {}

  void BuildAll(const Reader& list, Object& parent) {
    if (!list.IsList()) return list.Report("must be a list of objects");
    for (size_t i = 0; i < list.Size(); ++i)
      if (Object* object = Begin(list[i], parent)) Fill(list[i], *object);
  }

  /// A new object, or the copy of the template that is named; none if that fails.
  Object* Begin(const Reader& authored, Object& parent) {
    if (!authored.IsRecord()) return authored.Report("must be an object"), nullptr;
    if (!authored.Has("template")) return World::NewBelow(parent, "");
    std::string path = TextOf(authored["template"]);
    if (std::find(templatesInWork.begin(), templatesInWork.end(), path) != templatesInWork.end())
      return authored.Report("the template \"" + path + "\" cannot contain itself"), nullptr;
    const Object* original = Content::FindTemplate(path);
    if (!original) return authored.Report("there is no template \"" + path + "\""), nullptr;
    return Copying::Copy(*original, parent);
  }

  void Fill(const Reader& authored, Object& object) {
    for (const std::string& key : authored.Names()) {
      Reader value = authored[key];
      if (key == "template" || key == "children" || key == "note") continue;
      if (key == "name")
        value.Read(object.name);
      else if (key == "tag")
        object.tag = Tag(ReadAs(value, object.tag.Name()));
      else if (key == "layer")
        value.Read(object.layer);
      else if (key == "active")
        object.SetActive(ReadAs(value, object.IsSelfActive()));
      else if (key == "position")
        object.SetLocalPosition(ReadAs(value, object.LocalPosition()));
      else if (key == "angle")
        object.SetLocalAngle(ReadAs(value, object.LocalAngle()));
      else if (key == "scale")
        object.SetLocalScale(ReadAs(value, object.LocalScale()));
      else if (key == "components")
        AddComponents(value, object);
      else
        value.Report("there is no such field");
    }
    // Last, so that components are made parents first.
    if (authored.Has("children")) AddChildren(authored["children"], object);
  }

  void ReadFields() {
    for (auto& [component, authored] : components) {
      const Fields& fields = component->Class().FieldsFor(*component);
      for (const std::string& name : authored.Names())
        if (name != "type" && name != "enabled") fields.ReadMember(name, authored[name], component);
    }
  }

 private:
  // In the copy of a template, the first component of a class, or child of a name, means the one that is there already.
  void AddComponents(const Reader& list, Object& object) {
    if (!list.IsList()) return list.Report("must be a list of components");
    std::vector<Component*> fromTemplate = object.Components();
    for (size_t i = 0; i < list.Size(); ++i) {
      Reader authored = list[i].For(object);
      std::string type = TextOf(authored.IsText() ? authored : authored["type"]);
      const ComponentClass* kind = ComponentClass::Find(type);
      if (!kind) {
        if (isTemplate)
          Templates::NoteMissingComponent(type, authored.Place());
        else
          authored.Report("there is no component \"" + type + "\"");
        continue;
      }
      auto known = std::find_if(fromTemplate.begin(), fromTemplate.end(),
                                [&](Component* component) { return component && &component->Class() == kind; });
      Component* component =
          known != fromTemplate.end() ? std::exchange(*known, nullptr) : &Content::MakeComponent(object, *kind);
      if (!authored.IsRecord()) continue;
      if (authored.Has("enabled")) component->SetEnabled(ReadAs(authored["enabled"], component->IsEnabled()));
      components.push_back({component, authored});
    }
  }

  void AddChildren(const Reader& list, Object& object) {
    if (!list.IsList()) return list.Report("must be a list of objects");
    std::vector<Object*> fromTemplate = object.Children();
    for (size_t i = 0; i < list.Size(); ++i) {
      std::string name = TextOf(list[i]["name"]);
      auto known = std::find_if(fromTemplate.begin(), fromTemplate.end(),
                                [&](Object* child) { return child && child->name == name; });
      bool isKnown = known != fromTemplate.end() && !list[i].Has("template");
      Object* child = isKnown ? std::exchange(*known, nullptr) : Begin(list[i], object);
      if (child) Fill(list[i], *child);
    }
  }

  bool isTemplate;
  std::vector<std::pair<Component*, Reader>> components;  // whose fields are still to be read
};

/// Puts the template into `result` before its fields are read, since these may refer to it.
void ReadTemplate(std::string_view path, Object*& result) {
  std::string file = Resources::FileOf(path, ".json");
  auto json = ReadJson(file);
  if (!json) return;
  templatesInWork.emplace_back(path);
  Builder builder(true);
  Reader authored(&*json, file + ": ");
  if ((result = builder.Begin(authored, World::Templates()))) {
    result->name = path.substr(path.rfind('/') + 1);
    builder.Fill(authored, *result);
    builder.ReadFields();
  }
  templatesInWork.pop_back();
}

}  // namespace

bool Content::ReadScene(std::string_view name, Object& root) {
  std::string file = "scenes/" + std::string(name) + ".json";
  auto json = ReadJson(file);
  if (!json) return false;
  Reader authored(&*json, file + ": ");
  if (!authored.Has("objects")) return authored.Report("has no \"objects\""), false;
  Builder builder(false);
  builder.BuildAll(authored["objects"], root);
  builder.ReadFields();
  return true;
}

Object* Content::FindTemplate(std::string_view path) {
  static auto* known = new std::map<std::string, Object*, std::less<>>;
  if (path.empty()) return nullptr;
  if (auto found = known->find(path); found != known->end()) return found->second;
  Object*& result = (*known)[std::string(path)];
  if (Files::FindContent(Resources::FileOf(path, ".json"))) ReadTemplate(path, result);
  return result;
}

Component& Content::MakeComponent(Object& object, const ComponentClass& kind) { return object.MakeComponent(kind); }

Object* Content::Find(std::string_view path, Object& from) {
  if (path == ".") return &from;
  if (!path.starts_with('/')) return from.At(path);
  Object* top = &from;
  while (top->parent && top->parent != &World::Templates()) top = top->parent;
  return top->At(path.substr(1));
}

}  // namespace engine
