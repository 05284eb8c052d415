#pragma once

/// The stages, and what everybody may ask of the one that is played. Who changes it: stage/CleanLevelLoader.h.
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

StageNames CurrentStageNameNotOverridden();
/// It is made of generated floors.
bool IsGeneratedLevel();
/// The stage, or the place whose floors are built there.
StageNames CurrentPlace();

}  // namespace CleanLevelLoader
