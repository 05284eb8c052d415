#include "scenery/Lighting.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Graphics.h"
#include "engine/scene/Templates.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"

using engine::Graphics::ValueId, engine::Material;
using Stages = CleanLevelLoader::StageNames;

Ref<engine::Camera> Lighting::lightingCamera;

namespace {

/// The brightness of a material where no lamp shines, in a lit and in an unlit scene, 0 to 255; and the most that
/// lamps can make of it.
struct Brightness {
  int lit, unlit = 255;
  float lightMax = 1.5f;
};

enum class Kind {
  Sprite,
  Tiles,   // further words in the name choose the shader
  Beam,    // of light
  Tinted,  // keeps its shader, and is tinted behind water and in secret places
};

/// The first rule whose name fits decides what a material is.
struct Rule {
  std::string_view name;
  Kind kind;
  Brightness brightness{};
  std::string_view litShader{};
};
constexpr Rule wholeNames[] = {
    {"mainCharacterMaterial", Kind::Sprite, {180}, "mainCharacterLit"},
    {"level 1 tile material", Kind::Tiles, {79, 255, 1}},
    {"common world material lit", Kind::Sprite, {176}, "spriteTileMapLit"},
    {"common world material lit alpha", Kind::Sprite, {176}, "spriteTileMapLitAlpha"},
    {"common world material lit AlphaNoBorderFix", Kind::Sprite, {176}, "spriteTileMapLitAlphaNoBorderFix"},
    {"atlas0 drop and goal light material", Kind::Beam},
    {"world material occluded", Kind::Tinted},
    {"world material occluded unlit flash", Kind::Tinted},
    {"atlas0 material pickup", Kind::Tinted},
    {"atlas0 material pickup flash", Kind::Tinted},
    {"atlas0 material pickup additive", Kind::Tinted},
    {"liquidStreamBubbles", Kind::Tinted},
    {"moonWallMoon", Kind::Sprite, {176}, "moonWallMoonLit"},
};
constexpr Rule partsOfNames[] = {
    {"level1-0", Kind::Tiles, {200}},         {"level1-1", Kind::Tiles, {125, 103}},
    {"level1-2", Kind::Tiles, {176}},         {"level1-3B", Kind::Tiles, {170}},
    {"level1-3", Kind::Tiles, {210, 255, 1}}, {"level1-4", Kind::Tiles, {160, 255, 1.15f}},
    {"level1-5", Kind::Tiles, {180}},         {"level1-6", Kind::Tiles, {210, 255, 1}},
    {"level1-7", Kind::Tiles, {125, 103}},
};

const Rule* FindRule(std::string_view material) {
  for (const Rule& rule : wholeNames)
    if (material == rule.name) return &rule;
  for (const Rule& rule : partsOfNames)
    if (material.find(rule.name) != material.npos) return &rule;
  return nullptr;
}

struct TileShader {
  std::string_view word, litShader;
};
constexpr TileShader tileShaders[] = {
    {"AnimatedWaterOccluder", "tileMapLitAnimatedWaterOccluder"},
    {"UnlitAnimated", "tileMapUnlitAnimated"},
    {"AlphaAnimated", "tileMapLitAlphaAnimated"},
    {"Animated", "tileMapLitAnimated"},
    {"Secret", "tileMapLitSecretOccluder"},
    {"Water", "tileMapLitWaterOccluder"},
    {"Powered", "spriteTileMapLitPowered"},
    {"ClipBelowAlpha", "spriteTileMapLitClipBelowAlpha"},
    {"AlphaNoBorderFix", "spriteTileMapLitAlphaNoBorderFix"},
    {"Alpha", "spriteTileMapLitAlpha"},
    {"ClipBelow", "spriteTileMapLitClipBelow"},
    {"LavaFog", "lavaFogLit"},
    {"", "spriteTileMapLit"},
};

std::string_view TileShaderFor(std::string_view material) {
  // This one wide waterfall flows past the floor in generated levels, and hides what is behind it elsewhere.
  constexpr std::string_view waterfall = "level1-3TileMaterialAnimatedWaterOccluderWidewaterfallwatermovement";
  if (ExtensionMethods::CaseInsensitiveContains(material, waterfall)) {
    return CleanLevelLoader::IsGeneratedLevel() ? "tileMapLitAnimated" : "tileMapLitWaterOccluder";
  }
  return std::find_if(std::begin(tileShaders), std::end(tileShaders),
                      [=](const TileShader& shader) { return material.find(shader.word) != material.npos; })
      ->litShader;
}

/// Every lit shader has an unlit twin.
void SetShader(Material& material, std::string shader) {
  if (size_t lit = shader.find("Lit"); lit != shader.npos && !Lighting::IsOn()) shader.replace(lit, 3, "Unlit");
  material.shader = shader;
}

Color Grey(int level) { return engine::ByteColor(uint8_t(level), uint8_t(level), uint8_t(level)); }

void SetLitMaterialNoisePropertyValues(Material& material) {
  static const auto noise = engine::Resources::Load<engine::Texture>("_Textures/random");
  if (noise) material.values.Set(ValueId("_NoiseTex"), std::shared_ptr<const engine::Texture>(noise));
  material.values.Set(ValueId("_NoiseZoom"), 0.2f);
  material.values.Set(ValueId("_NoiseOffsetScale"), 0.03f);
  material.values.Set(ValueId("_NoiseFlicker"), 1.5f);
}

void SetBrightness(Material& material, const Brightness& brightness) {
  bool isLit = Lighting::IsOn();
  material.values.Set(ValueId("_Color"), isLit ? Color::white : Grey(brightness.unlit));
  if (!isLit) return;
  SetLitMaterialNoisePropertyValues(material);
  material.values.Set(ValueId("_AmbientLight"), Grey(brightness.lit));
  material.values.Set(ValueId("_DiffuseLightScale"), 1.0f);
  material.values.Set(ValueId("_DiffuseLightMax"), brightness.lightMax);
}

}  // namespace

