#include "engine/device/Window.h"

#include <SDL2/SDL.h>

#include <csignal>
#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Gpu.h"
#include "engine/graphics/Picture.h"
#include "engine/input/Input.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"

namespace engine::Window {

namespace {

SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;
bool isOffscreen = false;
int verticalSync = -1;              // as last asked of the display
std::vector<SDL_FingerID> fingers;  // the place of each is the number that the game sees
uint64_t lastPresent = 0;

constexpr std::pair<SDL_Scancode, Key> keys[] = {
    {SDL_SCANCODE_A, Key::A},           {SDL_SCANCODE_B, Key::B},          {SDL_SCANCODE_C, Key::C},
    {SDL_SCANCODE_D, Key::D},           {SDL_SCANCODE_S, Key::S},          {SDL_SCANCODE_U, Key::U},
    {SDL_SCANCODE_W, Key::W},           {SDL_SCANCODE_7, Key::Seven},      {SDL_SCANCODE_SPACE, Key::Space},
    {SDL_SCANCODE_RETURN, Key::Enter},  {SDL_SCANCODE_LEFT, Key::Left},    {SDL_SCANCODE_RIGHT, Key::Right},
    {SDL_SCANCODE_UP, Key::Up},         {SDL_SCANCODE_DOWN, Key::Down},    {SDL_SCANCODE_LCTRL, Key::Control},
    {SDL_SCANCODE_RCTRL, Key::Control}, {SDL_SCANCODE_LGUI, Key::Command}, {SDL_SCANCODE_RGUI, Key::Command},
    {SDL_SCANCODE_ESCAPE, Key::Back},   {SDL_SCANCODE_AC_BACK, Key::Back}};

std::string Missing(Window::Mode mode) {
  std::string reason = SDL_GetError();
  Close();
  return mode == Mode::Visible
             ? "Could not open a window with OpenGL ES 3.0: " + reason + ". With --offscreen the game runs without one."
             : "Could not draw with OpenGL ES 3.0: " + reason + ". Debian's package libgl1-mesa-dri brings it.";
}

/// Turns a place in the window, as a share of its size from the upper left, into a pixel of the phone.
Vector2 ToPhone(Vector2 share) {
  Rect area = PhoneArea();
  Vector2 pixel = Vector2(share.x, 1 - share.y) * Vector2(Width(), Height());
  return (pixel - area.min) / area.size * Vector2(Screen::Width(), Screen::Height());
}

Vector2 MouseToPhone(int x, int y) {
  int width, height;  // in the units of the mouse
  SDL_GetWindowSize(window, &width, &height);
  return ToPhone(Vector2(x, y) / Vector2(width, height));
}

int NumberOf(SDL_FingerID id) {
  auto known = std::find(fingers.begin(), fingers.end(), id);
  return known == fingers.end() ? -1 : static_cast<int>(known - fingers.begin());
}

constexpr SDL_FingerID noFinger = -1;

void Touched(const SDL_TouchFingerEvent& event) {
  Input::SetByMouse(false);
  Vector2 place = ToPhone({event.x, event.y});
  int finger = NumberOf(event.fingerId);
  if (event.type == SDL_FINGERDOWN && finger < 0) {
    finger = NumberOf(noFinger);
    if (finger < 0) finger = static_cast<int>(fingers.size()), fingers.emplace_back();
    fingers[static_cast<size_t>(finger)] = event.fingerId;
    Input::FingerDown(finger, place);
  } else if (event.type == SDL_FINGERMOTION && finger >= 0) {
    Input::FingerMove(finger, place);
  } else if (event.type == SDL_FINGERUP && finger >= 0) {
    fingers[static_cast<size_t>(finger)] = noFinger;
    Input::FingerUp(finger);
  }
}

// The left button is finger 0; the right one a second finger opposite of it, for pinching.
void Clicked(const SDL_MouseButtonEvent& event) {
  if (event.button != SDL_BUTTON_LEFT && event.button != SDL_BUTTON_RIGHT) return;
  Input::SetByMouse(true);
  Vector2 place = MouseToPhone(event.x, event.y);
  int finger = event.button == SDL_BUTTON_LEFT ? 0 : 1;
  if (finger == 1) place = Vector2(Screen::Width(), Screen::Height()) - place;
  event.type == SDL_MOUSEBUTTONDOWN ? Input::FingerDown(finger, place) : Input::FingerUp(finger);
}

void MouseMoved(const SDL_MouseMotionEvent& event) {
  if (Input::IsPointerLocked()) return Input::Turn(MouseToPhone(event.xrel, 0).x - MouseToPhone(0, 0).x);
  Vector2 place = MouseToPhone(event.x, event.y);
  Input::MovePointer(place);
  if (event.state & SDL_BUTTON_LMASK) {
    // While the window is hidden, no event says that the button was released, and then none says that it is pressed
    // again.
    bool isMissed =
        !Input::Held(Input::Button::Primary) && SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
    if (isMissed) Input::FingerDown(0, place);
    Input::FingerMove(0, place);
  }
  if (event.state & SDL_BUTTON_RMASK) Input::FingerMove(1, Vector2(Screen::Width(), Screen::Height()) - place);
}

/// No event will say when fingers and keys are released.
void LetGoOfEverything() {
  for (int finger = 0; finger < std::max(2, static_cast<int>(fingers.size())); ++finger) Input::FingerCancel(finger);
  fingers.clear();
  for (auto& [scancode, key] : keys) Input::SetKey(key, false);
}

// Nobody plays a game that they can't see: it stands still in silence, as on a phone. False when it is closed
// meanwhile.
bool WaitUntilSeen() {
  Device::onBackground();
  LetGoOfEverything();
  Sound::SetPaused(true);
  SDL_Event event{};
  while (event.type != SDL_QUIT && SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED)
    if (!SDL_WaitEvent(&event)) break;
  Sound::SetPaused(false);
  return event.type != SDL_QUIT;
}

void Press(const SDL_Keysym& key) {
  if (key.sym == SDLK_BACKSPACE) Input::Type("\b");
  if (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) Input::Type("\n");
  if (key.sym != SDLK_v || !(key.mod & KMOD_CTRL) || !Input::IsKeyboardWanted()) return;
  char* copied = SDL_GetClipboardText();
  std::string text = copied;
  SDL_free(copied);
  std::erase_if(text, [](char letter) { return letter >= 0 && letter < ' '; });  // a line's end would end the input
  Input::Type(text);
}

/// Sets the name that task bar and mixer show. The program's file name would tell nobody which game it is.
void SetName(const std::string& name) {
  for (const char* place :
       {"SDL_VIDEO_X11_WMCLASS", "SDL_VIDEO_WAYLAND_WMCLASS", "PULSE_PROP_OVERRIDE_application.name"})
    setenv(place, name.c_str(), false);
}

void SetIcon() {
  Picture icon = Picture::Read("resources/icon.png");
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels.data(), icon.width, icon.height, 32,
                                                            icon.width * 4, SDL_PIXELFORMAT_RGBA32);
  if (surface) SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

}  // namespace

std::string Open(Mode mode, const std::string& title, int width, int height) {
  isOffscreen = mode == Mode::Offscreen;
  if (isOffscreen) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    setenv("LP_NUM_THREADS", "0", false);  // several threads of the software renderer blend in no fixed order
  }
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  // Whoever presses Ctrl+C, closes the terminal or logs out closes the game like its window, and loses nothing.
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, isOffscreen ? "1" : "0");
  if (!isOffscreen) std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // the drag that brings the window to the front steers, too
  SetName(title);
  if (SDL_Init(SDL_INIT_VIDEO) != 0) return Missing(mode);
  if (!isOffscreen && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen") {
    SDL_SetError("there is no display");  // and SDL makes do without one
    return Missing(mode);
  }

  if (height == 0) {
    SDL_Rect display{0, 0, Screen::Width(), Screen::Height()};
    if (!isOffscreen) SDL_GetDisplayUsableBounds(0, &display);
    height = std::min(Screen::Height(), display.h * 9 / 10);
  }
  if (width == 0) width = height * Screen::Width() / Screen::Height();

  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_ALPHA_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  context = window ? SDL_GL_CreateContext(window) : nullptr;
  if (!context) return Missing(mode);
  if (!isOffscreen) SetIcon();
  Gpu::Open();
  return "";
}

