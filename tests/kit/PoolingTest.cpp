#include "kit/Pooling.h"

#include <gmock/gmock.h>

#include "kit/BasePooledBehaviour.h"
#include "pickups/BasePickup.h"
#include "support/Logged.h"

using testing::ElementsAre;

namespace {

std::vector<std::string> told;

struct Ball : BasePooledBehaviour {
  void OnSpawned() override {
    BasePooledBehaviour::OnSpawned();
    told.push_back("spawned");
  }
  void OnDespawned() override {
    told.push_back("despawned");
    BasePooledBehaviour::OnDespawned();
  }
};

class Pool : public testing::Test {
 protected:
  Pool() : original(*engine::Scenes::New("ball")) {
    original.Add<Spawnable>();
    original.Add<Ball>();
  }
  ~Pool() override { engine::Frames::Quit(); }
  engine::Object& original;
};

}  // namespace

TEST_F(Pool, HandsOutTheFirstMadeAndThenTheLastReturned) {
  FastPool pool(original, 3);
  Spawnable *first = pool.Spawn({}), *second = pool.Spawn({});
  EXPECT_LT(first->Serial(), second->Serial());
  first->object().SetLocalScale({2, 2, 2});
  second->DespawnOrDestroy();
  first->DespawnOrDestroy();
  EXPECT_FALSE(first->object().IsActive());
  EXPECT_EQ(pool.Spawn({1, 2, 0}), first);
  EXPECT_EQ(first->object().Position(), engine::Vector3(1, 2, 0));
  EXPECT_EQ(first->object().LocalScale(), engine::Vector3(1, 1, 1));
  EXPECT_TRUE(first->object().IsActive());
}

TEST_F(Pool, ReportsAReturnOnceAndInOrder) {
  Logged logged;
  FastPool pool(original, 0);
  Spawnable* spawned = pool.Spawn({});
  spawned->isOnBetweenChunk = true;
  told.clear();
  spawned->Get<Ball>()->SetOnDestroyedOrDespawnedMethod(
      {&original, [](BasePooledBehaviour&, bool destroyed) { told.push_back(destroyed ? "destroyed" : "put away"); }});
  spawned->SetOnDespawnedOrDestroyedMethod({&original, [](Spawnable& gone) {
                                              told.push_back(gone.IsDespawned() ? "too late" : "gone");
                                              gone.DespawnOrDestroy();  // must not put it there twice
                                            }});
  spawned->DespawnOrDestroy();
  spawned->DespawnOrDestroy();
  EXPECT_THAT(told, ElementsAre("despawned", "put away", "gone"));
  EXPECT_THAT(logged.Lines(), ElementsAre("ball is in its pool already", "ball is in its pool already"));
  EXPECT_EQ(pool.Spawn({}), spawned);
  EXPECT_FALSE(spawned->isOnBetweenChunk);
  EXPECT_NE(pool.Spawn({}), spawned);
  spawned->DespawnOrDestroy();
  EXPECT_THAT(told, ElementsAre("despawned", "put away", "gone", "spawned", "spawned", "despawned"));
}

TEST_F(Pool, ForgetsObjectsThatWereDestroyed) {
  FastPool pool(original, 1);
  Spawnable* parked = pool.Spawn({});
  parked->DespawnOrDestroy();
  parked->object().Destroy();
  engine::Frames::Run(1 / 60.0f);
  Spawnable* next = pool.Spawn({});
  next->Get<Ball>()->Remove();
  engine::Frames::Run(1 / 60.0f);
  next->DespawnOrDestroy();
  EXPECT_EQ(pool.Spawn({}), next);
}

TEST_F(Pool, LeavesOutComponentsThatCouldNotBeMade) {
  struct Broken : Ball {
    void OnCreate() override { throw std::runtime_error("has no wings"); }
  };
  Logged log;
  original.Add<Broken>();
  FastPool pool(original, 0);
  told.clear();
  pool.Spawn({});
  EXPECT_THAT(told, ElementsAre("spawned")) << "the other one";
}

TEST_F(Pool, DestroysWhatWasPlacedByHand) {
  told.clear();
  engine::Object* listener = engine::Scenes::New("listener");
  original.Get<Spawnable>()->SetOnDespawnedOrDestroyedMethod({listener, [](Spawnable&) { told.push_back("gone"); }});
  original.Get<Ball>()->SetOnDestroyedOrDespawnedMethod(
      {listener, [](BasePooledBehaviour&, bool destroyed) { told.push_back(destroyed ? "destroyed" : "put away"); }});
  original.Get<Spawnable>()->DespawnOrDestroy();
  engine::Frames::Run(1 / 60.0f);
  EXPECT_THAT(told, ElementsAre("destroyed"));
}

TEST_F(Pool, SpawnsNothingForAKindWithoutAPool) {
  Logged log;
  auto& pooling = engine::Scenes::New("pooling")->Add<Pooling>();
  EXPECT_EQ(pooling.Spawn(Pooling::Prefab::None, {}), nullptr);
  EXPECT_EQ(pooling.Spawn(Pooling::Prefab::Dummy1, {}), nullptr);
  EXPECT_FALSE(BasePickup::IsPickup(Pooling::Prefab::None));
  EXPECT_EQ(BasePickup::GetPickupScore(Pooling::Prefab::FxSprite), -1);
}
