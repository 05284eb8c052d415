#include "ui/HindiCorrector.h"

#include <codecvt>
#include <cwctype>
#include <locale>

namespace {

constexpr char16_t vowelSignI = 0x093F, nukta = 0x093C;

// A letter and the nukta after it become one.
constexpr std::pair<char16_t, char16_t> joined[] = {{0x0907, 0x090C}, {0x0943, 0x0944}, {0x0901, 0x0950},
                                                    {0x090B, 0x0960}, {0x0908, 0x0961}, {0x093F, 0x0962},
                                                    {0x0940, 0x0963}, {0x0964, 0x093D}};

bool IsBlank(char16_t letter) { return letter == 0 || std::iswspace(letter); }
bool TakesNukta(char16_t letter) { return letter == 0x091C || letter == 0x0921 || letter == 0x0922; }

}  // namespace

std::string HindiCorrector::Correct(std::string_view text) {
  std::wstring_convert<std::codecvt_utf8_utf16<char16_t>, char16_t> converter("", u"");
  std::u16string letters = converter.from_bytes(text.data(), text.data() + text.size());
  bool isChanged = false;
  for (size_t i = 0; i < letters.size(); ++i) {
    if (letters[i] == vowelSignI && i > 0 && !IsBlank(letters[i - 1])) {  // it is seen before its letter
      size_t start = i >= 2 && letters[i - 1] == nukta && TakesNukta(letters[i - 2]) ? i - 2 : i - 1;
      letters.erase(i, 1);
      letters.insert(start, 1, vowelSignI);
      isChanged = true;
    }
    if (i + 1 >= letters.size() || letters[i + 1] != nukta) continue;
    for (auto [letter, whole] : joined) {
      if (letters[i] != letter) continue;
      letters[i] = whole;
      letters[i + 1] = 0;
      isChanged = true;
      break;
    }
  }
  if (!isChanged) return std::string(text);
  std::erase(letters, u'\0');
  return converter.to_bytes(letters);
}