void Lighting::Describe(Fields& fields) {
  MEMBERS(fields, lightingOn, waterTint, corruptWaterTint);
  MEMBERS(fields, secretTint, brightSecretTint);
}

void Lighting::OnCreate() {
  SetInstance(this);
  if (engine::Camera* main = engine::Camera::Main(); main && lightingOn) {
    const Object* camera = engine::Templates::Find("_prefabs/_lighting/lightingCamera");
    Object* made = Instantiate(camera, main->object().Position(), engine::unturned, &main->object());
    lightingCamera = made ? made->Get<engine::Camera>() : nullptr;
  }
  SetAllMaterialsPropertyValues(CleanLevelLoader::CurrentStageNameNotOverridden());
}

void Lighting::OnPaused() { engine::Graphics::SetGlobal(ValueId("_ExtraAmbientLight"), 1.0f); }
void Lighting::OnPlayed() { engine::Graphics::SetGlobal(ValueId("_ExtraAmbientLight"), 0.0f); }

void Lighting::SetAllMaterialsPropertyValues(Stages stage) {
  for (Material* material : engine::Graphics::Materials()) {
    const Rule* rule = FindRule(material->name);
    if (!rule) continue;
    if (rule->kind != Kind::Tinted) material->SetScaleAndOffset(ValueId("_MainTex"), {1, 1}, {0, 0});
    switch (rule->kind) {
      case Kind::Sprite: SetShader(*material, std::string(rule->litShader)); break;
      case Kind::Tiles: SetShader(*material, std::string(TileShaderFor(material->name))); break;
      case Kind::Beam:
        material->shader = lightingOn ? "noiseAdditiveLight" : "additiveVertexColorCustom";
        if (lightingOn) SetLitMaterialNoisePropertyValues(*material);
        break;
      case Kind::Tinted: SetMaterialTint(*material, stage); break;
    }
    if (rule->brightness.lit > 0) SetBrightness(*material, rule->brightness);
    if (rule->name == "mainCharacterMaterial") SetMaterialTint(*material, stage);
  }
}

void Lighting::SetMaterialTint(Material& material, Stages stage) const {
  bool isBright = stage == Stages::S1_4 || stage == Stages::S1_5;
  material.values.Set(ValueId("_SecretTint"), isBright ? brightSecretTint : secretTint);
  if (stage != Stages::S1_3 && stage != Stages::S1_3B) return;
  material.values.Set(ValueId("_WaterTint"), waterTint);
  material.values.Set(ValueId("_LavaTint"), corruptWaterTint);
}

void LightingCamera::OnCreate() {
  if (instanceCount++ != 0) Logging::LogError("there should only be one instance of this");
  auto& camera = object().Require<engine::Camera>();
  if (engine::Camera* main = engine::Camera::Main()) camera.CopySettings(*main);
  constexpr int downscaleFactor = 16;
  camera.target =
      std::make_shared<engine::RenderTexture>("lightingTexture", std::max(engine::Screen::Width() / downscaleFactor, 1),
                                              std::max(engine::Screen::Height() / downscaleFactor, 1));
  engine::Graphics::SetGlobal(ValueId("_LightingBuffer"), std::shared_ptr<const engine::Texture>(camera.target));
}

void LightingCamera::OnDestroyed() {
  if (--instanceCount == 0)
    engine::Graphics::SetGlobal(ValueId("_LightingBuffer"), std::shared_ptr<const engine::Texture>());
}
