#pragma once
#include "engine/maths/Box.h"

/// The screen of the phone that the window stands for, whatever size the window has. Positions are its pixels, from the
/// lower left.
namespace engine::Screen {

enum class Orientation { Portrait, UpsideDown, Left, Right };

int Width();
int Height();
float Density();  // dots per inch; 0 when unknown
Rect SafeArea();  // the part that no notch or rounded corner covers
Orientation Turn();
/// Frames wait for this many refreshes of the display, and there are no more than `targetFrames` a second.
void SetPacing(int verticalSync, int targetFrames);
int VerticalSync();
int TargetFrames();

// For the port to a phone, start switches and tests
/// An upright screen whose whole area is safe.
void Set(int width, int height, float density = 420);
void SetSafeArea(Rect area);
void SetTurn(Orientation turn);

}  // namespace engine::Screen
