#include "effects/SpriteTrail.h"

#include "engine/graphics/Graphics.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"

namespace {
constexpr int trailSpriteFramesVisible = 20;  // of a sixtieth of a second
constexpr float longAgo = -100;
constexpr float rounding = 0.0002f;  // so that whole frames always count
}  // namespace

void SpriteTrail::Describe(Fields& fields) {
  MEMBERS(fields, trailSpritePrefab, flicker, preloadCount);
  MEMBERS(fields, colorAStart, colorAEnd, colorBStart, colorBEnd);
  MEMBERS(fields, sortingOrderBelow);
}

void SpriteTrail::OnCreate() {
  original = &object().Require<engine::Sprite>();
  for (int i = 0; i < preloadCount; ++i) CreateTrailSprite();
  Clear();
  state = States::Dropping;
  lastTimeDroppedTrail = lastTimeStepSprite = lastTimeIncrementSkippingTrail = GameTime::time;
}

bool SpriteTrail::CheckInitialised() const {
  if (!original) Logging::LogError("Called before initialised");
  return original;
}

void SpriteTrail::Clear() {
  SwitchTo(States::NotDropping);
  iSkippingTrailSprite = 0;
  lastTimeStepSprite = lastTimeIncrementSkippingTrail = longAgo;
  for (TrailSprite& image : trailSprites) {
    image.framesLeft = 0;
    if (image.sprite) image.sprite->object().SetActive(false);
  }
}

void SpriteTrail::SwitchTo(States newState) {
  state = newState;
  spriteTrailStopDroppingTime = -1;
  lastTimeDroppedTrail = longAgo;
}

void SpriteTrail::StartDropping() {
  if (CheckInitialised() && state == States::NotDropping) SwitchTo(States::Dropping);
}

void SpriteTrail::StopDropping(float delay) {
  if (!CheckInitialised()) return;
  if (IsWaitingToStopDropping()) return Logging::LogError("already going to stop dropping");
  if (state == States::Disabled) return;
  if (delay == 0)
    state = States::NotDropping;
  else
    spriteTrailStopDroppingTime = GameTime::time + delay;
}

void SpriteTrail::Enable(bool startDropping) {
  if (!CheckInitialised()) return;
  if (state != States::Disabled) return Logging::LogError("already enabled");
  SwitchTo(startDropping ? States::Dropping : States::NotDropping);
}

void SpriteTrail::Disable() {
  if (!CheckInitialised()) return;
  if (state == States::Disabled) return Logging::LogError("already disabled");
  state = States::Disabled;
}

void SpriteTrail::OnMainCharacterTeleported(Vector2 offset) {
  for (TrailSprite& image : trailSprites) image.worldPosition += Vector3(offset, 0);
}

void SpriteTrail::CreateTrailSprite() {
  Object* made = Instantiate(trailSpritePrefab, {}, engine::unturned, &object());
  engine::Sprite* sprite = made ? made->GetBelow<engine::Sprite>() : nullptr;
  if (!sprite) return;
  sprite->material = original->material;
  sprite->sortingLayer = original->sortingLayer;
  trailSprites.insert(trailSprites.begin(), TrailSprite{sprite, 0, {}});
}

void SpriteTrail::OnLateStep() {
  if (!CheckInitialised()) return;
  if (IsWaitingToStopDropping() && spriteTrailStopDroppingTime <= GameTime::time) {
    state = States::NotDropping;
    spriteTrailStopDroppingTime = -1;
  }
  Age();
  if (trailSprites.empty() && state != States::Dropping) return;
  if (GameTime::time - lastTimeIncrementSkippingTrail > 1 / 60.0f) {
    SkipNext();
    lastTimeIncrementSkippingTrail = GameTime::time;
  }
  if (state == States::Dropping && GameTime::time - lastTimeDroppedTrail + rounding >= 1 / 12.0f) Drop();
  Show();
}

void SpriteTrail::Age() {
  int steps = static_cast<int>((GameTime::time - lastTimeStepSprite + rounding) * 60);
  if (steps <= 0) return;
  lastTimeStepSprite = GameTime::time;
  for (TrailSprite& image : trailSprites) {
    if (image.framesLeft < steps && image.sprite) image.sprite->object().SetActive(false);
    image.framesLeft = std::max(image.framesLeft - steps, 0);
  }
}

void SpriteTrail::SkipNext() {
  size_t next = iSkippingTrailSprite + 1;
  iSkippingTrailSprite = next < trailSprites.size() && trailSprites[next].framesLeft > 0 ? next : 0;
}

/// The first free after-image comes to the front, as a copy of what is shown now.
void SpriteTrail::Drop() {
  auto isFree = [](const TrailSprite& image) { return image.framesLeft == 0 && image.sprite; };
  if (std::none_of(trailSprites.begin(), trailSprites.end(), isFree)) CreateTrailSprite();
  auto unused = std::find_if(trailSprites.begin(), trailSprites.end(), isFree);
  if (unused == trailSprites.end()) return;
  std::rotate(trailSprites.begin(), unused, unused + 1);

  TrailSprite& newest = trailSprites.front();
  newest.framesLeft = trailSpriteFramesVisible;
  newest.worldPosition = original->object().Position();
  newest.sprite->Show(original->Collection(), original->Id());
  newest.sprite->flipX = original->flipX;
  newest.sprite->object().SetActive(true);
  lastTimeDroppedTrail = GameTime::time;

  int count = static_cast<int>(trailSprites.size());
  for (int i = 0; i < count; ++i)
    if (engine::Sprite* sprite = trailSprites[static_cast<size_t>(i)].sprite)
      sprite->order = original->order + (sortingOrderBelow ? -1 - i : count - i);
  SkipNext();
}

void SpriteTrail::Show() {
  static const int fill = engine::Graphics::ValueId("_Fill");
  bool isSkipping = flicker && !trailSprites.empty() && trailSprites[iSkippingTrailSprite].framesLeft > 0;
  for (size_t i = 0; i < trailSprites.size(); ++i) {
    TrailSprite& image = trailSprites[i];
    if (!image.sprite) continue;
    if (flicker && i == iSkippingTrailSprite)
      image.sprite->visible = false;
    else if (isSkipping)
      image.sprite->visible = true;

    float age = 1 - static_cast<float>(image.framesLeft - 1) / trailSpriteFramesVisible;
    Color color = i % 2 == 0 ? Lerp(colorAStart, colorAEnd, age) : Lerp(colorBStart, colorBEnd, age);
    engine::ShaderValues values;
    values.Set(fill, color);
    image.sprite->Apply(values);
    image.sprite->color = color;
    image.sprite->object().SetPosition(image.worldPosition);
  }
}
