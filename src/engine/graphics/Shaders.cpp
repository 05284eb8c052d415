#include "engine/graphics/Shaders.h"

#include <GLES3/gl3.h>

#include "engine/device/Device.h"
#include "engine/graphics/Gpu.h"
#include "engine/graphics/Graphics.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

/// A value that the shader reads as a uniform of its name. Where somebody has set it and it matters, the shader has
/// `HAS` + name defined; one without a test only accompanies others.
struct KnownValue {
  std::string_view name;
  Vector4 fallback;
  bool (*matters)(Vector4 value) = nullptr;
};

constexpr float nowhere = -10000;  // heights from here downwards hide nothing
constexpr auto always = [](Vector4) { return true; };
constexpr auto unlessZero = [](Vector4 v) { return v.x != 0; };
constexpr auto unlessOne = [](Vector4 v) { return v.x != 1; };
constexpr auto unlessClear = [](Vector4 v) { return v.w != 0; };
constexpr auto unlessWhite = [](Vector4 v) { return v != Vector4(1); };
constexpr auto unlessNowhere = [](Vector4 v) { return v.x > nowhere; };

const KnownValue knownValues[] = {
    {"_MainTex", {1, 1, 0, 0}, [](Vector4 v) { return v != Vector4(1, 1, 0, 0) && v != Vector4(); }},  // scale, offset
    {"_Color", Vector4(1), unlessWhite},
    {"_Fill", {}, unlessClear},
    {"_Flash", {}, unlessZero},
    {"_Highlight", {}, unlessZero},
    // Light
    {"_AmbientLight", Vector4(1)},
    {"_ExtraAmbientLight", {}},
    {"_DiffuseLightScale", Vector4(1)},
    {"_DiffuseLightMax", Vector4(1.5f)},
    {"_NoiseZoom", Vector4(0.2f)},
    {"_NoiseOffsetScale", Vector4(0.03f)},
    {"_NoiseFlicker", Vector4(1.5f)},
    // What is hidden by height in the world
    {"_ClipBelow", Vector4(nowhere), unlessNowhere},
    {"_FloorTop", Vector4(nowhere), unlessNowhere},
    {"_ClipWorldPosY", {}, always},
    {"_NoiseHeight", {}, always},
    {"_NoiseSpread", Vector4(2)},
    // Columns of liquid
    {"_GradientTopY", {}, always},
    {"_GradientBottomY", {}},
    {"_GradientTopIntensity", Vector4(-0.66f)},
    {"_GradientBottomIntensity", Vector4(0.4f)},
    // Dissolving
    {"_AppearFactor", Vector4(1), unlessOne},
    {"_IsAppearingOrDisappearing", {}},
    {"_Level", {}, unlessZero},
    {"_NoiseTexMultiplier", Vector4(-0.9f)},
    {"_SpriteUvBounds", {0, 0, 1, 1}},
    {"_WorldPosition", {}, always},
    // Animated tiles
    {"_TotalFrames", Vector4(1)},
    {"_FPS", Vector4(10)},
    {"_FrameWidth", {}},
    {"_SpriteTileSize", {}},
    // Portals, slates, paths, counters
    {"_Parallax", {}, unlessZero},
    {"_mySinTime", {}, unlessZero},
    {"_GuiTime", {}, always},
    {"_Height", {}, always},
    {"_OuterRingDisplacement", {}, unlessZero},
    {"_InnerRingDisplacement", {}, unlessZero},
    {"_Diffuse", Vector4(1), always},
    {"_DrawFromDistance", {}},
    {"_DrawUpToDistance", Vector4(1)},
    {"_PowerLineColor", {}, unlessClear},
    {"_PowerLineOffset", {}},
    {"_RipplePower", {}, unlessZero},
};
constexpr size_t knownCount = std::size(knownValues);

/// Words of shader names. The shader has `IS_` + word defined.
constexpr std::string_view words[] = {"Lit", "Animated", "dditive", "Powered", "Fog"};

constexpr std::string_view vertexSource = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 textureUv;
layout(location = 2) in vec4 color;
uniform vec4 toTarget;
out vec2 world, uv;
out vec4 tint;

void main() {
  gl_Position = vec4(position * toTarget.xy + toTarget.zw, 0, 1);
  world = position;
  uv = textureUv;
  tint = vec4(color.rgb * color.a, color.a);
}
)";

// All colours are multiplied by their alpha, so light is added by leaving out the alpha.
constexpr std::string_view fragmentSource = R"(
in vec2 world, uv;
in vec4 tint;
out vec4 result;
uniform sampler2D mainTexture, lightingBuffer, noiseTexture;
uniform vec4 toView;
uniform float time;

float Grain(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }

// The game pixel that is drawn, for patterns.
vec2 Cell() {
#ifdef HAS_WorldPosition
  return floor((world - _WorldPosition.xy) * 20.0);
#else
  return floor(uv * vec2(textureSize(mainTexture, 0)));
#endif
}

vec2 InFrame() { return (uv - _SpriteUvBounds.xy) / (_SpriteUvBounds.zw - _SpriteUvBounds.xy); }

