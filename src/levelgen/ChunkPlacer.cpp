#include "levelgen/ChunkPlacer.h"

#include "engine/sprites/Sprite.h"
#include "kit/ExtensionMethods.h"
#include "kit/Logging.h"
#include "kit/Pooling.h"

using engine::RawTile::flippedX, engine::RawTile::spriteMask;
using LevelGeneration::ChunkInstanceInfo, LevelGeneration::ChunkPrefabInfo;

namespace {

/// Rotates the columns between the side walls.
int ShiftColumn(int column, int shift, const ChunkPrefabInfo::InnerSpan& span) {
  if (column < span.min || column > span.max) return column;
  return span.min + MiscMethods::Repeat(column - shift - span.min, span.max - span.min + 1);
}

int DrawShift(const ChunkPrefabInfo& chunk) {
  const auto& data = chunk.assets.levelGenerationChunkShiftData;
  return data && data->shift ? ExtensionMethods::Range(*GlobalRandom::Random(), data->minShift, data->maxShift) : 0;
}

}  // namespace

/// For each layer of the level, the chunk's layers that may have its tiles, first come first served.
struct ChunkPlacer::SourceLayers {
  struct Target {
    engine::TileMap* map;
    int layer;
    std::vector<const engine::TileLayer*> sources;
    bool skipsEmpty, isSolid;

    int Raw(Point source) const {
      for (const engine::TileLayer* layer : sources)
        if (int raw = layer->Raw(source.x, source.y); raw >= 0) return raw;
      return -1;
    }
  };
  std::vector<Target> targets;

  SourceLayers(const ChunkPrefabInfo& chunk, const LevelTiles& tiles, const Section& section) {
    static const std::vector<bool> none;
    const auto& data = chunk.assets.levelGenerationChunkData;
    const std::vector<bool>& skips = data ? data->skipOverwritingWithEmptyTileForLayers : none;
    for (engine::TileMap* map : tiles.destTilemaps)
      for (int i = 0; i < map->LayerCount(); ++i) {
        if (!map->IsActive(i)) continue;
        Target target{map,
                      i,
                      {},
                      static_cast<size_t>(i) < skips.size() && skips[static_cast<size_t>(i)],
                      map == tiles.middleground && i == 0};
        for (const auto& source : chunk.maps)
          for (int j = 0; source.IsFor(section.difficultyRank, section.set) && j < source.tileMap->LayerCount(); ++j)
            if (source.tileMap->Layer(j).hash == map->Layer(i).hash)
              target.sources.push_back(&source.tileMap->Layer(j));
        targets.push_back(std::move(target));
      }
  }
};

// The order of the steps is also that of all draws.
Routine ChunkPlacer::Place(const ChunkPrefabInfo& chunk, Spot spot, std::unique_ptr<ChunkInstanceInfo>& placed) {
  auto made = std::make_unique<ChunkInstanceInfo>();
  made->prefab = &chunk;
  made->iDestTile = spot.iDestTile;
  made->isFlipped = spot.flip;
  made->cropped = chunk.CroppedColumns(spot.flip, spot.iDestTile);

  std::optional<Columns> fill;
  if (made->cropped) {
    fill = FindFillSidewallBounds(spot.sidewallFillWidth, *made->cropped, spot.previous, tiles.SolidLayer().Width());
    if (section.checkNoOverlappingChunks && !spot.isNested &&
        !IsAreaEmpty(chunk, spot.iDestTile, *fill, tiles.SolidLayer()))
      co_return;
    int top, bottom;
    chunk.FindTopAndBottom(spot.iDestTile, top, bottom);
    made->iFilledMin = {fill->min, bottom};
    made->iFilledMax = {fill->max, top};
  }

  int shift = DrawShift(chunk);
  bool ok = true;
  co_await CopyTiles(chunk, spot, shift, ok);
  if (!ok) co_return;
  PlaceLight(chunk, spot);

  Vector2 socket = made->StartSocketWorldPosition(*tiles.destTilemaps[0]);
  Object* piece = engine::Scenes::New(chunk.name, {}, &root);  // so everything knows where it was drawn
  ChunkCopies copies(chunk, {piece, spot.flip, socket, shift}, section.difficultyRank, section.set);
  copies.CopyAll();
  if (stopWatch.IsOutOfTime()) co_yield {};
  if (fill && !spot.isNested) FillSidewallsAndBackground(chunk, spot.iDestTile, *fill);
  if (stopWatch.IsOutOfTime()) co_yield {};

  // Places that wait for messages hear those of all others.
  int messages = 0, unheard = 0;
  auto slots = chunk.root->AllBelow<LevelGenerationNestedChunk>();
  for (int pass = 0; pass < 2; ++pass)
    for (LevelGenerationNestedChunk* slot : slots) {
      bool isConditional = pass == 1;
      if (slot->IsConditional() != isConditional) continue;
      co_await FillNestedChunk(*slot, chunk, spot, shift, isConditional ? messages : 0, copies, *made,
                               isConditional ? unheard : messages, ok);
      if (!ok) co_return;
    }

  made->objectsInChunk = std::move(copies.made);
  Notify(*made, spot, messages);
  placed = std::move(made);
}

