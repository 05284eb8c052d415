#include "levelgen/ChunkDebugText.h"

#include "engine/scene/Templates.h"
#include "engine/sprites/TextMesh.h"

void ChunkDebugText::ShowAll(const std::vector<std::unique_ptr<ChunkInstanceInfo>>& chunks,
                             const engine::TileMap& destTilemap, const std::string& section, Object& parent) {
  const Object* original = engine::Templates::Find("_prefabs/_chunks/chunkDebugText");
  if (!original) return;
  std::vector<Object*> labels;
  for (const auto& chunk : chunks) {
    Vector2 entrance = chunk->StartSocketWorldPosition(destTilemap);
    Object* label = Instantiate(original, Vector3(entrance, 0));
    label->Require<ChunkDebugText>().pointTo = entrance;
    label->SetParent(&parent);
    label->name = chunk->Name();
    if (auto* text = label->Get<engine::TextMesh>())
      text->text = chunk->Name() + "\n" + section + (chunk->isFlipped ? "\nmirrored" : "");
    labels.push_back(label);
  }
  SeparateAll(labels);
}

// Two that are side by side need more room than two above each other.
void ChunkDebugText::SeparateAll(const std::vector<Object*>& labels) {
  constexpr int passes = 20;
  constexpr float besideEachOther = 0.2f, least = 2, step = 0.6f;
  for (int pass = 0; pass < passes; ++pass)
    for (Object* one : labels)
      for (Object* other : labels) {
        Vector3 away = (other->Position() - one->Position()) * Vector3(besideEachOther, 1, 0);
        float distance = glm::length(away);
        if (distance < 1e-5f || distance > least) continue;
        other->SetPosition(other->Position() + away / distance * step);
        one->SetPosition(one->Position() - away / distance * step);
      }
  for (Object* label : labels)  // letters need whole pixels
    label->SetPosition(glm::round(label->Position() / engine::unitsPerPixel) * engine::unitsPerPixel);
}
