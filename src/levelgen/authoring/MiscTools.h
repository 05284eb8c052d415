#pragma once
#include "engine/graphics/Material.h"
#include "engine/tilemaps/TileMap.h"
#include "kit/Platform.h"

/// Dresses a map that was painted by hand with plain tiles: breaks edges of earth here and there, and lets ceilings
/// throw shadows. Plans need none of this.
class MiscTools : public Component {
 public:
  void Describe(Fields& fields) override {
    MEMBERS(fields, ceilingShadowFiller_tileMap, removeBoxCollider_root);
    fields.Operation("FillCeilingShadows", &MiscTools::FillCeilingShadows);
    fields.Operation("ClearCeilingShadows", &MiscTools::ClearCeilingShadows);
    fields.Operation("RemoveBoxCollider2DInChildren", &MiscTools::RemoveBoxCollider2DInChildren);
  }

  void FillCeilingShadows();
  void ClearCeilingShadows();
  void RemoveBoxCollider2DInChildren();  // of the root, too

  /// Writes what the tiles of a rectangle of the tileset feel like into its file, "_tilemaps/NAME". The rectangle
  /// reaches from one tile to another. False, with a report, when that is not possible.
  static bool SetTilemapData(const std::string& tileset, int spriteIdStart, int spriteIdEnd, const std::string& info);

  // In a list of materials: the index of the first one of that name, or of the first that is missing; -1 for none
  using Materials = std::vector<const engine::Material*>;
  static int IndexOfMaterialWithName(std::string_view name, const Materials& materials);
  static bool ContainsMaterialWithName(std::string_view name, const Materials& materials) {
    return IndexOfMaterialWithName(name, materials) != -1;
  }
  static int CheckNullMaterials(const Materials& materials);

  template <class T>
  static void RemoveAt(std::vector<T>& list, int index) {
    list.erase(list.begin() + index);
  }

  Ref<engine::TileMap> ceilingShadowFiller_tileMap;
  Ref<Object> removeBoxCollider_root;
};
