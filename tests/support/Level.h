#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/tilemaps/TileMap.h"
#include "support/SteppedByHand.h"
#include "support/TemporaryContent.h"

class CameraFollow;

/// A small level drawn as text.
///
///   Level level({"......",
///                "..1...",
///                "######"});
///   level.AddHeroine('1');
///   level.Run(2);
///
///   #  solid             =  solid from above only    ^  hurts from above
///   /  \  slopes of 45   ~  water   %  lava          o  a rail, also round corners
///   any other character is air; `At` finds the place of a digit or letter
class Level : public SteppedByHand {
 public:
  explicit Level(std::vector<std::string> rows);

  engine::Vector3 At(char mark) const;             // the centre of its cell
  engine::Vector3 CellCenter(int x, int y) const;  // y counts from the bottom
  engine::TileMap& Map() const { return *map; }

  /// A copy of a template, or an object written as in a scene file: `{"template": "_prefabs/bee", ...}`.
  engine::Object& Add(std::string_view path, engine::Vector3 position);
  /// The same, and its T: `auto& platform = level.Add<SwitchPlatform>("_prefabs/switchPlatform", level.At('1'))`.
  template <class T>
  T& Add(std::string_view path, engine::Vector3 position) {
    return Part<T>(Add(path, position));
  }
  /// She has come out of the portal and stands on the floor below the mark.
  Heroine& AddHeroine(char mark);
  /// The same, for tests that need more of her: `AddHeroine<MainCharacterMove>('1')`.
  template <class She>
  She& AddHeroine(char mark) {
    return static_cast<She&>(AddHeroine(mark));
  }

  /// Lets the camera follow her. Until then it stands in the middle of the level.
  CameraFollow& FollowHeroine();
  /// A finger drags her over that share of the screen's width.
  void Drag(
      float share, float seconds, const std::function<void()>& afterEachFrame = [] {});

 private:
  std::vector<std::string> rows;
  std::unique_ptr<TemporaryContent> written;
  engine::Ref<engine::TileMap> map;
};
