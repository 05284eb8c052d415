#pragma once
#include "engine/sprites/Sprite.h"
#include "hub/rooms/RoomButton.h"
#include "services/Achievement.h"
#include "ui/pages/TakenScreen.h"

/// A niche with the trinket of one achievement, in the metal that was reached. Until then only its shape is seen.
class Trinket : public Component {
 public:
  void Describe(Fields& fields) override { MEMBERS(fields, achievementId, trinketFrame, trinketSprite); }
  void InitializeTrinket(const Achievements::Achievement* achievement);
  bool IsGold() const { return isGold; }

  std::string achievementId;

 protected:
  void OnFirstRun() override;

 private:
  Ref<engine::Sprite> trinketFrame, trinketSprite;
  bool isGold = false;
};

/// A room with a niche for each achievement, and a trophy that appears when all are gold. When she stands still on its
/// button, she takes a picture of it.
class TrophyRoom : public Component {
 public:
  void Describe(Fields& fields) override {
    MEMBERS(fields, trophy, trophyRoomButton, trinket, columns, lowestRow, spacing);
  }

 protected:
  void OnCreate() override;
  void OnFirstRun() override { hold.Watch(*trophyRoomButton); }
  void OnStep() override;

 private:
  void OnClosePhotoUI() { screen.GiveBack(); }

  // Authored
  Ref<Object> trophy, trinket;  // the latter is copied, from the room's place upwards
  Ref<BaseFloorButton> trophyRoomButton;
  int columns = 7, lowestRow = 4;  // beside the trophy there are fewer
  Vector2 spacing{1.08f, 1.3f};

  std::vector<Ref<Trinket>> trinkets;
  ButtonHold hold;
  VexaUI::TakenScreen screen;
};
