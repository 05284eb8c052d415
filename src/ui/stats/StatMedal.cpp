#include "ui/stats/StatMedal.h"

#include "kit/GuiState.h"

namespace {

std::string Clip(int medal, const char* what) {
  constexpr const char* names[] = {"bronze_", "silver_", "gold_"};
  return std::string(names[medal]) + what;
}

}  // namespace

struct StatMedal::States : StatesOf<States, StatMedal> {
  explicit States(StatMedal& medal) : StatesOf(medal) { Start<Disappeared>(); }

  struct BaseState : GuiState<States> {
   protected:
    void Show(const std::string& clip, float alpha = 1) const {
      Thing().spriteAnimator->PlayFrom(clip);
      Thing().SetSpriteAlpha(alpha);
    }
    bool IsOver() const { return !Thing().spriteAnimator->IsPlaying(); }
  };

  struct Disappeared : BaseState {
    void Begin() override { Show(Clip(Thing().medal, "idle"), 0); }
  };
  struct Appearing : BaseState {
    void Begin() override { Show(Clip(Thing().medal, "appear")); }
    void update(float) override {
      if (IsOver()) SwitchTo<Idling>();
    }
  };
  struct Idling : BaseState {
    void Begin() override { Show(Clip(Thing().medal, "idle")); }
  };

  /// A better medal uses the clip of the one just below it, a lesser one that of the one just above.
  struct SwitchingMedal : BaseState {
    void restart() override { ForgetArguments(); }
    void Initialize(int to) {
      isShaking = to < Thing().medal;
      Show(isShaking ? Clip(to + 1, "previous") : Clip(to - 1, "next"));
      Thing().medal = to;
    }
    void update(float) override {
      constexpr float shake = 0.05f;
      bool isAside = isShaking && GameTime::guiFrameCount % 6 >= 4;
      Thing().spriteAnimator->object().SetLocalPosition(isAside ? Vector3(Random::InDisc() * shake, 0) : Vector3());
      if (IsOver()) SwitchTo<Idling>();
    }
    void end(StateType) override { Thing().spriteAnimator->object().SetLocalPosition({}); }
    bool isShaking = false;
  };

  struct Disappearing : BaseState {
    void Begin() override { Show(Clip(Thing().medal, "previous")); }
    void update(float) override {
      if (IsOver()) SwitchTo<Disappeared>();
    }
  };
};

void StatMedal::Initialize(int startingMedal) {
  medal = startingMedal;
  spriteAnimator = object().Get<SpriteAnimator>("sprite");
  states.Make(*this);
}

void StatMedal::OnStep() { states->Update(); }

void StatMedal::DisplayMedal(int newMedal) {
  if (IsDisappeared() || states->Is<States::Disappearing>()) {
    medal = newMedal;
    return states->SwitchTo<States::Appearing>();
  }
  if (newMedal != medal) states->SwitchTo<States::SwitchingMedal>(newMedal);
}

void StatMedal::DisappearMedal() {
  if (!IsDisappeared()) states->SwitchTo<States::Disappearing>();
}

bool StatMedal::IsDisappeared() const { return states->Is<States::Disappeared>(); }

void StatLabel::Show(std::string text, float newExtraShowTime) {
  object().Require<engine::TextMesh>().text = std::move(text);
  startTime = GameTime::guiTime;
  extraShowTime = newExtraShowTime;
  object().SetActive(true);
}

void StatLabel::OnStep() {
  constexpr float showTime = 1.2f;
  if (GameTime::guiTime - startTime >= showTime + extraShowTime) return Hide();
  object().Require<engine::TextMesh>().color = GameTime::guiFrameCount % 8 < 4 ? Color::white : Color(1, 0.5f, 0.5f);
}
