#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Image.h"
#include "kit/ChallengeTypes.h"
#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "ui/UILabel.h"
#include "ui/play/UIChallengeFloorModifier.h"

/// Shows the rule of a running challenge by the blocks that announced it: what is left to pick up, or may still be
/// touched, the time, and her power-up. Beside them light climbs to the chest. In the end each block is judged.
///
/// It is made by the first challenge of a scene; until then all other calls do nothing.
class UIChallengeFloor : public Component, public OnlyOne<UIChallengeFloor> {
 public:
  static void Show(const ChallengeFloorChallenges::ChallengeCombo& challengeCombo, bool useGoldChestIcon);
  static void SetProgress(float progress);  // 0 to 1; it never falls
  static void SetTime(int time);            // whole seconds left
  static void SetPearls(int pearls) { SetObjective(pearls); }
  static void SetJesters(int jesters) { SetObjective(jesters); }  // skulls
  static void DestroyPowerup();                                   // she has lost what she wore
  static void ChallengeEnded(bool playerDied, bool playerFailedDuring, bool playerFailedAtEnd);
  static bool ShouldDisplay() { return Instance() && Instance()->phase != Phase::Over; }

  void Describe(Fields& fields) override;

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  enum class Phase { Over, Running, CarriedOff, Judged };  // lost during the run, a bubble carries her off
  using Counter = VexaUI::UIChallengeFloorModifier;

  static void SetObjective(int count);
  void Begin(const ChallengeFloorChallenges::ChallengeCombo& combo);
  void Flash(Color color) const;
  Routine Judge(bool playerDied, bool playerFailed, float wait);

  Ref<engine::CanvasGroup> counters, way;
  Ref<engine::Image> wayFill, chest, edges;
  Ref<VexaUI::UILabel> result;
  Ref<Counter> objective, time, modifier;

  Phase phase = Phase::Over;
  bool isPowerup = false;
  float countersShown = 0, wayShown = 0, lowered = 0;  // 0 to 1
};
