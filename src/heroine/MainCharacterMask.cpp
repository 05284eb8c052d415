#include "heroine/MainCharacterMask.h"

#include "effects/FxSprite.h"
#include "kit/StateMachine.h"

struct MainCharacterMask::States : StatesOf<States, MainCharacterMask> {
  explicit States(MainCharacterMask& mask) : StatesOf(mask) { Start<Invisible>(); }

  struct Invisible : BaseState {
    void begin() override { Thing().spriteAnimator->ShownOn().visible = false; }
    void end(StateType) override { Thing().spriteAnimator->ShownOn().visible = true; }
  };

  struct Dropping : BaseState {
    void begin() override {
      MainCharacterMask& mask = Thing();
      hasStartedRotatingFaster = false;
      mask.spriteAnimator->PlayFrom(mask.spriteAnimator->Find("mask_rotate"));
      Place(0);
    }
    void update(float) override {
      constexpr float firstImpact = 2.25f;
      MainCharacterMask& mask = Thing();
      float passed = Passed();
      if (passed >= mask.dropCurveY.Length()) {
        mask.spriteAnimator->object().SetLocalPosition({});
        mask.ShowLandingDust();
        return SwitchTo<Dropped>();
      }
      if (passed > firstImpact && !std::exchange(hasStartedRotatingFaster, true)) {
        mask.spriteAnimator->SetRate(mask.spriteAnimator->Rate() * 2);
        mask.ShowLandingDust();
      }
      Place(passed);
    }

   private:
    void Place(float time) {
      MainCharacterMask& mask = Thing();
      mask.spriteAnimator->object().SetLocalPosition({mask.dropCurveX.At(time), mask.dropCurveY.At(time), 0});
    }
    bool hasStartedRotatingFaster = false;
  };

  struct Dropped : BaseState {
    void begin() override {
      MainCharacterMask& mask = Thing();
      mask.spriteAnimator->PlayFrom(mask.spriteAnimator->Find("mask_onthefloor"));
    }
  };
};

void MainCharacterMask::Describe(Fields& fields) {
  MEMBERS(fields, dropCurveX, dropCurveY);
  fields.Operation("SwitchToDropping", &MainCharacterMask::SwitchToDropping);
  fields.Operation("SwitchToHiding", &MainCharacterMask::SwitchToHiding);
}

void MainCharacterMask::OnCreate() {
  spriteAnimator = &object().Child("sprite")->Require<SpriteAnimator>();
  states.Make(*this);
}

void MainCharacterMask::OnStep() { states->Update(); }
void MainCharacterMask::SwitchToDropping() { states->SwitchTo<States::Dropping>(); }
void MainCharacterMask::SwitchToHiding() { states->SwitchTo<States::Invisible>(); }

void MainCharacterMask::ShowLandingDust() const {
  constexpr float above = 12 * engine::unitsPerPixel;
  FxSprite::Spawn(spriteAnimator->object().Position() + Vector3(0, above, 0), FxSprite::Clips::MainCharacterLand);
}
