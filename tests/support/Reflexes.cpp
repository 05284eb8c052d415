#include "support/Reflexes.h"

#include "collision/Collision.h"
#include "collision/Sprite.h"
#include "collision/TileMaps.h"
#include "engine/scene/Frames.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "support/OpenPage.h"

using engine::Vector3;

namespace {

constexpr float frame = 1 / 60.0f;
constexpr float inView = 8;  // units

struct Ground {
  Sprite* thing;  // none: earth
  float depth;
  bool hurts;
};

/// The nearest thing below that would catch her, even if only to throw her up again.
std::optional<Ground> FindGround(const engine::Box& body, float depth) {
  static const engine::Tag pickup = "pickup";
  Collision::ObstacleSearch search = Collision::SearchForSolid(Side::Bottom, depth, Collision::CollideAgainst::Tiles);
  search.stopAtNonsolidHurtsTouchObstacles = true;
  Collision::Obstacle earth;
  std::optional<Ground> ground;
  if (Collision::FindObstacle(body, search, earth))
    ground = {nullptr, earth.distance, earth.tileColliderInfo.IsSideHurtsTouch(Side::Top)};
  engine::Box below = body;
  below.center.y -= depth / 2;
  below.extents.y += depth / 2;
  for (Sprite* thing : Sprite::Near(Sprite::allSprites, below)) {
    auto info = thing->Info();
    float distance = body.Min().y - thing->Bounds().Max().y;
    if ((info.solidTop || info.bouncyTop || info.hurtsTouchTop) && thing->IsUsable() && thing->object().tag != pickup &&
        below.Overlaps(thing->Bounds()) && distance > -0.1f && distance < (ground ? ground->depth : depth))
      ground = {thing, distance, info.hurtsTouchTop};
  }
  return ground;
}

/// Whether something hurts right in front of her.
bool HurtsAhead(int direction) {
  constexpr float reach = 1.2f;
  engine::Box ahead = Reflexes::She().MakeBounds();
  ahead.center.x += static_cast<float>(direction) * reach / 2;
  ahead.extents.x += reach / 2;
  auto near = Sprite::Near(Sprite::allSprites, ahead);
  return std::any_of(near.begin(), near.end(), [&](const Sprite* thing) {
    return thing->Info().hurtsTouchLeft && thing->IsUsable() && ahead.Overlaps(thing->Bounds());
  });
}

}  // namespace

MainCharacterMove& Reflexes::She() {
  if (MainCharacterMove* she = MainCharacterMove::Instance()) return *she;
  throw std::logic_error("she has left the scene: the walker's goal must lie before what ends it");
}

bool Reflexes::IsAlive() { return !She().IsDyingOrAppearing(); }

void Reflexes::Step(const Act& act) {
  constexpr float walking = 4, running = 7;
  constexpr float reactionTime = 0.2f;  // until she trusts ground that has come
  bool isThrownUp = NoticeThrow(), canGoOn = CanGoOn(act);
  NoticeRide(act.direction);
  TakeAim(act, isThrownUp, canGoOn);
  hesitation = !canGoOn && !aim                                    ? reactionTime
               : act.care == Care::None || act.care >= Care::Leaps ? 0
                                                                   : std::max(0.0f, hesitation - frame);
  float direction = static_cast<float>(aim ? Towards(*aim) : hesitation > 0 ? 0 : act.direction);
  She().Controls().StopWalkForTime();
  She().Controls().WalkForTime(direction * (aim ? running : walking), 1);
  engine::Frames::Run(frame);
  CloseOpenPage();
  time += frame;
}

bool Reflexes::CanGoOn(const Act& act) const {
  constexpr float stepDown = 0.5f, gap = 0.45f, gapDepth = 0.3f;  // units
  bool isOnTheFloor = She().IsOnTheFloor();
  if (act.care == Care::None || She().IsInsideWater() || (act.care >= Care::Leaps && !isOnTheFloor)) return true;
  auto isGroundAhead = [&](float ahead, float depth) {
    engine::Box body = She().MakeBounds();
    body.center.x += static_cast<float>(act.direction) * ahead;
    auto ground = FindGround(body, depth);
    return ground && !ground->hurts;
  };
  if (!isBold && HurtsAhead(act.direction)) return false;
  return isGroundAhead(0.25f, act.care == Care::NotOntoWhatHurts || !isOnTheFloor ? inView : stepDown) ||
         isGroundAhead(gap, gapDepth);
}

