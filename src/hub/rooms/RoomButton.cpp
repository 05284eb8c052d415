#include "hub/rooms/RoomButton.h"

#include "audio/AudioManager.h"
#include "heroine/Heroine.h"

void ButtonHold::Watch(BaseFloorButton& button) {
  button.SetOnPressedMethod({this, [this](BaseFloorButton& pressed) {
                               pressed.Press(true);
                               isPressedByHer = true;
                               pressedTime = GameTime::time;
                               AudioManager::PlayElevatorButtonPress();
                             }});
  button.SetOnExitMethod({this, [this](BaseFloorButton& left) {
                            if (std::exchange(isPressedByHer, false)) left.Unpress(false);
                            pressedTime.reset();
                            hasSheLeft = true;
                          }});
}

bool ButtonHold::HasBeenHeld(float seconds) {
  constexpr float standingStill = 0.2f;
  const Heroine* heroine = Heroine::Instance();
  if (!pressedTime || !heroine || GameTime::time - *pressedTime <= seconds) return false;
  if (std::abs(heroine->HorizontalVelocity()) >= standingStill) return false;
  pressedTime.reset();
  return true;
}