void Close() {
  if (context) {
#ifdef __SANITIZE_ADDRESS__
    __lsan_do_leak_check();  // once its driver is unloaded, what that keeps would look lost
#endif
    Gpu::Close();
    SDL_GL_DeleteContext(std::exchange(context, nullptr));
  }
  if (window) SDL_DestroyWindow(std::exchange(window, nullptr));
  SDL_Quit();
}

bool IsVisible() { return window && !isOffscreen; }

bool HandleEvents() {
  if (window && Input::IsKeyboardWanted() != static_cast<bool>(SDL_IsTextInputActive()))
    Input::IsKeyboardWanted() ? SDL_StartTextInput() : SDL_StopTextInput();
  if (window && Input::IsPointerLocked() != static_cast<bool>(SDL_GetRelativeMouseMode()))
    SDL_SetRelativeMouseMode(static_cast<SDL_bool>(Input::IsPointerLocked()));
  if (window) SDL_ShowCursor(Input::IsPointerVisible() ? SDL_ENABLE : SDL_DISABLE);
  SDL_Event event;
  while (SDL_PollEvent(&event)) switch (event.type) {
      case SDL_QUIT: return false;
      case SDL_FINGERDOWN:
      case SDL_FINGERMOTION:
      case SDL_FINGERUP: Touched(event.tfinger); break;
      case SDL_MOUSEBUTTONDOWN:
      case SDL_MOUSEBUTTONUP: Clicked(event.button); break;
      case SDL_MOUSEMOTION: MouseMoved(event.motion); break;
      case SDL_WINDOWEVENT:  // phones report it, too, when another program covers the game
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) {
          double since = Time::SinceStart();
          if (!WaitUntilSeen()) return false;
          Time::TakeBack(Time::SinceStart() - since);
        }
        break;
      case SDL_TEXTINPUT: Input::Type(event.text.text); break;
      case SDL_KEYDOWN: Press(event.key.keysym); [[fallthrough]];
      case SDL_KEYUP:
        for (auto& [scancode, key] : keys)
          if (event.key.keysym.scancode == scancode) Input::SetKey(key, event.type == SDL_KEYDOWN);
        break;
    }
  return true;
}

