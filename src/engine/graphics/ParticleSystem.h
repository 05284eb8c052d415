#pragma once
#include <span>

#include "engine/graphics/Renderer.h"

namespace engine {

struct Particle {
  Vector3 position, velocity;  // in the space of its system
  float life = 1;              // seconds left; below 0 it is gone
  float startLife = 1;
  float size = 0.05f;
  float angle = 0;
  ByteColor startColor;
};

/// From `min` to `max`, drawn anew for each particle.
struct Between {
  float min = 0, max = 0;
  void Describe(Fields& fields);
};

/// Throws out small pictures that fly, fade and end.
class ParticleSystem : public Renderer {
 public:
  enum class Space { World, Own };  // particles stay behind, or move with the object

  bool emitting = true;  // off, live particles finish
  float rate = 10;       // a second
  int burst = 0;         // at once whenever it comes on
  float duration = 0;    // seconds of emission; 0: endless
  int maxCount = 100;
  Vector3 shape{0, 0, 0};       // size of the box that they come out of
  Vector3 shapeScale{1, 1, 1};  // factor for it
  Between life{1, 1};           // seconds
  Between startSpeed;           // units a second
  Between startSize{0.05f, 0.05f};
  Between direction{0, 360};    // degrees
  Between speedOverLife{1, 1};  // factor
  float gravity = 0;            // units a second, each second, downwards
  Color startColor;
  std::vector<Color> colorOverLife;  // multiplied with it, evenly spread; empty: white
  Curve sizeOverLife;                // factor; without keys 1
  Space space = Space::World;
  std::string clock;  // of `Time::AddClock`; empty: scaled time

  void Describe(Fields& fields) override;

  int Count() const { return static_cast<int>(particles.size()); }
  void Clear() { particles.clear(); }
  /// Copies the live particles; returns how many fitted.
  int Read(std::span<Particle> copy) const;
  /// Makes these the live ones, and no others.
  void Write(std::span<const Particle> given);
  Matrix SpaceToWorld() const;

  Box Bounds() const override;

 protected:
  void OnEnabled() override;
  void OnLateStep() override;
  void Draw(Painter& painter) const override;

 private:
  std::vector<Particle> particles;
};

}  // namespace engine
