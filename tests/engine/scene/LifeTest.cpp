// The life of objects and components: order of steps, and what happens when code destroys things from within.
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/time/Time.h"

using namespace engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> steps;

/// Notes its steps and does a deed in one of them.
class Actor : public Component {
 public:
  void Describe(Fields& fields) override { fields("friendly", friendly)("friends", friends).Operation("Greet", &Actor::Greet); }

  std::string doesAt;
  std::function<void(Actor&)> deed;
  Ref<Actor> friendly;
  std::vector<Ref<Object>> friends;

  void Note(const std::string& step) {
    steps.push_back(object().name + " " + step);
    if (IsDestroyed() && step != "end") ADD_FAILURE() << steps.back() << " after its end";
    if (step == doesAt && deed) std::exchange(deed, nullptr)(*this);
  }
  void Greet() { Note("greet"); }

 protected:
  void OnCreate() override { Note("create"); }
  void OnEnabled() override { Note("on"); }
  void OnFirstRun() override { Note("first"); }
  void OnStep() override { Note("step"); }
  void OnLateStep() override { Note("late"); }
  void OnDisabled() override { Note("off"); }
  void OnDestroyed() override { Note("end"); }
};

class SceneLife : public testing::Test {
 protected:
  SceneLife() {
    Time::StepByHand();
    steps.clear();
  }
  ~SceneLife() override { Frames::Quit(); }

  static Actor& Make(const std::string& name, Object* parent = nullptr) {
    return Scenes::New(name, {}, parent)->Add<Actor>();
  }
  static std::vector<std::string> Frame() {
    steps.clear();
    Frames::Run(0.01f);
    return steps;
  }
};

TEST_F(SceneLife, StepsComeInTheirOrder) {
  Actor& a = Make("a");
  EXPECT_THAT(steps, ElementsAre("a create", "a on"));
  EXPECT_THAT(Frame(), ElementsAre("a first", "a step", "a late"));
  steps.clear();
  a.object().SetActive(false);
  a.object().SetActive(true);
  EXPECT_THAT(steps, ElementsAre("a off", "a on")) << "creation and first run are not repeated";
  EXPECT_THAT(Frame(), ElementsAre("a step", "a late"));
  a.object().Destroy();
  EXPECT_THAT(Frame(), ElementsAre("a end"));
}

TEST_F(SceneLife, WhatJoinsOrLeavesDuringAPassIsNotVisited) {
  Actor& a = Make("a");
  Make("b");
  Frame();
  a.doesAt = "step";
  a.deed = [](Actor&) {
    Make("new");
    Scenes::Find("b")->SetActive(false);
  };
  EXPECT_THAT(Frame(), ElementsAre("a step", "new create", "new on", "b off", "new first", "a late", "new late"));
}

TEST_F(SceneLife, ReferencesReadAsNoneFromDestructionOn) {
  Actor& a = Make("a");
  Actor& child = Make("child", &a.object());
  Ref<Object> object = &child.object();
  Ref<Actor> component = &child;
  std::vector<Ref<Actor>> list{&child, &a};
  int called = 0;
  Callback<void()> callback{&child, [&] { ++called; }};
  Event<> event;
  event.Add(callback);
  a.object().Destroy();
  EXPECT_EQ(object, nullptr);
  EXPECT_EQ(component, nullptr);
  EXPECT_EQ(list[0], nullptr);
  EXPECT_THROW(component->Greet(), std::runtime_error);
  callback();
  event();
  EXPECT_EQ(called, 0);
  child.doesAt = "end";
  child.deed = [&](Actor&) {
    EXPECT_NE(component, nullptr) << "so that owners can unhook";
    callback();
  };
  Frame();
  EXPECT_EQ(called, 0);
  EXPECT_EQ(component, nullptr);
}

