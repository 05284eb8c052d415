// The life of objects and components: order of steps, and what happens when code destroys things from within.
#include <gmock/gmock.h>

#include <random>

#include "engine/scene/Scene.h"
#include "engine/time/Time.h"
#include "support/Logged.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Entries are "name step", such as "a create". The list outlives a test, so the fixture empties
// it.
std::vector<std::string> steps;
Event<> everybody;  // raised once a frame by the tests below

/// Notes its steps, sees that they come in a legal order, and does a deed in one of them.
class Actor : public Component {
 public:
  // Together with the destructor this counts the living actors, so 0 after Frames::Quit shows that
  // none was left over.
  Actor() { ++alive; }
  ~Actor() override { --alive; }
  void Describe(Fields& fields) override {
    MEMBERS(fields, friendly, friends, onGreet);
    // Names the operations that Send("Greet") and the bound entries of onGreet look up.
    fields.Operation("Greet", &Actor::Greet).Operation("Count", &Actor::Count);
  }

  // Must be set before its step comes. For "create" and the first "on" that means adding the actor
  // to an object that is switched off.
  std::string doesAt;
  std::function<void(Actor&)> deed;
  Ref<Actor> friendly;
  std::vector<Ref<Object>> friends;
  Event<int> onGreet;
  int counted = 0;
  static inline int alive = 0;

  // Writes the step down, judges it by the flags of the steps before, then updates the flags and
  // does the deed. The deed must come last: it can cause further steps of this same actor, which
  // are judged by these flags, and it may throw or destroy the actor.
  void Note(const std::string& step) {
    steps.push_back(object().name + " " + step);
    // Going on needs a created actor that is off, the first run comes once while on, and the end
    // needs an actor that is off and destroyed. Steps not listed, such as "call" or "quit", need
    // one that is not destroyed. An "off" straight after "create" is thus illegal.
    bool isLegal = step == "create"                   ? !wasCreated
                   : step == "on"                     ? wasCreated && !isOn
                   : step == "off"                    ? isOn
                   : step == "first"                  ? isOn && !hasRunFirst
                   : step == "step" || step == "late" ? isOn && hasRunFirst
                   : step == "end"                    ? wasCreated && !isOn && IsDestroyed()
                                                      : !IsDestroyed();
    EXPECT_TRUE(isLegal && !hasEnded) << steps.back();
    wasCreated |= step == "create";
    isOn = step == "on" || (isOn && step != "off");
    hasRunFirst |= step == "first";
    hasEnded |= step == "end";
    // The deed is taken out before it runs, so it happens once even if it leads back to the same
    // step, and the function does not lie inside an actor that it may destroy.
    if (step == doesAt && deed) std::exchange(deed, nullptr)(*this);
  }
  void Greet() {
    Note("greet");
    // Bound entries without an argument of their own receive this 2.
    onGreet(2);
  }
  void Count(int number) { counted += number; }

 protected:
  // The words noted by these hooks are the ones that doesAt and moments use.
  void OnCreate() override { Note("create"); }
  void OnEnabled() override { Note("on"); }
  void OnFirstRun() override { Note("first"); }
  void OnStep() override { Note("step"); }
  void OnLateStep() override { Note("late"); }
  void OnDisabled() override { Note("off"); }
  void OnDestroyed() override { Note("end"); }
  void OnQuit() override { Note("quit"); }

 private:
  bool wasCreated = false, isOn = false, hasRunFirst = false, hasEnded = false;
};

class SceneLife : public testing::Test {
 protected:
  SceneLife() {
    Time::StepByHand();
    steps.clear();
  }
  // Ends each test of the fixture with a check for leftover actors, whatever else the test was
  // about.
  ~SceneLife() override {
    Frames::Quit();
    EXPECT_EQ(Actor::alive, 0);
  }

  // Create and on are noted inside this call when the parent is active, before the caller can set
  // a deed.
  static Actor& Make(const std::string& name, Object* parent = nullptr) {
    return Scenes::New(name, {}, parent)->Add<Actor>();
  }
  // Forgets what was noted between frames and returns a copy of what this one frame adds.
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
  // The "off" is noted at once, before Frame empties the list, so the frame itself shows just the
  // end.
  a.object().Destroy();
  EXPECT_THAT(Frame(), ElementsAre("a end"));
}

