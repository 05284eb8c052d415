#include "kit/CachedSpriteAnimationClips.h"

#include "engine/files/Files.h"
#include "kit/Logging.h"

engine::ClipRef CachedSpriteAnimationClips::GetAnimationClip(std::string_view animation, std::string_view clip) {
  static std::map<std::string, std::shared_ptr<engine::SpriteAnimation>, std::less<>> animations;
  auto known = animations.find(animation);
  if (known == animations.end()) {
    std::string sheet = "_sprites/" + std::string(animation.substr(0, animation.rfind("SpriteAnimation")));
    std::shared_ptr<engine::SpriteAnimation> loaded;
    if (engine::Files::FindContent("resources/" + sheet + ".json"))
      loaded = engine::Resources::Load<engine::SpriteAnimation>(sheet);
    else
      Logging::Log("couldn't find sprite animation asset: " + std::string(animation));
    known = animations.emplace(animation, loaded).first;
  }
  return known->second ? known->second->Find(clip) : nullptr;
}
