#include "scenery/Glow.h"

#include "scenery/Lighting.h"

void Glow::Find(const Component& glowing) {
  picture = glowing.object().Get<engine::Sprite>("overlaySprite");
  if (picture) authored = picture->color.a;
  if (!Lighting::IsOn()) SwitchOff();
}

void Glow::SwitchOff() {
  if (picture) picture->object().SetActive(false);
  picture = nullptr;
}

void Glow::Show(float strength) {
  if (picture) picture->color.a = authored * strength;
}
