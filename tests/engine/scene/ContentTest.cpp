/*
 * Writes scenes, templates and data as JSON into temporary content, loads them, and checks the
 * objects that come of it or the lines that are logged. PartyGuest has fields of many kinds, so a
 * single component tries numbers, enums, lists, references and events. Open writes a scene, asks
 * for it and runs a frame; templates and data must be written before something asks for them by
 * name. Tests of faults compare the complete list of lines, so a message too many fails them as
 * well.
 */
#include <gmock/gmock.h>

#include "engine/scene/Scene.h"
#include "engine/scene/Templates.h"
#include "engine/time/Time.h"
#include "support/Logged.h"
#include "support/TemporaryContent.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

enum class Mood { Calm, Wild };
// The values are bits, so a list of names becomes one value: NoMilk and NoNuts make 2 | 1024 =
// 1026, which NameOf writes as both names again.
enum class Diet { Any, NoMeat = 1, NoMilk = 2, NoNuts = 1024 };
Diet operator|(Diet a, Diet b) { return static_cast<Diet>(static_cast<int>(a) | static_cast<int>(b)); }

// Content may give a meal as an object, where portions can be left out, or as a bare list in the
// order of MEMBERS. The list must hold both values: ["cake", 2] is read, ["soup"] is reported.
struct Meal {
  std::string dish;
  int portions = 1;
  void Describe(Fields& fields) { MEMBERS(fields, dish, portions); }
};

}  // namespace

class PartyGuest : public Component {
 public:
  void Describe(Fields& fields) override {
    // These are the names that content can set; one that is not here, such as "hat", is reported.
    MEMBERS(fields, seat, mood, diet, meals, neighbour, pet, onLeave);
    // Makes Sit known by name, which is how an onLeave entry in a scene calls it.
    fields.Operation("Sit", &PartyGuest::Sit);
  }
  // When onLeave calls it, the int and the text of the event are converted to these types: 7
  // becomes 7.0 and "Wild" becomes Mood::Wild.
  void Sit(float x, Mood newMood) {
    seat.x = x;
    mood = newMood;
  }
  Vector2 seat;
  Mood mood = Mood::Calm;
  Diet diet = Diet::Any;
  std::vector<Meal> meals;
  Ref<PartyGuest> neighbour;
  Ref<Object> pet;
  Event<int, const char*> onLeave;
};

