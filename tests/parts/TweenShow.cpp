#include "engine/animation/Animator.h"
#include "engine/sprites/Sprite.h"
#include "engine/tween/Tween.h"
#include "kit/Platform.h"

using engine::Animator, engine::Sequence, engine::Sprite, engine::Wrap;
namespace Tweens = engine::Tweens;

/// A show of every kind of tween, one on each child, and of a controller: `./play tweens`.
class TweenShow : public Component {
 protected:
  void OnFirstRun() override {
    Object& moving = *object().Child("moving");
    Tweens::MoveLocal(moving, moving.LocalPosition() + Vector3(5, 0, 0), 1.5f)
        .Ease(Easing::CubicEaseInOut)
        .Loops(0, Wrap::BackAndForth);
    Tweens::Fade(*object().Get<Sprite>("fading"), 0, 1).Ease(Easing::Linear).Loops(0, Wrap::BackAndForth);
    Tweens::Tint(*object().Get<Sprite>("tinted"), Color(1, 0.3f, 0.3f), 1).Loops(0, Wrap::BackAndForth);
    Tweens::Fade(*object().Get<Sprite>("flashing"), 1, 1.5f)
        .Ease(engine::Easings::Flash)
        .Delay(0.5f)
        .Loops(0, Wrap::Loop);
    Tweens::Turn(*object().Child("turning"), 170, 1).Loops(0, Wrap::BackAndForth);
    Tweens::Scale(*object().Child("growing"), {2, 2, 1}, 1).Loops(0, Wrap::BackAndForth);
    Sequence().Append(Tweens::Punch(*object().Child("punched"), 0.5f, 0.5f)).Wait(0.5f).Loops(0, Wrap::Loop);
    Sequence().Append(Tweens::Shake(*object().Child("shaken"), 0.6f, 0.5f)).Wait(0.5f).Loops(0, Wrap::Loop);
    DriveController();
  }

 private:
  void DriveController() {
    Animator& animator = *object().Get<Animator>("controlled");
    auto lean = [&](float weight) {
      return Tweens::To(
          animator, [&] { return animator.LayerWeight(1); }, [&](float now) { animator.SetLayerWeight(1, now); },
          weight, 0.5f);
    };
    Sequence()
        .Wait(1)
        .Call({&animator, [&] { animator.SetTrigger("jump"); }})
        .Wait(2)
        .Append(lean(1))
        .Wait(1)
        .Append(lean(0))
        .Loops(0, Wrap::Loop);
  }
};

static const bool isKnown = (Register<TweenShow>(), true);
