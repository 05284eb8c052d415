#include "objects/BaseFloorButton.h"

#include "audio/AudioManager.h"
#include "kit/Haptics.h"
#include "pickups/TriggerPickup.h"

void BaseFloorButton::Describe(Fields& fields) {
  fields.Operation("Press", &BaseFloorButton::Press);
  fields.Operation("Unpress", &BaseFloorButton::Unpress);
}

void BaseFloorButton::OnCreate() {
  animator = &object().Require<SpriteAnimator>();
  sprite = object().Get<Sprite>();
  ShowUnpressed();
}

void BaseFloorButton::OnFirstRun() {
  triggerPickup = object().Get<TriggerPickup>();
  if (!triggerPickup) return;
  triggerPickup->SetOnPickedUpMethod({this, [this](BasePickup&, Side) { OnMainCharacterEnter(); }});
  if (AutoExitDetection()) triggerPickup->SetOnExitMethod({this, [this](BasePickup&, Side) { OnMainCharacterExit(); }});
}

// She steps on and off

void BaseFloorButton::SetOnPressedMethod(Method method) {
  ActiveOnly::Set(object(), onPressedMethod, std::move(method), "picked up method already set");
}

void BaseFloorButton::SetOnExitMethod(Method method) {
  ActiveOnly::Set(object(), onExitMethod, std::move(method), "exit method already set");
}

void BaseFloorButton::OnMainCharacterEnter() {
  hasMainCharacterEntered = true;
  if (!isPressed) onPressedMethod(*this);
}

void BaseFloorButton::OnMainCharacterExit() {
  hasMainCharacterEntered = false;
  if (isPressed) return onExitMethod(*this);
  if (triggerPickup) triggerPickup->Arm();  // its owner did not press it
}

bool BaseFloorButton::IsOverlappingMainCharacter() const {
  constexpr float margin = 0.3f;
  return triggerPickup && triggerPickup->IsOverlappingMainCharacter(margin);
}

Box BaseFloorButton::TriggerBounds() const {
  return triggerPickup ? triggerPickup->Bounds() : Box(object().Position(), {1, 1, Sprite::boundsDepth});
}

void BaseFloorButton::BeginAnew() {
  if (triggerPickup) triggerPickup->Arm();
  hasMainCharacterEntered = false;
}

// Its looks

void BaseFloorButton::Press(bool byMainCharacter) {
  if (!isPressed) ShowPressed(byMainCharacter);
}

void BaseFloorButton::Unpress(bool force) {
  if (isPressed || force) ShowUnpressed();
}

void BaseFloorButton::ShowPressed(bool byMainCharacter) {
  if (!animator) return;
  animator->PlayFrom(PressedClip());
  FxSprite::Spawn(object().Position(), DustClip(), true, 0);
  if (!isPressed && byMainCharacter && sprite && sprite->IsInsideVisibleArea()) {
    AudioManager::PlayFloorButtonDownAudioClip();
    Haptics::Vibrate(HapticsPattern::HeavyImpact);
  }
  isPressed = true;
  pressedByMainCharacter = byMainCharacter;
}

void BaseFloorButton::ShowUnpressed() {
  if (!animator) return;
  if (triggerPickup) triggerPickup->Arm();
  animator->PlayFrom(UnpressedClip());
  if (isPressed && pressedByMainCharacter && sprite && sprite->IsInsideVisibleArea()) {
    AudioManager::PlayFloorButtonUpAudioClip();
    Haptics::Vibrate(HapticsPattern::MediumImpact);
  }
  isPressed = pressedByMainCharacter = false;
}

void BaseFloorButton::PressUnpress() {
  if (!animator) return;
  animator->PlayFrom(PressedUnpressedClip());
  isPressed = pressedByMainCharacter = false;
}

void BaseFloorButton::Appear() {
  if (animator) animator->PlayFrom(AppearingClip());
}

void BaseFloorButton::Hide() {
  if (!animator || !sprite) return;
  sprite->isIgnored = true;
  sprite->SetHidden(true);
}

void BaseFloorButton::SetAlpha(float a) {
  if (animator) animator->ShownOn().color.a = a;
}
