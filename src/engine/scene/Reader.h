#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/maths/Maths.h"

namespace engine {

class Object;
class Value;
struct BoundCall;

/// One place in a content file, read value by value. What cannot be read is reported with file and place,
/// and leaves the value as it was.
class Reader {
 public:
  /// `json` is a value of the JSON library, which no header shows; `object` the one whose fields are read.
  Reader(const void* json, std::string place, Object* object = nullptr)
      : json(json), place(std::move(place)), object(object) {}

  bool IsNull() const;
  bool IsText() const;
  bool IsList() const;
  bool IsRecord() const;
  bool Has(std::string_view name) const;
  Reader operator[](std::string_view name) const;
  Reader operator[](size_t index) const;
  /// The same place, with the object whose fields are read from it.
  Reader For(Object& newObject) const { return {json, place, &newObject}; }
  size_t Size() const;
  std::vector<std::string> Names() const;  // members, in their order

  void Read(bool& value) const;
  void Read(int& value) const;
  void Read(float& value) const;
  void Read(std::string& value) const;
  void Read(Vector2& value) const;
  void Read(Vector3& value) const;
  void Read(Vector4& value) const;
  void Read(Box& value) const;        // [center, size]
  void Read(Rect& value) const;       // [min, size]
  void Read(Color& value) const;      // "#rrggbb", "#rrggbbaa"
  void Read(Curve& value) const;      // [[time, value], ...], or {"keys", "before", "after"}
  void Read(Value& value) const;      // what is passed to an operation; {"object": "../door"}
  void Read(BoundCall& value) const;  // {"target", "call", "with"}

  /// The object that a text names: "." for the one that is read, "child/below", "../sibling", "/root/below" from the
  /// top of the scene or template, or another template "_prefabs/...".
  Object* FindObject() const;

  void Report(std::string_view reason) const;
  const std::string& Place() const { return place; }

 private:
  bool Numbers(float* values, size_t count) const;

  const void* json;
  std::string place;  // "scenes/1-1.json: objects[3].components[0]"; that of a whole file ends with ": "
  Object* object;
};

}  // namespace engine
