#include "pickups/PickupSecretParticles.h"

#include "audio/ProximityVolume.h"
#include "kit/Pooling.h"
#include "stage/SmallBehaviours.h"

PickupSecretParticles* PickupSecretParticles::Spawn(Vector3 position, float emissionShapeSizeScale,
                                                    float emissionRateScale) {
  Pooling* pools = Pooling::Instance();
  auto* cloud = pools ? pools->Spawn<PickupSecretParticles>(Pooling::Prefab::PickupSecretParticles, position) : nullptr;
  if (!cloud) return nullptr;
  cloud->particles->shapeScale = Vector3(emissionShapeSizeScale);
  cloud->particles->rate = cloud->startRate * emissionRateScale;
  return cloud;
}

void PickupSecretParticles::OnCreate() {
  particles = object().Get<engine::ParticleSystem>("particles");
  if (!particles) throw std::invalid_argument(object().name + " has no particles");
  startRate = particles->rate;
}

void PickupSecretParticles::OnSpawned() { particles->emitting = true; }

void PickupSecretParticles::OnLateStep() {
  ParticleSystemSetParticles::Shimmer(*particles);
  if (!particles->emitting && particles->Count() == 0) DespawnOrDestroy();
}

float PickupSecretParticles::FindVolume() const {
  constexpr float near = 1, far = 7.5f;
  return ProximityVolume(object().Position(), near, far);
}
