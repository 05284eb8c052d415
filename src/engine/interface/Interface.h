#pragma once
// All of the interface module that a page needs. README.md beside this file tells how one is made.
//
//   Element, LayoutGroup      where things lie: rectangles that hold to their parent, rows and columns
//   Canvas, CanvasGroup, Mask what is drawn together, faded, switched and cut
//   Image                     a picture that fills its element; texts have a module of their own
//   PointerListener           what fingers do (Pointers.cpp brings it)
//   Button, Toggle, Slider, Dropdown, InputField
//   ScrollView, ScrollList    what is longer than its place
#include "engine/interface/Canvas.h"
#include "engine/interface/Dropdown.h"
#include "engine/interface/Image.h"
#include "engine/interface/InputField.h"
#include "engine/interface/LayoutGroup.h"
#include "engine/interface/ScrollList.h"
#include "engine/interface/Slider.h"
#include "engine/interface/Toggle.h"

namespace engine::Interface {

/// Makes the components known to content, and gives the module its places in the frame.
void Register();

}  // namespace engine::Interface