void ChunkPlacer::Notify(const ChunkInstanceInfo& chunk, const Spot& spot, int messages) const {
  Point socket = chunk.prefab->iTileStartSocket;
  ChunkPlacement notice;
  notice.flip = spot.flip;
  notice.iDestTile = spot.iDestTile - Point{spot.flip ? -socket.x : socket.x, socket.y};
  notice.iChunkWithinSection = spot.iChunkWithinSection;
  notice.chunksInSectionCount = section.chunkCount;
  notice.isChallengeSection = section.isChallenge;
  notice.difficultyRank = section.difficultyRank;
  notice.nestedChunkMessages = messages;
  notice.destTilemaps = &tiles.destTilemaps;
  notice.chunkInstanceInfo = &chunk;
  notice.chunkPrefabInfo = chunk.prefab;
  for (const auto& object : chunk.objectsInChunk)
    for (auto* notified : object->AllBelow<INotifiedOnPlaceChunk>()) notified->OnPlaceChunk(notice);
}

// Tiles

Routine ChunkPlacer::CopyTiles(const ChunkPrefabInfo& chunk, Spot spot, int shift, bool& ok) {
  if (chunk.maps.empty()) co_return;
  SourceLayers sources(chunk, tiles, section);
  Columns columns = chunk.cropped.value_or(Columns{0, chunk.width - 1});
  int socket = chunk.iTileStartSocket.x;
  for (int y = 0; y < chunk.height; ++y) {
    const auto& span = chunk.innerSpans[static_cast<size_t>(y)];
    for (int x = columns.min; x <= columns.max; ++x) {
      Point source{shift != 0 && span ? ShiftColumn(x, shift, *span) : x, y};
      Point dest = spot.iDestTile + Point{spot.flip ? socket - x : x - socket, y - chunk.iTileStartSocket.y};
      if (!CopyCell(chunk, sources, source, dest, spot.flip)) {
        ok = false;
        co_return;
      }
    }
    if (stopWatch.IsOutOfTime()) co_yield {};
  }
}

bool ChunkPlacer::CopyCell(const ChunkPrefabInfo& chunk, const SourceLayers& sources, Point source, Point dest,
                           bool flip) const {
  for (const SourceLayers::Target& target : sources.targets) {
    int raw = target.Raw(source), sprite = engine::RawTile::Sprite(raw);
    if ((target.skipsEmpty && sprite < 0) || tiles.dontCopyTileSpriteIds.contains(sprite)) continue;
    if (target.isSolid && !MayOverwrite(chunk, dest, sprite)) return false;
    if (dest.x < 0 || dest.y < 0 || dest.x >= target.map->Width() || dest.y >= target.map->Height()) {
      Logging::LogError(
          "copying chunk tilemap: " + chunk.name +
          " dest tile index is outside dest layer.  dest layer dimensions: " + std::to_string(target.map->Width()) +
          " x " + std::to_string(target.map->Height()) + ". tile index: " + dest.ToString());
      return false;
    }
    if (flip && sprite >= 0) {
      auto replacement = tiles.tileFlipReplacementInfos.find(sprite);
      raw = replacement == tiles.tileFlipReplacementInfos.end() ? raw ^ flippedX : replacement->second;
    }
    target.map->SetRaw(dest.x, dest.y, target.layer, raw);
  }
  return true;
}

