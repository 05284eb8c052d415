#pragma once
#include "engine/interface/Dropdown.h"
#include "engine/interface/Slider.h"
#include "ui/menu/UIMenuPage.h"

namespace VexaUI {

/// The page with language and volume, the credits, and a new beginning. The title has it, too.
class UIPageSystemSettings : public UIMenuPage {
 public:
  void Init() override;
  void Describe(Fields& fields) override;

 private:
  struct Language {
    std::string EnglishName, DisplayName, Code;
    void Describe(Fields& fields) { MEMBERS(fields, EnglishName, DisplayName, Code); }
  };

  void OnLanguageDropdownValueChanged(int entry);
  void OnMusicSliderValueChanged(float value);
  void OnSoundsSliderValueChanged(float value);
  void OnCreditsButtonPressed();
  void OnResetButtonPressed();
  void AskOnceMore();
  void ResetProgress();

  std::vector<Language> languages;
  Ref<engine::Dropdown> languageDropdown;
  Ref<engine::Slider> musicVolumeSlider, soundsVolumeSlider;
  Ref<engine::Button> creditsButton;
};

}  // namespace VexaUI
