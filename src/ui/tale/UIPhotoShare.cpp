#include "ui/tale/UIPhotoShare.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "engine/graphics/Drawing.h"
#include "engine/interface/Image.h"
#include "engine/text/Text.h"
#include "kit/Logging.h"
#include "services/AnalyticsManager.h"
#include "services/GamePlayerPrefs.h"
#include "services/PictureSharing.h"
#include "ui/UILabel.h"
#include "ui/pages/UIScreenRoot.h"

namespace VexaUI {

using engine::Easing, engine::Sequence;
namespace Tweens = engine::Tweens;

static engine::Tween MoveTo(engine::Element& element, Vector2 place, float seconds) {
  return Tweens::To(element.object(), element.anchoredPosition, place, seconds);
}

void UIPhotoShare::Describe(Fields& fields) {
  MEMBERS(fields, cameraScreen, shareScreen, flash, overlay, vignette, photo, picture);
  MEMBERS(fields, shareModal, title, waterPhoto, skyPhoto, largest);
  fields.Operation("CameraClick", &UIPhotoShare::CameraClick);
  fields.Operation("OnShareClick", &UIPhotoShare::OnShareClick);
  fields.Operation("OnCancelClick", &UIPhotoShare::OnCancelClick);
}

UIPhotoShare* UIPhotoShare::Instance() { return UIScreenRoot::Only<UIPhotoShare>("photoShare"); }

void UIPhotoShare::OnCreate() {
  photoOriginalPosition = photo->anchoredPosition;
  photoOriginalRotation = photo->object().LocalAngle();
  shareModalOriginalPosition = shareModal->anchoredPosition;
  Reset();
}

void UIPhotoShare::ShowStagePhoto(const OnDone& onDone) {
  using enum CleanLevelLoader::StageNames;
  UIPhotoShare* instance = Instance();
  if (!instance || instance->invokedOnce) return onDone();
  CleanLevelLoader::StageNames stage = CleanLevelLoader::CurrentStageName();
  if (stage != S1_3 && stage != S1_6) {
    Logging::LogError("No photo for stage " + engine::NameOf(stage) + ".");
    return onDone();
  }
  instance->isScreenshot = false;
  instance->Open(onDone);
  instance->SetPhoto(stage == S1_6 ? instance->skyPhoto : instance->waterPhoto);
  instance->title->Show(stage == S1_6 ? "stage/1-6" : "stage/1-3", true);
}

void UIPhotoShare::ShowScreenshot(const OnDone& onDone) {
  UIPhotoShare* instance = Instance();
  if (!instance) return onDone();
  instance->isScreenshot = true;
  instance->Open(onDone);
  instance->title->Show("", false);
}

/// May be called while the previous photo is still going away.
void UIPhotoShare::Open(const OnDone& onDone) {
  constexpr float fadeTime = 0.35f;
  Reset();
  callback = onDone;
  invokedOnce = true;
  screen.Take(TakenScreen::Gear | TakenScreen::Counters | TakenScreen::Steering);
  cameraScreen->object().SetActive(true);
  cameraScreen->interactable = true;
  cameraScreen->alpha = 0;
  motion = Sequence();
  motion.Append(Tweens::Fade(*cameraScreen, 1, fadeTime).Ease(Easing::CubicEaseIn));
  AudioPlayer::uiPhotoShareAppear.Play();
}

void UIPhotoShare::CameraClick() {
  if (!cameraScreen->interactable) return;
  cameraScreen->interactable = false;
  cameraScreen->object().SetActive(false);
  AudioManager::PlayMermaidCameraClick();
  isScreenshot ? void(StartRoutine(Capture())) : Flash();
}

Routine UIPhotoShare::Capture() {
  co_yield engine::EndOfFrame();
  SetPhoto(std::make_shared<engine::Texture>("photo", engine::Drawing::Shown()));
  Flash();
}

/// Makes the photo as large as there is room; a painted one in whole pixels.
void UIPhotoShare::SetPhoto(std::shared_ptr<const engine::Texture> shown) {
  picture->texture = std::move(shown);
  Vector2 size = glm::max(picture->PictureSize(), Vector2(1));
  size *= std::min({1.0f, largest.x / size.x, largest.y / size.y});
  auto& element = picture->object().Require<engine::Element>();
  Vector2 frame = photo->Size() - element.Size();
  element.SetWidth(std::round(size.x));
  element.SetHeight(std::round(size.y));
  photo->SetWidth(std::round(size.x) + frame.x);
  photo->SetHeight(std::round(size.y) + frame.y);
}

void UIPhotoShare::Flash() {
  constexpr float rise = 0.07f, wait = 0.375f, fall = 1;
  flash->object().SetActive(true);
  flash->color.a = 0;
  motion = Sequence();
  motion.Append(Tweens::Fade(*flash, 1, rise));
  motion.Append(Tweens::Fade(*flash, 0, fall).Ease(Easing::CubicEaseIn).Delay(wait));
  motion.Call({this, &UIPhotoShare::DropPhoto});
}

void UIPhotoShare::DropPhoto() {
  constexpr Vector2 photoPlace(0, 30);
  constexpr float turnTime = 1.4f, dropTime = 1.5f, panelTime = 0.5f, panelHeight = 13;
  flash->object().SetActive(false);
  shareScreen->object().SetActive(true);
  shareScreen->alpha = 1;
  overlay->color.a = vignette->color.a = 0;
  awaitsAnswer = true;
  AudioPlayer::uiPhotoShareDrop.Play();
  motion = Sequence();
  motion.Append(MoveTo(*photo, photoPlace, dropTime).Ease(Easing::ExponentialEaseOut));
  motion.Insert(0, Tweens::Turn(photo->object(), 0, turnTime).Ease(Easing::CubicEaseInOut));
  motion.Insert(0.5f, Tweens::Fade(*vignette, 1, 0.5f));
  motion.Insert(0.5f, Tweens::Fade(*overlay, 0.45f, 0.5f));
  motion.Append(MoveTo(*shareModal, {0, panelHeight}, panelTime).Ease(Easing::QuarticEaseOut));
}

void UIPhotoShare::OnShareClick() {
  if (!awaitsAnswer) return;
  if (GamePlayerPrefs::IsKiosModeEnabled()) return Finish(false);  // another program would cover the exhibition
  auto& sharing = object().Require<SocialSharing>();
  sharing._image = picture->texture;
  isScreenshot ? ScreenshotSharing::ShareScreenshotTexture(*picture->texture) : sharing.Share();
  Finish(true);
}

void UIPhotoShare::Finish(bool shared) {
  if (!std::exchange(awaitsAnswer, false)) return;
  AnalyticsManager::PictureShared(CleanLevelLoader::CurrentStageName(), shared);
  std::exchange(callback, {})();
  if (!cameraScreen->interactable) GoAway();  // else it asked for the next picture
}

void UIPhotoShare::Close() {
  if (UIPhotoShare* instance = Instance(); instance && instance->screen.IsHolding()) instance->GoAway();
}

void UIPhotoShare::GoAway() {
  constexpr float time = 1;
  awaitsAnswer = cameraScreen->interactable = false;
  screen.GiveBack();
  motion = Sequence();
  motion.Append(MoveTo(*shareModal, shareModalOriginalPosition, time).Ease(Easing::QuarticEaseOut));
  motion.Insert(0, Tweens::Fade(*cameraScreen, 0, time).Ease(Easing::QuarticEaseOut));
  motion.Insert(0, Tweens::Fade(*shareScreen, 0, time).Ease(Easing::QuarticEaseOut));
  motion.Call({this, &UIPhotoShare::Reset});
}

void UIPhotoShare::Reset() {
  motion.Stop();
  for (Object& part : {std::ref(cameraScreen->object()), std::ref(shareScreen->object()), std::ref(flash->object())})
    part.SetActive(false);
  photo->anchoredPosition = photoOriginalPosition;
  photo->object().SetLocalAngle(photoOriginalRotation);
  shareModal->anchoredPosition = shareModalOriginalPosition;
}

}  // namespace VexaUI
