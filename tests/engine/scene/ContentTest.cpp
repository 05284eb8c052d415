#include <gmock/gmock.h>

#include "engine/files/Files.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Templates.h"
#include "engine/time/Time.h"
#include "support/Logged.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

enum class Mood { Calm, Wild };

struct Meal {
  std::string dish;
  int portions = 1;
  void Describe(Fields& fields) { fields("dish", dish)("portions", portions); }
};

class Guest : public Component {
 public:
  void Describe(Fields& fields) override {
    fields("seat", seat)("mood", mood)("meals", meals)("neighbour", neighbour)("pet", pet);
  }
  Vector2 seat;
  Mood mood = Mood::Calm;
  std::vector<Meal> meals;
  Ref<Guest> neighbour;
  Ref<Object> pet;
};

class ContentFiles : public testing::Test {
 protected:
  ContentFiles() : folder(std::filesystem::temp_directory_path() / ("content" + std::to_string(getpid()))) {
    Time::StepByHand();
    Register<Guest>();
    Files::AddContentFolder(folder);
  }
  ~ContentFiles() override {
    Frames::Quit();
    std::filesystem::remove_all(folder);
  }
  void Open(const std::string& scene) {
    Files::Write(folder / "scenes/party.json", scene);
    Scenes::Load("party");
    Frames::Run(0.01f);
  }
  Path folder;
};

TEST_F(ContentFiles, FieldsReferencesAndTemplatesAreRead) {
  Files::Write(folder / "resources/_prefabs/cat.json", R"({"tag": "pet", "children": [
    {"name": "tail", "components": [{"type": "(anonymous namespace)::Guest", "pet": ".."}]}]})");
  Open(R"({"objects": [
    {"name": "ann", "position": [1, 2], "components": [{"type": "(anonymous namespace)::Guest",
      "seat": [3, 4], "mood": "Wild", "meals": [{"dish": "soup"}, {"dish": "cake", "portions": 2}],
      "neighbour": "/bob", "pet": "/cat"}]},
    {"name": "bob", "components": ["(anonymous namespace)::Guest"]},
    {"template": "_prefabs/cat", "children": [{"name": "tail", "active": false}]}]})");
  Guest& ann = Scenes::Find("ann")->Require<Guest>();
  EXPECT_EQ(ann.seat, Vector2(3, 4));
  EXPECT_EQ(ann.mood, Mood::Wild);
  EXPECT_EQ(ann.meals.at(1).portions, 2);
  EXPECT_EQ(ann.neighbour, Scenes::Find("bob")->Get<Guest>());
  EXPECT_EQ(ann.pet->tag, Tag("pet"));
  Object* tail = ann.pet->Child("tail");
  EXPECT_FALSE(tail->IsActive());
  EXPECT_EQ(tail->Get<Guest>()->pet, ann.pet) << "references inside a template point into its copy";
}

// One message each, which names the file, the place and the reason.
TEST_F(ContentFiles, BrokenContentIsReportedWhereItIs) {
  const std::string guest = R"({"objects": [{"name": "ann", "components": [{"type": "(anonymous namespace)::Guest", )";
  const std::pair<std::string, std::string> cases[] = {
      {"{\n\"objects\": [\n}", "scenes/party.json, line 3: "},
      {"{}", "scenes/party.json: has no \"objects\""},
      {R"({"objects": [{"components": ["Ghost"]}]})", "objects[0].components[0]: there is no component \"Ghost\""},
      {R"({"objects": [{"colour": 3}]})", "objects[0].colour: there is no such field"},
      {R"({"objects": [{"template": "_prefabs/none"}]})", "objects[0]: there is no template \"_prefabs/none\""},
      {guest + R"("hat": 1}]}]})", "objects[0].components[0].hat: there is no such field"},
      {guest + R"("seat": "here"}]}]})", "components[0].seat: must be a list of 2 numbers"},
      {guest + R"("mood": "Sad"}]}]})", "components[0].mood: \"Sad\" is not one of its values"},
      {guest + R"("meals": [{"dish": 1}]}]}]})", "components[0].meals[0].dish: must be a text"},
      {guest + R"("neighbour": "/nobody"}]}]})", "components[0].neighbour: there is no object \"/nobody\""},
      {guest + R"("neighbour": "/"}]}]})", "components[0].neighbour: the object named there has no component"},
  };
  for (auto& [scene, message] : cases) {
    Logged logged;
    Open(scene);
    std::vector<std::string> lines = logged.Lines();
    std::erase_if(lines, [](const std::string& line) { return line.starts_with("templates that do not exist yet"); });
    EXPECT_THAT(lines, ElementsAre(HasSubstr(message))) << scene;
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

TEST_F(ContentFiles, TemplatesThatCodeMissesAreSummedUpInOneLine) {
  Logged logged;
  EXPECT_EQ(Templates::Find("_prefabs/a"), nullptr);
  EXPECT_EQ(Templates::Find("_prefabs/b"), nullptr);
  EXPECT_EQ(Templates::Find("_prefabs/a"), nullptr);
  Frames::Run(0.01f);
  EXPECT_THAT(logged.Lines(), ElementsAre("templates that do not exist yet: _prefabs/a _prefabs/b"));
}

}  // namespace
