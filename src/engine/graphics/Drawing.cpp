#include "engine/graphics/Drawing.h"

#include <bit>

#include "engine/device/Window.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Hiding.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/ViewMaps.h"

namespace engine {

namespace {

std::vector<Camera*> cameras;
std::vector<Renderer*> renderers;  // in no order; each knows its index, so that it leaves quickly

struct Entry {
  uint64_t key;  // sorting layer, order, distance
  uint32_t serial;
  Renderer* renderer;
  bool operator<(const Entry& other) const { return key != other.key ? key < other.key : serial < other.serial; }
};

/// Rises as the value falls, so that what is far away comes first.
uint32_t Nearness(float z) {
  auto bits = std::bit_cast<uint32_t>(z);
  return ~(bits & 0x80000000 ? ~bits : bits | 0x80000000);
}

const std::vector<Entry>& InDrawingOrder() {
  static std::vector<Entry> entries;
  entries.clear();
  for (Renderer* renderer : renderers) {
    if (!renderer->visible) continue;
    uint64_t layer =
        static_cast<uint64_t>(renderer->sortingLayer) << 16 | static_cast<uint16_t>(renderer->order + 0x8000);
    entries.push_back({layer << 32 | Nearness(renderer->object().Position().z), renderer->Serial(), renderer});
  }
  if (!std::is_sorted(entries.begin(), entries.end())) std::sort(entries.begin(), entries.end());
  return entries;
}

/// Game pixels are drawn as squares of whole pixels. Where these do not fit the screen, the picture is drawn a little
/// larger and then shrunk, so that all squares look equally large and nothing flickers as the camera moves.
void DrawOnScreen(const Color* background, std::span<const Painter::Batch> batches, const Rect& view,
                  const Rect& mapped, const Gpu::Target& screen) {
  float wanted = screen.area.size.x * unitsPerPixel / view.size.x;  // pixels of the screen for one of the game
  float side = std::max(std::round(wanted), 1.0f);
  bool fits = std::abs(wanted / side - 1) * screen.area.size.x < 1;
  if (!fits) side = std::ceil(wanted);
  float pixel = unitsPerPixel / side;  // in the world

  if (fits) {
    if (background) Gpu::Clear(screen, *background);
    Gpu::Draw(batches, screen, {glm::round(view.min / pixel) * pixel, screen.area.size * pixel}, mapped);
    return;
  }
  static std::unique_ptr<RenderTexture> large;
  Rect drawn{glm::floor(view.min / pixel) - 1.0f, glm::ceil(view.size / pixel) + 3.0f};  // in these pixels
  if (!large || drawn.size.x > static_cast<float>(large->Width()) ||
      drawn.size.y > static_cast<float>(large->Height())) {
    Vector2 roomy = drawn.size * 1.2f;  // it changes with the zoom
    large = std::make_unique<RenderTexture>("large", static_cast<int>(roomy.x), static_cast<int>(roomy.y));
  }
  Gpu::Target target{large.get(), {{0, 0}, drawn.size}};
  Gpu::Clear(target, background ? *background : Color::clear);
  Gpu::Draw(batches, target, {drawn.min * pixel, drawn.size * pixel}, mapped);

  auto corner = [&](float x, float y) {
    Vector2 place = view.min + view.size * Vector2(x, y), from = place / pixel - drawn.min;
    return Vertex{place, Vector2(from.x, drawn.size.y - from.y) / Vector2(large->Width(), large->Height()), {}};
  };
  Painter::Batch whole{{}, {corner(0, 0), corner(1, 0), corner(0, 1), corner(1, 1)}, {}};
  whole.look.texture = large.get();
  Gpu::Draw({&whole, 1}, screen, view, mapped, background ? Purpose::Shrunk : Purpose::ShrunkOver);
}

Gpu::Target WholeWindow() { return {nullptr, {{0, 0}, {Window::Width(), Window::Height()}}}; }

}  // namespace

const std::vector<Camera*>& Drawing::Cameras() { return cameras; }
void Drawing::Add(Camera& camera) { cameras.push_back(&camera); }
void Drawing::Remove(Camera& camera) { std::erase(cameras, &camera); }

void Drawing::Add(Renderer& renderer) {
  if (renderer.index != Renderer::unlisted) return;
  renderer.index = renderers.size();
  renderers.push_back(&renderer);
}

void Drawing::Remove(Renderer& renderer) {
  if (renderer.index == Renderer::unlisted) return;
  renderers[renderer.index] = renderers.back();
  renderers[renderer.index]->index = renderer.index;
  renderers.pop_back();
  renderer.index = Renderer::unlisted;
}

void Drawing::Draw(const Renderer& renderer, Painter& painter) {
  painter.SetRenderer(renderer);
  renderer.Draw(painter);
}

void Drawing::Frame() {
  if (!isOn || !Gpu::IsOpen()) return;
  Gpu::BeginFrame();
  Gpu::Target screen{nullptr, Window::PhoneArea()}, window = WholeWindow();
  bool isCovered = std::any_of(cameras.begin(), cameras.end(),
                               [](const Camera* camera) { return !camera->target && camera->clear == Clear::Color; });
  if (!isCovered || screen.area.size != window.area.size) Gpu::Clear(window, Color::black);
  FrameInto(screen);
}

Picture Drawing::Shown() { return Gpu::Read(WholeWindow()); }

void Drawing::FrameInto(const Gpu::Target& screen) {
  static Painter painter;
  static ViewMaps maps;
  const std::vector<Entry>& entries = InDrawingOrder();
  std::stable_sort(cameras.begin(), cameras.end(),
                   [](const Camera* a, const Camera* b) { return a->order < b->order; });
  auto draw = [&](const Rect& view, const Color* background, auto&& isSeen) {
    painter.Start(view, background);
    for (const Entry& entry : entries)
      if (isSeen(*entry.renderer)) Draw(*entry.renderer, painter);
    maps.Prepare(painter.Batches(), painter.View());
    LeaveOutHidden(painter.Batches(), painter.View());
  };
  for (const Camera* camera : cameras) {
    Box view = camera->View();
    bool isCleared = camera->clear == Clear::Color;
    draw({Flat(view.Min()), Flat(view.Size())}, isCleared ? &camera->background : nullptr,
         [&](const Renderer& renderer) { return camera->Sees(renderer.object().layer) && !renderer.isOverlay; });
    const Color* background = isCleared ? &painter.Background() : nullptr;
    if (!camera->target) {
      DrawOnScreen(background, painter.Batches(), painter.View(), maps.Area(), screen);
      continue;
    }
    Gpu::Target target{camera->target.get(), {{0, 0}, {camera->target->Width(), camera->target->Height()}}};
    if (background) Gpu::Clear(target, *background);
    Gpu::Draw(painter.Batches(), target, painter.View(), maps.Area());
  }
  for (const Entry& entry : entries) {
    if (!entry.renderer->isOverlay) continue;
    draw(entry.renderer->Overlay(), nullptr, [&](const Renderer& renderer) { return &renderer == entry.renderer; });
    DrawOnScreen(nullptr, painter.Batches(), painter.View(), maps.Area(), screen);
  }
}

}  // namespace engine
