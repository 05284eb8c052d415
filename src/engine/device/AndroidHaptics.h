#pragma once

namespace engine::AndroidHaptics {

/// Lets the phone's vibrator play what `Vibrator` is asked for, as well as it can. Nothing where there is none.
void Initialize();

}  // namespace engine::AndroidHaptics
