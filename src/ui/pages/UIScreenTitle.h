#pragma once
#include "engine/interface/Image.h"
#include "engine/sprites/SpriteRef.h"
#include "stage/CleanLevelLoader.h"
#include "ui/UILabel.h"

namespace VexaUI {

/// The title of a page or a place, with an icon before it. It is part of `_prefabs/_ui/placePage`.
class UIScreenTitle : public Component {
 public:
  /// Without a text there is no title at all.
  void SetTitle(const std::string& titleText, const engine::SpriteRef& titleIcon, bool useTerm);
  void ShowPlace(CleanLevelLoader::StageNames stage);
  void ShowIconOf(CleanLevelLoader::StageNames stage, const std::string& term);

  void Describe(Fields& fields) override { MEMBERS(fields, label, icon); }

 private:
  Ref<UILabel> label;
  Ref<engine::Image> icon;
};

}  // namespace VexaUI
