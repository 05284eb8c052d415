#include "engine/graphics/Shaders.h"

#include <GLES3/gl3.h>

#include <bitset>

#include "engine/device/Device.h"
#include "engine/graphics/Gpu.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/ShaderText.h"
#include "engine/time/Time.h"

namespace engine {

namespace {

struct Program {
  unsigned handle;
  int toTarget, toView, time, veil;
  std::vector<std::pair<int, size_t>> values;  // location, index in `knownValues`
};

// Parts of the text are switched on by known values that matter, by words in a shader's name, and by these.
enum Switch : size_t { Tinted, MayBeVeiled, Lit, Covered, ForLight, ForCover, Corrupt, Count };
constexpr std::string_view switchNames[] = {"IS_TINTED", "MAY_BE_VEILED", "IS_LIT",    "IS_COVERED",
                                            "FOR_LIGHT", "FOR_COVER",     "IS_CORRUPT"};
constexpr size_t firstWord = knownCount, firstSwitch = firstWord + std::size(words);
using Switches = std::bitset<firstSwitch + Switch::Count>;

std::unordered_map<Switches, Program> programs;

/// The shaders that every stage needs, by their switches without `Usual`. Built when first seen, each would drop a
/// frame.
constexpr std::string_view expected[] = {"",
                                         "IS_LIT",
                                         "IS_additive",
                                         "HAS_Color IS_additive",
                                         "FOR_LIGHT",
                                         "HAS_GradientTopY",
                                         "HAS_Color",
                                         "HAS_mySinTime",
                                         "HAS_Parallax HAS_mySinTime"};

std::string NameOf(size_t place) {
  if (place < firstWord) return "HAS" + std::string(knownValues[place].name);
  if (place < firstSwitch) return "IS_" + std::string(words[place - firstWord]);
  return std::string(switchNames[place - firstSwitch]);
}

/// The switches that the shader's text asks for. Others would only make twins of a shader.
const Switches& Asked() {
  static const Switches asked = [] {
    Switches found;
    for (size_t place = 0; place < found.size(); ++place) {
      std::string name = NameOf(place);
      for (size_t at = fragmentSource.find(name); at != std::string_view::npos && !found[place];
           at = fragmentSource.find(name, at + 1)) {
        char next = fragmentSource[at + name.size()];
        found[place] = !std::isalnum(static_cast<unsigned char>(next)) && next != '_';
      }
    }
    return found;
  }();
  return asked;
}

size_t IndexOf(int id) {
  static const std::vector<size_t> indices = [] {
    std::vector<size_t> made;
    for (size_t index = 0; index < knownCount; ++index) {
      auto known = static_cast<size_t>(Graphics::ValueId(knownValues[index].name));
      if (known >= made.size()) made.resize(known + 1, knownCount);
      made[known] = index;
    }
    return made;
  }();
  return static_cast<size_t>(id) < indices.size() ? indices[static_cast<size_t>(id)] : knownCount;
}

/// Switches that cost next to nothing are always on, unless Mesa draws by itself: building one more shader would make
/// the first fade or flash stutter.
const Switches& Usual() {
  static const Switches usual = [] {
    Switches found;
    found[firstSwitch + Switch::Tinted] = found[firstSwitch + Switch::MayBeVeiled] = true;
    for (std::string_view name : {"_Fill", "_Flash", "_Highlight", "_Diffuse", "_ClipBelow", "_FloorTop"})
      found[IndexOf(Graphics::ValueId(name))] = true;
    return found;
  }();
  return usual;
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

Program Build(const Switches& switches) {
  std::string head = "#version 300 es\nprecision highp float;\nprecision highp sampler2D;\n", uniforms;
  for (size_t place = 0; place < switches.size(); ++place)
    if (switches[place]) head.append("#define ").append(NameOf(place)).append("\n");
  for (const KnownValue& value : knownValues) uniforms.append("uniform vec4 ").append(value.name).append(";\n");

  Program program{glCreateProgram(), 0, 0, 0, 0, {}};
  for (unsigned shader : {Compile(GL_VERTEX_SHADER, head + std::string(vertexSource)),
                          Compile(GL_FRAGMENT_SHADER, head + uniforms + std::string(fragmentSource))}) {
    glAttachShader(program.handle, shader);
    glDeleteShader(shader);
  }
  glLinkProgram(program.handle);
  int linked;
  glGetProgramiv(program.handle, GL_LINK_STATUS, &linked);
  if (!linked) Device::Log(LogLevel::Error, "shader: does not link:\n" + head);
  glUseProgram(program.handle);
  auto find = [&](std::string_view name) { return glGetUniformLocation(program.handle, std::string(name).c_str()); };
  program.toTarget = find("toTarget");
  program.toView = find("toView");
  program.time = find("time");
  program.veil = find("veil");
  int unit = 0;
  for (std::string_view name : {"mainTexture", "lightMap", "coverMap", "lightingBuffer", "noiseTexture"})
    glUniform1i(find(name), unit++);
  for (size_t index = 0; index < knownCount; ++index)
    if (int location = find(knownValues[index].name); location >= 0) program.values.emplace_back(location, index);
  return program;
}

}  // namespace

bool Shaders::Matters(int id, Vector4 value) {
  size_t index = IndexOf(id);
  return index < knownCount && (!knownValues[index].matters || knownValues[index].matters(value));
}

namespace {

/// The values of a look. Where it has none of its own, they come from the material, the globals, or the list of known
/// values.
struct Resolved {
  std::array<Vector4, knownCount> values;
  std::array<bool, knownCount> isSet{};
  const Texture *lightingBuffer = nullptr, *noise = nullptr;

