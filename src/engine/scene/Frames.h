#pragma once

namespace engine {

/// Places of a frame at which other modules take part. Steps come between `Pointer` and `Tweens`.
enum class Phase { Input, Pointer, Tweens, Animation, Layout, Drawing, Count };

namespace Frames {

void At(Phase phase, void (*call)());
/// One whole frame, `seconds` after the last one.
void Run(float seconds);
/// Last steps of everything; afterwards no scene is open.
void Quit();

}  // namespace Frames

}  // namespace engine
