#pragma once
// The one shader of the game with the values that it reads. A new value takes a line in the list, and its effect a few
// in the text. For Shaders.cpp only.
#include <string_view>

#include "engine/maths/Maths.h"

namespace engine {

/// A value that the shader reads as a uniform of its name. Where it has been set and matters, the shader has `HAS` +
/// name defined. A value without a test only accompanies others.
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
    // Light, which depends on these first ones alone
    {"_AmbientLight", Vector4(1)},
    {"_ExtraAmbientLight", {}},
    {"_DiffuseLightScale", Vector4(1)},
    {"_DiffuseLightMax", Vector4(1.5f)},
    {"_NoiseZoom", Vector4(0.2f)},
    {"_NoiseOffsetScale", Vector4(0.03f)},
    {"_NoiseFlicker", Vector4(1.5f)},
    // Colours that leave no holes
    {"_Fill", {}, unlessClear},
    {"_Flash", {}, unlessZero},
    {"_Highlight", {}, unlessZero},
    {"_WaterTint", {}, unlessClear},
    {"_LavaTint", {}, unlessClear},
    {"_SecretTint", {}, unlessClear},
    // Those that may
    {"_Color", Vector4(1), unlessWhite},
    {"_MainTex", {1, 1, 0, 0}, [](Vector4 v) { return v != Vector4(1, 1, 0, 0) && v != Vector4(); }},  // scale, offset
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
    {"_SpriteTileSize", {}},  // pixels from one frame to the next; 0: they fill the texture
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
constexpr size_t knownCount = std::size(knownValues), lightValueCount = std::tuple_size_v<LightValues>,
                 fillingCount = lightValueCount + 6;

/// Words in the names of shaders. For each, the shader has `IS_` + word defined.
constexpr std::string_view words[] = {"Animated", "Additive", "additive", "Powered", "Fog", "Secret"};

constexpr std::string_view vertexSource = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 textureUv;
layout(location = 2) in vec4 color;
uniform vec4 toTarget, toView;
out vec2 world, inView, uv;
centroid out vec4 tint;  // else Mesa's software renderer may take the places for it

void main() {
  gl_Position = vec4(position * toTarget.xy + toTarget.zw, 0, 1);
  world = position;
  inView = position * toView.xy + toView.zw;
  uv = textureUv;
  tint = vec4(color.rgb * color.a, color.a);
}
)";

// All colours are multiplied by their alpha, so light is added by leaving out the alpha.
constexpr std::string_view fragmentSource = R"(
in vec2 world, inView, uv;
centroid in vec4 tint;
out vec4 result;
uniform sampler2D mainTexture, lightMap, coverMap, lightingBuffer, noiseTexture;
uniform float time;
uniform vec4 veil;  // over the whole view
uniform vec4 toView;

float Grain(vec2 cell) { return fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453); }

// The game pixel that is drawn, for patterns.
vec2 Cell() {
#ifdef HAS_WorldPosition
  return floor((world - _WorldPosition.xy) * 20.0);
#else
  ivec2 size = textureSize(mainTexture, 0);
  if (size == ivec2(1)) return floor(inView / abs(toView.xy) * 20.0);  // it fills more than one of the game
  return floor(uv * vec2(size));
#endif
}

vec2 InFrame() { return (uv - _SpriteUvBounds.xy) / (_SpriteUvBounds.zw - _SpriteUvBounds.xy); }

// What is shifted out of the picture comes in at its other side, because another picture lies beside it in the texture.
vec2 Wrapped(vec2 at) {
  vec2 frame = _SpriteUvBounds.zw - _SpriteUvBounds.xy;
  return _SpriteUvBounds.xy + fract((at - _SpriteUvBounds.xy) / frame) * frame;
}

vec3 Light() {
  vec2 drift = vec2(0.3, 0.1) * time * _NoiseFlicker.x;
  vec2 waver = (texture(noiseTexture, world * _NoiseZoom.x + drift).xy - 0.5) * _NoiseOffsetScale.x;
  vec3 pools = texture(lightingBuffer, inView + waver).rgb * _DiffuseLightScale.x;
  return min(_AmbientLight.rgb + _ExtraAmbientLight.x + pools, _DiffuseLightMax.x);
}

void main() {
#ifdef FOR_LIGHT
  result = vec4(Light(), 1);
  return;
#endif
  vec2 at = uv;
#ifdef HAS_MainTex
  at = at * _MainTex.xy + _MainTex.zw;
#endif
#ifdef IS_Animated
  float toNext = 1.0 / _TotalFrames.x;
  if (_SpriteTileSize.x > 0.0) toNext = _SpriteTileSize.x / float(textureSize(mainTexture, 0).x);
  at.x += floor(mod(time * _FPS.x, _TotalFrames.x)) * toNext;
#endif
#ifdef HAS_Parallax
  at.x += _Parallax.x / float(textureSize(mainTexture, 0).x);
#endif
#ifdef HAS_mySinTime
  at.y += _mySinTime.x / float(textureSize(mainTexture, 0).y);
#endif
#ifdef HAS_RipplePower
  at.x += sin(InFrame().y * 20.0 + time * 9.0) * _RipplePower.x * 0.25 * (_SpriteUvBounds.z - _SpriteUvBounds.x);
#endif
#if defined(HAS_Parallax) || defined(HAS_mySinTime) || defined(HAS_RipplePower)
  at = Wrapped(at);
#endif
#ifdef HAS_OuterRingDisplacement
  at.y += _OuterRingDisplacement.x * (1.0 - uv.y);
#endif
#ifdef HAS_InnerRingDisplacement
  at.y += _InnerRingDisplacement.x * uv.y;
#endif

  vec4 color = texture(mainTexture, at);
#ifdef IS_TINTED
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
#ifdef IS_LIT
  color *= texture(lightMap, inView);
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
  color *= clamp((_Height.x - 1.0 + uv.y) * 4.0, 0.0, 1.0);
#endif
#ifdef HAS_GuiTime
  color *= 0.85 + 0.15 * sin(_GuiTime.x * 4.0 + world.x * 5.0 + world.y * 3.0);
#endif
#ifdef IS_Fog
  color *= 0.85 + 0.15 * sin(time * 0.7 + world.x * 1.3);
#endif
#ifdef IS_COVERED
  vec4 cover = texture(coverMap, inView);
  color.rgb = mix(color.rgb, _WaterTint.rgb * color.a, _WaterTint.a * cover.r);
  color.rgb = mix(color.rgb, _LavaTint.rgb * color.a, _LavaTint.a * cover.g);
  color.rgb = mix(color.rgb, _SecretTint.rgb * color.a, _SecretTint.a * cover.b);
#endif
#if defined(IS_Additive) || defined(IS_additive)
  color.a = 0.0;
#endif
#ifdef MAY_BE_VEILED
  color.rgb = color.rgb * (1.0 - veil.a) + veil.rgb * color.a;
#endif
#if defined(FOR_COVER) && defined(IS_Secret)
  color.rgb = vec3(0, 0, color.a);
#elif defined(FOR_COVER) && defined(IS_CORRUPT)
  color.rgb = vec3(0, color.a, 0);
#elif defined(FOR_COVER)
  color.rgb = vec3(color.a, 0, 0);
#endif
  result = color;
}
)";

}  // namespace engine
