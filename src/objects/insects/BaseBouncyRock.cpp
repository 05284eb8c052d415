#include "objects/insects/BaseBouncyRock.h"

#include "audio/ProximityVolume.h"
#include "collision/TileMaps.h"
#include "engine/maths/Random.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"

struct BaseBouncyRock::States : StatesOf<States, BaseBouncyRock> {
  explicit States(BaseBouncyRock& rock) : StatesOf(rock) { Start<Idling>(); }

  struct BaseState : SKState<States> {
    virtual void OnBounce() {}

   protected:
    void PlayIdle() {
      Thing().animator->PlayFrom(Thing().Looks().idle);
      OnBounced();
    }
    void OnBounced() { bounceTime = GameTime::time; }
    /// Each bounce sets it spinning.
    void Spin(float extraRate, float seconds) const {
      float calm = Clamp01((GameTime::time - bounceTime) / seconds);
      Thing().animator->SetRate(Thing().animator->Current()->rate + (1 - calm) * extraRate);
    }
    float bounceTime = 0;
  };

  struct Idling : BaseState {
    void begin() override {
      PlayIdle();
      startTime = GameTime::time;
      if (Thing().body) Thing().body->Body().disableVelocityIntegration = Thing().movementType == MovementTypes::Curve;
    }
    void restart() override { begin(); }
    void update(float) override {
      constexpr float extraRate = 10, seconds = 0.8f;
      Spin(extraRate, seconds);
      BaseBouncyRock& rock = Thing();
      if (rock.movementType != MovementTypes::Curve || !rock.body) return;
      rock.body->Body().velocity = {rock.thrown.velocity.x * rock.fallingOnCurveVelocityX.At(Passed()),
                                    rock.thrown.velocity.y * rock.fallingOnCurveVelocityY.At(Passed()), 0};
    }
    void OnBounce() override { OnBounced(); }
  };

  struct FollowingPath : BaseState {
    void Initialize(const std::vector<Vector2>& points) {
      PlayIdle();
      Vector2 pivot(0, Thing().object().Position().y - Thing().sprite->Bounds().Min().y);
      nodes.clear();
      float time = GameTime::time;
      for (Vector2 point : points) {
        if (!nodes.empty()) point += pivot, time += Duration(nodes.back().place, point);
        nodes.push_back({time, point});
      }
      iNode = 0;
      FaceNext();
    }
    void update(float) override {
      constexpr float extraRate = 5, seconds = 0.6f;
      size_t last = nodes.size() - 1, before = iNode;
      while (iNode < last && nodes[iNode + 1].time <= GameTime::time) ++iNode;
      if (iNode == last) return Thing().Break(Vector3(nodes[last].place, 0) - Thing().object().Position());
      if (iNode != before) Land();
      Thing().object().SetPosition(Vector3(Place(), 0));
      Spin(extraRate, seconds);
    }

   private:
    struct Node {
      float time;  // game time at which it is there
      Vector2 place;
    };
    static bool IsSteep(Vector2 from, Vector2 to) { return std::abs(to.y - from.y) >= 1; }
    static float Duration(Vector2 from, Vector2 to) {
      return IsSteep(from, to) ? std::abs(to.y - from.y) * 0.517f : glm::distance(from, to) * 0.8125f;
    }
    void FaceNext() const {
      if (iNode + 1 < nodes.size()) Thing().animator->ShownOn().flipX = nodes[iNode + 1].place.x < nodes[iNode].place.x;
    }
    void Land() {
      constexpr float above = 0.1f;
      Vector3 ground(nodes[iNode].place.x, Thing().sprite->Bounds().Min().y + above, 0);
      Thing().ShowDust(ground, 0);
      Thing().PlayAudioBounce();
      OnBounced();
      FaceNext();
    }
    Vector2 Place() const {
      constexpr float bounceHeight = 2.2f, firstHop = 0.5f, fall = 1.7f;
      const Node &a = nodes[iNode], &b = nodes[iNode + 1];
      float share = (GameTime::time - a.time) / (b.time - a.time);
      float height = Thing().followPathCurveBounceHeight.At(share) * bounceHeight;
      if (iNode == 0) height *= firstHop;
      if (a.place.y > b.place.y && IsSteep(a.place, b.place)) height *= fall;
      return Lerp(a.place, b.place, Clamp01(Thing().followPathCurveAdvanceSegment.At(share))) + Vector2(0, height);
    }

    std::vector<Node> nodes;
    size_t iNode = 0;
  };

  struct Disappearing : BaseState {
    /// It bursts against what lies in that direction.
    void Initialize(Vector3 direction) {
      BaseBouncyRock& rock = Thing();
      rock.animator->PlayFrom(rock.Looks().disappear);
      if (rock.body && !rock.body->Body().IsFrozen()) rock.body->Freeze();
      rock.sprite->isIgnored = true;
      rock.PlayAudioBounce();
      rock.object().SetAngle(direction == Vector3() ? 180 : Side::FromVectorLargest(-direction).ToAngle());
    }
    void update(float) override {
      if (!Thing().animator->IsPlaying()) Thing().DespawnOrDestroy();
    }
    void end(StateType) override {
      Thing().sprite->isIgnored = false;
      Thing().object().SetAngle(0);
    }
    void OnBounce() override { Thing().PlayAudioBounce(); }
  };
};