  explicit Resolved(const Look& look) {
    static const int bufferId = Graphics::ValueId("_LightingBuffer"), noiseId = Graphics::ValueId("_NoiseTex");
    for (size_t index = 0; index < knownCount; ++index) values[index] = knownValues[index].fallback;
    const ShaderValues* ofMaterial = look.material ? &look.material->values : nullptr;
    for (const ShaderValues* source : {&std::as_const(Graphics::Globals()), ofMaterial, look.values}) {
      if (!source) continue;
      for (const ShaderValues::Entry& entry : source->All()) {
        if (entry.id == bufferId) lightingBuffer = entry.texture.get();
        if (entry.id == noiseId) noise = entry.texture.get();
        size_t index = IndexOf(entry.id);
        if (index == knownCount) continue;
        values[index] = entry.value;
        isSet[index] = true;
      }
    }
  }

  bool Matters(size_t index) const {
    return isSet[index] && knownValues[index].matters && knownValues[index].matters(values[index]);
  }
};

std::string_view NameOf(const Look& look) {
  return look.material ? std::string_view(look.material->shader) : Shaders::plain;
}
bool Says(const Look& look, std::string_view word) { return NameOf(look).find(word) != std::string_view::npos; }

/// Corrupt water has the shader of water; the name of its material tells them apart.
bool IsCorrupt(const Look& look) {
  return look.material && (look.material->name.find("corrupt") != std::string::npos ||
                           look.material->name.find("Corrupt") != std::string::npos);
}

}  // namespace

bool Shaders::LeavesHoles(const Look& look) {
  Resolved resolved(look);
  for (size_t index = fillingCount; index < knownCount; ++index)
    if (resolved.Matters(index)) return true;
  return std::any_of(std::begin(words), std::end(words), [&](std::string_view word) { return Says(look, word); });
}

bool Shaders::IsLit(const Look& look) { return Says(look, "Lit"); }
bool Shaders::Covers(const Look& look) { return Says(look, "Occluder"); }

bool Shaders::IsCovered(const Look& look) {
  Resolved resolved(look);
  for (std::string_view name : {"_WaterTint", "_LavaTint", "_SecretTint"})
    if (resolved.Matters(IndexOf(Graphics::ValueId(name)))) return !Covers(look);
  return false;
}

LightValues Shaders::LightValuesOf(const Look& look) {
  Resolved resolved(look);
  LightValues found;
  std::copy_n(resolved.values.begin(), lightValueCount, found.begin());
  return found;
}

namespace {

Switches SwitchesOf(const Look& look, const Resolved& resolved, Purpose purpose) {
  Switches on;
  auto set = [&](Switch place, bool isOn = true) { on[firstSwitch + place] = isOn; };
  if (purpose == Purpose::Light) return set(Switch::ForLight), on;
  for (size_t place = 0; place < knownCount; ++place) on[place] = resolved.Matters(place);
  for (size_t place = 0; place < std::size(words); ++place) on[firstWord + place] = Says(look, words[place]);
  set(Switch::Tinted, look.isTinted);
  set(Switch::MayBeVeiled, look.veil.w > 0);
  set(Switch::Lit, look.light);
  set(Switch::Covered, look.cover);
  set(Switch::ForCover, purpose == Purpose::Cover);
  set(Switch::Corrupt, purpose == Purpose::Cover && IsCorrupt(look));
  on &= Asked();
  return Gpu::IsSoftware() ? on : on | Usual();
}

const Program& ProgramFor(const Switches& switches) {
  auto found = programs.find(switches);
  if (found == programs.end()) found = programs.emplace(switches, Build(switches)).first;
  return found->second;
}

/// Builds one of the expected shaders in each frame, from the first on, while the splash hides it.
void BuildAhead() {
  static const std::vector<Switches> all = [] {
    std::vector<Switches> found;
    for (std::string_view names : expected) {
      Switches& on = found.emplace_back(names == "FOR_LIGHT" ? Switches() : Usual());
      for (size_t place = 0; place < on.size(); ++place)
        on[place] = on[place] || (" " + std::string(names) + " ").find(" " + NameOf(place) + " ") != std::string::npos;
    }
    return found;
  }();
  static int lastFrame = -1;
  if (Gpu::IsSoftware() || std::exchange(lastFrame, Time::Frame()) == Time::Frame()) return;
  auto missing = std::ranges::find_if(all, [](const Switches& on) { return !programs.contains(on); });
  if (missing != all.end()) ProgramFor(*missing);
}

}  // namespace

void Shaders::Use(const Look& look, const FromWorld& fromWorld, Purpose purpose) {
  BuildAhead();
  Resolved resolved(look);
  const Program& program = ProgramFor(SwitchesOf(look, resolved, purpose));
  glUseProgram(program.handle);
  glUniform4fv(program.toTarget, 1, &fromWorld.toTarget.x);
  glUniform4fv(program.toView, 1, &fromWorld.toView.x);
  glUniform1f(program.time, std::fmod(Time::Now(), 1000.0f));
  glUniform4fv(program.veil, 1, &look.veil.x);
  for (auto [location, index] : program.values) glUniform4fv(location, 1, &resolved.values[index].x);

  // In place of what is missing: no light, and noise that shifts nothing.
  static const Texture dark("dark", Picture(1, 1, {0, 0, 0, 255})), even("even", Picture(1, 1, {128, 128, 128, 255}));
  auto bind = [](const Texture* texture, const Texture& otherwise, int unit, Gpu::Sampling sampling) {
    Gpu::Bind(texture ? *texture : otherwise, unit, sampling);
  };
  bool isShrunk = purpose == Purpose::Shrunk || purpose == Purpose::ShrunkOver;
  bind(look.texture, *Texture::White(), 0, isShrunk ? Gpu::Sampling::Smooth : Gpu::Sampling::Crisp);
  if (look.light) Gpu::Bind(*look.light, 1, Gpu::Sampling::Crisp);
  if (look.cover) Gpu::Bind(*look.cover, 2, Gpu::Sampling::Crisp);
  if (purpose != Purpose::Light) return;
  bind(resolved.lightingBuffer, dark, 3, Gpu::Sampling::Smooth);
  bind(resolved.noise, even, 4, Gpu::Sampling::SmoothRepeated);
}

void Shaders::Forget() { programs.clear(); }

}  // namespace engine
