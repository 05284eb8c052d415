#include "engine/time/Time.h"
#include "hub/slates/StorySlateGroup.h"

/// The view of the slates, opened as if pieces had just been found: `./play slates`.
class SlateShow : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, collected, found); }

 protected:
  void OnStep() override {
    constexpr float start = 4;  // seconds
    if (engine::Time::SinceSceneActive() < start) return;
    SetEnabled(false);
    StorySlateGroup::Instance()->UnlockMultipleStorySlatePieces(collected, found);
  }

 private:
  StorySlateGroup::Ids collected, found;
};

static const bool isRegistered = (Register<SlateShow>(), true);