bool ChunkPlacer::MayOverwrite(const ChunkPrefabInfo& chunk, Point dest, int newSprite) const {
  using Data = LevelGeneration::LevelGenerationChunkOverwriteData;
  using enum Data::ChunkOverWriteTypes;
  static const Data usual;
  const Data& data =
      chunk.assets.levelGenerationChunkOverwriteData ? *chunk.assets.levelGenerationChunkOverwriteData : usual;
  int there = engine::RawTile::Sprite(tiles.SolidLayer().Raw(dest.x, dest.y));
  bool isListed = std::find(data.orFilledWith.begin(), data.orFilledWith.end(), there) != data.orFilledWith.end();
  bool isSolid = isListed || there == tiles.defaultMiddlegroundSolidTileId;
  const char* complaint = nullptr;
  if (data.chunkSolidLayerOverwriteType == FilledWithDefaultSolid && !isSolid)
    complaint =
        " dest tile in the dest tilemap solid layer is not the expected default middleground solid tile id, nor is the "
        "dest tile in the list of extra allowed tile ids. found tile id: ";
  if (data.chunkSolidLayerOverwriteType == Empty && there >= 0)
    complaint = " dest tile in the dest tilemap solid layer is filled but we expected empty. found tile id: ";
  if (data.chunkSolidLayerOverwriteType == FilledWithDefaultSolidOrEmpty && there >= 0 && !isSolid)
    complaint =
        " we expected dest tile in the dest tilemap solid layer to be either empty, or be the default middleground "
        "solid tile id, or in the list of extra allowed tile ids. found tile id: ";
  if (complaint)
    Logging::LogError("copying chunk tilemap: " + chunk.name + complaint + std::to_string(there) +
                      " at: " + dest.ToString() + " source tile id: " + std::to_string(newSprite));
  return !complaint;
}

bool ChunkPlacer::CheckPlaceChunkAreaIsEmpty(const ChunkPrefabInfo& chunk, Point iDestTile, Columns columns) const {
  for (const auto& map : tiles.destTilemaps)
    for (int i = 0; i < map->LayerCount(); ++i)
      if (!IsAreaEmpty(chunk, iDestTile, columns, map->Layer(i))) return false;
  return true;
}

bool ChunkPlacer::IsAreaEmpty(const ChunkPrefabInfo& chunk, Point iDestTile, Columns columns,
                              const engine::TileLayer& layer) const {
  int top, bottom;
  chunk.FindTopAndBottom(iDestTile, top, bottom);
  if (columns.min < 0 || columns.max >= layer.Width() || bottom < 0 || top >= layer.Height()) {
    Logging::LogError("couldn't check if chunk area is empty while placing chunk: " + chunk.name);
    return false;
  }
  for (int y = bottom; y <= top; ++y)
    for (int x = columns.min; x <= columns.max; ++x)
      if (layer.Raw(x, y) >= 0) {
        Logging::LogError("chunk area isn't empty while placing chunk: " + chunk.name);
        return false;
      }
  return true;
}

// The walls beside it

ChunkPlacer::Columns ChunkPlacer::FindFillSidewallBounds(int fillWidth, Columns chunk,
                                                         const std::optional<Columns>& previous, int layerWidth) {
  if (fillWidth > 0 && previous) chunk = {std::min(previous->min, chunk.min), std::max(previous->max, chunk.max)};
  return {std::max(0, chunk.min - fillWidth), std::min(layerWidth - 1, chunk.max + fillWidth)};
}

