#include "ui/pages/UISelectableHandler.h"

#include "audio/AudioPlayer.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/interface/ScrollView.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Toggle.h"

namespace VexaUI {

void UISelectableHandler::Describe(Fields& fields) {
  MEMBERS(fields, playSoundsFromAnimEvents, isNavigationSwitch, incrementValueTick);
  MEMBERS(fields, onPressedHapticsPattern, onValueChangedHapticsPattern, onReleasedHapticsPattern);
}

void UISelectableHandler::OnFirstRun() {
  if (auto* list = object().Get<engine::ScrollView>()) {
    lastValueChanged = list->Position();
    list->onChanged.Add({this, [this, list](Vector2 position) {
                           float place = Clamp01(position.y);
                           list->IsMoving() ? OnMoved(place) : void(lastValueChanged = place);
                         }});
  } else if (auto* toggle = object().Get<engine::Toggle>()) {
    toggle->onChanged.Add({this, &UISelectableHandler::OnSwitched});
  } else if (auto* slider = object().Get<engine::Slider>()) {
    lastValueChanged = slider->Value();
    slider->onChanged.Add({this, &UISelectableHandler::OnMoved});
  } else if (auto* control = object().Get<engine::Control>()) {
    control->onPressed.Add({this, &UISelectableHandler::OnPressed});
    control->onReleased.Add({this, &UISelectableHandler::OnReleased});
  }
}

void UISelectableHandler::OnEnabled() {
  if (auto* animator = object().Get<engine::Animator>()) animator->Set("IsTouchDevice", engine::Input::HasTouch());
}

void UISelectableHandler::OnPressed() {
  if (playSoundsFromAnimEvents) AudioPlayer::uiButtonPress.Play();
  Haptics::Vibrate(onPressedHapticsPattern);
}

void UISelectableHandler::OnReleased() {
  if (playSoundsFromAnimEvents) AudioPlayer::uiButtonUnpress.Play();
  Haptics::Vibrate(onReleasedHapticsPattern);
}

void UISelectableHandler::OnSwitched(bool newValue) {
  if (isNavigationSwitch && !newValue) return;
  isNavigationSwitch ? AudioPlayer::uiTabChange.Play() : AudioPlayer::uiButtonSwitch.Play();
  Haptics::Vibrate(onValueChangedHapticsPattern);
}

void UISelectableHandler::OnMoved(float newValue) {
  bool isEnd = object().Get<engine::Slider>() && (newValue == 0 || newValue == 1);
  if (!isEnd && std::abs(newValue - lastValueChanged) <= incrementValueTick) return;
  lastValueChanged = newValue;
  AudioPlayer::uiSliderIncrement.Play();
  Haptics::Vibrate(onValueChangedHapticsPattern);
}

}  // namespace VexaUI