// Each deed from each step, against a small family. Nothing may crash, and nobody may step after its end.
TEST_F(SceneLife, AnyDeedInAnyStep) {
  const std::map<std::string, std::function<void(Actor&)>> deeds = {
      {"destroy itself", [](Actor& me) { me.object().Destroy(); }},
      {"destroy itself now", [](Actor& me) { me.object().DestroyNow(); }},
      {"destroy twice", [](Actor& me) { me.object().Destroy(), me.object().DestroyNow(); }},
      {"destroy its parent", [](Actor& me) { me.object().Parent()->Destroy(); }},
      {"destroy its child", [](Actor& me) { me.object().ChildAt(0)->DestroyNow(); }},
      {"destroy its neighbour", [](Actor& me) { if (Object* next = me.object().Sibling("next")) next->Destroy(); }},
      {"remove itself", [](Actor& me) { me.Remove(); }},
      {"go off", [](Actor& me) { me.object().SetActive(false); }},
      {"go off and on", [](Actor& me) { me.object().SetActive(false), me.object().SetActive(true); }},
      {"switch its parent off", [](Actor& me) { me.object().Parent()->SetActive(false); }},
      {"leave its parent", [](Actor& me) { me.object().SetParent(nullptr); }},
      {"disable itself", [](Actor& me) { me.SetEnabled(false); }},
      {"copy its parent", [](Actor& me) { Instantiate(me.object().Parent(), {}); }},
      {"change the scene", [](Actor&) { Scenes::Load("empty"); }},
      {"fail", [](Actor&) { throw std::runtime_error("on purpose"); }},
  };
  for (const char* step : {"create", "on", "first", "step", "late", "greet", "off", "end"})
    for (auto& [name, deed] : deeds) {
      SCOPED_TRACE(name + " at " + step);
      Frames::Quit();
      Actor& parent = Make("parent");
      Object* object = Scenes::New("me", {}, &parent.object());
      object->SetActive(false);
      Actor& me = object->Add<Actor>();
      me.doesAt = step;
      me.deed = deed;
      Make("child", object);
      Make("next", &parent.object());
      Ref<Object> kept = object;
      object->SetActive(true);
      Frame();
      if (kept) kept->Send("Greet");
      Frame();
      if (kept) kept->SetActive(false);
      if (kept) kept->Destroy();
      Frame();
      EXPECT_EQ(kept, nullptr);
    }
}

TEST_F(SceneLife, ACopyPointsIntoItself) {
  Actor& a = Make("a");
  Actor& child = Make("child", &a.object());
  Actor& outside = Make("outside");
  a.friendly = &child;
  a.friends = {&child.object(), &outside.object()};
  Actor& copy = Instantiate(&a.object(), {1, 2, 0})->Require<Actor>();
  EXPECT_EQ(copy.friendly, copy.object().Child("child")->Get<Actor>());
  EXPECT_EQ(copy.friends[0], copy.object().Child("child"));
  EXPECT_EQ(copy.friends[1], &outside.object());
  EXPECT_EQ(copy.object().Position(), Vector3(1, 2, 0));
}

TEST_F(SceneLife, SearchesJudgeOwnFlagsDownwards) {
  Actor& a = Make("a");
  Actor& off = Make("off", &a.object());
  Actor& deep = Make("deep", &off.object());
  off.object().SetActive(false);
  EXPECT_THAT(a.object().AllBelow<Actor>(), ElementsAre(&a));
  EXPECT_THAT(a.object().AllBelow<Actor>(Inactive::Include), ElementsAre(&a, &off, &deep));
  EXPECT_EQ(off.object().GetBelow<Actor>(), nullptr);
  EXPECT_EQ(deep.object().GetBelow<Actor>(), &deep);
  EXPECT_EQ(Scenes::Find("deep"), nullptr);
  EXPECT_EQ(a.object().At("off/deep/.."), &off.object());
}

TEST_F(SceneLife, PlacesFollowTheParent) {
  Object* parent = Scenes::New("parent", {10, 0, 0});
  parent->SetAngle(90);
  parent->SetLocalScale({2, 2, 1});
  Object* child = Scenes::New("child", {10, 4, 0}, parent);
  EXPECT_NEAR(child->LocalPosition().x, 2, 1e-5f);
  EXPECT_EQ(parent->Angle(), 90);
  child->SetAngle(0);
  EXPECT_EQ(child->LocalAngle(), 270);
  child->SetParent(nullptr);
  EXPECT_NEAR(child->Position().y, 4, 1e-5f);
}

Routine Count(int* count, int until) {
  while (*count < until) {
    ++*count;
    co_yield {};
  }
}
Routine WaitFor(Ref<Component> owner, int* count) {
  co_yield owner->StartRoutine(Count(count, 3));
  *count = 100;
  co_yield Seconds(0.05f);
  *count = 200;
}

TEST_F(SceneLife, RoutinesWaitAndEndWithTheirObject) {
  Actor& a = Make("a");
  int count = 0;
  RoutineHandle handle = a.StartRoutine(WaitFor(&a, &count));
  EXPECT_EQ(count, 1) << "runs at once to its first wait";
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(count, 100);
  for (int i = 0; i < 6; ++i) Frame();
  EXPECT_EQ(count, 200);
  EXPECT_FALSE(handle.IsRunning());

  count = 0;
  a.StartRoutine(WaitFor(&a, &count));
  a.object().SetActive(false);
  Frame();
  EXPECT_EQ(count, 1);
  EXPECT_FALSE(a.StartRoutine(Count(&count, 9)).IsRunning());
  a.CallAfter(0.02f, [&] { count = 7; });
  for (int i = 0; i < 4; ++i) Frame();
  EXPECT_EQ(count, 7) << "delayed calls outlast an inactive object";
}

}  // namespace
