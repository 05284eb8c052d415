#include "engine/maths/Random.h"
#include "engine/scene/Object.h"
#include "engine/tween/Tween.h"

namespace engine {

namespace {

/// Swings a value through points around its resting place, and back there.
class Swing final : public Motion {
 public:
  using Get = std::function<Vector2()>;
  using Set = std::function<void(Vector2)>;

  Swing(Owner& owner, Get get, Set set, std::vector<Vector2> points, float seconds)
      : Motion(&owner, seconds), get(std::move(get)), set(std::move(set)), points(std::move(points)) {}
  ~Swing() override { std::erase(Away(), this); }

  void Forget() override {
    if (!IsGone() && IsAway()) ComeToRest();
    Motion::Forget();
  }

 private:
  /// All that are not at their resting places.
  static std::vector<Swing*>& Away() {
    static auto* away = new std::vector<Swing*>;
    return *away;
  }
  bool IsAway() const { return std::find(Away().begin(), Away().end(), this) != Away().end(); }
  // By the type of `get`: each function that makes swings has its own.
  bool HasSameValue(const Swing& other) const {
    return owner.Find() == other.owner.Find() && get.target_type() == other.get.target_type();
  }

  void Begin() override {
    auto other = std::find_if(Away().begin(), Away().end(), [&](Swing* swing) { return HasSameValue(*swing); });
    rest = other == Away().end() ? get() : (*other)->rest;
  }

  void Show(double seconds, Calls) override {
    if (seconds >= length) return ComeToRest();
    if (!IsAway()) Away().push_back(this);
    float place = static_cast<float>(seconds / length) * static_cast<float>(points.size() + 1);
    auto next = static_cast<size_t>(place);
    auto point = [&](size_t i) { return i == 0 || i > points.size() ? Vector2(0) : points[i - 1]; };
    set(rest + Smooth(point(next), Vector2(0), point(next + 1), Vector2(0), place - static_cast<float>(next)));
  }

  void ShowStart() override { ComeToRest(); }

  void ComeToRest() {
    std::erase(Away(), this);
    set(rest);
  }

  Get get;
  Set set;
  std::vector<Vector2> points;
  Vector2 rest{};
};

constexpr float swingsPerSecond = 10;

int SwingsIn(float seconds) { return std::max(2, RoundToEven(seconds * swingsPerSecond)); }

}  // namespace

Tween Tweens::Punch(Object& object, Vector2 strength, float seconds) {
  int count = SwingsIn(seconds);
  std::vector<Vector2> points;
  for (int i = 0; i < count; ++i)
    points.push_back(strength * (i % 2 ? -1.0f : 1.0f) * (1 - static_cast<float>(i) / static_cast<float>(count)));
  return Start(std::make_shared<Swing>(
      object, [&object] { return Flat(object.LocalScale()); },
      [&object](Vector2 scale) {
        object.SetLocalScale({scale, object.LocalScale().z});
      },
      points, seconds));
}

Tween Tweens::Shake(Owner& owner, std::function<Vector2()> get, std::function<void(Vector2)> set, float strength,
                    float seconds) {
  int count = SwingsIn(seconds);
  std::vector<Vector2> points;
  float angle = Random::Range(0.0f, 360.0f);
  for (int i = 0; i < count; ++i) {
    angle += 180 + Random::Range(-90.0f, 90.0f);  // to the other side, more or less
    float reach = strength * (1 - static_cast<float>(i) / static_cast<float>(count));
    points.push_back(Vector2(std::cos(angle * toRadians), std::sin(angle * toRadians)) * reach);
  }
  return Start(std::make_shared<Swing>(owner, std::move(get), std::move(set), std::move(points), seconds));
}

Tween Tweens::Shake(Object& object, float strength, float seconds) {
  return Shake(
      object, [&object] { return Flat(object.LocalPosition()); },
      [&object](Vector2 place) {
        object.SetLocalPosition({place, object.LocalPosition().z});
      },
      strength, seconds);
}

}  // namespace engine
