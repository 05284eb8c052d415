#include "objects/insects/SpikeRowAutoscroll.h"

#include <limits>

#include "audio/AudioPlayer.h"
#include "camera/CameraFollow.h"
#include "collision/SpriteStates.h"
#include "kit/Instances.h"
#include "ui/pages/TakenScreen.h"

namespace {

constexpr float tileDistance = 6.4f;  // after which its picture repeats
constexpr float slideTime = 0.7f;

Box View() {
  engine::Camera* camera = engine::Camera::Main();
  return camera ? camera->View() : Box();
}

}  // namespace

struct SpikeRowAutoscroll::States : StatesOf<States, SpikeRowAutoscroll> {
  explicit States(SpikeRowAutoscroll& row) : StatesOf(row) { Start<Disappeared>(); }

  struct Disappeared : Absent<BaseState> {};

  /// The player cannot steer her meanwhile.
  struct Appearing : BaseState {
    void begin() override {
      screen.Take(VexaUI::TakenScreen::Steering);
      update(0);
    }
    void update(float) override {
      float share = std::min(1.0f, Passed() / slideTime);
      Thing().object().SetLocalPosition(Thing().Outside(1 - share));
      if (share == 1) SwitchTo<Appeared>();
    }
    void end(StateType) override { screen.GiveBack(); }
    VexaUI::TakenScreen screen;
  };

  struct Appeared : BaseState {
    void begin() override {
      Thing().object().SetLocalPosition(Thing().startLocalPosition);
      startCameraX = View().center.x;
    }
    void update(float) override {
      float direction = Thing().appearMovingRight ? 1.0f : -1.0f;
      float scrolled = engine::Repeat(direction * (View().center.x - startCameraX), tileDistance);
      Vector3 place = Thing().object().LocalPosition();
      Thing().object().SetLocalPosition({Thing().startLocalPosition.x - direction * scrolled, place.y, place.z});
    }
    float startCameraX = 0;
  };

  struct Disappearing : Passable<BaseState> {
    void begin() override {
      Passable::begin();
      startPosition = Thing().object().LocalPosition();
    }
    void update(float) override {
      float share = std::min(1.0f, Passed() / slideTime);
      Vector3 offset = Thing().Outside(share) - Thing().startLocalPosition;
      Thing().object().SetLocalPosition(startPosition + offset);
      if (share == 1) SwitchTo<Disappeared>();
    }
    Vector3 startPosition;
  };
};

void SpikeRowAutoscroll::Describe(Fields& fields) {
  GenericSprite::Describe(fields);
  MEMBERS(fields, positioning, appearMovingRight, moveToCameraMinimumPositionY);
}

void SpikeRowAutoscroll::OnCreate() {
  constexpr float beyond = 6.5f;  // the edge of the view, so that it can scroll
  GenericSprite::OnCreate();
  dontClearInstance = true;  // it hangs on the camera, whatever floor is built
  startLocalPosition = object().LocalPosition() + Vector3(appearMovingRight ? beyond : -beyond, 0, 0);
  states.Make(*this);
}

void SpikeRowAutoscroll::OnLateStep() {
  states->Update();
  if (moveToCameraMinimumPositionY && !states->Is<States::Disappeared>()) FollowHeight();
  GenericSprite::OnLateStep();
}

/// The place where it shows, moved out of the view by that share of the distance.
Vector3 SpikeRowAutoscroll::Outside(float share) const {
  float distance = View().Size().x + tileDistance;
  return startLocalPosition + Vector3((appearMovingRight ? -distance : distance) * share, 0, 0);
}

void SpikeRowAutoscroll::FollowHeight() {
  constexpr float lag = 0.45f;
  const CameraFollow* camera = CameraFollow::Instance();
  if (!camera) return;
  float height = camera->FollowPlayerCalculateMinimumHeight();
  if (height > std::numeric_limits<float>::lowest()) lowest = height;  // else nothing holds the view up any more
  Vector3 place = object().Position();
  isPositionFrozen = isPositionFrozen && place.y > lowest;
  if (!isPositionFrozen) return object().SetPosition({place.x, lowest, place.z});
  float risen = std::max(0.0f, View().center.y - cameraPositionStartFrozenY);
  Vector3 local = object().LocalPosition();
  object().SetLocalPosition({local.x, lag * (localPositionFrozenY - risen), local.z});
}

// Groups

bool SpikeRowAutoscroll::BelongsTo(Groups group) const {
  return group == Groups::All || positioning == (group == Groups::TopOnly ? Positioning::Top : Positioning::Bottom);
}

bool SpikeRowAutoscroll::IsThere() const { return states->Is<States::Appearing>() || states->Is<States::Appeared>(); }

void SpikeRowAutoscroll::Appear(Groups group) {
  bool isAny = false;
  instancesOf<SpikeRowAutoscroll>.ForEach([&](SpikeRowAutoscroll& row) {
    if (!row.BelongsTo(group) || row.states->Is<States::Appearing>()) return;
    row.SlideIn();
    isAny = true;
  });
  if (isAny) AudioPlayer::spikeRowAutoScrollAppear.Play();
}

void SpikeRowAutoscroll::Disappear(Groups group) {
  bool isAny = false;
  instancesOf<SpikeRowAutoscroll>.ForEach([&](SpikeRowAutoscroll& row) {
    if (!row.BelongsTo(group)) return;
    isAny = isAny || row.IsThere();
    row.states->SwitchTo<States::Disappearing>();
  });
  if (isAny) AudioPlayer::spikeRowAutoScrollDisappear.Play();
}

bool SpikeRowAutoscroll::IsAnyAppearedOrAppearing() {
  bool isAny = false;
  instancesOf<SpikeRowAutoscroll>.ForEach([&](const SpikeRowAutoscroll& row) { isAny = isAny || row.IsThere(); });
  return isAny;
}

void SpikeRowAutoscroll::SlideIn() {
  isPositionFrozen = moveToCameraMinimumPositionY;
  cameraPositionStartFrozenY = View().center.y;
  if (Object* parent = object().Parent()) localPositionFrozenY = View().Min().y - parent->Position().y;
  states->SwitchTo<States::Appearing>();
}

// Her lives

void SpikeRowAutoscroll::Save(Component&) {
  wasThere = IsThere();
  wasPositionFrozen = isPositionFrozen;
}

void SpikeRowAutoscroll::BeginAnew() {
  isPositionFrozen = wasPositionFrozen;
  wasThere ? states->SwitchTo<States::Appeared>() : states->SwitchTo<States::Disappeared>();
}

void SpikeRowAutoscrollSettings::OnEntered(Side) {
  settings == Settings::FadeIn ? SpikeRowAutoscroll::Appear(group) : SpikeRowAutoscroll::Disappear(group);
}

void SpikeRowAutoscroll::OnEndOfRunSequenceStart() {
  instancesOf<SpikeRowAutoscroll>.ForEach(&SpikeRowAutoscroll::BeginAnew);
}
