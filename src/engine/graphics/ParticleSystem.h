#pragma once
#include <span>

#include "engine/graphics/Renderer.h"

namespace engine {

struct Particle {
  Vector3 position, velocity;  // in the space of its system
  float life = 1;              // seconds left; below 0 it is gone
  float startLife = 1;
  float size = 0.05f;
  float chance = 0;  // 0 to 1, drawn once
  ByteColor startColor;
};

/// A range from which each particle draws its own value.
struct Between {
  float min = 0, max = 0;
  float At(float chance) const { return min + (max - min) * chance; }
  void Describe(Fields& fields);
};

/// A source of small pictures that fly, change and end.
class ParticleSystem : public Renderer {
 public:
  enum class Space { World, Own };  // particles stay behind, or move with the object

  // What comes out
  bool emitting = true;  // off, live particles finish
  float rate = 10;       // a second
  int burst = 0;         // at once, whenever it comes on
  int maxCount = 100;
  Vector3 shape;                    // size of the box that they come out of
  Vector3 shapeScale{1, 1, 1};      // factor for it
  Between life{1, 1};               // seconds
  Between direction{0, 360};        // degrees
  Between startSpeed;               // units a second
  Between startSize{0.05f, 0.05f};  // height of the picture
  Color startColor;

  // What becomes of it
  Space space = Space::World;
  float gravity = 0;                 // units a second, every second
  Between speedOverLife{1, 1};       // factor
  std::vector<Color> colorOverLife;  // factors, evenly spread over its life
  Curve sizeOverLife;                // factor over 0 to 1; without keys 1
  std::string clock;                 // of `Time::AddClock`; empty: scaled time

  void Describe(Fields& fields) override;

  int Count() const { return static_cast<int>(particles.size()); }
  void Clear() { particles.clear(); }
  /// Copies the live particles; returns how many fitted.
  int Read(std::span<Particle> copy) const;
  /// Makes exactly these the live ones.
  void Write(std::span<const Particle> given);
  Matrix SpaceToWorld() const;

  Box Bounds() const override;

 protected:
  void OnEnabled() override;
  void OnLateStep() override;
  void Draw(Painter& painter) const override;

 private:
  void Emit(int count);
  Color ColorOf(const Particle& particle) const;

  std::vector<Particle> particles;
  float due = 0;  // how much of the next particle is due, 0 to 1
};

}  // namespace engine