/// She takes a new aim on the ground, and whenever something throws her up: its second throw may be higher.
void Reflexes::TakeAim(const Act& act, bool isThrownUp, bool canGoOn) {
  if (act.care < Care::Leaps) {
    aim = {};
  } else if (She().IsOnTheFloor()) {
    bool stays = ride && (!act.direction || (act.care == Care::Rides && IsCarried()));
    aim = stays ? Aim{ride} : canGoOn ? std::nullopt : FindLanding(act.direction);
    if (!ride) thrower = {};
  } else if (isThrownUp) {
    auto below = FindGround(She().MakeBounds(), inView);
    engine::Ref<Sprite> last = std::exchange(thrower, below ? below->thing : nullptr);
    bool stays = thrower && (!act.direction || (act.care == Care::Rides && thrower != last));
    aim = stays ? Aim{thrower} : FindNextHead(act.direction);
  }
}

int Reflexes::Towards(const Aim& aim) {
  constexpr float middle = 0.08f;
  float distance = (aim.thing ? aim.thing->Bounds().center.x : aim.x) - She().object().Position().x;
  return std::abs(distance) < middle ? 0 : distance > 0 ? 1 : -1;
}

bool Reflexes::NoticeThrow() {
  constexpr float fast = 0.03f;  // units a frame
  float lastHeight = std::exchange(height, She().object().Position().y);
  bool wasRising = std::exchange(isRising, height > lastHeight + fast && !She().IsOnTheFloor());
  return isRising && !wasRising;
}

/// Notes whether she is being carried ahead or up. A ride may need a moment to set out.
void Reflexes::NoticeRide(int direction) {
  constexpr float patience = 0.8f, slow = 1;  // units a second
  Sprite* thing = She().IsOnTheFloor() ? She().StandingOnSprite() : nullptr;
  Vector3 place = thing ? thing->Bounds().center : Vector3(), moved = place - std::exchange(ridePlace, place);
  bool isNew = thing != ride;
  ride = thing;
  if (thing && (isNew || moved.x * static_cast<float>(direction) > slow * frame || moved.y > slow * frame))
    carriedUntil = time + patience;
}

/// The first landing along the curve of her fall if she ran on.
std::optional<Reflexes::Aim> Reflexes::FindLanding(int direction) const {
  constexpr float gravity = 17.4f, speed = 7.5f, step = 0.25f, far = 6, foothold = 0.3f;
  engine::Box body = She().MakeBounds();
  float start = body.center.y;
  for (float ahead = step; ahead < far; ahead += step) {
    float seconds = ahead / speed;
    body.center.x += step * static_cast<float>(direction);
    body.center.y = start - gravity * seconds * seconds / 2;
    if (Collision::CheckIntersectsSolid(body, Collision::CollideAgainst::Tiles, false, false, Sprite::solidSprites,
                                        TileMaps::TileMapsInMainCharacterActionArea()))
      break;
    auto ground = FindGround(body, inView);
    if (ground && !ground->hurts && (!ground->thing || ground->thing != ride))
      return Aim{ground->thing, body.center.x + foothold * static_cast<float>(direction)};
  }
  return {};
}

std::optional<Reflexes::Aim> Reflexes::FindNextHead(int direction) {
  constexpr float near = 0.8f, far = 7;  // units ahead; the one below her is near
  Vector3 position = She().object().Position();
  std::optional<Aim> next;
  float least = far;
  for (Sprite* head : Sprite::Near(Sprite::allSprites, {position, {2 * far, 2 * far, 50}})) {
    float ahead = (head->Bounds().center.x - position.x) * static_cast<float>(direction);
    if (head->Info().bouncyTop && head->IsUsable() && ahead > near && ahead < least) next = Aim{head}, least = ahead;
  }
  return next;
}