TEST_F(SceneLife, AComponentThatFailsAtTheStartNeverSteps) {
  Logged errors;
  for (const char* step : {"create", "first"}) {
    Object* object = Scenes::New("broken");
    // Switched off first, so that creation waits until the deed is in place.
    object->SetActive(false);
    auto& actor = object->Add<Actor>();
    actor.doesAt = step;
    actor.deed = [](Actor&) { throw std::runtime_error("on purpose"); };
    object->SetActive(true);
    steps.clear();
    // Two frames, as a component that fails in its first run might otherwise step in the next one.
    Frames::Run(0.02f);
    Frames::Run(0.02f);
    EXPECT_THAT(steps, testing::Not(testing::Contains("broken step"))) << step;
  }
}

TEST_F(SceneLife, ComponentsThatJoinOrLeaveDuringAPassAreNotVisited) {
  Actor& a = Make("a");
  Make("b");
  Frame();
  a.doesAt = "step";
  // Both changes happen in the middle of the step pass. The new actor gets no step in it but has
  // its first run and late step in the same frame; b, which was still to come, is left out.
  a.deed = [](Actor&) {
    Make("new");
    Scenes::Find("b")->SetActive(false);
  };
  EXPECT_THAT(Frame(), ElementsAre("a step", "new create", "new on", "b off", "new first", "a late", "new late"));
}

TEST_F(SceneLife, ReferencesReadAsNoneFromDestructionOn) {
  Actor& a = Make("a");
  Actor& child = Make("child", &a.object());
  // Refs to the object and to its component, in variables and in a list, have to read as none
  // together as soon as an ancestor is destroyed.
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
  EXPECT_EQ(a.object().Child("child")->Get<Actor>(), &child) << "code that is still inside goes on undisturbed";
  // During its own end the component can be reached through the Ref once more, but callbacks that
  // belong to it stay silent. After the frame the Ref is empty again.
  child.doesAt = "end";
  child.deed = [&](Actor&) {
    EXPECT_NE(component, nullptr) << "so that owners can unhook";
    callback();
  };
  Frame();
  EXPECT_EQ(called, 0);
  EXPECT_EQ(component, nullptr);
}

TEST_F(SceneLife, DestroyNowEmptiesAList) {
  Actor& a = Make("a");
  for (const char* name : {"b", "c", "d"}) Make(name, &a.object());
  // Marks c, the middle one, which is noted as off right away and stays in the list of children.
  a.object().ChildAt(1)->Destroy();
  EXPECT_EQ(a.object().ChildCount(), 3) << "until the end of the frame";
  steps.clear();
  while (a.object().ChildCount()) a.object().ChildAt(0)->DestroyNow();
  // DestroyNow takes a child out of the list at once, which lets the loop end. It works on c too,
  // whose "off" came before the list of steps was emptied.
  EXPECT_THAT(steps, ElementsAre("b off", "b end", "c end", "d off", "d end"));
}