vec3 Light() {
  vec2 drift = vec2(0.3, 0.1) * time * _NoiseFlicker.x;
  vec2 waver = (texture(noiseTexture, world * _NoiseZoom.x + drift).xy - 0.5) * _NoiseOffsetScale.x;
  vec3 pools = texture(lightingBuffer, world * toView.xy + toView.zw + waver).rgb * _DiffuseLightScale.x;
  return min(_AmbientLight.rgb + _ExtraAmbientLight.x + pools, _DiffuseLightMax.x);
}

void main() {
  vec2 at = uv;
#ifdef HAS_MainTex
  at = at * _MainTex.xy + _MainTex.zw;
#endif
#ifdef IS_Animated
  at.x += floor(mod(time * _FPS.x, _TotalFrames.x)) * (_SpriteTileSize.x > 0.0 ? _SpriteTileSize.x : _FrameWidth.x);
#endif
#ifdef HAS_Parallax
  at.x += _Parallax.x / float(textureSize(mainTexture, 0).x);
#endif
#ifdef HAS_mySinTime
  at.y += _mySinTime.x / float(textureSize(mainTexture, 0).y);
#endif
#ifdef HAS_RipplePower
  at.x += sin(uv.y * 60.0 + time * 9.0) * _RipplePower.x * 0.02;
#endif
#ifdef HAS_OuterRingDisplacement
  at.y += _OuterRingDisplacement.x * (1.0 - uv.y);
#endif
#ifdef HAS_InnerRingDisplacement
  at.y += _InnerRingDisplacement.x * uv.y;
#endif

  vec4 color = texture(mainTexture, at);
#ifdef IS_Tinted
  color *= tint;
#endif
#ifdef HAS_Color
  color *= vec4(_Color.rgb * _Color.a, _Color.a);
#endif
#ifdef HAS_Diffuse
  color *= vec4(_Diffuse.rgb * _Diffuse.a, _Diffuse.a);
  color *= step(_DrawFromDistance.x, uv.x) * step(uv.x, _DrawUpToDistance.x);
#endif
#ifdef HAS_GradientTopY
  float height = (world.y - _GradientBottomY.x) / max(_GradientTopY.x - _GradientBottomY.x, 0.01);
  float shade = _GradientTopIntensity.x * smoothstep(0.4, 1.0, height) +
                _GradientBottomIntensity.x * (1.0 - smoothstep(0.0, 0.6, height));
  color.rgb = shade < 0.0 ? color.rgb * (1.0 + shade) : mix(color.rgb, vec3(color.a), shade);
#endif
#ifdef IS_Lit
  color.rgb *= Light();
#endif

#ifdef IS_Powered
  color.rgb += color.a * vec3(0.1, 0.3, 0.35) * pow(0.5 + 0.5 * sin(time * 7.0 - world.y * 2.0), 4.0);
#endif
#ifdef HAS_PowerLineColor
  float line = 1.0 - min(abs(InFrame().x * 2.0 + InFrame().y * 4.0 + 1.0 - _PowerLineOffset.x), 1.0);
  color.rgb += color.a * _PowerLineColor.rgb * _PowerLineColor.a * line;
#endif
#ifdef HAS_Highlight
  color.rgb = mix(color.rgb, vec3(color.a), 0.8 * _Highlight.x);
#endif
#ifdef HAS_Flash
  color.rgb = mix(color.rgb, vec3(color.a), _Flash.x);
#endif
#ifdef HAS_Fill
  color.rgb = mix(color.rgb, _Fill.rgb * color.a, _Fill.a);
#endif

#ifdef HAS_ClipBelow
  color *= step(_ClipBelow.x, world.y);
#endif
#ifdef HAS_FloorTop
  color *= step(_FloorTop.x, world.y);
#endif
#ifdef HAS_ClipWorldPosY
  color *= step(_ClipWorldPosY.x, world.y) * step(world.y, _ClipWorldPosY.y);
#endif
#ifdef HAS_AppearFactor
  // Bright at the edge of what appears, dark at that of what disappears.
  float left = _AppearFactor.x * 1.15 - Grain(Cell());
  color.rgb = mix(color.rgb, vec3(color.a) * (1.0 - _IsAppearingOrDisappearing.x), 0.7 * step(left, 0.15));
  color *= step(0.0, left) * step(0.001, _AppearFactor.x);
#endif
#ifdef HAS_Level
  vec2 margin = min(InFrame(), 1.0 - InFrame());
  float depth = clamp(2.0 * min(margin.x, margin.y) + (Grain(Cell()) - 0.5) * abs(_NoiseTexMultiplier.x), 0.0, 1.0);
  color *= step(_Level.x * 1.001, _NoiseTexMultiplier.x < 0.0 ? depth : 1.0 - depth);
#endif
#ifdef HAS_NoiseHeight
  float above = (world.y - _NoiseHeight.x) / max(_NoiseSpread.x, 0.01) + 0.5;
  color *= clamp(2.0 * above - Grain(floor(world * 20.0) + floor(time * 10.0)), 0.0, 1.0);
#endif
#ifdef HAS_Height
  color *= step(1.0 - uv.y, _Height.x);
#endif
#ifdef HAS_GuiTime
  color *= 0.85 + 0.15 * sin(_GuiTime.x * 4.0 + world.x * 5.0 + world.y * 3.0);
#endif
#ifdef IS_Fog
  color *= 0.85 + 0.15 * sin(time * 0.7 + world.x * 1.3);
#endif
#ifdef IS_dditive
  color.a = 0.0;
#endif
  result = color;
}
)";

