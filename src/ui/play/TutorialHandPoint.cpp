#include "ui/play/TutorialHandPoint.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/GameTime.h"
#include "kit/MiscMethods.h"

TutorialHandPoint* TutorialHandPoint::GetInstance(int sortingOrder, bool useGuiTime, PointToOptions pointToOption) {
  if (!engine::Camera::Main()) return nullptr;
  if (!Instance()) Instantiate(engine::Templates::Find("_prefabs/tutorialHandPoint"), {});
  TutorialHandPoint* hand = Instance();
  hand->handSprite->order = sortingOrder;
  hand->useGuiTime = useGuiTime;
  hand->timeOffset = hand->timeExtraSpeed = 0;
  hand->AttachTo(pointToOption);
  hand->FadeIn();
  return hand;
}

/// The gear lies on the interface, in the same corner as the slates.
void TutorialHandPoint::AttachTo(PointToOptions option) {
  const Object& camera = engine::Camera::Main()->object();
  pointToOption = option;
  auto* corner = MiscMethods::FindCameraAnchorComponent(engine::Anchor::UpperRight, camera);
  bool isInCorner = option == PointToOptions::GearButton || option == PointToOptions::SlateButton;
  const char* name = option == PointToOptions::InvertButton ? "invertButton" : "skullButton";
  offset = option == PointToOptions::GearButton    ? Vector2(-0.8f, -0.9f)
           : option == PointToOptions::SlateButton ? Vector2(-1.75f, -0.5f)
                                                   : Vector2();
  Object* target = isInCorner ? (corner ? &corner->object() : nullptr) : engine::Scenes::Find(name);
  object().SetParent(target, engine::Keep::Local);
  object().SetLocalPosition({});
}

float TutorialHandPoint::Time() const { return (useGuiTime ? GameTime::guiTime : GameTime::time) + timeOffset; }

float TutorialHandPoint::FadeLocalTime() const {
  constexpr float fadeTime = 0.25f;
  return Clamp01((Time() - fadeTimeStart) / fadeTime);
}

void TutorialHandPoint::Fade(bool in) {
  isWanted = in;
  fadeTimeStart = Time();
}

void TutorialHandPoint::OnStep() {
  constexpr float diagonal = 0.8f;
  timeOffset += timeExtraSpeed * (useGuiTime ? GameTime::guiDeltaTime : GameTime::deltaTime);
  handSprite->object().SetLocalPosition(Vector3(offset + Vector2(diagonal * separation.At(Time())), 0));
  handSprite->color.a = isWanted ? FadeLocalTime() : 1 - FadeLocalTime();
}

void ShowHandMouse::OnLateStep() {
  using engine::Input::Button;
  const engine::Camera* camera = engine::Camera::Main();
  if (camera) object().SetPosition(camera->ToWorld(engine::Input::Pointer()));
  auto& hand = object().Require<SpriteAnimator>();
  if (engine::Input::WentDown(Button::Primary)) hand.PlayFrom("press");
  if (engine::Input::WentUp(Button::Primary)) hand.PlayFrom("unpress");
}