// What an actor may do from within one of its steps. The deeds are used in trees of differing
// shapes, so those that need a parent, a child or a neighbour do nothing when there is none. A map
// keeps them in the order of their names, so that a seed picks the same deed on each run.
const std::map<std::string, void (*)(Actor&)> deeds = {
    {"destroy itself", [](Actor& me) { me.object().Destroy(); }},
    {"destroy itself now", [](Actor& me) { me.object().DestroyNow(); }},
    {"destroy twice", [](Actor& me) { me.object().Destroy(), me.object().DestroyNow(); }},
    {"destroy its parent",
     [](Actor& me) {
       if (Object* parent = me.object().Parent()) parent->Destroy();
     }},
    {"destroy its child",
     [](Actor& me) {
       if (me.object().ChildCount()) me.object().ChildAt(0)->DestroyNow();
     }},
    {"destroy its neighbour",
     [](Actor& me) {
       if (Object* next = me.object().Sibling("next")) next->Destroy();
     }},
    {"remove itself", [](Actor& me) { me.Remove(); }},
    {"go off", [](Actor& me) { me.object().SetActive(false); }},
    {"go off and on", [](Actor& me) { me.object().SetActive(false), me.object().SetActive(true); }},
    {"switch its parent off",
     [](Actor& me) {
       if (Object* parent = me.object().Parent()) parent->SetActive(false);
     }},
    {"leave its parent",
     [](Actor& me) {
       if (me.object().Parent()) me.object().SetParent(nullptr);
     }},
    {"disable itself", [](Actor& me) { me.SetEnabled(false); }},
    {"copy its parent", [](Actor& me) { Instantiate(me.object().Parent(), {}); }},
    {"add to itself", [](Actor& me) { me.object().Add<Actor>(), Scenes::New("new", {}, &me.object())->Add<Actor>(); }},
    {"make a new root", [](Actor&) { Scenes::New("new")->Add<Actor>(); }},
    {"be kept",
     [](Actor& me) {
       if (!me.object().Parent()) Scenes::Keep(me.object());
     }},
    {"change the scene", [](Actor&) { Scenes::Load("empty"); }},
    {"open a scene beside", [](Actor&) { Scenes::LoadBeside("empty"), Scenes::Unload(""); }},
    {"fail", [](Actor&) { throw std::runtime_error("on purpose"); }},
};
// The first eight come from the hooks of Actor; the last four are reached through Employ and Send.
const char* const moments[] = {"create", "on",   "first",   "step", "late",     "off",
                               "end",    "quit", "routine", "call", "callback", "greet"};

// Holds a Ref by value, as the routine goes on after the call has returned and the actor may be
// destroyed in between.
Routine NoteOften(Ref<Actor> actor) {
  for (int i = 0; i < 3; ++i) {
    // Waits before it notes anything, because starting a routine runs it up to its first wait.
    co_yield {};
    actor->Note("routine");
  }
}

/// Lets an actor reach every moment.
void Employ(Actor& actor) {
  actor.StartRoutine(NoteOften(&actor));
  // The delay equals the length of one Frame.
  actor.CallAfter(0.01f, [&actor] { actor.Note("call"); });
  // The event outlives the round, so the actor is given as owner: once it is destroyed the
  // callback stays silent and its reference is not used.
  everybody.Add({&actor, [&actor] { actor.Note("callback"); }});
}

// Each deed at each moment, against a small family. Nothing may crash, leak, or step out of its order.
TEST_F(SceneLife, AnyDeedAtAnyMoment) {
  Logged errors;  // those thrown on purpose
  for (const char* moment : moments)
    for (auto& [name, deed] : deeds) {
      SCOPED_TRACE(name + " at " + moment);
      // The family is parent, with me and next below it, and child below me, so that each deed
      // aimed at a relative finds one.
      Actor& parent = Make("parent");
      Object* object = Scenes::New("me", {}, &parent.object());
      // Off until the deed is set and the child is there, otherwise creation would be over too
      // early.
      object->SetActive(false);
      Actor& me = object->Add<Actor>();
      me.doesAt = moment;
      me.deed = deed;
      Make("child", object);
      Make("next", &parent.object());
      // The raw pointer may be stale once the object is switched on, as the deed can destroy it;
      // from there on the Ref is asked.
      Ref<Object> kept = object;
      object->SetActive(true);
      // The object may be gone, or still there without its actor if the deed removed that.
      if (Actor* employee = kept ? kept->Get<Actor>() : nullptr) Employ(*employee);
      Frame();
      everybody();
      if (kept) kept->Send("Greet");
      Frame();
      // For "quit" the object is left alone, so that Frames::Quit still finds it. In other rounds
      // this brings on "off" and "end", if they have not come yet.
      if (std::string_view(moment) != "quit") {
        if (kept) kept->SetActive(false);
        if (kept) kept->Destroy();
        Frame();
        EXPECT_EQ(kept, nullptr);
      }
      Frames::Quit();
      EXPECT_EQ(Actor::alive, 0);
    }
}

