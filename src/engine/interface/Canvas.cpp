#include "engine/interface/Canvas.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawing.h"
#include "engine/graphics/Painter.h"
#include "engine/interface/LayoutGroup.h"

namespace engine {

namespace {

std::vector<Canvas*> canvases;  // that are on, also those that are parts of others

constexpr Rect everywhere{{-1e6f, -1e6f}, {2e6f, 2e6f}};

Rect Common(const Rect& a, const Rect& b) {
  Vector2 min = glm::max(a.min, b.min);
  return {min, glm::max(glm::min(a.Max(), b.Max()) - min, Vector2(0))};
}

bool IsOn(const Component& component) { return component.IsEnabled() && !component.IsDestroyed(); }

/// A part of a canvas that lies over the rest of it.
struct Raised {
  const Canvas* canvas;
  float alpha;
};
std::vector<Raised> raised;

/// Visits a canvas, then what is raised over it.
template <class Visit>
void ForLayers(const Canvas& canvas, Visit visit) {
  raised.assign(1, {&canvas, 1});
  for (size_t next = 0; next < raised.size(); ++next) {
    visit(Raised(raised[next]));
    std::stable_sort(raised.begin() + static_cast<long>(next) + 1, raised.end(),
                     [](const Raised& a, const Raised& b) { return a.canvas->order < b.canvas->order; });
  }
}

void Show(const Object& object, Painter& painter, Rect window, float alpha, const Canvas* start) {
  if (!object.IsActive()) return;
  const auto* canvas = object.Get<Canvas>();
  if (canvas && canvas != start) {
    if (!IsOn(*canvas) || !canvas->visible) return;
    if (canvas->order > 0) return raised.push_back({canvas, alpha});
  }
  if (auto* group = object.Get<CanvasGroup>(); group && IsOn(*group)) alpha *= group->alpha;
  if (alpha <= 0) return;
  if (auto* mask = object.Get<Mask>(); mask && IsOn(*mask)) window = Common(window, mask->Area());
  alpha == 1 && window == everywhere ? painter.ClearWindow() : painter.SetWindow(window, alpha);
  for (Component* component : object.Components())
    if (auto* renderer = detail::CastTo<Renderer>(component);
        renderer && renderer != canvas && IsOn(*renderer) && renderer->visible)
      Drawing::Draw(*renderer, painter);
  for (const Object* child : object.Children()) Show(*child, painter, window, alpha, start);
}

/// The elements that can be hit at a place, or anywhere, in the order in which they are drawn.
void Collect(std::vector<Element*>& found, const Object& object, const Vector3* place, const Canvas* start) {
  if (!object.IsActive()) return;
  if (auto* canvas = object.Get<Canvas>(); canvas && canvas != start) {
    if (!IsOn(*canvas) || !canvas->takesInput) return;
    if (canvas->order > 0) return raised.push_back({canvas, 1});
  }
  if (auto* element = object.Get<Element>(); element && element->isHit && IsOn(*element))
    if (!place || element->Area().Contains(element->FromWorld(*place))) found.push_back(element);
  auto* mask = object.Get<Mask>();
  if (place && mask && IsOn(*mask) && !mask->Area().Contains(Flat(*place))) return;
  for (const Object* child : object.Children()) Collect(found, *child, place, start);
}

void ArrangeBelow(const Object& object) {
  if (auto* group = object.Get<LayoutGroup>(); group && IsOn(*group)) group->SetCells();
  for (const Object* child : object.Children()) {
    if (!child->IsActive()) continue;
    if (auto* element = child->Get<Element>()) element->Place();
    ArrangeBelow(*child);
  }
}

}  // namespace

void Canvas::Describe(Fields& fields) {
  Renderer::Describe(fields);
  MEMBERS(fields, space, scale, takesInput);
}

void Canvas::OnCreate() {
  if (!object().Get<Element>()) object().Add<Element>();
}

void Canvas::OnEnabled() {
  Renderer::OnEnabled();
  canvases.push_back(this);
}

void Canvas::OnDisabled() {
  Renderer::OnDisabled();
  std::erase(canvases, this);
}

Canvas* Canvas::Of(const Object& object) {
  Canvas* outermost = nullptr;
  for (const Object* above = &object; above; above = above->Parent())
    if (auto* canvas = above->Get<Canvas>()) outermost = canvas;
  return outermost;
}

Camera* Canvas::SeenBy() const {
  auto* above = object().GetAbove<Camera>();
  return above ? above : Camera::Main();
}

Vector2 Canvas::ViewSize() const {
  if (space == Space::Screen) return glm::ceil(Vector2(Screen::Width(), Screen::Height()) / scale - 1e-3f);
  const Camera* camera = SeenBy();
  return camera ? glm::ceil(Flat(camera->View().Size()) / unitsPerPixel - 1e-3f) : Vector2();
}

float Canvas::ScreenPixels() const {
  if (space == Space::Screen) return scale;
  const Camera* camera = SeenBy();
  return camera ? static_cast<float>(Screen::Width()) * unitsPerPixel / camera->View().Size().x : 1;
}

Rect Canvas::Overlay() const {
  Vector2 corner = Flat(object().Position()) + object().Require<Element>().Area().min * unitsPerPixel;
  return {corner, Vector2(Screen::Width(), Screen::Height()) * unitsPerPixel / scale};
}

Vector3 Canvas::ToWorld(Vector2 pixels) const {
  if (space == Space::Screen) return Vector3(Overlay().min + pixels * unitsPerPixel / scale, 0);
  const Camera* camera = SeenBy();
  return camera ? camera->ToWorld(pixels) : Vector3();
}

Box Canvas::Bounds() const {
  Rect area = object().Require<Element>().Area();
  return object().ToWorld(Box(Vector3(area.Center() * unitsPerPixel, 0), Vector3(area.size * unitsPerPixel, 0)));
}

void Canvas::Draw(Painter& painter) const {
  ForLayers(*this,
            [&](const Raised& part) { Show(part.canvas->object(), painter, everywhere, part.alpha, part.canvas); });
  painter.ClearWindow();
}

void Canvas::Arrange() {
  isOverlay = space == Space::Screen;
  if (space == Space::Camera)
    if (const Camera* camera = SeenBy()) object().SetPosition({Flat(camera->View().center), object().Position().z});
  ArrangeBelow(object());
}

void Canvas::ArrangeAll() {
  for (Canvas* canvas : canvases)
    if (Of(canvas->object()) == canvas) canvas->Arrange();
}

namespace {

/// The outermost canvases, the uppermost first.
std::vector<Canvas*> FromAbove() {
  std::vector<Canvas*> outermost;
  for (Canvas* canvas : canvases)
    if (Canvas::Of(canvas->object()) == canvas) outermost.push_back(canvas);
  auto rank = [](const Canvas* canvas) {
    return std::tuple(canvas->space == Canvas::Space::Screen, canvas->sortingLayer, canvas->order, canvas->Serial());
  };
  std::sort(outermost.begin(), outermost.end(), [&](Canvas* a, Canvas* b) { return rank(a) > rank(b); });
  return outermost;
}

std::vector<Element*> HitsOn(const Canvas& canvas, const Vector3* place) {
  std::vector<Element*> found;
  if (canvas.takesInput)
    ForLayers(canvas, [&](const Raised& part) { Collect(found, part.canvas->object(), place, part.canvas); });
  return found;
}

}  // namespace

// The undermost element on the screen comes last: panels in the world get the finger before it.
Element* Canvas::Hit(Vector2 pixels) {
  Element* ground = nullptr;
  for (Canvas* canvas : FromAbove()) {
    Vector3 place = canvas->ToWorld(pixels);
    if (auto hits = HitsOn(*canvas, &place); !hits.empty()) {
      if (canvas->space != Space::Screen || hits.back() != Undermost()) return hits.back();
      ground = hits.back();
    }
  }
  return ground;
}

Element* Canvas::Undermost() {
  Element* last = nullptr;
  for (Canvas* canvas : FromAbove()) {
    if (canvas->space != Space::Screen) break;  // these come first
    if (auto hits = HitsOn(*canvas, nullptr); !hits.empty()) last = hits.front();
  }
  return last;
}

void CanvasGroup::Describe(Fields& fields) { MEMBERS(fields, alpha, interactable); }

bool CanvasGroup::IsInteractable(const Object& object) {
  for (const Object* above = &object; above; above = above->Parent())
    if (auto* group = above->Get<CanvasGroup>(); group && IsOn(*group) && !group->interactable) return false;
  return true;
}

void Mask::Describe(Fields& fields) { MEMBERS(fields, insets); }

Rect Mask::Area() const {
  Rect area = object().Require<Element>().Area();
  area.min += Vector2(insets.left, insets.bottom);
  area.size -= Vector2(insets.left + insets.right, insets.bottom + insets.top);
  area.size = glm::max(area.size, Vector2(0));
  Box box = object().ToWorld(Box(Vector3(area.Center() * unitsPerPixel, 0), Vector3(area.size * unitsPerPixel, 0)));
  return {Flat(box.Min()), Flat(box.Size())};
}

}  // namespace engine
