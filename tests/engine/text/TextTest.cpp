#include "engine/text/Text.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/localisation/Localisation.h"

using namespace engine;

namespace {

/// Runs a test on every text of the game in every language, set as the game sets it.
void ForAllTexts(const std::function<void(const std::string& text, TextForm form)>& test) {
  std::string before = Localisation::Code();
  for (const std::string& code : Localisation::Codes()) {
    Localisation::SetByCode(code);
    TextForm form;
    form.language = code;
    form.size = code == "en" || code == "de" ? 8 : 12;
    form.rightToLeft = Localisation::IsRightToLeft();
    for (const std::string& term : Localisation::Terms()) {
      SCOPED_TRACE(code + " " + term);
      test(Localisation::Text(term), form);
    }
  }
  Localisation::SetByCode(before);
}

}  // namespace

TEST(Text, TagsAreNotShown) {
  const std::pair<const char*, std::u32string> cases[] = {
      {"<color=#ff0000><size=12px>Title</color></size>.", U"Title."},
      {"</size></color>a<font=\"Numbers - 16px\">12</font>", U"a12"},
      {"3 <3 <b> <color=red> <size=px> a<", U"3 <3 <b> <color=red> <size=px> a<"},
      {"<sprite=\"ui_text_icons\" name=\"pearls_s\"> <sprite name=\"1f643\"><sprite name=\"none\">", U"\ufffc \ufffc"},
      {"\xc3", U"\ufffd"},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(Marked(text, true).letters, shown) << text;
  EXPECT_EQ(Marked("<color=#ff0000>x", false).letters, U"<color=#ff0000>x");
}

TEST(Text, FontsHaveAllLettersOfTheGame) {
  ForAllTexts([](const std::string& text, const TextForm& form) {
    for (const TextLayout::Line& line : TextLayout(text, form).lines)
      for (const TextLayout::Letter& letter : line.letters) EXPECT_TRUE(letter.icon || letter.glyph) << text;
  });
}

TEST(Text, LinesKeepToTheirWidth) {
  ForAllTexts([](const std::string& text, TextForm form) {
    form.width = 40;
    for (const TextLayout::Line& line : TextLayout(text, form).lines) EXPECT_LE(line.width, form.width) << text;
    form.wraps = false;
    TextLayout cut(text, form);
    EXPECT_EQ(cut.lines.size(), 1u);
    EXPECT_LE(cut.Size().x, form.width) << text;
  });
}

// On small screens widths are sums of thirds, which once grew with the order they were added in.
TEST(Text, StaysInOneLineWhereItJustFits) {
  ForAllTexts([](const std::string& text, TextForm form) {
    form.screenPixels = 3;
    form.width = std::ceil(TextLayout(text, form).Size().x);
    EXPECT_EQ(TextLayout(text, form).lines.size(), 1u) << text;
  });
}

TEST(Text, MarkedWordsStayWhole) {
  TextForm form{.language = "ja", .size = 12, .width = 50};  // four letters
  auto lengths = [&](const char* text) {
    std::vector<size_t> all;
    for (const TextLayout::Line& line : TextLayout(text, form).lines) all.push_back(line.letters.size());
    return all;
  };
  EXPECT_THAT(lengths("この真珠は"), testing::ElementsAre(4, 1));
  EXPECT_THAT(lengths("この\u200b真珠は"), testing::ElementsAre(2, 3));
}

TEST(Text, WordsRunAsTheirScriptDoes) {
  TextForm form;
  form.size = 12;
  // Alef and bet, the second left of the first; the number between them and a Latin word stays as it is.
  std::vector<TextLayout::Letter> letters = TextLayout("אב 12 no", form).lines.at(0).letters;
  auto place = [&](std::u32string_view letter) {
    unsigned glyph = TextLayout(std::string(letter.begin(), letter.end()), form).lines[0].letters[0].glyph;
    return std::find_if(letters.begin(), letters.end(), [&](auto& l) { return l.glyph == glyph; })->place.x;
  };
  EXPECT_LT(place(U"n"), place(U"o"));
  EXPECT_LT(place(U"o"), place(U"1"));
  EXPECT_LT(place(U"1"), place(U"2"));
  EXPECT_LT(place(U"2"), letters.back().place.x);
}

// Fine print was once drawn twice as large on screens with one pixel for each of the game's.
TEST(Text, HasOneSizeOnAllScreens) {
  for (const char* text : {"القمر", "月亮", "चाँद"}) {
    TextForm form;
    form.size = 12;
    form.screenPixels = 6;
    Vector2 usual = TextLayout(text, form).Size();
    form.screenPixels = 1;
    Vector2 coarse = TextLayout(text, form).Size();
    EXPECT_EQ(coarse.y, usual.y) << text;
    EXPECT_NEAR(coarse.x, usual.x, 0.15f * usual.x) << text;
  }
}

// Where letters are smaller, lines once lay over each other.
TEST(Text, HasTheSameShapeOnSmallScreens) {
  for (const char* text : {"القمر", "चाँद", "จันทร์"}) {
    TextForm form{.size = 12, .lineSpacing = -50, .screenPixels = 6};
    Vector2 usual = TextLayout(text, form).Size();
    form.screenPixels = 3;
    Vector2 small = TextLayout(text, form).Size();
    EXPECT_NEAR(small.y / small.x, usual.y / usual.x, 0.1f * usual.y / usual.x) << text;
  }
}

TEST(Text, CanBeSetFromAnyThread) {
  Text& text = Scenes::New("text")->Add<Text>();
  float before = text.Bounds().Size().x;
  std::thread([&] { text.Set("Pearls"); }).join();
  EXPECT_GT(text.Bounds().Size().x, before);
  Frames::Quit();
}
