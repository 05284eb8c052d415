#pragma once
#include "kit/Platform.h"

/// Lets the view grow for a scene, on screens that show little of the game, and shrink again after it.
class CutsceneZoom {
 public:
  void Describe(Fields& fields) { MEMBERS(fields, zoom, zoomTo, zoomToMaxScreenWidth); }

  void Out(float time);
  void Back(float time);

 private:
  bool zoom = false;
  float zoomTo = 4, zoomToMaxScreenWidth = 161.1f;  // only on screens that show no more pixels of the game
  bool isOut = false;
};