struct Program {
  unsigned handle;
  int toTarget, toView, time;
  std::vector<std::pair<int, size_t>> values;  // location, place in `knownValues`
};

// By the text of its switches.
std::map<std::string, Program> programs;

size_t PlaceOf(int id) {
  static const std::vector<size_t> places = [] {
    std::vector<size_t> made;
    for (size_t place = 0; place < knownCount; ++place) {
      auto known = static_cast<size_t>(Graphics::ValueId(knownValues[place].name));
      if (known >= made.size()) made.resize(known + 1, knownCount);
      made[known] = place;
    }
    return made;
  }();
  return static_cast<size_t>(id) < places.size() ? places[static_cast<size_t>(id)] : knownCount;
}

unsigned Compile(unsigned kind, const std::string& text) {
  unsigned shader = glCreateShader(kind);
  const char* source = text.c_str();
  glShaderSource(shader, 1, &source, nullptr);
  glCompileShader(shader);
  int compiled;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
  if (!compiled) {
    char reason[2000];
    glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
    Device::Log(LogLevel::Error, std::string("shader: ") + reason);
  }
  return shader;
}

Program Build(const std::string& switches) {
  std::string head = "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n" + switches, uniforms;
  for (const KnownValue& value : knownValues) uniforms.append("uniform vec4 ").append(value.name).append(";\n");

  Program program{glCreateProgram(), 0, 0, 0, {}};
  for (unsigned shader : {Compile(GL_VERTEX_SHADER, head + std::string(vertexSource)),
                          Compile(GL_FRAGMENT_SHADER, head + uniforms + std::string(fragmentSource))}) {
    glAttachShader(program.handle, shader);
    glDeleteShader(shader);
  }
  glLinkProgram(program.handle);
  glUseProgram(program.handle);
  auto find = [&](std::string_view name) { return glGetUniformLocation(program.handle, std::string(name).c_str()); };
  program.toTarget = find("toTarget");
  program.toView = find("toView");
  program.time = find("time");
  glUniform1i(find("mainTexture"), 0);
  glUniform1i(find("lightingBuffer"), 1);
  glUniform1i(find("noiseTexture"), 2);
  for (size_t place = 0; place < knownCount; ++place)
    if (int location = find(knownValues[place].name); location >= 0) program.values.emplace_back(location, place);
  return program;
}

}  // namespace

bool Shaders::Matters(int id, Vector4 value) {
  size_t place = PlaceOf(id);
  return place < knownCount && (!knownValues[place].matters || knownValues[place].matters(value));
}

void Shaders::Use(const Look& look, const ShaderView& view) {
  static const int lightingBuffer = Graphics::ValueId("_LightingBuffer"), noiseTexture = Graphics::ValueId("_NoiseTex");

  std::array<Vector4, knownCount> values;
  std::array<bool, knownCount> isSet{};
  for (size_t place = 0; place < knownCount; ++place) values[place] = knownValues[place].fallback;
  const Texture *lights = nullptr, *noise = nullptr;
  for (const ShaderValues* source :
       {&std::as_const(Graphics::Globals()), look.material ? &look.material->values : nullptr, look.values}) {
    if (!source) continue;
    for (const ShaderValues::Entry& entry : source->All()) {
      if (size_t place = PlaceOf(entry.id); place < knownCount) {
        values[place] = entry.value;
        isSet[place] = true;
      }
      if (entry.id == lightingBuffer) lights = entry.texture.get();
      if (entry.id == noiseTexture) noise = entry.texture.get();
    }
  }

  std::string switches;
  std::string_view name = look.material ? std::string_view(look.material->shader) : plain;
  for (std::string_view word : words)
    if (name.find(word) != name.npos) switches.append("#define IS_").append(word).append("\n");
  if (look.isTinted) switches += "#define IS_Tinted\n";
  for (size_t place = 0; place < knownCount; ++place)
    if (isSet[place] && knownValues[place].matters && knownValues[place].matters(values[place]))
      switches.append("#define HAS").append(knownValues[place].name).append("\n");

  auto found = programs.find(switches);
  if (found == programs.end()) found = programs.emplace(switches, Build(switches)).first;
  const Program& program = found->second;
  glUseProgram(program.handle);
  glUniform4fv(program.toTarget, 1, &view.toTarget.x);
  glUniform4fv(program.toView, 1, &view.toView.x);
  glUniform1f(program.time, std::fmod(Time::Now(), 1000.0f));
  for (auto [location, place] : program.values) glUniform4fv(location, 1, &values[place].x);
  Gpu::Bind(look.texture, 0);
  Gpu::Bind(lights, 1);
  Gpu::Bind(noise, 2);
}

void Shaders::Forget() { programs.clear(); }

}  // namespace engine
