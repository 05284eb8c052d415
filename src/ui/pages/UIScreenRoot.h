#pragma once
#include "engine/interface/Canvas.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "ui/UIInputCatcher.h"
#include "ui/pages/UIScreen.h"

namespace VexaUI {

class UIOverlayFx;

/// The interface of a scene, `_prefabs/_ui/root`: its layers, from below, are the children of that template. The
/// contents of a layer are made when they are first asked for.
class UIScreenRoot : public Component, public OnlyOne<UIScreenRoot> {
 public:
  enum class Layer { Play, Pages, Notices };

  /// The scene's only T, made from `_prefabs/_ui/NAME`. Null, with a message, when that is missing: nothing shows, and
  /// play goes on.
  template <class T>
  static T* Only(std::string_view name, Layer layer = Layer::Pages) {
    Object* made = Make(name, layer);
    return made ? made->Get<T>() : nullptr;
  }

  /// The object if it has been made already; otherwise none.
  static Object* Find(std::string_view name, Layer layer);

  static bool IsPointerInsideUI() { return UIScreen::IsAnyOpen() || !UIInputCatcher::IsInputOverCatcher(); }

  /// Stops the game clock while a page is open. Call it before that clock moves on.
  static void UpdateGameClock();

  /// Light eats the whole screen and turns black; then the call comes. No finger reaches anything from now on.
  static void Leave(const Callback<void()>& call, float seconds = 0.5f);
  static bool IsLeaving();

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override { SetInstance(this); }
  void OnStep() override;

 private:
  static Object* Make(std::string_view name, Layer layer);
  Object* Holder(Layer layer) const;

  Ref<Object> play, pages, notices;
  Ref<UIOverlayFx> fullScreenOverlayFx;
};

}  // namespace VexaUI
