#include "pickups/StaticPickup.h"

#include "audio/AudioPlayer.h"

void StaticPickup::Disappear() {
  AnimatedPickup::Disappear();
  if (Sprite().IsInsideVisibleArea()) AudioPlayer::pickupDisappear.Play();
}
