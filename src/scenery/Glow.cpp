#include "scenery/Glow.h"

#include "scenery/Lighting.h"

void Glow::Find(const Component& glowing) {
  picture = glowing.object().Get<engine::Sprite>("overlaySprite");
  if (picture) authored = picture->color.a;
  light = picture ? picture->object().Get<engine::Sprite>("light") : nullptr;
  if (light) authoredLight = light->color.a;
  if (!Lighting::IsOn()) SwitchOff();
}

void Glow::SwitchOff() {
  if (picture) picture->object().SetActive(false);
  picture = light = nullptr;
}

void Glow::Show(float strength) {
  if (picture) picture->color.a = authored * strength;
  if (light) light->color.a = authoredLight * strength;
}
