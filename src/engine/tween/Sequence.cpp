#include "engine/tween/Tween.h"

namespace engine {

namespace {

/// The parts of a sequence, by their beginning.
class Row final : public Motion {
 public:
  struct Part {
    double start;
    std::shared_ptr<Motion> motion;  // none for a call
    Callback<void()> call;

    double End() const { return motion ? start + motion->WholeLength() : start; }
    bool IsGone() const { return motion ? motion->IsGone() : !call; }
  };

  double lastStart = 0;  // of what was appended

  void Add(Part part) {
    length = std::max(length, part.End());
    auto next = std::find_if(parts.begin(), parts.end(), [&](const Part& known) { return known.start > part.start; });
    parts.insert(next, std::move(part));
  }

  bool IsGone() const override {
    return !parts.empty() && !onComplete &&
           std::all_of(parts.begin(), parts.end(), [](const Part& part) { return part.IsGone(); });
  }

  void Forget() override {
    Motion::Forget();
    shown = before;
    for (const Part& part : parts)
      if (part.motion) part.motion->Forget();
  }

 private:
  static constexpr double before = -1;

  void Show(double seconds, Calls calls) override {
    double from = std::exchange(shown, seconds);
    seconds >= from ? GoForth(from, seconds, calls) : GoBack(from, seconds, calls);
  }

  // A part's call may move this sequence, or add to it.
  void GoForth(double from, double to, Calls calls) {
    uint32_t move = Moves();
    for (size_t i = 0; i < parts.size() && parts[i].start <= to && Moves() == move; ++i) {
      const Part& part = parts[i];
      if (part.End() <= from || part.IsGone()) continue;
      double moment = part.End() <= to && part.motion ? part.motion->WholeLength() : to - part.start;
      if (!part.motion)
        calls == Calls::Run ? Call(part.call) : void();
      else if (calls == Calls::Run)
        part.motion->PlayTo(moment);
      else
        part.motion->MoveTo(moment, calls);
    }
  }
  void GoBack(double from, double to, Calls calls) {
    uint32_t move = Moves();
    for (size_t i = parts.size(); i-- > 0 && Moves() == move;) {
      const Part& part = parts[i];
      if (part.start >= from || part.End() < to || part.IsGone()) continue;
      if (!part.motion)
        calls == Calls::Run ? Call(part.call) : void();
      else if (part.start >= to)
        part.motion->Rewind();
      else
        part.motion->MoveTo(to - part.start, calls);
    }
  }
  void ShowStart() override {
    shown = before;
    for (size_t i = parts.size(); i-- > 0;)
      if (parts[i].motion && !parts[i].IsGone()) parts[i].motion->Rewind();
  }

  std::vector<Part> parts;
  double shown = before;  // up to there
};

Row& Of(const std::shared_ptr<Motion>& motion) { return static_cast<Row&>(*motion); }

}  // namespace

Sequence::Sequence() : Tween(std::make_shared<Row>()) {}

Sequence Sequence::Append(const Tween& tween) {
  Of(motion).lastStart = Of(motion).length;
  return Join(tween);
}

Sequence Sequence::Join(const Tween& tween) { return Insert(static_cast<float>(Of(motion).lastStart), tween); }

Sequence Sequence::Insert(float at, const Tween& tween) {
  if (auto part = tween.Find()) {
    part->state = Motion::State::Part;
    Of(motion).Add({at, part, {}});
    Begin();
  }
  return *this;
}

Sequence Sequence::Insert(float at, Callback<void()> call) {
  Of(motion).Add({at, nullptr, std::move(call)});
  Begin();
  return *this;
}

Sequence Sequence::Wait(float seconds) {
  motion->length += seconds;
  Begin();
  return *this;
}

Sequence Sequence::Call(Callback<void()> call) { return Insert(Length(), std::move(call)); }

float Sequence::Length() const { return static_cast<float>(motion->length); }

void Sequence::Begin() {
  if (IsPlaying() && !motion->isListed) Tweens::Start(motion);
}

}  // namespace engine
