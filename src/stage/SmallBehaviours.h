#pragma once
#include "collision/ZoneBehaviour.h"

namespace engine {
class ParticleSystem;
}

/// Destroys its object on creation: for notes and helpers in a scene that the game must not see.
class DestroyOnCreate : public Component {
 protected:
  void OnCreate() override { object().Destroy(); }
};

/// Makes its object a child of another one, which must be the only one of its name.
class AttachToParentByName : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, targetName); }

 protected:
  void OnFirstRun() override;

 private:
  std::string targetName;
};

/// Lets a scene bind calls to the trigger zone on the same object.
class TriggerToEngineEventHandler : public ZoneBehaviour {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, enteredEvent, exitedEvent); }

 protected:
  void OnEntered(Side side) override { enteredEvent(side); }
  void OnLeft(Side side) override { exitedEvent(side); }
  Arming ArmedFor() const override { return Arming::EachVisit; }

 private:
  Event<Side> enteredEvent, exitedEvent;
};

namespace ParticleSystemSetParticles {
/// Shows or hides each particle at random. Called every frame, this makes them twinkle.
void Shimmer(engine::ParticleSystem& particles);
}  // namespace ParticleSystemSetParticles
