#pragma once
#include "kit/RedcoinCollectedSlateIds.h"
#include "ui/pages/TakenScreen.h"

/// The piece of a story slate that a red coin carries. Finding it stops the clock for a short scene and a popup. A
/// piece that the save already has only plays the scene: its coin is empty.
class SlatePiece {
 public:
  bool HasPiece() const { return id != RedcoinCollectedSlateIds::None; }
  bool IsEmpty() const { return isKnown || !HasPiece(); }

  // For whoever spawns coins, which shows the popup itself
  static void ShowCollectionPopup(RedcoinCollectedSlateIds id, const Callback<void()>& onClose);
  static void UpdateGameData(RedcoinCollectedSlateIds id);  // records it in the run and in the save

 protected:
  void Give(RedcoinCollectedSlateIds newId, bool isSpawned);
  void Forget();
  void OnTaken();
  void OnShown();  // at the end of its flight

 private:
  RedcoinCollectedSlateIds id = RedcoinCollectedSlateIds::None;
  bool isKnown = false;               // to the save
  bool isSpawnedDynamically = false;  // and recorded then, so that it counts even when she never reaches it
  VexaUI::TakenScreen screen;
};
