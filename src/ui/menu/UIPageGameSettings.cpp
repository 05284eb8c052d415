#include "ui/menu/UIPageGameSettings.h"

#include "kit/GameTime.h"
#include "levelgen/FloorNumber.h"
#include "services/GameSettings.h"
#include "stage/CleanLevelLoader.h"
#include "stage/CurrentGameData.h"
#include "ui/pages/UIUtils.h"

namespace VexaUI {

using GameServices::GameSettings;

constexpr float maximumSpeed = 4;

void UIPageGameSettings::Describe(Fields& fields) {
  MEMBERS(fields, figures, controlsIllustration, sensitivitySlider, mirrorControlsToggle, vibrationsToggle);
  MEMBERS(fields, replayButton, homeButton);
  fields.Operation("OnSensitivitySliderValueChange", &UIPageGameSettings::OnSensitivitySliderValueChange);
  fields.Operation("OnMirrorControlsToggleChange", &UIPageGameSettings::OnMirrorControlsToggleChange);
  fields.Operation("OnVibrationsToggleChange", &UIPageGameSettings::OnVibrationsToggleChange);
}

void UIPageGameSettings::Init() {
  ShowFigures();
  bool isInStage = CleanLevelLoader::CurrentStageNameNotOverridden() != CleanLevelLoader::StageNames::S1_0;
  replayButton->interactable = homeButton->interactable = isInStage;
  const GameSettings& settings = GameSettings::Instance();
  mirrorControlsToggle->Set(!settings.InvertControls, false);
  vibrationsToggle->Set(settings.IsVibrationsEnabled, false);
  sensitivitySlider->Set(settings.MoveSpeed / maximumSpeed, false);
  UpdateIllustration();
}

void UIPageGameSettings::ShowFigures() const {
  using namespace UIUtils;
  constexpr int allMedals = 17, allSlates = 31;
  auto icon = [](const std::string& name, const std::string& sheet = "ui_text_icons") {
    return "<sprite=\"" + sheet + "\" name=\"" + name + "\"> ";
  };
  auto of = [](int number, int all) { return GetNumberString(number) + "/" + GetNumberString(all); };
  const CurrentGameData::BaseGameData& run = CurrentGameData::GameData();
  std::string pearls = icon("pearls_s") + GetNumberString(run.pearls);
  std::vector<std::string> texts;
  if (CleanLevelLoader::IsGeneratedLevel()) {
    float time = FloorNumber::CanGetTime() ? FloorNumber::GetTime() : 0;
    texts = {pearls, icon("time_s") + GetTimeString(static_cast<int>(time)),
             icon("floors_s") + GetNumberString(FloorNumber::TriggeredCount())};
  } else if (CleanLevelLoader::CurrentStageNameNotOverridden() == CleanLevelLoader::StageNames::S1_0) {
    texts = {icon("rankGold", "_ui/moons") + of(GetNumOfGoldMedalsAchievedInStoryMode(), allMedals),
             icon("slate", "_ui/icons") + of(GetNumOfStorySlatesCollected(), allSlates)};
  } else {
    int time = static_cast<int>(run.CalculatePassedTime(GameTime::time));
    texts = {pearls, icon("time_s") + GetTimeString(time), icon("deaths_s") + GetNumberString(run.deaths)};
  }
  for (size_t i = 0; i < figures.size(); ++i) {
    figures[i]->object().SetActive(i < texts.size());
    if (i < texts.size()) figures[i]->Set(texts[i]);
  }
}

void UIPageGameSettings::UpdateIllustration() const {
  const GameSettings& settings = GameSettings::Instance();
  controlsIllustration->Show(settings.MoveSpeed, !settings.InvertControls);
}

void UIPageGameSettings::OnSensitivitySliderValueChange(float value) {
  GameSettings::Instance().MoveSpeed = value * maximumSpeed;
  GameSettings::Save();
  UpdateIllustration();
}

void UIPageGameSettings::OnMirrorControlsToggleChange(bool isOn) {
  GameSettings::Instance().InvertControls = !isOn;
  GameSettings::Save();
  UpdateIllustration();
}

void UIPageGameSettings::OnVibrationsToggleChange(bool isOn) {
  GameSettings::Instance().IsVibrationsEnabled = isOn;
  GameSettings::Save();
}

}  // namespace VexaUI
