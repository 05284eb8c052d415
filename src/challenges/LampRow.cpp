#include "challenges/LampRow.h"

#include "engine/time/Time.h"
#include "kit/GameTime.h"

static void Shine(engine::Sprite& lamp, float alpha) { lamp.color = {1, 1, 1, alpha}; }

LampRow::LampRow(Lamps lamps, Lamps extras, State state, float speed)
    : lamps(std::move(lamps)), extras(std::move(extras)), speed(speed) {
  SwitchTo(state);
}

void LampRow::SwitchTo(State newState) {
  state = newState;
  SetAlpha(state == State::On ? 1 : 0);
}

void LampRow::Flash(float newSpeed) {
  speed = newSpeed;
  flashingTime = 0;
  SwitchTo(State::Flashing);
}

void LampRow::Step() {
  constexpr float timeToMaxAlpha = 0.5f;
  if (state == State::Spinning) {
    for (size_t i = 0; i < lamps.size(); ++i)
      Shine(*lamps[i], (std::sin(engine::Time::Now() * speed + static_cast<float>(i)) + 1) / 2);
  } else if (state == State::Flashing) {
    flashingTime += GameTime::guiDeltaTime;
    bool isLit = std::sin(GameTime::time * speed) > 0;
    SetAlpha(isLit ? InverseLerp(0, timeToMaxAlpha, flashingTime) : 0);
    if (flashingTime >= timeToMaxAlpha) SwitchTo(State::On);
  }
}

void LampRow::SetAlpha(float alpha) const {
  for (const Lamps* row : {&lamps, &extras})
    for (const auto& lamp : *row) Shine(*lamp, alpha);
}
