#include "engine/localisation/Localisation.h"

#include <gmock/gmock.h>

#include "support/Logged.h"

using namespace engine;

TEST(Localisation, TextsAreInTheChosenLanguage) {
  EXPECT_THAT(Localisation::Codes(), testing::ElementsAre("en", "de"));
  EXPECT_EQ(Localisation::Text("stage/1-1"), "Moonlit Ruins");
  EXPECT_FALSE(Localisation::SetByCode("xx"));
  EXPECT_TRUE(Localisation::SetByCode("de"));
  EXPECT_EQ(Localisation::Text("stage/1-1"), "Ruinen im Mondlicht");
  EXPECT_TRUE(Localisation::SetByCode("en"));
  Logged logged;
  EXPECT_EQ(Localisation::Text("no such term"), "no such term");
  EXPECT_EQ(logged.Lines().size(), 1u);
}
