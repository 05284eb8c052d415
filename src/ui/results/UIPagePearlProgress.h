#pragma once
#include "engine/interface/Control.h"
#include "engine/interface/Image.h"
#include "stage/CleanLevelLoader.h"
#include "ui/pages/UIScreenTitle.h"
#include "ui/results/UIScoreLabel.h"

class PearlPile;
class PowerBlock;

namespace VexaUI {

/// A page that shows where the pearls of an endless run go, and how many are still missing. It begins when the page is
/// first seen.
class UIPagePearlProgress : public Component {
 public:
  struct Pearls {
    int collectedInRun = 0, accumulated = 0;  // before the run
    int needed = 0;                           // 0: there is nothing left to open
    CleanLevelLoader::StageNames nextStage = CleanLevelLoader::StageNames::None;

    int Sum() const { return accumulated + collectedInRun; }
    bool AreEnough() const { return needed > 0 && Sum() >= needed; }
  };

  void Init(const Pearls& newPearls);
  void OnShown();

  void Describe(Fields& fields) override;

 protected:
  virtual void OnInit() {}
  virtual void Play() { Count(2); }  // what it shows
  void Count(float seconds);
  /// Locks the exits until the player has seen it.
  void LockExits(bool isLocked) const;

  Pearls pearls;
  Ref<UIScreenTitle> title;
  Ref<UIAnimatedScoreLabel> scoreLabel;

 private:
  Ref<engine::Image> level;  // fills with them
  std::vector<Ref<engine::Control>> exits;
  bool hasShownAnimation = true;
};

/// The page on which the pearls lift the door to the next biome.
class UIPagePortal : public UIPagePearlProgress {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnInit() override;
  void Play() override;

 private:
  Ref<Object> replayButton, newBiomeButton;
  Ref<Object> levelPortalPositionDummy;  // where the door stands
  Ref<engine::Sprite> toCome;            // what will be seen through it
};

/// The page of the last biome: the pearls charge the block that opens the treasure room.
class UIPagePowerBlock : public UIPagePearlProgress {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnInit() override;
  void Play() override;

 private:
  Ref<PowerBlock> powerBlock;
  Ref<Object> exitsBefore, exitsAfter;  // once the room is open, the larger stone leads home to it
};

/// The page when no door is left to open: the pearls fall onto the heap.
class UIPagePearls : public UIPagePearlProgress {
 public:
  void Describe(Fields& fields) override;

 protected:
  void OnInit() override;
  void Play() override;

 private:
  Ref<PearlPile> pearlPile;
};

}  // namespace VexaUI
