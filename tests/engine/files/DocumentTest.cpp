#include "engine/files/Document.h"

#include <gmock/gmock.h>

#include "engine/files/Base64.h"

using namespace engine;

namespace {

enum class Colour { Red, Blue = 7 };

struct Flower {
  Colour colour = Colour::Blue;
  float height = 0.5f;
  std::optional<std::string> name;
  void Store(Document& document) { MEMBERS(document, colour, height, name); }
};

struct Garden {
  int64_t area = 1;
  int gates = 1;
  bool isOpen = true;
  std::string owner = "nobody";
  Date planted;
  std::vector<Flower> flowers;
  std::map<Colour, std::shared_ptr<Flower>> best;
  void Store(Document& document) { MEMBERS(document, area, gates, isOpen, owner, planted, flowers, best); }
};

}  // namespace

TEST(Document, WritesBackExactlyWhatItHasRead) {
  for (
      std::string text :
      {R"({"area":1,"gates":1,"isOpen":true,"owner":"nobody","planted":"0001-01-01T00:00:00","flowers":[],"best":{}})",
       R"({"area":9007199254740993,"gates":-2147483648,"isOpen":false,"owner":"Zoë \"\n","planted":"2024-02-29T23:59:59.0000123Z",)"
       R"("flowers":[{"colour":0,"height":0.4,"name":null},{"colour":99,"height":81.25,"name":""}],)"
       R"("best":{"Red":{"colour":7,"height":2.0,"name":"rose"},"Blue":null}})"}) {
    auto garden = Document::Read<Garden>(text);
    ASSERT_TRUE(garden) << text;
    EXPECT_EQ(Document::Write(*garden), text);
  }
}

TEST(Document, MissingUnknownOrUnfitMembersLeaveTheRestAsItIs) {
  auto garden = Document::Read<Garden>(
      R"({"gates":"many","area":18446744073709551615,"planted":"yesterday","weather":{"sun":1},"flowers":[{"height":3},null],)"
      R"("best":{"7":{"colour":0},"Green":{}},"isOpen":null,"owner":"Ada"})");
  ASSERT_TRUE(garden);
  EXPECT_EQ(Document::Write(*garden),
            R"({"area":1,"gates":1,"isOpen":true,"owner":"Ada","planted":"0001-01-01T00:00:00",)"
            R"("flowers":[{"colour":7,"height":3.0,"name":null},{"colour":7,"height":0.5,"name":null}],)"
            R"("best":{"Blue":{"colour":0,"height":0.5,"name":null}}})");

  for (std::string_view text : {"", "null", "[]", "{\"area\":", "{} {}", "\xff"})
    EXPECT_FALSE(Document::Read<Garden>(text)) << text;
}

TEST(Base64, TurnsBytesToTextAndBack) {
  const std::pair<std::string, std::string> cases[] = {{"", ""},        {"f", "Zg=="},        {"fo", "Zm8="},
                                                       {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xfb\xff\xfe", "+//+"}};
  for (auto& [plain, text] : cases) {
    Bytes bytes(plain.begin(), plain.end());
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  for (std::string_view text : {"Zg", "Zg=", "Z===", "Zm9v\n", "Zm 9", "=Zg=", "===="})
    EXPECT_FALSE(FromBase64(text)) << text;
}
