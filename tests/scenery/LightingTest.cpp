#include "scenery/Lighting.h"

#include "engine/graphics/Graphics.h"
#include "support/Level.h"

#include <gtest/gtest.h>

TEST(Lighting, ChoosesAMaterialsShaderByItsName) {
  using engine::Graphics::ValueId;
  struct {
    const char *name, *lit, *unlit;
    float ambient, grey;  // of 255
  } cases[] = {
      {"mainCharacterMaterial", "mainCharacterLit", "mainCharacterUnlit", 180, 255},
      {"level1-1TileMaterial", "spriteTileMapLit", "spriteTileMapUnlit", 125, 103},
      {"level1-3BTileMaterialWater", "tileMapLitWaterOccluder", "tileMapUnlitWaterOccluder", 170, 255},
      {"level1-3TileMaterialAnimatedWaterOccluder", "tileMapLitAnimatedWaterOccluder",
       "tileMapUnlitAnimatedWaterOccluder", 210, 255},
      {"level1-2UnlitAnimated", "tileMapUnlitAnimated", "tileMapUnlitAnimated", 176, 255},
      {"something else", "own", "own", 0, 0},
  };
  constexpr const char *lit = R"({"components": [{"type": "Lighting", "lightingOn": true}]})",
                       *unlit = R"({"components": ["Lighting"]})";
  std::vector<std::unique_ptr<engine::Material>> materials;
  for (const auto& expected : cases) materials.push_back(std::make_unique<engine::Material>(expected.name, "own"));
  for (bool isLit : {true, false, true}) {  // materials outlive the scene that prepared them
    Level level({"...", "###"});
    level.Add(isLit ? lit : unlit, {});
    EXPECT_EQ(Lighting::LightingCamera() != nullptr, isLit);
    for (size_t i = 0; i < materials.size(); ++i) {
      const auto& expected = cases[i];
      EXPECT_EQ(materials[i]->shader, isLit ? expected.lit : expected.unlit);
      if (expected.grey == 0) continue;
      float grey = materials[i]->values.GetColor(ValueId("_Color")).r * 255;
      EXPECT_NEAR(grey, isLit ? 255 : expected.grey, 0.5f) << expected.name;
      float ambient = materials[i]->values.GetColor(ValueId("_AmbientLight")).r * 255;
      EXPECT_NEAR(ambient, expected.ambient, 0.5f) << expected.name;
    }
  }
}
