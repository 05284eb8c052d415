#pragma once
#include "engine/scene/Templates.h"
#include "kit/Platform.h"
#include "ui/UIInputCatcher.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

/// The interface of a scene.
class UIScreenRoot {
 public:
  /// This scene's only T, made from `_prefabs/_ui/NAME` when it is first asked for. None when that is missing: it is
  /// said, nothing shows, and play goes on.
  template <class T>
  static T* Only(std::string_view name) {
    static Ref<T> instance;
    if (instance) return instance;
    Object* made = Make(name);
    instance = made ? made->Get<T>() : nullptr;
    return instance;
  }

  static bool IsPointerInsideUI() { return UIScreen::IsAnyOpen() || !UIInputCatcher::IsInputOverCatcher(); }

  /// Before the game clock moves on: it stands while a page is open.
  static void UpdateGameClock();

 private:
  static Object* Make(std::string_view name);
};

}  // namespace VexaUI
