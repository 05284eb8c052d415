#include "engine/sprites/SpriteRef.h"

#include "engine/scene/Reader.h"

namespace engine {

void SpriteRef::Read(const Reader& reader) {
  std::string path;
  *this = {};
  if (reader.IsNull()) return;
  reader.Read(path);
  size_t slash = path.rfind('/');
  if (path.empty() || slash == path.npos) return reader.Report("must be \"_sprites/SHEET/NAME\"");
  collection = Resources::Load<SpriteCollection>(path.substr(0, slash));
  id = collection ? collection->Find(path.substr(slash + 1)) : -1;
  if (id < 0) reader.Report("there is no sprite \"" + path + "\"");
}

}  // namespace engine