// Many of them at once, each in a tree of its own making.
TEST_F(SceneLife, ManyDeedsAtRandom) {
  Logged errors;
  // The generator gives the same numbers for the same seed, and the trace names the seed, so a
  // failing round can be repeated alone.
  for (unsigned seed = 0; seed < 300; ++seed) {
    SCOPED_TRACE(seed);
    std::mt19937 random(seed);
    // Begins with an empty Ref, so that an object can also become a root.
    std::vector<Ref<Object>> objects{nullptr};
    for (int i = 0; i < 12; ++i) {
      // One in three is called "other" and the rest "next", the name by which a deed looks for its
      // neighbour.
      Object* object = Scenes::New(i % 3 ? "next" : "other", {}, objects[random() % objects.size()]);
      objects.push_back(object);
      // Switched off for one in four. An actor added to an active object is created before its
      // deed is set, so a deed at "create" needs an inactive one.
      object->SetActive(random() % 4);
      Actor& actor = object->Add<Actor>();
      actor.doesAt = moments[random() % std::size(moments)];
      actor.deed = std::next(deeds.begin(), random() % deeds.size())->second;
      Employ(actor);
    }
    for (int frame = 0; frame < 4; ++frame) {
      // Deeds may have destroyed the object by now, in which case the Ref reads as none.
      if (Object* object = objects[random() % objects.size()]) object->SetActive(!object->IsSelfActive());
      if (Object* object = objects[random() % objects.size()]) object->Send("Greet");
      everybody();
      Frame();
    }
    Frames::Quit();
    // Stops at the first bad seed, since actors left over would spoil the count of the following
    // ones.
    ASSERT_EQ(Actor::alive, 0);
  }
}

TEST_F(SceneLife, AClosedSceneLeavesNothingBehind) {
  Actor& a = Make("a");
  a.doesAt = "end";
  // Makes an actor while the scene is closing; it has to go as well, without steps in a later
  // frame.
  a.deed = [](Actor&) { Make("late"); };
  Scenes::Load("empty");
  Scenes::Load("empty");
  int opened = 0;
  Subscription subscription = Scenes::onLoaded.Add({&a, [&](std::string_view) { ++opened; }});
  // Kept objects stay when the scene changes, as the search for it below shows.
  Scenes::Keep(*Scenes::New("kept"));
  Frame();
  Scenes::onLoaded.Remove(subscription);
  EXPECT_EQ(Scenes::ActiveName(), "empty");
  EXPECT_NE(Scenes::Find("kept"), nullptr);
  EXPECT_THAT(Frame(), ElementsAre());
  EXPECT_EQ(Actor::alive, 0);
}

TEST_F(SceneLife, ACopyPointsIntoItself) {
  Actor& a = Make("a");
  Actor& child = Make("child", &a.object());
  Actor& outside = Make("outside");
  a.friendly = &child;
  a.friends = {&child.object(), &outside.object()};
  // Empty braces pass on what the event carries, while 5 replaces it.
  a.onGreet.bound = {{&child.object(), "Count", {}}, {&outside.object(), "Count", 5}};
  a.onGreet.Add({&a, [](int) { ADD_FAILURE() << "what code subscribed belongs to the original"; }});
  Actor& copy = Instantiate(&a.object(), {1, 2, 0})->Require<Actor>();
  // References to something inside the copied tree lead to its counterpart in the copy; those to
  // something outside stay as they are.
  EXPECT_EQ(copy.friendly, copy.object().Child("child")->Get<Actor>());
  EXPECT_EQ(copy.friends[0], copy.object().Child("child"));
  EXPECT_EQ(copy.friends[1], &outside.object());
  EXPECT_EQ(copy.object().Position(), Vector3(1, 2, 0));
  // Greet raises the copied onGreet with 2: the copy's child counts 2, outside counts its fixed 5,
  // and the original child is not called.
  copy.object().Send("Greet");
  EXPECT_EQ(copy.friendly->counted, 2);
  EXPECT_EQ(outside.counted, 5);
  EXPECT_EQ(child.counted, 0);
}

TEST_F(SceneLife, SearchesSkipInactiveObjectsButIgnoreInactiveParents) {
  Actor& a = Make("a");
  Actor& off = Make("off", &a.object());
  Actor& deep = Make("deep", &off.object());
  off.object().SetActive(false);
  EXPECT_THAT(a.object().AllBelow<Actor>(), ElementsAre(&a));
  // The search includes the object it starts from, and parents come before their children.
  EXPECT_THAT(a.object().AllBelow<Actor>(Inactive::Include), ElementsAre(&a, &off, &deep));
  EXPECT_EQ(off.object().GetBelow<Actor>(), nullptr);
  // Found although its parent is off: a search looks at the objects themselves from its start
  // downwards, not at what lies above.
  EXPECT_EQ(deep.object().GetBelow<Actor>(), &deep);
  EXPECT_EQ(Scenes::Find("deep"), nullptr);
  EXPECT_EQ(a.object().At("off/deep/.."), &off.object());
}

