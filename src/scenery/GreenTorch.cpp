#include "scenery/GreenTorch.h"

#include "audio/ProximityVolume.h"
#include "camera/CameraFollow.h"
#include "engine/scene/Templates.h"
#include "heroine/Heroine.h"
#include "scenery/Lighting.h"

void GreenTorch::Describe(Fields& fields) {
  MEMBERS(fields, lightIntensity, lightIntensityScaleNoLighting);
  MEMBERS(fields, lightScale, lightColor, isBig);
  MEMBERS(fields, flickerLightingOn, flickerLightingOff);
}

void GreenTorch::OnFirstRun() {
  fireParticleSystem = object().GetBelow<engine::ParticleSystem>();
  if (fireParticleSystem) {
    fireParticleSystem->sortingLayer = engine::SortingLayer::Foreground;
    fireParticleSystem->order = 1;
  }
  AddLight();
}

void GreenTorch::AddLight() {
  bool isLit = Lighting::IsOn();
  const Object* prefab = engine::Templates::Find(isLit ? "_prefabs/_lighting/sharpFalloffLight32"
                                                       : "_prefabs/_lighting/sharpFalloffLightHighRes32");
  Object* light = Instantiate(prefab, object().Position(), engine::unturned, &object());
  if (!light) return;
  float unlitScale = std::max(2.0f, 0.6f * std::min(lightScale.x, lightScale.y));
  light->SetLocalScale(isLit ? Vector3(lightScale, 1) : Vector3(unlitScale, unlitScale, 1));
  std::vector<engine::Sprite*> sprites = light->AllBelow<engine::Sprite>();
  for (engine::Sprite* sprite : sprites) sprite->color = lightColor;
  flicker.Start(sprites);
}

void GreenTorch::OnStep() {
  if (Lighting::IsOn())
    flicker.Update(lightIntensity * 0.75f, 0.07f, flickerLightingOn);
  else
    flicker.Update(lightIntensity * 0.8f * lightIntensityScaleNoLighting, 0.1f, flickerLightingOff);
  if (fireParticleSystem) LeanFire();
}

// Young sparks stay put, older ones trail behind, and die sooner the faster the scene moves.
void GreenTorch::LeanFire() {
  const Heroine* heroine = Heroine::Instance();
  if (!heroine || heroine->IsWalkingForTime() || heroine->IsInsideBubble()) return;
  const CameraFollow* camera = CameraFollow::Instance();
  float displacement = heroine->LastRealHorizontalDisplacement() + (camera ? camera->LastHorizontalPushDelta() : 0);
  if (displacement == 0) return;

  static std::vector<engine::Particle> particles;
  particles.resize(static_cast<size_t>(fireParticleSystem->Count()));
  fireParticleSystem->Read(particles);
  for (engine::Particle& particle : particles) {
    float age = InverseLerp(0.2f, 0.7f, 1 - particle.life / particle.startLife);
    particle.position.x += displacement * 0.8f * age;
    particle.life -= std::abs(displacement) * 0.1f;
  }
  fireParticleSystem->Write(particles);
}

float GreenTorch::FindVolume(float innerDistance, float outerDistance) const {
  return ProximityVolume(object().Position(), innerDistance, outerDistance) * (isBig ? 1 : 0.55f);
}
