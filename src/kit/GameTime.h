#pragma once

/// The clocks of a scene. Play reads the game clock, which stops and ramps with pauses; the interface
/// clock follows real time and goes on while play is paused.
namespace GameTime {

extern float deltaTime;  // game seconds of this frame
extern float time;       // game seconds since the scene started
extern float timeScale;
extern int frameCount;
extern float guiDeltaTime;  // the same for the interface clock
extern float guiTime;
extern float guiTimeScale;  // 3 while a cutscene is fast-forwarded
extern int guiFrameCount;

void Start();
void Update();

/// Ramps the game clock's scale over `totalTime` seconds.
void SetTimeScale(float startTimeScale, float endTimeScale, float totalTime);
void SetTimeScale(float timeScale);  // at once

int ConvertFloatTimeToInt(float time);  // whole seconds, rounded down

}  // namespace GameTime
