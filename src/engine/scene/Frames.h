#pragma once

namespace engine {

/// Moments of a frame at which other modules do their part. Steps come between `Pointer` and `Tweens`. At `Quit`, after
/// the last steps, every module forgets what would outlast the scenes, so that a later run starts clean.
enum class Phase { Input, Pointer, Tweens, Animation, Layout, Drawing, Quit, Count };

namespace Frames {

void At(Phase phase, void (*call)());
/// One whole frame, `seconds` after the last one.
void Run(float seconds);
/// Last steps of everything; afterwards no scene is open.
void Quit();

}  // namespace Frames

}  // namespace engine
