#include "engine/graphics/Shaders.h"

#include <GLES3/gl3.h>

#include "engine/device/Device.h"
#include "engine/graphics/Material.h"

namespace engine {

namespace {

constexpr const char* vertexSource = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 fill;
layout(location = 4) in float clipBelow;
uniform vec4 view;  // lower left corner, 2 / size
out vec2 texel;
out vec4 tint;
out vec4 filling;
out vec2 world;
out float clip;
uniform vec2 textureSize;
void main() {
  texel = uv * textureSize;
  tint = color;
  filling = fill;
  world = position;
  clip = clipBelow;
  gl_Position = vec4((position - view.xy) * view.zw - 1.0, 0.0, 1.0);
}
)";

// Colours are premultiplied, so that soft edges never darken.
constexpr const char* fragmentSource = R"(
precision highp float;
in vec2 texel;
in vec4 tint;
in vec4 filling;
in vec2 world;
in float clip;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec2 textureSize;
uniform vec4 screen;  // corner and size of the viewport, in pixels
uniform vec4 _Color;

#ifdef LIT
uniform sampler2D _LightingBuffer;
uniform sampler2D _NoiseTex;
uniform vec4 _AmbientLight;
uniform float _DiffuseLightScale, _DiffuseLightMax, _NoiseZoom, _NoiseOffsetScale, _NoiseFlicker, _myTime;

vec3 Light() {
  vec2 waver = texture(_NoiseTex, world * _NoiseZoom + _myTime * _NoiseFlicker * 0.1).rg - 0.5;
  vec2 place = (gl_FragCoord.xy - screen.xy) / screen.zw + waver * _NoiseOffsetScale;
  vec3 diffuse = texture(_LightingBuffer, place).rgb * _DiffuseLightScale;
  return _AmbientLight.rgb + min(diffuse, vec3(_DiffuseLightMax));
}
#endif

// Keeps game pixels sharp squares of even size at any scale: blends only across their seams.
vec4 Sample() {
#ifdef SMOOTH
  return texture(_MainTex, texel / textureSize);
#else
  vec2 seam = floor(texel + 0.5);
  vec2 crisp = seam + clamp((texel - seam) / max(fwidth(texel), 0.0001), -0.5, 0.5);
  return texture(_MainTex, crisp / textureSize);
#endif
}

void main() {
  if (world.y < clip) discard;
  vec4 color = Sample();
  color *= vec4(tint.rgb * tint.a, tint.a) * vec4(_Color.rgb, 1.0) * _Color.a;
#ifdef LIT
  color.rgb *= Light();
#endif
  color.rgb = mix(color.rgb, filling.rgb * color.a, filling.a);
#ifdef ADDITIVE
  color.a = 0.0;
#endif
  result = color;
}
)";

struct Family {
  std::string_view part;  // of the shader's name
  std::string_view switches;
};
// Every row whose part occurs in the name adds its switches.
constexpr Family families[] = {
    {"Lit", "#define LIT\n"},
    {"noiseAdditiveLight", "#define ADDITIVE\n#define SMOOTH\n"},
    {"additive", "#define ADDITIVE\n"},
    {"smooth", "#define SMOOTH\n"},
};

unsigned Compile(unsigned kind, const std::string& source) {
  unsigned shader = glCreateShader(kind);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  int isGood = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
  if (!isGood) {
    char log[1000] = "";
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    Device::Log(LogLevel::Error, std::string("shader: ") + log);
  }
  return shader;
}

ShaderProgram Make(std::string_view name) {
  std::string switches;
  for (const Family& family : families)
    if (name.find(family.part) != name.npos) switches += family.switches;
  ShaderProgram program;
  program.isAdditive = switches.find("ADDITIVE") != switches.npos;
  program.handle = glCreateProgram();
  glAttachShader(program.handle, Compile(GL_VERTEX_SHADER, vertexSource));
  glAttachShader(program.handle, Compile(GL_FRAGMENT_SHADER, "#version 300 es\n" + switches + fragmentSource));
  glLinkProgram(program.handle);
  glUseProgram(program.handle);

  int count = 0;
  glGetProgramiv(program.handle, GL_ACTIVE_UNIFORMS, &count);
  for (unsigned i = 0; i < static_cast<unsigned>(count); ++i) {
    char text[100];
    int size;
    unsigned type;
    glGetActiveUniform(program.handle, i, sizeof text, nullptr, &size, &type, text);
    if (text[0] != '_') continue;  // the platform's own
    int place = glGetUniformLocation(program.handle, text), id = Graphics::ValueId(text);
    if (type == GL_SAMPLER_2D) {
      int unit = static_cast<int>(program.textures.size());
      glUniform1i(place, unit);
      program.textures[id] = unit;
    } else {
      program.values[id] = {place, type == GL_FLOAT_VEC4};
    }
  }
  program.view = glGetUniformLocation(program.handle, "view");
  program.textureSize = glGetUniformLocation(program.handle, "textureSize");
  program.screen = glGetUniformLocation(program.handle, "screen");
  return program;
}

}  // namespace

const ShaderProgram& ShaderProgram::Named(std::string_view shader) {
  static std::map<std::string, ShaderProgram, std::less<>> programs;
  auto known = programs.find(shader);
  if (known == programs.end()) known = programs.emplace(shader, Make(shader)).first;
  return known->second;
}

}  // namespace engine
