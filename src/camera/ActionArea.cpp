#include "camera/ActionArea.h"

#include "collision/TileTrackPath.h"
#include "engine/graphics/Camera.h"
#include "engine/sprites/BoxCollider.h"
#include "heroine/Heroine.h"
#include "kit/ActiveOnly.h"
#include "kit/GameTime.h"
#include "kit/Logging.h"
#include "kit/Spawnable.h"

// Elements

void ActionAreaElement::Describe(Fields& fields) { MEMBERS(fields, bounds, padding, offset, stayInPlace); }

void ActionAreaElement::OnCreate() {
  startPosition = object().Position();
  if (bounds.extents == Vector3()) return RecalculateBounds();
  size = glm::abs(object().DirectionToWorld(bounds.Size() + Vector3(padding, 50)));
}

Vector3 ActionAreaElement::Center() const {
  Vector3 center = bounds.center + Vector3(offset, 0);
  return stayInPlace ? object().VectorToWorld(center) + startPosition
                     : object().ToWorld(center) + Vector3(extraOffset, 0);
}

Box ActionAreaElement::Bounds() const { return {Center(), size}; }

void ActionAreaElement::OverrideBounds(const Box& box) {
  padding = offset = extraOffset = {};
  bounds = {object().ToLocal(box.center), box.Size()};
  size = box.Size();
}

void ActionAreaElement::ReachDownTo(float height) {
  constexpr float width = 2;
  Vector3 place = object().Position();
  OverrideBounds({{place.x, (place.y + height) / 2, 0}, {width, place.y - height, 50}});
}

void ActionAreaElement::CenterBoundsToPosition(Vector2 point) {
  extraOffset = {};
  extraOffset = point - Flat(Bounds().center);
}

void ActionAreaElement::RecalculateBounds() {
  std::optional<Box> found;
  auto add = [&](const Box& box) {
    if (!found) found = box;
    found->Enclose(box);
  };
  for (auto* collider : object().AllBelow<engine::BoxCollider>(Inactive::Include)) add(collider->WorldBox());
  for (auto* renderer : object().AllBelow<engine::Renderer>(Inactive::Include))
    if (Box picture = renderer->Bounds(); picture.extents != Vector3()) add(picture);
  for (auto* rider : object().AllBelow<ITileTrackEdited>(Inactive::Include))
    if (TrackTile start = rider->TrackPath().Start(); start.Info())
      add(TileTrack::CalculateBounds(start, rider->TrackPath().displacement));
  if (!found) {
    Logging::LogError("couldn't calculate bounds returning default");
    found = Box(object().Position(), Vector3(1));
  } else {
    constexpr float margin = 0.8f;
    found->Expand({margin, margin, 0});
  }
  found->extents.z = 50;
  OverrideBounds(*found);
  isMeasured = true;
}

void ActionAreaElement::SetOnLeftActiveAreaMethod(Callback<void(ActionAreaElement&)> method) {
  ActiveOnly::Set(object(), onLeftActiveAreaMethod, std::move(method), "left active area method already set");
}

void ActionAreaElement::ClearOnLeftActiveAreaMethod() {
  ActiveOnly::Clear(object(), onLeftActiveAreaMethod, "left active area method already cleared");
}

void ActionAreaElement::OnEnteredActiveArea() { object().SetActive(true); }

void ActionAreaElement::OnLeftActiveArea() {
  onLeftActiveAreaMethod(*this);
  object().SetActive(false);
}

void ActionAreaElement::OnPlaceChunk(const ChunkPlacement& chunk) {
  if (!chunk.flip || isMeasured) return;  // what it measured was mirrored already
  bounds.center.x = -bounds.center.x;
  offset.x = -offset.x;
}

// The area

void ActionArea::OnCreate() {
  SetInstance(this);
  Reset();
}

void ActionArea::Reset() {
  elements.clear();
  for (ActionAreaElement* element : engine::Scenes::All<ActionAreaElement>()) {
    auto* pooled = element->object().Get<PoolMessageReceiver>();
    if (element->IsEnabled() && (!pooled || !pooled->IsManagedByPool())) elements.push_back(element);
  }
}

void ActionArea::OnLateStep() {
  constexpr size_t framesForAll = 8;
  if (const engine::Camera* camera = engine::Camera::Main())
    Examine({camera->object().Position(), Vector3(Heroine::ActionAreaDimensions(), 50)},
            static_cast<size_t>(GameTime::frameCount) % framesForAll, framesForAll);
}

void ActionArea::Refresh() {
  if (const engine::Camera* camera = engine::Camera::Main()) Refresh(Flat(camera->object().Position()));
}

void ActionArea::Refresh(Vector2 around) {
  Examine({Vector3(around, 0), Vector3(Heroine::ActionAreaDimensions(), 50)}, 0, 1);
}

void ActionArea::Examine(const Box& area, size_t first, size_t step) {
  if (first == 0) std::erase(elements, nullptr);
  for (size_t i = first; i < elements.size(); i += step) {
    Ref<ActionAreaElement> element = elements[i];
    if (!element) continue;
    bool isNear = element->Bounds().Overlaps(area);
    if (element->object().IsActive() && !isNear) {
      element->object().Send("OnElementLeftActiveArea");
      element->OnLeftActiveArea();
    } else if (!element->object().IsActive() && isNear) {
      element->OnEnteredActiveArea();
      element->object().Send("OnElementEnteredActiveArea");
    }
  }
}