namespace {

class ContentFiles : public testing::Test {
 protected:
  ContentFiles() {
    Time::StepByHand();
    Register<PartyGuest>();
  }
  // Runs before the member content is destroyed, so objects are closed down while their content
  // still exists.
  ~ContentFiles() override { Frames::Quit(); }
  void WriteResource(const std::string& path, const std::string& text) {
    content.Write("resources/" + path + ".json", text);
  }
  void Open(const std::string& scene) {
    content.Write("scenes/party.json", scene);
    Scenes::Load("party");
    Frames::Run(0.01f);
  }
  TemporaryContent content;
};

TEST_F(ContentFiles, FieldsReferencesAndTemplatesAreRead) {
  // The first tail refers to its parent by ".." and to the root of the template by "/"; both are
  // the cat here. The second tail has the same name, to try how children are told apart.
  WriteResource("_prefabs/cat", R"({"tag": "pet", "position": [0, 0, 7], "children": [
    {"name": "tail", "components": [{"type": "PartyGuest", "pet": "..", "neighbour": "/"}]},
    {"name": "tail"}], "components": ["PartyGuest"]})");
  // ann refers to bob and the cat, which are written after her, so a reference may name an object
  // further down. The cat gets its name from the last part of the template's path. Its children
  // are matched by name and order: the two tails change the two in the template, and bell is new,
  // which makes three.
  Open(R"({"objects": [
    {"name": "ann", "position": [1, 2], "components": [{"type": "PartyGuest",
      "seat": [3, 4], "mood": "Wild", "diet": ["NoMilk", "NoNuts"], "meals": [{"dish": "soup"}, ["cake", 2]],
      "neighbour": "/bob", "pet": "/cat", "onLeave": [{"target": "/bob", "call": "Sit"}]}]},
    {"name": "bob", "components": [{"type": "PartyGuest", "enabled": false, "pet": "_prefabs/cat"}]},
    {"template": "_prefabs/cat", "position": [5, 6],
      "children": [{"name": "tail", "active": false}, {"name": "tail", "tag": "second"}, {"name": "bell"}]}]})");
  PartyGuest& ann = Scenes::Find("ann")->Require<PartyGuest>();
  PartyGuest& bob = Scenes::Find("bob")->Require<PartyGuest>();
  EXPECT_EQ(ann.seat, Vector2(3, 4));
  EXPECT_EQ(ann.mood, Mood::Wild);
  EXPECT_EQ(NameOf(ann.diet), "NoMilk, NoNuts");
  EXPECT_EQ(ann.meals.at(1).portions, 2);
  EXPECT_EQ(ann.neighbour, &bob);
  EXPECT_FALSE(bob.IsEnabled());
  // The call reaches bob although his component is switched off.
  ann.onLeave(7, "Wild");
  EXPECT_EQ(bob.seat.x, 7);
  EXPECT_EQ(bob.mood, Mood::Wild);
  EXPECT_EQ(ann.pet->tag, Tag("pet"));
  // The scene gives x and y alone, so z = 7 stays from the template.
  EXPECT_EQ(ann.pet->Position(), Vector3(5, 6, 7));
  EXPECT_EQ(ann.pet->ChildCount(), 3);
  EXPECT_EQ(ann.pet->ChildAt(1)->tag, Tag("second"));
  PartyGuest* tail = ann.pet->Child("tail")->Get<PartyGuest>();
  EXPECT_FALSE(tail->object().IsActive());
  EXPECT_EQ(tail->pet, ann.pet) << "references inside a template point into its copy";
  EXPECT_EQ(tail->neighbour, ann.pet->Get<PartyGuest>());
  // Without a slash in front the path means the template itself, and no copy is made.
  EXPECT_EQ(bob.pet, Templates::Find("_prefabs/cat"));
  // This holds although the cat's children are written before its components.
  EXPECT_LT(ann.pet->Get<PartyGuest>()->Serial(), tail->Serial()) << "parents are made first";
}

// One message each, which names the file, the place and the reason.
TEST_F(ContentFiles, BrokenContentIsReportedWhereItIs) {
  // Each contains the other. The scene asks for egg, which needs hen, which needs egg again, so
  // the message names hen.json.
  WriteResource("_prefabs/egg", R"({"children": [{"template": "_prefabs/hen"}]})");
  WriteResource("_prefabs/hen", R"({"children": [{"template": "_prefabs/egg"}]})");
  // Stops inside ann's component; a case adds one field and closes the brackets.
  const std::string guest = R"({"objects": [{"name": "ann", "components": [{"type": "PartyGuest", )";
  const std::pair<std::string, std::string> cases[] = {
      {"{\n\"objects\": [\n}", "scenes/party.json, line 3, column 1: syntax error"},
      {R"({"objects": [{"layer": 1e999}]})", "scenes/party.json: number overflow"},
      {"[]", "scenes/party.json: has no \"objects\""},
      {R"({"objects": {}})", "scenes/party.json: objects: must be a list of objects"},
      {R"({"objects": [5]})", "objects[0]: must be an object"},
      {R"({"objects": [{"name": 5}]})", "objects[0].name: must be a text"},
      {R"({"objects": [{"children": [{"position": 5}]}]})",
       "objects[0].children[0].position: must be a list of 3 numbers"},
      {R"({"objects": [{"components": [5]}]})", "objects[0].components[0]: there is no component \"\""},
      {R"({"objects": [{"components": ["Ghost"]}]})", "objects[0].components[0]: there is no component \"Ghost\""},
      {R"({"objects": [{"colour": 3}]})", "objects[0].colour: there is no such field"},
      {R"({"objects": [{"template": "_prefabs/none"}]})", "objects[0]: there is no template \"_prefabs/none\""},
      {R"({"objects": [{"template": "_prefabs/egg"}]})",
       "resources/_prefabs/hen.json: children[0]: the template \"_prefabs/egg\" cannot contain itself"},
      {guest + R"("hat": 1}]}]})", "objects[0].components[0].hat: there is no such field"},
      {guest + R"("seat": "here"}]}]})", "components[0].seat: must be a list of 2 numbers"},
      {guest + R"("mood": "Sad"}]}]})", "components[0].mood: \"Sad\" is not one of its values"},
      {guest + R"("mood": 5000000000}]}]})", "components[0].mood: must be a whole number"},
      {guest + R"("meals": [{"dish": 1}]}]}]})", "components[0].meals[0].dish: must be a text"},
      {guest + R"("meals": [["soup"]]}]}]})", "components[0].meals[0]: must have 2 values"},
      {guest + R"("neighbour": "/nobody"}]}]})", "components[0].neighbour: there is no object \"/nobody\""},
      {guest + R"("neighbour": "/"}]}]})", "components[0].neighbour: the object named there has no component"},
      {guest + R"("onLeave": [{"call": "Stand"}]}]}]})", "components[0].onLeave[0]: ann has no operation \"Stand\""},
  };
  for (auto& [scene, message] : cases) {
    Logged logged;
    Open(scene);
    // A single matcher, so a fault that logs a second line fails here too.
    EXPECT_THAT(logged.Lines(), ElementsAre(HasSubstr(message))) << scene;
  }
}

