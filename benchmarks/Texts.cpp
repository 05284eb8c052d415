// A page of 200 texts: what it costs to set them in lines when all change in one frame, and when nothing changes.
// Measured beside it: one of them, shaped by HarfBuzz alone.
#include <benchmark/benchmark.h>
#include <hb-ft.h>

#include "Folders.h"
#include "engine/App.h"
#include "engine/files/Files.h"
#include "engine/text/Text.h"

using namespace engine;

namespace {

constexpr int count = 200;
const char* const latin = "Pearls in this stage: ";
const char* const arabic = "اللآلئ في هذه المرحلة: ";

void Page(benchmark::State& state, const char* words, bool changes) {
  static bool isReady = false;
  if (!std::exchange(isReady, true)) {
    Files::AddContentFolder(Folders::content);
    App::Register();
  }
  std::vector<Text*> texts;
  for (int i = 0; i < count; ++i) {
    texts.push_back(&Scenes::New("text")->Add<Text>());
    texts.back()->Set(words);
  }
  int number = 0;
  for (auto _ : state)
    for (Text* text : texts) {
      if (changes) text->Set(words + std::to_string(++number % 10000));
      benchmark::DoNotOptimize(text->Bounds());
    }
  Frames::Quit();
}

void HarfBuzz(benchmark::State& state) {
  FT_Library library;
  FT_Init_FreeType(&library);
  FT_Face face;
  FT_New_Face(library, (std::string(Folders::content) + "/resources/_fonts/letters8.bdf").c_str(), 0, &face);
  FT_Select_Size(face, 0);
  hb_font_t* font = hb_ft_font_create(face, nullptr);
  hb_buffer_t* buffer = hb_buffer_create();
  int number = 0;
  for (auto _ : state)
    for (int i = 0; i < count; ++i) {
      std::string text = latin + std::to_string(++number % 10000);
      hb_buffer_clear_contents(buffer);
      hb_buffer_add_utf8(buffer, text.c_str(), -1, 0, -1);
      hb_buffer_guess_segment_properties(buffer);
      hb_shape(font, buffer, nullptr, 0);
    }
}

BENCHMARK(HarfBuzz)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Page, changing, latin, true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Page, changing Arabic, arabic, true)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Page, still, latin, false)->Unit(benchmark::kMicrosecond);

}  // namespace
