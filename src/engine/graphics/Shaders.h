#pragma once
#include <map>
#include <string>
#include <string_view>

namespace engine {

/// One shader program of the family, with what it is told for each batch.
struct ShaderProgram {
  unsigned handle = 0;
  bool isAdditive = false;  // adds light instead of covering
  struct Place {
    int location;
    bool isVector;  // or a number
  };
  std::map<int, Place> values;  // by value id
  std::map<int, int> textures;  // by value id, the unit
  int view = -1, textureSize = -1, screen = -1;

  /// By the name that a material gives. All names share one source text, with switches.
  static const ShaderProgram& Named(std::string_view shader);
};

}  // namespace engine