TEST_F(ContentFiles, AMissingSceneLeavesTheOpenOne) {
  Open(R"({"objects": [{"name": "ann"}]})");
  Logged logged;
  Scenes::Load("nowhere");
  Frames::Run(0.01f);
  EXPECT_THAT(logged.Lines(), ElementsAre("scenes/nowhere.json: there is no such file"));
  EXPECT_NE(Scenes::Find("ann"), nullptr);
}

TEST_F(ContentFiles, MissingTemplatesAndComponentsAreSummedUp) {
  WriteResource("_prefabs/later",
                R"({"components": ["Ghost", "PartyGuest"], "children": [{"components": ["Witch"]}]})");
  Logged logged;
  // Asked for twice, but named once in the summary.
  EXPECT_EQ(Templates::Find("_prefabs/a"), nullptr);
  EXPECT_EQ(Templates::Find("_prefabs/b"), nullptr);
  EXPECT_EQ(Templates::Find("_prefabs/a"), nullptr);
  // An unknown component in a template does not stop the known ones beside it from being made.
  EXPECT_NE(Templates::Find("_prefabs/later")->Get<PartyGuest>(), nullptr);
  Frames::Run(0.01f);
  // One line for templates and one for components, the latter with the places where they are used.
  // In a scene an unknown component is a fault of its own instead.
  EXPECT_THAT(logged.Lines(), ElementsAre("templates that do not exist yet: _prefabs/a _prefabs/b",
                                          "components that do not exist yet: "
                                          "Ghost (resources/_prefabs/later.json: components[0]) "
                                          "Witch (resources/_prefabs/later.json: children[0].components[0])"));
}

// Content gives next as the name of another menu, which is then loaded as well.
struct Menu {
  std::string title;
  std::shared_ptr<Menu> next;
  void Describe(Fields& fields) { MEMBERS(fields, title, next); }
};

TEST_F(ContentFiles, DataAssetsAreSharedAndCannotHoldThemselves) {
  WriteResource("starters", R"({"title": "Starters", "next": "mains"})");
  WriteResource("mains", R"({"title": "Mains", "next": "mains"})");
  Logged logged;
  // Asking by name gives the very object that starters holds, not a second one. The one line below
  // comes from mains, which names itself while it is being loaded.
  EXPECT_EQ(Resources::Load<Menu>("starters")->next, Resources::Load<Menu>("mains"));
  EXPECT_THAT(logged.Lines(), ElementsAre("resources/mains.json: next: could not load \"mains\""));
}

// A reference may lead back to where it began, unlike children, where egg and hen above are
// refused: a reference holds no copy, so the ring closes on the same king.
TEST_F(ContentFiles, TemplatesMayReferToEachOther) {
  WriteResource("_prefabs/king", R"({"components": [{"type": "PartyGuest", "neighbour": "_prefabs/queen"}]})");
  WriteResource("_prefabs/queen", R"({"components": [{"type": "PartyGuest", "neighbour": "_prefabs/king"}]})");
  PartyGuest* king = Templates::Find("_prefabs/king")->Get<PartyGuest>();
  EXPECT_EQ(king->neighbour->neighbour, king);
}

}  // namespace
