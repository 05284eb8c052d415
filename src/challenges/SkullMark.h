#pragma once
#include "kit/Platform.h"

/// The outline of a skull at the end of a trail that will become one: who has to take skulls knows which trails to
/// clear, and who has to leave them, where to leave a pearl.
class SkullMark : public Component {
 public:
  static void ShowAll();  // on this floor
  static void HideAll();

 protected:
  void OnStep() override;
};