void BaseBouncyRock::Describe(Fields& fields) {
  MEMBERS(fields, fallingOnCurveVelocityX, fallingOnCurveVelocityY, followPathCurveAdvanceSegment,
          followPathCurveBounceHeight);
}

BaseBouncyRock* BaseBouncyRock::Spawn(Pooling::Prefab kind, Vector3 position, const Throw& how) {
  Pooling* pools = Pooling::Instance();
  auto* rock = pools ? pools->Spawn<BaseBouncyRock>(kind, position) : nullptr;
  if (!rock) return nullptr;
  rock->thrown = how;
  rock->movementType = how.usesCurve ? MovementTypes::Curve : MovementTypes::Normal;
  rock->ShootOut(how.velocity);
  return rock;
}

BaseBouncyRock* BaseBouncyRock::Spawn(Pooling::Prefab kind, const std::vector<Vector2>& points) {
  Pooling* pools = Pooling::Instance();
  auto* rock = pools && !points.empty() ? pools->Spawn<BaseBouncyRock>(kind, Vector3(points[0], 0)) : nullptr;
  if (!rock) return nullptr;
  rock->movementType = MovementTypes::FollowPath;
  rock->states->SwitchTo<States::FollowingPath>(points);
  return rock;
}

void BaseBouncyRock::ShootOut(Vector2 velocity) {
  animator->ShownOn().flipX = velocity.x < 0;
  if (body) {
    body->collideAgainst = Collision::CollideAgainst::Nothing;
    body->Body().velocity = thrown.usesCurve ? Vector3() : Vector3(velocity, 0);
    body->SetAutojumpScale({velocity.x < 0 ? -1 : 1, 1});
  }
  states->SwitchTo<States::Idling>();
}

void BaseBouncyRock::OnCreate() {
  body = object().Get<PhysicsSprite>();
  sprite = &object().Require<Sprite>();
  animator = object().Get<SpriteAnimator>("sprite");
  states.Make(*this);
}

void BaseBouncyRock::OnFirstRun() {
  if (!body) return;
  body->clearActionsOnReset = false;
  body->SetOnCollideMethod({this, [this](const auto& info) { OnCollide(info); }});
}

void BaseBouncyRock::OnSpawned() {
  spawnTime = GameTime::time;
  thrown = {};
  pending.reset();
  floor.reset();
  states->SwitchTo<States::Idling>();
}

void BaseBouncyRock::OnDespawned() { animator->ShownOn().flipX = false; }

void BaseBouncyRock::OnStep() {
  states->Update();
  if (IsDisappearing()) return;
  if (thrown.lifeTime >= 0 && GameTime::time - spawnTime > thrown.lifeTime) return Break({});
  if (pending) return StartColliding();
  if (floor && body->Body().MakeBounds().Min().y <= *floor) Disappear();
}

void BaseBouncyRock::SetCollideAgainst(Collision::CollideAgainst against, float belowHeight) {
  pending = Pending{against, belowHeight};
}

void BaseBouncyRock::StartColliding() {
  constexpr float longestWait = 1.5f, inset = 0.2f;
  if (!body) return pending.reset();
  Box box = body->Body().MakeBounds();
  if (box.Max().y >= pending->belowHeight) return;
  if (movementType == MovementTypes::Curve) box = ExtensionMethods::Contract(box, inset, inset, inset, inset);
  bool isClear = !Collision::CheckIntersectsSolid(
      box, pending->against, true, true, Sprite::solidSpritesExceptEnemyAndShot, TileMaps::AllTileMaps(), sprite);
  if (!isClear && GameTime::time - spawnTime <= longestWait) return;
  Collision::CollideAgainst against = pending->against;
  pending.reset();
  if (movementType != MovementTypes::Curve) {
    body->collideAgainst = against;
  } else if (auto ground = Collision::FindGround(box, against)) {
    floor = box.Min().y - *ground;
  } else {
    Logging::LogError("no floor found");
  }
}

void BaseBouncyRock::OnCollide(const SpritePhysics::CollisionInfo& info) {
  Side direction = info.movingInDirection;
  if (movementType == MovementTypes::Normal) {
    if (direction.IsHorizontal()) {
      ShowDust(sprite->Bounds().center, direction == Side::Bottom ? 0 : 180);
      PlayAudioBounce();
    } else if (thrown.badBounceCount >= 0) {
      if (--thrown.badBounceCount <= 0) return Break(direction.ToVector());
      animator->ShownOn().flipX = !animator->ShownOn().flipX;
    }
  }
  if (direction == Side::Bottom) states->Current().OnBounce();
}

void BaseBouncyRock::ShowDust(Vector3 place, float rotation) const {
  const engine::Sprite& picture = animator->ShownOn();
  FxSprite::Look look{!picture.flipX, picture.order + 1};
  look.fpsMultiplier = Random::Range(0.8f, 1.2f);
  look.rotation = rotation;
  FxSprite::Spawn(place, Looks().bounceDust, look);
}

void BaseBouncyRock::Break(Vector3 direction) {
  if (!IsDisappearing()) states->SwitchTo<States::Disappearing>(direction);
}

void BaseBouncyRock::Disappear() { Break(Side::Bottom.ToVector()); }
bool BaseBouncyRock::IsDisappearing() const { return states->Is<States::Disappearing>(); }
float BaseBouncyRock::FindProximityVolume() const { return ProximityVolume(object().Position(), -0.3f, 1.45f); }
