#pragma once

namespace engine::AndroidHaptics {

/// Lets the phone's vibrator play what is asked of `Vibrator`, as well as it can. Does nothing without one.
void Initialize();

}  // namespace engine::AndroidHaptics
