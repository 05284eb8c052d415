// 20,000 moving pictures of 8 x 8 pixels from one sheet, in a window of 540 x 1170: the engine's whole frame beside
// the same frame drawn with SDL2's own renderer. Compare the processor time ("CPU"), which counts all threads.
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>

#include "engine/App.h"
#include "engine/device/Window.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Random.h"
#include "engine/sprites/Sprite.h"

using namespace engine;

namespace {

constexpr int count = 20000, width = 540, height = 1170, side = 8, sheetSide = 64;

Picture Sheet() {
  Picture sheet(sheetSide, sheetSide);
  for (int y = 0; y < sheetSide; ++y)
    for (int x = 0; x < sheetSide; ++x)
      if (x % side && y % side) sheet.At(x, y) = {static_cast<uint8_t>(x * 4), static_cast<uint8_t>(y * 4), 200, 255};
  return sheet;
}

struct Mover {
  Vector2 place{Random::Range(0, width), Random::Range(0, height)}, speed = Random::InDisc();
  int frame = Random::Range(0, 64);

  void Step() {
    place += speed;
    if (place.x < 0 || place.x > width) speed.x = -speed.x;
    if (place.y < 0 || place.y > height) speed.y = -speed.y;
  }
};

std::shared_ptr<const SpriteCollection> Collection() {
  std::vector<SpriteCollection::Cut> cuts;
  for (int i = 0; i < 64; ++i)
    cuts.push_back(
        {std::to_string(i), i % 8 * side, i / 8 * side, side, side, {0, side}, {{0, 0}, {side, side}}, {}, {}});
  return SpriteCollection::Make("sheet", Sheet(), cuts);
}

class Flying : public Component {
 protected:
  void OnStep() override {
    mover.Step();
    object().SetPosition(Vector3(mover.place * unitsPerPixel, 0));
  }

 private:
  Mover mover;
};

void Engine(benchmark::State& state) {
  App::Register();
  if (std::string missing = Window::Open(Window::Mode::Offscreen, "", width, height); !missing.empty())
    return state.SkipWithError(missing.c_str());
  Object* eye = Scenes::New("camera", {width * unitsPerPixel / 2, height * unitsPerPixel / 2, -10});
  eye->Add<Camera>().zoom = 2;
  auto collection = Collection();
  for (int i = 0; i < count; ++i) {
    Object* flake = Scenes::New("flake");
    flake->Add<Sprite>().Show(collection, i % 64);
    flake->Add<Flying>();
  }
  Frames::Run(0.016f);
  for (auto _ : state) {
    Frames::Run(0.016f);
    Window::Present();
  }
  Frames::Quit();
  Window::Close();
}

void Sdl(benchmark::State& state) {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_Init(SDL_INIT_VIDEO);
  SDL_Window* window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, 0);
  SDL_RendererInfo info;
  SDL_GetRendererInfo(renderer, &info);
  state.SetLabel(info.name);
  SDL_Texture* texture =
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_STATIC, sheetSide, sheetSide);
  SDL_UpdateTexture(texture, nullptr, Sheet().pixels.data(), sheetSide * 4);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  std::vector<Mover> movers(count);
  for (auto _ : state) {
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    for (Mover& mover : movers) {
      mover.Step();
      SDL_Rect from{mover.frame % 8 * side, mover.frame / 8 * side, side, side};
      SDL_FRect to{mover.place.x, mover.place.y, side, side};
      SDL_RenderCopyF(renderer, texture, &from, &to);
    }
    SDL_RenderPresent(renderer);
  }
  SDL_DestroyRenderer(renderer);
  SDL_DestroyWindow(window);
  SDL_Quit();
}

BENCHMARK(Sdl)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->Iterations(100);
BENCHMARK(Engine)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->Iterations(100);

}  // namespace