TEST_F(SceneLife, PlacesFollowTheParent) {
  Object* parent = Scenes::New("parent", {10, 0, 0});
  parent->SetAngle(90);
  parent->SetLocalScale({2, 2, 1});
  // The position is given in the scene, not in the parent. From (10, 0) to (10, 4) is 4 upwards;
  // turned back by 90 degrees and divided by the scale of 2 this is (2, 0).
  Object* child = Scenes::New("child", {10, 4, 0}, parent);
  EXPECT_NEAR(child->LocalPosition().x, 2, 1e-5f);
  child->SetAngle(0);
  // 0 - 90 is given as 270.
  EXPECT_EQ(child->LocalAngle(), 270);
  child->SetParent(nullptr);
  // Leaving the parent changes the local place but not the place in the scene.
  EXPECT_NEAR(child->Position().y, 4, 1e-5f);
  parent->SetParent(child);
  EXPECT_EQ(parent->Angle(), 90) << "exactly, through every rotation";
  EXPECT_EQ(Instantiate(parent, {}, parent->Rotation())->Angle(), 90);
}

// Counts before it waits, so the first number is there as soon as the routine has been started.
Routine Count(int* count, int until) {
  while (*count < until) {
    ++*count;
    co_yield {};
  }
}
Routine WaitFor(Ref<Component> owner, int* count) {
  // Waits for a second routine of the same owner, which runs beside this one.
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
  // The count is 1 from the start, 2 and 3 after two frames; in the third the counting ends and
  // the waiting routine goes on.
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(count, 100) << "goes on in the frame in which the other has ended";
  // Five frames of 0.01 make up the wait of 0.05, and the sixth leaves room for rounding.
  for (int i = 0; i < 6; ++i) Frame();
  EXPECT_EQ(count, 200);
  EXPECT_FALSE(handle.IsRunning());

  count = 0;
  a.StartRoutine(WaitFor(&a, &count));
  // Ends both routines for good, and while the object is off a new one does not start.
  a.object().SetActive(false);
  Frame();
  EXPECT_EQ(count, 1);
  EXPECT_FALSE(a.StartRoutine(Count(&count, 9)).IsRunning());
}

Routine Fail() {
  co_yield {};
  throw std::runtime_error("no way");
}
// Here the other routines run as a part of this one, so what they throw can be caught at the
// co_await.
Routine DoBoth(int* count) {
  co_await Count(count, 2);
  try {
    co_await Fail();
  } catch (const std::runtime_error&) {
    *count = 100;
  }
}

TEST_F(SceneLife, ARoutineDoesTheWorkOfAnother) {
  int count = 0;
  Routine routine = DoBoth(&count);
  // The third step ends the counting and goes straight on into Fail up to its wait, so the count
  // stays at 2. The step after the loop brings the exception, which is caught, and the routine
  // ends.
  for (int expected : {1, 2, 2}) {
    EXPECT_TRUE(routine.Step());
    EXPECT_EQ(count, expected);
  }
  EXPECT_FALSE(routine.Step());
  EXPECT_EQ(count, 100);
}

TEST_F(SceneLife, DelayedCallsComeInTheOrderOfTheirTimes) {
  Actor& a = Make("a");
  std::string called;
  a.CallAfter(0.02f, [&] { called += "b"; });
  a.CallAfter(0.01f, [&] { called += "a"; });
  a.CallAfter(0.03f, [&] { called += "never"; });
  a.object().SetActive(false);  // they outlast this
  // One frame long enough for two of the calls: they come by their times, not in the order in
  // which they were asked for.
  Frames::Run(0.025f);
  EXPECT_EQ(called, "ab");
  a.CancelCalls();
  // Passes 0.03 as well, so the last call would come now if it had not been cancelled.
  Frames::Run(0.025f);
  EXPECT_EQ(called, "ab");
}

}  // namespace
