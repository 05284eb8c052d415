// What a page costs in a frame: one with 200 elements at rest and while all its texts change, and a list of 10,000 rows
// that scrolls fast; beside them the same frame without a page. All of a frame counts but the work of the graphics
// driver, which here is a program, too.
#include <benchmark/benchmark.h>

#include "Folders.h"
#include "Game.h"
#include "engine/files/Files.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Drawing.h"
#include "engine/interface/Interface.h"
#include "engine/scene/Templates.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"

using namespace engine;

/// A row as the lists of scores have it.
class ScoreRow : public Component {
 public:
  void UpdateScrollObject(int item, int index) {
    object().Get<Text>("rank")->Set(std::to_string(index + 1));
    object().Get<Text>("emoji")->Set("<sprite name=\"1f989\">");
    object().Get<Text>("name")->Set("Player " + std::to_string(item));
    object().Get<Text>("score")->Set(std::to_string(20000 - item));
  }
};

namespace {

Object* Open() {
  static bool isReady = [] {
    Files::AddContentFolder(Folders::content);
    RegisterGame();
    Register<ScoreRow>();
    Time::StepByHand();
    return true;
  }();
  benchmark::DoNotOptimize(isReady);
  Scenes::New("camera", {0, 0, -10})->Add<Camera>().isMain = true;
  Object* page = Scenes::New("page");
  page->Add<Canvas>().scale = 6;
  return page;
}

void Run(
    benchmark::State& state, Object* page, const std::function<void()>& change = [] {}) {
  Painter painter;
  const Canvas& canvas = page->Require<Canvas>();
  auto frame = [&] {
    change();
    Frames::Run(1 / 60.0f);
    painter.Start({{-5, -10}, {10, 20}}, nullptr);
    Drawing::Draw(canvas, painter);
  };
  for (int i = 0; i < 10; ++i) frame();
  for (auto _ : state) frame();
  Frames::Quit();
}

std::vector<Text*> FillPage(Object* page) {
  std::vector<Text*> texts;
  for (int i = 0; i < 50; ++i) {  // of four elements each
    Object* button = Instantiate(Templates::Find("_prefabs/_ui/button"), {}, unturned, page);
    button->Require<Element>().anchoredPosition = {i % 3 * 60 - 60, i / 3 * 22 - 180};
    texts.push_back(button->Get<Text>("face/label"));
    texts.back()->Set("Again");
  }
  return texts;
}

void WithoutPage(benchmark::State& state) { Run(state, Open()); }
void PageAtRest(benchmark::State& state) {
  Object* page = Open();
  FillPage(page);
  Run(state, page);
}
void PageWithNewTexts(benchmark::State& state) {
  Object* page = Open();
  std::vector<Text*> texts = FillPage(page);
  int number = 0;
  Run(state, page, [&] {
    for (Text* text : texts) text->Set("Moon " + std::to_string(++number));
  });
}

void LongList(benchmark::State& state) {
  Object* page = Open();
  Object* list = Scenes::New("list", {}, page);
  auto& element = list->Add<Element>();
  element.sizeDelta = {160, 300};
  list->Add<Mask>();
  Object* rows = Scenes::New("rows", {}, list);
  auto& content = rows->Add<Element>();
  content.anchorMin = {0, 1}, content.anchorMax = {1, 1}, content.pivot = {0.5f, 1};
  Object* row = Instantiate(Templates::Find("_prefabs/_ui/listRow"), {}, unturned, rows);
  row->Add<ScoreRow>();
  list->Add<ScrollView>().content = &content;
  auto& scrolled = list->Add<ScrollList>();
  scrolled.row = row;
  row->SetActive(false);
  std::vector<int> items(10000);
  for (size_t i = 0; i < items.size(); ++i) items[i] = static_cast<int>(i);
  scrolled.Start<ScoreRow>(items);
  auto& view = list->Require<ScrollView>();
  constexpr float speed = 50;  // units a frame: two new rows in each
  Run(state, page, [&] { view.SetOffset(view.Offset() + speed < view.Range() ? view.Offset() + speed : 0); });
}

}  // namespace

BENCHMARK(WithoutPage)->Unit(benchmark::kMicrosecond);
BENCHMARK(PageAtRest)->Unit(benchmark::kMicrosecond);
BENCHMARK(PageWithNewTexts)->Unit(benchmark::kMicrosecond);
BENCHMARK(LongList)->Unit(benchmark::kMicrosecond);
