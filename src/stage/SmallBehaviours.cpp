#include "stage/SmallBehaviours.h"

#include "engine/graphics/ParticleSystem.h"
#include "engine/maths/Random.h"
#include "kit/MiscMethods.h"

void AttachToParentByName::OnFirstRun() {
  if (Object* target = MiscMethods::FindTheOnly(targetName)) object().SetParent(target);
}

void ParticleSystemSetParticles::Shimmer(engine::ParticleSystem& system) {
  static std::vector<engine::Particle> particles;
  particles.resize(static_cast<size_t>(system.Count()));
  system.Read(particles);
  for (engine::Particle& particle : particles) particle.startColor.a = Random::Value() > 0.5f ? 255 : 0;
  system.Write(particles);
}
