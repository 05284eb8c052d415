#pragma once

/// Texts that code asks for and content/resources/terms.csv knows by a number, or that several places ask for.
namespace Terms {
inline constexpr const char* story = "5";
inline constexpr const char* endless = "6";
inline constexpr const char* leavePearls = "145";
inline constexpr const char* beatTheClock = "146";
inline constexpr const char* collectPearls = "148";
inline constexpr const char* collectSkulls = "149";
inline constexpr const char* avoidSkulls = "150";
inline constexpr const char* treasureRoom = "170";
inline constexpr const char* floors = "172";
inline constexpr const char* deaths = "173";
inline constexpr const char* time = "174";
inline constexpr const char* pearls = "196";
inline constexpr const char* startOver = "198";
inline constexpr const char* reallyEverything = "200";
inline constexpr const char* nextDoor = "203";
inline constexpr const char* allWillBeLost = "206";
inline constexpr const char* explainPearls = "220";
inline constexpr const char* explainTime = "221";
inline constexpr const char* explainDeaths = "222";
inline constexpr const char* explainEndlessPearls = "223";
inline constexpr const char* explainEndlessTime = "224";
inline constexpr const char* explainFloors = "225";
inline constexpr const char* explainTrophies = "226";
inline constexpr const char* explainChallengeRoom = "230";
inline constexpr const char* explainFloatyBoots = "231";
inline constexpr const char* won = "246";
inline constexpr const char* lost = "247";
inline constexpr const char* askStartOver = "248";
inline constexpr const char* explainPearlPile = "249";
inline constexpr const char* keepIt = "255";
inline constexpr const char* secret = "trophies/secret";
}  // namespace Terms
