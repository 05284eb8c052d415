#include "ui/pages/UIScreenTitle.h"

#include "ui/LevelsDatas.h"

namespace VexaUI {

static const LevelsDatas& Places() {
  static const auto places = engine::Resources::Load<LevelsDatas>("levelsDatas");
  static const LevelsDatas none;
  return places ? *places : none;
}

void UIScreenTitle::SetTitle(const std::string& titleText, const engine::SpriteRef& titleIcon, bool useTerm) {
  object().SetActive(!titleText.empty());
  if (titleText.empty()) return;
  label->Show(titleText, useTerm);
  icon->object().SetActive(static_cast<bool>(titleIcon));
  if (titleIcon) icon->Show(titleIcon.collection, titleIcon.id);
}

void UIScreenTitle::ShowPlace(CleanLevelLoader::StageNames stage) {
  ShowIconOf(stage, Places().GetLevelNameTerm(stage));
}

void UIScreenTitle::ShowIconOf(CleanLevelLoader::StageNames stage, const std::string& term) {
  SetTitle(term, {Places().icons, Places().GetLevelIconS(stage)}, true);
}

}  // namespace VexaUI
