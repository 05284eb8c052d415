#pragma once
#include "engine/interface/Image.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"

namespace VexaUI {

/// Lets the image beside it appear and vanish grain by grain. A new way takes over from the last, whose end nobody
/// hears of.
class UIOverlayFx : public Component {
 public:
  using OnEnd = Callback<void()>;

  void DissolveIn(float timeToDissolve, const OnEnd& onEnd);
  void DissolveIn(float timeToDissolve, Color from, Color to, const OnEnd& onEnd);
  void DissolveInFromMargin(float timeToDissolve, Color from, Color to, const OnEnd& onEnd);
  void DissolveOut(float timeToDissolve, const OnEnd& onEnd);
  /// 1: nothing of it shows, 0: all.
  void SetLevel(float newLevel);

 private:
  void Show();
  void Dissolve(float newGrain, float to, float time, const OnEnd& onEnd);

  float level = 1;
  float grain = 1;  // how rough its edge is; negative: it begins everywhere, not at the margin
  engine::Tween change, tint;
};

}  // namespace VexaUI
