#include "engine/device/Window.h"

#include <SDL2/SDL.h>

#include <cstdlib>

#include "engine/device/Screen.h"
#include "engine/input/Input.h"

namespace engine::Window {

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;

Vector2 ToPhone(float x, float y) {  // from window points, top left
  int points, lines;
  SDL_GetWindowSize(window, &points, &lines);
  Vector2 pixel{x * static_cast<float>(Width()) / static_cast<float>(points),
                static_cast<float>(Height()) - y * static_cast<float>(Height()) / static_cast<float>(lines)};
  Rect area = PhoneArea();
  return (pixel - area.min) / area.size * Vector2(Screen::Width(), Screen::Height());
}

void SetKey(SDL_Keycode code, bool held) {
  static const std::map<SDL_Keycode, Key> keys = {
      {SDLK_a, Key::A},         {SDLK_b, Key::B},       {SDLK_c, Key::C},           {SDLK_d, Key::D},
      {SDLK_s, Key::S},         {SDLK_u, Key::U},       {SDLK_w, Key::W},           {SDLK_7, Key::Seven},
      {SDLK_SPACE, Key::Space}, {SDLK_UP, Key::Up},     {SDLK_DOWN, Key::Down},     {SDLK_LCTRL, Key::Control},
      {SDLK_LGUI, Key::Command}, {SDLK_AC_BACK, Key::Back}, {SDLK_ESCAPE, Key::Back}};
  if (auto known = keys.find(code); known != keys.end()) Input::SetKey(known->second, held);
}

bool Fail(std::string& reason, const std::string& what) {
  reason = what + ": " + SDL_GetError();
  Close();
  return false;
}

}  // namespace

bool Open(Mode mode, int width, int height, std::string& reason) {
  if (mode == Mode::Offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return Fail(reason, "There is no display to open a window on");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  if (height == 0) {
    SDL_Rect desktop{0, 0, 540, 1170};
    SDL_GetDisplayUsableBounds(0, &desktop);
    height = std::min(1170, desktop.h * 95 / 100);
    width = height * Screen::Width() / Screen::Height();
  }
  window = SDL_CreateWindow("One finger, one night", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) return Fail(reason, "The window cannot be opened");
  context = SDL_GL_CreateContext(window);
  if (!context) return Fail(reason, "OpenGL ES 3.0 is missing (Debian: libgl1-mesa-dri)");
  SDL_GL_SetSwapInterval(1);
  return true;
}

void Close() {
  if (context) SDL_GL_DeleteContext(std::exchange(context, nullptr));
  if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool IsOpen() { return context != nullptr; }

bool HandleEvents() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) switch (event.type) {
      case SDL_QUIT: return false;
      case SDL_KEYDOWN:
      case SDL_KEYUP: SetKey(event.key.keysym.sym, event.type == SDL_KEYDOWN); break;
      case SDL_MOUSEMOTION:
        Input::FingerMove(0, ToPhone(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT)
          Input::FingerDown(0, ToPhone(static_cast<float>(event.button.x), static_cast<float>(event.button.y)));
        else
          Input::SetSecondary(true);
        break;
      case SDL_MOUSEBUTTONUP:
        event.button.button == SDL_BUTTON_LEFT ? Input::FingerUp(0) : Input::SetSecondary(false);
        break;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP: {
        int points, lines;
        SDL_GetWindowSize(window, &points, &lines);
        Vector2 place = ToPhone(event.tfinger.x * static_cast<float>(points), event.tfinger.y * static_cast<float>(lines));
        int finger = static_cast<int>(event.tfinger.fingerId) + 1;
        if (event.type == SDL_FINGERDOWN) Input::FingerDown(finger, place);
        else if (event.type == SDL_FINGERMOTION) Input::FingerMove(finger, place);
        else Input::FingerUp(finger);
        break;
      }
      default: break;
    }
  return true;
}

void Present() { SDL_GL_SwapWindow(window); }

int Width() {
  int width = 0, height = 0;
  if (window) SDL_GL_GetDrawableSize(window, &width, &height);
  return width;
}

int Height() {
  int width = 0, height = 0;
  if (window) SDL_GL_GetDrawableSize(window, &width, &height);
  return height;
}

Rect PhoneArea() {
  Vector2 whole(Width(), Height()), phone(Screen::Width(), Screen::Height());
  Vector2 size = phone * std::min(whole.x / phone.x, whole.y / phone.y);
  return {(whole - size) * 0.5f, size};
}

}  // namespace engine::Window
