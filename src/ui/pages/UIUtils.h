#pragma once
#include <string>

#include "kit/Platform.h"
#include "stage/CleanLevelLoader.h"

namespace VexaUI {

// The colours of letters. Hindi and Arabic, whose strokes are fine, have lighter ones.
inline constexpr Color TextColorBlack{0, 0, 0}, TextColorGold{0.9622642f, 0.7202831f, 0.240566f},
    TextColorGoldHindi{1, 0.9803922f, 0.8196079f}, TextColorSilver{0.4643111f, 0.7955749f, 0.8867924f},
    TextColorSilverHindi{0.9411765f, 0.9882353f, 1}, TextColorBronze{0.9960784f, 0.6363106f, 0.3960784f},
    TextColorBronzeHindi{1, 0.8862745f, 0.8078431f}, TextColorNormal{0.7000712f, 0.8185558f, 0.8679245f},
    TextColorNormalHindi{0.9019608f, 0.9686275f, 1}, TextColorEnergy{0.2065237f, 0.8584906f, 0.8129231f},
    TextColorRed{0.8490566f, 0.260324f, 0.3990701f}, TextColorGreen{0.2129317f, 0.8207547f, 0.5149317f},
    TextColorVexa{0.5212231f, 0.4379672f, 0.6981132f};

/// Functions that all pages share: for writing values, counting, and asking the save.
namespace UIUtils {

using StageNames = CleanLevelLoader::StageNames;

std::string GetNumberString(int value);  // 4,500
std::string GetTimeString(int seconds);  // 02:05, 99:59 at most
std::string WrapStringInNumberFontTag(std::string text);
Color GetTierColor(int tier);  // 1 bronze, 2 silver, 3 gold

// Places in lists of stages and of endless biomes. Anything that is not in the list counts as the first.
StageNames NumberToStoryLevelName(int index);
StageNames NumberToEndlessLevelName(int index);
int StoryLevelNameToNumber(StageNames stage);
int EndlessLevelNameToNumber(StageNames stage);

// Gold medals. The first stage has one less than the others, because deaths don't count there.
int GetNumOfMedalsAchievedInStoryLevel(StageNames stage);
int GetNumOfMedalsAchievedInEndlessLevel(StageNames biome);
int GetNumOfGoldMedalsAchievedInStoryMode();
int GetNumOfGoldMedalsAchievedInEndlessMode();
int GetNumOfGoldMedalsAchieved();

// Pieces of slates: all that a stage holds, and those found
int GetNumOfStorySlatesInStoryLevel(StageNames stage);
int GetNumOfStorySlatesInEndlessLevel(StageNames biome);
int GetNumOfStorySlatesCollectedInStoryLevel(StageNames stage);
int GetNumOfStorySlatesCollectedInEndlessLevel(StageNames biome);
int GetNumOfStorySlatesCollectedInStoryMode();
int GetNumOfStorySlatesCollectedInEndlessMode();
int GetNumOfStorySlatesCollected();

struct AchievementCount {
  int unlocked = 0, total = 0;
};
AchievementCount GetNumberOfAchievements();
AchievementCount GetNumberOfEndlessAchievements();
AchievementCount GetNumberOfStoryAchievements();

/// Deletes the save, also in the cloud.
void ResetGameProgress(bool doResetToSplash);

}  // namespace UIUtils
}  // namespace VexaUI
