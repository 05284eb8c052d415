#pragma once
#include "engine/sprites/SpriteAnimation.h"

/// A cache of clips, by the names of sheet and clip, that lasts as long as the process.
namespace CachedSpriteAnimationClips {

/// None if the sheet or the clip is missing. A missing sheet is logged once.
engine::ClipRef GetAnimationClip(std::string_view animation, std::string_view clip);

}  // namespace CachedSpriteAnimationClips