void Present() {
  if (!window) return;
  if (!isOffscreen && verticalSync != Screen::VerticalSync())
    SDL_GL_SetSwapInterval(verticalSync = Screen::VerticalSync());
  SDL_GL_SwapWindow(window);
  if (isOffscreen) return;
  // Not every display waits by itself. One that does must not wait twice: pictures would stay for one refresh or two.
  SDL_DisplayMode display{};
  SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &display);
  int mostFrames = std::max(Screen::TargetFrames(), display.refresh_rate);
  uint64_t frame = SDL_GetPerformanceFrequency() / static_cast<uint64_t>(mostFrames);
  uint64_t passed = SDL_GetPerformanceCounter() - lastPresent;
  if (passed < frame) SDL_Delay(static_cast<uint32_t>((frame - passed) * 1000 / SDL_GetPerformanceFrequency()));
  lastPresent = SDL_GetPerformanceCounter();
}

int Width() {
  int width = 0;
  SDL_GL_GetDrawableSize(window, &width, nullptr);
  return width;
}

int Height() {
  int height = 0;
  SDL_GL_GetDrawableSize(window, nullptr, &height);
  return height;
}

Rect PhoneArea() {
  Vector2 whole(Width(), Height()), phone(Screen::Width(), Screen::Height());
  Vector2 size = glm::round(phone * std::min(whole.x / phone.x, whole.y / phone.y));
  return {glm::floor((whole - size) * 0.5f), size};
}

}  // namespace engine::Window
