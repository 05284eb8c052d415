#include "hub/slates/StorySlateSideArrow.h"

#include "kit/GameTime.h"

void StorySlateSideArrow::OnCreate() {
  animator = object().Get<engine::SpriteAnimator>("sprite");
  animator->Play("sideArrow_idle");
  LookToSide(looksRight);
  startLocalPosition = object().LocalPosition();
}

void StorySlateSideArrow::LookToSide(bool lookRight) {
  looksRight = lookRight;
  animator->ShownOn().flipX = !looksRight;
}

void StorySlateSideArrow::Appear() {
  reappearLookRight.reset();
  if (!std::exchange(isWanted, true)) animator->Play("sideArrow_idle");
}
void StorySlateSideArrow::Disappear() {
  reappearLookRight.reset();
  isWanted = false;
}
void StorySlateSideArrow::Reappear(bool lookRight) {
  reappearLookRight = lookRight;
  isWanted = false;
}
void StorySlateSideArrow::Press() { animator->Play(pressedClip); }
void StorySlateSideArrow::Depress() { animator->Play("sideArrow_unpressed"); }

bool StorySlateSideArrow::IsWorldPositionOver(Vector2 point) const {
  constexpr float reach = 2;  // units
  return IsAppeared() && glm::distance(Flat(animator->object().Position()), point) <= reach;
}

void StorySlateSideArrow::KeepInView(const Box& view) {
  constexpr float fromSide = 1, fromBelow = 1.5f;
  object().SetLocalPosition(startLocalPosition);
  Vector3 place = object().Position();
  place.x = Clamp(place.x, view.Min().x + fromSide, view.Max().x - fromSide);
  place.y = std::max(place.y, view.Min().y + fromBelow);
  object().SetPosition(place);
}

void StorySlateSideArrow::OnStep() {
  constexpr float fadeTime = 0.2f, swaySpeed = 2.3f, sway = 1.5f, furthest = 2;
  alpha = Clamp01(alpha + (isWanted ? 1 : -1) * GameTime::guiDeltaTime / fadeTime);
  if (alpha == 0 && reappearLookRight) {
    LookToSide(*reappearLookRight);
    Appear();
  }
  animator->ShownOn().color.a = alpha;
  float x = std::abs(std::sin(GameTime::guiTime * swaySpeed)) * sway - furthest;
  animator->object().SetLocalPosition({looksRight ? x : -x, 0, 0});
}
