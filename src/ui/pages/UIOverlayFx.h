#pragma once
#include "engine/interface/Image.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Lets the image beside it appear and vanish grain by grain. A new change takes over from the last one, whose callback
/// is then never called.
class UIOverlayFx : public Component {
 public:
  using OnEnd = Callback<void()>;

  void DissolveIn(float timeToDissolve, const OnEnd& onEnd);
  void DissolveIn(float timeToDissolve, Color from, Color to, const OnEnd& onEnd);
  void DissolveInFromMargin(float timeToDissolve, Color from, Color to, const OnEnd& onEnd);
  void DissolveOut(float timeToDissolve, const OnEnd& onEnd);
  /// At 1 nothing of it shows, at 0 all of it.
  void SetLevel(float newLevel);

 private:
  void Show();
  void Dissolve(float newGrain, float to, float time, const OnEnd& onEnd);

  float level = 1;
  float grain = 1;  // how rough its edge is; negative: it begins everywhere, not at the margin
  engine::Tween change, tint;
};

}  // namespace VexaUI
