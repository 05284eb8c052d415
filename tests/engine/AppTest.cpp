#include "engine/App.h"

#include <SDL2/SDL_events.h>
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/device/Window.h"
#include "engine/graphics/Drawing.h"
#include "engine/input/Input.h"
#include "engine/scene/Frames.h"
#include "engine/time/Time.h"
#include "heroine/Heroine.h"
#include "kit/GameTime.h"
#include "services/DravonManager.h"
#include "support/Logged.h"

namespace {

/// A hand on the mouse: what it does waits in the window's own queue. It drags to the right, then to the left, and is
/// still dragging when the window is minimised for an hour.
struct Hand {
  void Frame() {
    constexpr int lifted = 20, back = 60, minimised = 80, end = 83;
    const Heroine* heroine = Heroine::Instance();
    if (!heroine || (frame == 0 && !heroine->IsOnTheFloor())) return;
    float x = heroine->object().Position().x, glided = 0.03f * static_cast<float>(frame % back);
    if (frame == 0 || frame == back) start = x;
    if (frame < lifted) Mouse(frame == 0 ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEMOTION, 0.2f + glided);
    if (frame == lifted) Mouse(SDL_MOUSEBUTTONUP, 0.8f);
    if (frame == back - 1) toTheRight = x - start;
    if (frame >= back && frame < minimised) Mouse(frame == back ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEMOTION, 0.8f - glided);
    if (frame == minimised) toTheLeft = x - start, since = GameTime::guiTime, Minimise();
    if (frame == end) away = GameTime::guiTime - since;
    if (frame == end) isHeld = engine::Input::Held(engine::Input::Button::Primary), Send({}, SDL_QUIT);
    ++frame;
  }
  static void Mouse(uint32_t type, float share) {
    int x = static_cast<int>(share * static_cast<float>(engine::Window::Width())), y = engine::Window::Height() / 2;
    SDL_Event event{};
    if (type == SDL_MOUSEMOTION)
      event.motion.state = SDL_BUTTON_LMASK, event.motion.x = x, event.motion.y = y;
    else
      event.button.button = SDL_BUTTON_LEFT, event.button.x = x, event.button.y = y;
    Send(event, type);
  }
  static void Minimise() {
    SDL_Event event{};
    event.window.event = SDL_WINDOWEVENT_MINIMIZED;
    Send(event, SDL_WINDOWEVENT);
  }
  static void Send(SDL_Event event, uint32_t type) {
    event.type = type;
    SDL_PushEvent(&event);
  }

  int frame = 0;
  float start = 0, toTheRight = 0, toTheLeft = 0, since = 0, away = 0;
  bool isHeld = true;
};
Hand* hand = nullptr;

}  // namespace

// All other tests steer by a script, or call `Input` themselves. Here the mouse goes through everything: window,
// frames, controls.
TEST(App, AMouseSteersHer) {
  Logged log;
  Hand player;
  hand = &player;
  engine::Frames::At(engine::Phase::Drawing, [] {
    if (hand) hand->Frame();
  });
  engine::Owner owner;
  engine::Device::onBackground.Add({&owner, [] { engine::Time::BeginFrame(3600); }});
  engine::Drawing::isOn = false;  // a window has a mouse, whatever it shows
  const char* arguments[] = {"game", "sandbox", "--offscreen", "--size", "108x234", "--frames", "900"};
  EXPECT_EQ(engine::App::Run(std::size(arguments), const_cast<char**>(arguments), "", "", "", DravonManager::Begin), 0);
  engine::Drawing::isOn = true;
  hand = nullptr;
  EXPECT_GT(player.toTheRight, 1);
  EXPECT_LT(player.toTheLeft, -0.5f);
  EXPECT_FALSE(player.isHeld) << "the minimised window no longer sees the button";
  EXPECT_LT(player.away, 1) << "scenes on the interface clock would be over";
}
