/*
 * Looks up texts, numbers and dates in several languages and follows a label through changes of
 * term, parameter and language. The chosen language is global, so tests have to put English back
 * before they end. Missing terms show up as logged lines, which is how the check of the whole
 * translation finds them.
 */
#include "engine/localisation/Localisation.h"

#include <gmock/gmock.h>

#include "engine/localisation/Localized.h"
#include "engine/text/Text.h"
#include "support/Logged.h"

using namespace engine;

namespace {

// Chooses a language for one scope and returns to English at its end, also when a test leaves
// early.
struct Language {
  explicit Language(std::string_view code) { EXPECT_TRUE(Localisation::SetByCode(code)); }
  ~Language() { Localisation::SetByCode("en"); }
};

}  // namespace

TEST(Localisation, TextsAreInTheChosenLanguage) {
  EXPECT_EQ(Localisation::Text("stage/1-1"), "Moonlit Ruins");
  EXPECT_FALSE(Localisation::SetByCode("xx"));
  EXPECT_TRUE(Localisation::SetByName("German"));
  EXPECT_EQ(Localisation::Code(), "de");
  EXPECT_EQ(Localisation::Text("stage/1-1"), "Ruinen im Mondlicht");
  EXPECT_TRUE(Localisation::SetByCode("en"));
  // Begins to collect just before the unknown term is looked up, which comes back unchanged and
  // logs one line.
  Logged logged;
  EXPECT_EQ(Localisation::Text("no such term"), "no such term");
  EXPECT_EQ(logged.Lines().size(), 1u);
}

TEST(Localisation, EveryTermIsTranslated) {
  for (const std::string& code : Localisation::Codes()) {
    Language language(code);
    Logged logged;
    for (const std::string& term : Localisation::Terms()) Localisation::Text(term);
    EXPECT_THAT(logged.Lines(), testing::IsEmpty());
  }
}

TEST(Localisation, NumbersAndTimesFollowTheLanguage) {
  // Hindi groups by two digits above the thousands, and the Thai year is 2026 + 543 = 2569. The 59
  // seconds are dropped, not rounded up to the next minute.
  const std::tuple<const char*, int64_t, const char*, const char*> cases[] = {
      {"en", 999, "999", "7/4/2026 12:05 AM"},           {"de", -1234567, "-1.234.567", "04.07.2026 00:05"},
      {"hi", 1234567, "12,34,567", "4/7/2026 12:05 am"}, {"th", 1000, "1,000", "4/7/2569 00:05"},
      {"ko", 0, "0", "2026. 7. 4. 오전 12:05"},
  };
  for (const auto& [code, number, written, time] : cases) {
    EXPECT_EQ(Localisation::Number(number, code), written);
    EXPECT_EQ(Localisation::DateTime({2026, 7, 4, 0, 5, 59}, code), time);
  }
}

TEST(Localisation, IconsOfArabicTextsAreTurnedRound) {
  // The words of the icon's tag are stored backwards. For "ar" they are turned round while the
  // text beside them stays; for "en" the string comes back as it was.
  std::string stored = R"(قمر "snoci_txet_iu"=etirps> <"s_slraep"=eman 12)";
  EXPECT_EQ(Localisation::FixRightToLeft(stored, "ar"), R"(قمر <sprite="ui_text_icons" name="pearls_s"> 12)");
  EXPECT_EQ(Localisation::FixRightToLeft(stored, "en"), stored);
}

TEST(Localized, FollowsTermParametersAndLanguage) {
  Object* object = Scenes::New("label");
  Text& text = object->Add<Text>();
  Localized& label = object->Add<Localized>();
  text.Set("plain");
  label.SetTerm("");
  EXPECT_EQ(text.Get(), "plain");

  label.SetTerm("220");
  EXPECT_THAT(text.Get(), testing::HasSubstr("name=\"pearls_s\"")) << "which all texts of the game know";
  label.SetParameter("PEARLS ICON", "pearls");
  EXPECT_EQ(text.Get(), "The more pearls you bring home, the fuller this moon.");

  // The callback changes the translation before it reaches the text, hence the "!" at the end
  // below.
  Owner source;
  label.onApply.Add({&source, [&] { label.translation += "!"; }});
  object->SetActive(false);
  Language german("de");
  // A label that is switched off keeps its old text and catches up when it is switched on.
  EXPECT_THAT(text.Get(), testing::StartsWith("The more"));
  object->SetActive(true);
  EXPECT_EQ(text.Get(), "Je mehr pearls du heimbringst, desto voller wird dieser Mond.!");
  // Closes everything while the language guard is still in scope, so the label is gone before
  // English returns.
  Frames::Quit();
}
