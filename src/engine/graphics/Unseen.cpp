#include "engine/graphics/Unseen.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Renderer.h"
#include "engine/input/Input.h"
#include "engine/text/Text.h"

namespace engine {

namespace {

/// The object's path in the scene's file, like "lift/platform". Objects that floors put above their pieces are left
/// out.
std::string PathOf(const Object& object, int steps = 3) {
  const Object* parent = steps > 1 ? object.Parent() : nullptr;
  return parent ? PathOf(*parent, steps - 1) + "/" + object.name : object.name;
}

/// Each class has its own.
Color ColorOf(const ComponentClass& kind) {
  float hue = static_cast<float>(std::hash<std::string>()(kind.name) % 360) / 60;
  auto share = [&](float at) { return Clamp01(std::abs(Repeat(hue + at, 6) - 3) - 1) * 0.65f + 0.35f; };
  return {share(0), share(4), share(2)};
}

}  // namespace

/// Draws the marks over everything, and sees to it that names don't cover each other.
class UnseenView : public Renderer {
 public:
  static void Update() {
    static Ref<UnseenView> view;
    if (!view) view = &Scenes::New("unseen")->Add<UnseenView>();
    view->sortingLayer = SortingLayer::Gui;
    view->order = INT16_MAX - 1;
    view->Collect();
  }
  Box Bounds() const override { return {}; }

 protected:
  void Draw(Painter& painter) const override { painter.Quads(nullptr, corners, Matrix(1)); }

 private:
  static constexpr float thin = unitsPerPixel / 2, letterScale = 0.5f;

  void Collect() {
    corners.clear();
    taken.clear();
    size_t count = 0;
    const Camera* camera = Camera::Main();
    if (!camera) return;
    Box view = camera->View(), seen = view;
    view.Expand({0, 0, 1000});
    seen.Expand({-1, -1, 1000});  // room for a name
    for (Unseen* thing : Scenes::All<Unseen>()) {
      Marks marks;
      thing->Mark(marks);
      auto* component = dynamic_cast<Component*>(thing);
      Color color = ColorOf(component->Class());
      std::optional<Vector3> place;
      for (const auto& [area, isFilled] : marks.areas) {
        if (!area.Overlaps(seen)) continue;
        Show(area, isFilled, color);
        place = seen.Closest({area.Min().x, area.Max().y, 0});
      }
      for (const auto& path : marks.paths) {
        ShowPath(path, color);
        for (Vector3 point : path)
          if (!place && view.Contains(point)) place = seen.Closest(point);
      }
      if (place) Name(*component, marks.note, *place, color, seen, count);
    }
    for (size_t i = count; i < labels.size(); ++i) labels[i]->object().SetActive(false);
  }

  void Show(const Box& area, bool isFilled, Color color) {
    Vector3 min = area.Min(), max = area.Max();
    Vector3 lowerRight(max.x, min.y, 0), upperLeft(min.x, max.y, 0);
    float middle = area.center.y;
    if (isFilled) Add(Band({{min.x, middle, 0}, {max.x, middle, 0}}, max.y - min.y, color.WithAlpha(0.12f)));
    Add(Band({min, lowerRight}, thin, color));
    Add(Band({lowerRight, max}, thin, color));
    Add(Band({max, upperLeft}, thin, color));
    Add(Band({upperLeft, min}, thin, color));
  }

  void ShowPath(const std::vector<Vector3>& path, Color color) {
    constexpr float arrow = 0.15f;
    if (path.size() < 2) return;
    Add(Band(path, thin, color));
    Vector3 end = path.back(), back = Normalized(path[path.size() - 2] - end) * arrow, across(back.y, -back.x, 0);
    Add(Band({end + back + across, end, end + back - across}, thin, color));
  }

  void Add(const std::vector<Vertex>& shape) { corners.insert(corners.end(), shape.begin(), shape.end()); }

  void Name(const Component& component, const std::string& note, Vector3 place, Color color, const Box& seen,
            size_t& count) {
    if (count == labels.size()) {
      labels.push_back(&Scenes::New("name", {}, &object())->Add<Text>());
      labels.back()->object().SetLocalScale(Vector3(letterScale));
    }
    Text& label = *labels[count++];
    label.object().SetActive(true);
    label.hasTags = false;
    label.align = Anchor::UpperLeft;
    label.sortingLayer = sortingLayer;
    label.order = order + 1;
    label.rim = Color::black;
    label.color = color;
    label.Set(PathOf(component.object()) + "\n" + component.Class().name + (note.empty() ? "" : "\n" + note));
    Vector2 size = label.Measure(0) * letterScale * unitsPerPixel;
    place.x = std::min(place.x, seen.Max().x - size.x);
    Rect room{{place.x, place.y - size.y}, size};
    for (size_t i = 0; i < taken.size(); ++i)
      if (taken[i].Overlaps(room)) {
        room.min.y = taken[i].min.y - size.y - thin;
        i = 0;
      }
    taken.push_back(room);
    label.object().SetPosition({room.min.x, room.Max().y, 0});
  }

  std::vector<Vertex> corners;
  std::vector<Text*> labels;
  std::vector<Rect> taken;
};

void Marks::AreaUnderPointer(const Box& box) {
  const Camera* camera = Camera::Main();
  if (camera && Rect{Flat(box.Min()), Flat(box.Size())}.Contains(Flat(camera->ToWorld(Input::Pointer())))) Outline(box);
}

void Unseen::ShowAll() { Frames::At(Phase::Layout, UnseenView::Update); }

}  // namespace engine
