#pragma once
#include "engine/maths/Easings.h"
#include "engine/scene/Scene.h"

namespace engine {

/// A value at one moment. Numbers, vectors and colours are mixed; everything else changes in one go.
struct Sample {
  Vector4 numbers;
  std::shared_ptr<const void> other;
};
Sample Mix(const Sample& a, const Sample& b, float share);

/// The target of key frames: a field of a component, or a member of `Stance`.
struct Target {
  std::string object;               // its path from the animator
  const ComponentClass* component;  // none for the object itself
  Fields::Member member;

  bool Mixes() const { return !member.type->floats.empty(); }
  void* MakeRoom(Sample& sample) const;  // for a value of this kind
  bool operator==(const Target&) const = default;
};

/// The part of an object itself that key frames can change.
struct Stance {
  Vector3 position;
  float angle = 0;
  Vector3 scale{1, 1, 1};
  bool active = true;

  void Describe(Fields& fields);
};

/// The states of an `Animator`: what each changes over time, and what follows it. content/README.md tells how to write
/// one.
struct Controller {
  struct Key {
    float time = 0;
    Sample sample;
    Easing easing = Easing::SineEaseInOut;  // from the key before
  };

  struct Track {
    Target target;
    size_t index = 0;  // of the target, among all
    std::vector<Key> keys;

    Sample At(float seconds) const;
  };
  struct Tracks : std::vector<Track> {
    void Read(const Reader& reader);
  };

  struct Call {
    float time = 0;
    std::string object, operation;
    Value argument;
    std::string argumentObject;  // a path, in place of the argument

    void Read(const Reader& reader);
  };

  struct Numbers : std::map<std::string, float, std::less<>> {
    void Read(const Reader& reader);
  };

  struct Transition {
    std::string to;      // a state of the same layer
    std::string on;      // a trigger
    Numbers when;        // what parameters must be
    bool atEnd = false;  // the default when there is no other condition
    float time = 0;      // seconds that it takes to blend the values

    void Describe(Fields& fields);
  };

  struct Speed {
    float number = 1;
    std::string parameter;  // in place of the number

    void Read(const Reader& reader);
  };

  struct State {
    std::string name;
    float length = 0;  // seconds; at least until the last key and call
    bool loops = false;
    Speed speed;
    Tracks keys;
    std::vector<Call> calls;
    std::vector<Transition> next;

    void Describe(Fields& fields);
  };
  struct States : std::vector<State> {
    void Read(const Reader& reader);
  };

  struct Layer {
    std::string name = "Base Layer";
    float weight = 1;  // to begin with
    States states;     // the first is where it begins
    std::vector<Transition> always;

    void Describe(Fields& fields);
    /// By its own name, or with that of the layer: "Base Layer.open".
    const State* Find(std::string_view state) const;
  };

  std::string name;
  Numbers parameters;  // all of them, with their first values
  std::vector<Layer> layers;
  std::vector<Target> targets;

  void Describe(Fields& fields);
};

template <>
struct AssetLoader<Controller> {
  static std::shared_ptr<Controller> Load(std::string_view path);
};

}  // namespace engine
