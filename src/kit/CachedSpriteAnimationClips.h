#pragma once
#include "engine/sprites/SpriteAnimation.h"

/// Clips by the names of their sheet and of themselves, kept for the life of the process.
namespace CachedSpriteAnimationClips {

/// None, reported once, when the sheet is missing; none for a missing clip.
engine::ClipRef GetAnimationClip(std::string_view animation, std::string_view clip);

}  // namespace CachedSpriteAnimationClips
