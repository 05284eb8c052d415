#include "levelgen/authoring/MapTools.h"

#include <cstdio>

#include "engine/scene/Scene.h"
#include "levelgen/authoring/MiscTools.h"
#include "levelgen/authoring/ReplacementGrammar.h"
#include "levelgen/authoring/TilemapEdgeFiller.h"
#include "levelgen/authoring/TilemapImporter.h"

const char* const MapTools::help = R"help(
To dress a map that was painted by hand with plain tiles, ./play map does one of these:
  walls 1-1          frays the walls behind the play, where they end and where they meet
  cracks 1-1         breaks edges of earth here and there, and lets ceilings throw shadows
  plain 1-1          takes all of that away again
  info tiles 5 23 "solidTop:1"    says what the tiles of a rectangle of the tileset feel like
  grow "(A)" A=wA A=hhA A=u       a row of letters that grows by rules, for the rock of patterns
)help";

namespace {

using engine::Scenes::New;

/// The map of a file, changed by `dress` and written back.
template <class Dress>
bool Change(const std::string& name, Dress dress) {
  auto& importer = New(name)->Add<TilemapImporter>();
  importer.filename = name;
  engine::TileMap* map = importer.Import();
  if (!map) return false;
  dress(*map);
  return importer.Export();
}

void FrayWalls(engine::TileMap& map) { map.object().Add<TilemapEdgeFiller>().Process(); }

MiscTools& ToolsFor(engine::TileMap& map) {
  auto& tools = map.object().Add<MiscTools>();
  tools.ceilingShadowFiller_tileMap = &map;
  return tools;
}

void Crack(engine::TileMap& map) { ToolsFor(map).FillCeilingShadows(); }

void MakePlain(engine::TileMap& map) {
  map.object().Add<TilemapEdgeFiller>().Clear();
  ToolsFor(map).ClearCeilingShadows();
}

bool Grow(const std::vector<std::string>& words) {
  std::vector<ReplacementGrammar::ReplacementRule> rules;
  std::string letters = words[1];
  for (size_t i = 2; i < words.size(); ++i) {
    if (words[i].find('=') != 1) return false;
    rules.push_back({words[i][0], {words[i].begin() + 2, words[i].end()}});
    letters += words[i].substr(2);
  }
  std::sort(letters.begin(), letters.end());
  letters.erase(std::unique(letters.begin(), letters.end()), letters.end());
  for (char letter : letters)  // those without rules stay
    if (std::none_of(rules.begin(), rules.end(), [&](auto& rule) { return rule.variable == letter; }))
      rules.push_back({letter, {letter}});
  for (int letter : ReplacementGrammar().Generate({words[1].begin(), words[1].end()}, rules, 20, 9))
    std::putchar(letter);
  std::putchar('\n');
  return true;
}

}  // namespace

int MapTools::Run(int count, char** arguments) {
  std::vector<std::string> words(arguments, arguments + count);
  auto asks = [&](const char* what, size_t length) { return words.size() == length && words[0] == what; };
  if (asks("walls", 2)) return !Change(words[1], FrayWalls);
  if (asks("cracks", 2)) return !Change(words[1], Crack);
  if (asks("plain", 2)) return !Change(words[1], MakePlain);
  if (asks("info", 5))
    return !MiscTools::SetTilemapData("_tilemaps/" + words[1], std::atoi(words[2].c_str()), std::atoi(words[3].c_str()),
                                      words[4]);
  if (words.size() > 2 && words[0] == "grow" && Grow(words)) return 0;
  std::fputs(help + 1, stderr);
  return 1;
}