/// Each row becomes solid up to its outermost tiles, and gets a wall behind what lies between these.
void ChunkPlacer::FillSidewallsAndBackground(const ChunkPrefabInfo& chunk, Point iDestTile, Columns fill) const {
  if (tiles.middlegroundFillSpriteId < 0 || tiles.backgroundFillSpriteId < 0) return;
  engine::TileLayer& solid = tiles.SolidLayer();
  engine::TileLayer& background = tiles.middleground->Layer(tiles.backgroundLayerIndex);
  int top, bottom;
  chunk.FindTopAndBottom(iDestTile, top, bottom);
  for (int y = bottom; y <= top; ++y) {
    int left = fill.min, right = fill.max;
    for (; left < fill.max && solid.Raw(left, y) < 0; ++left) solid.SetRaw(left, y, tiles.middlegroundFillSpriteId);
    for (; right > fill.min && solid.Raw(right, y) < 0; --right) solid.SetRaw(right, y, tiles.middlegroundFillSpriteId);
    for (int x = left; x <= right; ++x)
      if (background.Raw(x, y) < 0) background.SetRaw(x, y, tiles.backgroundFillSpriteId);
  }
}

/// One large soft light for a large chunk.
void ChunkPlacer::PlaceLight(const ChunkPrefabInfo& chunk, const Spot& spot) const {
  using enum LevelGeneration::LevelGenerationChunkLightingData::LightingBehaviours;
  constexpr float smallest = 16, higher = 1.8f;
  const auto& lighting = chunk.assets.levelGenerationChunkLightingData;
  auto columns = chunk.CroppedColumns(spot.flip, spot.iDestTile);
  if ((lighting && lighting->lightingBehaviours == Off) || !columns) return;
  int top, bottom;
  chunk.FindTopAndBottom(spot.iDestTile, top, bottom);
  const engine::TileMap& map = *tiles.destTilemaps[0];
  Vector3 low = map.CellPosition(Clamp(columns->min, 0, map.Width() - 1), Clamp(bottom, 0, map.Height() - 1));
  Vector3 high = map.CellPosition(Clamp(columns->max, 0, map.Width() - 1), Clamp(top, 0, map.Height() - 1));
  Vector2 size = Flat(high - low);
  if (glm::length(size) <= smallest || !Pooling::Instance()) return;
  auto* light = Pooling::Instance()->Spawn<engine::Sprite>(Pooling::Prefab::LightSquare32Centered,
                                                           Vector3(Flat(low + high) * 0.5f, 0));
  if (!light) return;
  light->color = {1, 1, 1, 0.125f};
  Vector2 picture = Flat(light->Bounds().Size());
  light->object().SetLocalScale({size.x / picture.x, size.y / picture.y * higher, 1});
}

// Chunks within it

Routine ChunkPlacer::FillNestedChunk(const LevelGenerationNestedChunk& nested, const ChunkPrefabInfo& chunk, Spot spot,
                                     int shift, int incoming, ChunkCopies& copies, ChunkInstanceInfo& made,
                                     int& outgoing, bool& ok) {
  if (!copies.IsWanted(nested.object())) co_return;
  LevelGenerationNestedChunk::Chosen chosen = nested.Choose(incoming, section.difficultyRank);
  outgoing |= chosen.outgoing;
  if (!chosen.chunkPrefab) co_return;
  auto inner = known.find(chosen.chunkPrefab);
  if (inner == known.end()) {
    copies.CopyDirectly(*chosen.chunkPrefab);
    co_return;
  }
  if (auto span = ChunkCopies::FindShiftForPosition(chosen.position, chunk))
    chosen.position = ChunkCopies::ShiftPosition(chosen.position, shift, *span);
  Vector2 cell = chunk.maps.empty()
                     ? (chosen.position + LevelGeneration::tileCenterOffset) / LevelGeneration::tileSideLength
                     : chunk.maps[0].tileMap->FractionalCellAt(Vector3(chosen.position, 0));
  Point offset = FloorToPoint(cell) - (chunk.maps.empty() ? Point::zero : chunk.iTileStartSocket);
  Spot there = spot;
  there.iDestTile = spot.iDestTile + Point{spot.flip ? -offset.x : offset.x, offset.y};
  there.flip = spot.flip != chosen.isFlipped;
  there.isNested = true;
  there.previous = {};
  std::unique_ptr<ChunkInstanceInfo> placed;
  co_await Place(*inner->second, there, placed);
  ok = placed != nullptr;
  if (ok)
    made.childChunkInstanceInfos.push_back(std::move(placed));
  else
    Logging::LogError("Error instantiating nested chunk: " + inner->second->name + " inside of chunk: " + chunk.name);
}
