#include "heroine/MainCharacterIcon.h"

#include "kit/GameTime.h"
#include "kit/Pooling.h"

namespace {

std::string ClipOf(Powerups powerup) {
  switch (powerup) {
    case Powerups::PearlMagnet: return "icon_magnet";
    case Powerups::BouncyBoots: return "icon_bootsBouncy";
    case Powerups::FloatyBoots: return "icon_bootsFloaty";
    default: return "";
  }
}

}  // namespace

void MainCharacterIcon::Show(Vector3 position, float extraShowTime, Powerups powerup) {
  Spawn(position, extraShowTime, ClipOf(powerup));
}
void MainCharacterIcon::Lose(Vector3 position, float extraShowTime, Powerups powerup) {
  Spawn(position, extraShowTime, ClipOf(powerup) + "Destroy");
}

void MainCharacterIcon::Spawn(Vector3 position, float extraShowTime, const std::string& clip) {
  Pooling* pooling = Pooling::Instance();
  auto* icon = pooling ? pooling->Spawn<MainCharacterIcon>(Pooling::Prefab::MainCharacterIcon, position) : nullptr;
  if (!icon) return;
  icon->startPosition = position;
  icon->extraShowTime = extraShowTime;
  icon->startTime = GameTime::time;
  icon->animator->PlayFrom(icon->animator->Find(clip));
}

void MainCharacterIcon::OnCreate() {
  animator = object().GetBelow<SpriteAnimator>();
  animator->ShownOn().color.a = 0;
}

void MainCharacterIcon::OnStep() {
  constexpr float riseTime = 1.2f, rise = 0.4f, fadeTime = 0.4f;
  float passed = GameTime::time - startTime, end = extraShowTime + riseTime;
  if (passed > end) return DespawnOrDestroy();
  object().SetPosition(startPosition + Vector3(0, moveUp.At(passed / riseTime) * rise, 0));
  animator->ShownOn().color.a = Clamp01(std::min(passed, end - passed) / fadeTime);
}
