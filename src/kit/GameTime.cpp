#include "kit/GameTime.h"

#include "engine/time/Time.h"
#include "kit/Platform.h"
#include "kit/StateMachine.h"

namespace GameTime {

float deltaTime = 0, time = 0, timeScale = 1;
int frameCount = 0;
float guiDeltaTime = 0, guiTime = 0, guiTimeScale = 1;
int guiFrameCount = 0;

namespace {

double lastGuiTime = 0, guiSeconds = 0;  // `guiTime` in full
double clockStart = 0;                   // engine time from which the game clock counts while its scale is normal
int startFrameCount = 0;

struct States : StateFamily<States> {
  States() { Start<Normal>(); }

  struct Normal : BaseState {
    void update(float) override {
      deltaTime = engine::Time::Delta();
      time = static_cast<float>(engine::Time::Now() - clockStart);
      timeScale = engine::Time::Scale();
      frameCount = engine::Time::Frame() - startFrameCount;
    }
  };

  struct SettingTimeScale : BaseState {
    void restart() override {
      ForgetArguments();
      HandOver();
    }
    void end(StateType) override { HandOver(); }

    void Initialize(float startScale, float endScale, float seconds) {
      rampStart = engine::Time::Now();
      from = startScale;
      to = endScale;
      totalTime = seconds;
    }

    void update(float) override {
      float progress = Progress();
      timeScale = Lerp(from, to, progress);
      deltaTime = timeScale * engine::Time::Delta();
      time += deltaTime;
      frameCount = engine::Time::Frame() - startFrameCount;
      if (progress >= 1 && to == 1) SwitchTo<Normal>();
    }

   private:
    float Progress() const {
      return totalTime == 0 ? 1 : std::min(1.0f, static_cast<float>(engine::Time::Now() - rampStart) / totalTime);
    }

    // The normal clock goes on from here: play never leaps.
    void HandOver() { clockStart = engine::Time::Now() - time; }

    double rampStart = 0;
    float from = 1, to = 1, totalTime = 0;
  };
};

std::unique_ptr<States> states;

}  // namespace

void Start() {
  engine::Time::SetScale(1);
  clockStart = engine::Time::Now();
  startFrameCount = engine::Time::Frame();
  deltaTime = time = guiDeltaTime = 0;
  timeScale = guiTimeScale = 1;
  frameCount = guiFrameCount = 0;
  lastGuiTime = guiSeconds = engine::Time::SinceStart();
  guiTime = static_cast<float>(guiSeconds);
  states = std::make_unique<States>();
}

void Update() {
  states->Update();
  double now = engine::Time::SinceStart();
  guiDeltaTime = static_cast<float>(now - lastGuiTime) * guiTimeScale;
  guiTime = static_cast<float>(guiSeconds += guiDeltaTime);
  guiFrameCount = engine::Time::Frame() - startFrameCount;
  lastGuiTime = now;
}

void SetTimeScale(float startTimeScale, float endTimeScale, float totalTime) {
  if (!states) return Logging::LogError("the game clock has not been started");
  states->SwitchTo<States::SettingTimeScale>(startTimeScale, endTimeScale, totalTime);
}

void SetTimeScale(float scale) { SetTimeScale(0, scale, 0); }

int ConvertFloatTimeToInt(float seconds) { return static_cast<int>(std::floor(seconds)); }

}  // namespace GameTime
