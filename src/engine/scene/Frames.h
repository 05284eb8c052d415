#pragma once

namespace engine {

/// Places of a frame at which other modules take part. Steps come between `Pointer` and `Tweens`. At `Quit`, after the
/// last steps, everybody forgets what would outlast the scenes: a run that follows finds nothing of it.
enum class Phase { Input, Pointer, Tweens, Animation, Layout, Drawing, Quit, Count };

namespace Frames {

void At(Phase phase, void (*call)());
/// One whole frame, `seconds` after the last one.
void Run(float seconds);
/// Last steps of everything; afterwards no scene is open.
void Quit();

}  // namespace Frames

}  // namespace engine
