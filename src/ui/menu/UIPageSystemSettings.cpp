#include "ui/menu/UIPageSystemSettings.h"

#include "audio/AudioManager.h"
#include "engine/localisation/Localisation.h"
#include "engine/scene/Templates.h"
#include "services/DravonManager.h"
#include "services/GameSettings.h"
#include "services/LocaleManager.h"
#include "ui/Terms.h"
#include "ui/pages/UIPopup.h"
#include "ui/pages/UIScreenRoot.h"
#include "ui/pages/UIUtils.h"
#include "ui/pages/UIValueToSprite.h"

namespace VexaUI {

namespace Localisation = engine::Localisation;
using GameServices::GameSettings;

void UIPageSystemSettings::Describe(Fields& fields) {
  MEMBERS(fields, languages, languageDropdown, musicVolumeSlider, soundsVolumeSlider, creditsButton);
  fields.Operation("OnLanguageDropdownValueChanged", &UIPageSystemSettings::OnLanguageDropdownValueChanged);
  fields.Operation("OnMusicSliderValueChanged", &UIPageSystemSettings::OnMusicSliderValueChanged);
  fields.Operation("OnSoundsSliderValueChanged", &UIPageSystemSettings::OnSoundsSliderValueChanged);
  fields.Operation("OnCreditsButtonPressed", &UIPageSystemSettings::OnCreditsButtonPressed);
  fields.Operation("OnResetButtonPressed", &UIPageSystemSettings::OnResetButtonPressed);
}

static void ShowVolume(const engine::Slider& slider) {
  slider.object().Parent()->GetBelow<UIValueToSprite>()->SetSpriteForValue(slider.Value());
}

void UIPageSystemSettings::Init() {
  std::vector<std::string> names;
  int chosen = 0;
  for (const Language& language : languages) {
    if (language.EnglishName == Localisation::Name()) chosen = static_cast<int>(names.size());
    names.push_back(language.DisplayName);
  }
  languageDropdown->SetOptions(names);
  languageDropdown->Set(chosen, false);
  musicVolumeSlider->Set(GameSettings::Instance().MusicVolume, false);
  soundsVolumeSlider->Set(GameSettings::Instance().SfxVolume, false);
  ShowVolume(*musicVolumeSlider);
  ShowVolume(*soundsVolumeSlider);
  creditsButton->interactable = engine::Templates::Find("_prefabs/_ui/credits");
}

void UIPageSystemSettings::OnLanguageDropdownValueChanged(int entry) {
  const Language& language = languages.at(static_cast<size_t>(entry));
  Localisation::SetByName(language.EnglishName);
  LocaleManager::UpdateLocale(language.Code);
}

void UIPageSystemSettings::OnMusicSliderValueChanged(float value) {
  GameSettings::Instance().MusicVolume = value;
  GameSettings::Save();
  AudioManager::SetMusicVolume(value);
  ShowVolume(*musicVolumeSlider);
}

void UIPageSystemSettings::OnSoundsSliderValueChanged(float value) {
  GameSettings::Instance().SfxVolume = value;
  GameSettings::Save();
  AudioManager::SetSfxVolume(value);
  ShowVolume(*soundsVolumeSlider);
}

void UIPageSystemSettings::OnCreditsButtonPressed() {
  if (auto* credits = UIScreenRoot::Only<UIScreen>("credits")) credits->OpenScreen();
}

void UIPageSystemSettings::OnResetButtonPressed() {
  if (auto* question = UIPopupChoice::Instance())
    question->OpenScreen(Terms::askStartOver, Terms::allWillBeLost, Terms::startOver, Terms::keepIt, true, true,
                         {this, &UIPageSystemSettings::AskOnceMore});
}

void UIPageSystemSettings::AskOnceMore() {
  UIPopupChoice::Instance()->OpenScreen(Terms::askStartOver, Terms::reallyEverything, Terms::startOver, Terms::keepIt,
                                        true, true, {this, &UIPageSystemSettings::ResetProgress});
}

void UIPageSystemSettings::ResetProgress() {
  DravonManager::HideMenu();
  UIScreenRoot::Leave({this, [] { UIUtils::ResetGameProgress(true); }});
}

}  // namespace VexaUI
