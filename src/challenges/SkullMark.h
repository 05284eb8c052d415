#pragma once
#include "kit/Platform.h"

/// The outline of a skull beside a trail that pays a skull for taking all of it. It tells the player which trails to
/// clear, or where to leave a pearl.
class SkullMark : public Component {
 public:
  static void ShowAll();  // on this floor
  static void HideAll();

 protected:
  void OnStep() override;
};
