// What a page costs in a frame: one with 200 elements at rest and while all its texts change, and a list of 10,000 rows
// that scrolls fast. Beside them the same frame without a page. The window is so small that hardly any pixels are drawn.
#include <benchmark/benchmark.h>

#include "Folders.h"
#include "Game.h"
#include "engine/device/Window.h"
#include "engine/files/Files.h"
#include "engine/graphics/Camera.h"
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
  Window::Open(Window::Mode::Offscreen, "", 18, 39);
  Scenes::New("camera", {0, 0, -10})->Add<Camera>().isMain = true;
  Object* page = Scenes::New("page");
  page->Add<Canvas>().scale = 6;
  return page;
}

void Run(benchmark::State& state, const std::function<void()>& change = [] {}) {
  for (int i = 0; i < 10; ++i) Frames::Run(1 / 60.0f);
  for (auto _ : state) {
    change();
    Frames::Run(1 / 60.0f);
  }
  Frames::Quit();
  Window::Close();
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

void WithoutPage(benchmark::State& state) {
  Open();
  Run(state);
}
void PageAtRest(benchmark::State& state) {
  FillPage(Open());
  Run(state);
}
void PageWithNewTexts(benchmark::State& state) {
  std::vector<Text*> texts = FillPage(Open());
  int number = 0;
  Run(state, [&] {
    for (Text* text : texts) text->Set("Moon " + std::to_string(++number));
  });
}

void LongList(benchmark::State& state) {
  Object* list = Scenes::New("list", {}, Open());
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
  Run(state, [&] { view.SetOffset(view.Offset() + speed < view.Range() ? view.Offset() + speed : 0); });
}

}  // namespace

BENCHMARK(WithoutPage)->Unit(benchmark::kMicrosecond);
BENCHMARK(PageAtRest)->Unit(benchmark::kMicrosecond);
BENCHMARK(PageWithNewTexts)->Unit(benchmark::kMicrosecond);
BENCHMARK(LongList)->Unit(benchmark::kMicrosecond);
