#pragma once
#include <array>
#include <span>

/// The stages, and what anybody may ask about the current one. To change it, see stage/CleanLevelLoader.h.
namespace CleanLevelLoader {

enum class StageNames {
  S1_0,
  S1_1,
  S1_2,
  S1_3,
  S1_3B,
  S1_4,
  S1_5,
  S1_6,
  S1_4B,
  S1_7,
  S1_7insects,
  Beach,
  BeachAttractMode,
  Signup,
  DemoEndMessage,
  NormalEnding,
  AlternativeEnding,
  NormalCredits,
  AlternativeCredits,
  None,
  SplashScreen,
  UI_PreGameMenu
};
inline constexpr int StandardStageCount = 11;
inline constexpr StageNames endlessModeStageName = StageNames::S1_7;

/// The stages of the story in order, and the places with endless floors, which begin with its second stage.
inline constexpr std::array storyStages{StageNames::S1_1, StageNames::S1_2, StageNames::S1_3,
                                        StageNames::S1_4, StageNames::S1_5, StageNames::S1_6};
inline constexpr std::span<const StageNames> endlessBiomes = std::span(storyStages).subspan(1);

StageNames CurrentStageNameNotOverridden();
/// Whether the current stage is made of generated floors.
bool IsGeneratedLevel();
/// The stage, or the place whose floors are built there.
StageNames CurrentPlace();

}  // namespace CleanLevelLoader
