#pragma once
#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "ui/pages/TakenScreen.h"
#include "ui/play/UIHudStat.h"

/// The counters of a run on top of the screen: pearls, deaths and time; on endless floors pearls, floors and the time
/// of a timed section. They show themselves when there is something to see and nobody has taken the screen. Without a
/// display all calls do nothing.
class UIGameHudStats : public Component, public OnlyOne<UIGameHudStats> {
 public:
  static void Reset();
  /// Shows her best results on the floors of this place for a moment.
  static void ShowGeneratedStageStats();
  static void SetPearlCount(int pearls);
  static void SetFloor(int floor);
  static void ShowEmTime(bool doShow);                // of a timed section
  static void SetFloorClearTime(int floorClearTime);  // whole seconds
  static void OnMainCharacterDied();
  static void OnMainCharacterSpawn();
  static bool AreSeen();

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override { SetInstance(this); }
  void OnFirstRun() override;
  void OnStep() override;

 private:
  using Stat = VexaUI::UIHudStat;

  static UIGameHudStats* Display();  // none in scenes without figures
  void ShowTargets();
  void EndTargets();
  void ShowTime();
  bool IsWorthSeeing() const;  // in a stage of the story

  Ref<Stat> pearlsStat, timeStat, deathsStat, emTimeStat, floorsStat;

  bool isStoryStage = true, sceneUsesStats = false;
  bool isEmTimeUsed = false, isEmPearlsUsed = false, isEmFloorsUsed = false;  // on endless floors, one by one
  bool hasDied = false;                                                       // until she moves again
  float targetsTime = 0;       // seconds for which it still shows what to reach here
  int shownTime = -1;          // whole seconds
  VexaUI::TakenScreen screen;  // while she is dead
};
