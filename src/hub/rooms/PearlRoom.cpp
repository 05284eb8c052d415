#include "hub/rooms/PearlRoom.h"

#include "camera/CameraFollow.h"
#include "camera/CameraFollowPath.h"
#include "services/AchievementsManager.h"
#include "services/SaveGame.h"
#include "ui/pages/TakenScreen.h"
#include "ui/tale/UIPhotoShare.h"

using VexaUI::TakenScreen;

struct PearlRoom::States : StatesOf<States, PearlRoom> {
  explicit States(PearlRoom& room) : StatesOf(room) { Start<Idle>(); }

  static constexpr float toTopPile = 0.85f;  // seconds

  /// Whether the heap is tall enough for the camera to travel down it.
  bool IsPileTall() const {
    constexpr int ofPearls = 5000;
    return mainObject.pearlPile->Pearls() >= ofPearls;
  }
  PathPoint PileTop(float duration, Easing easing) const {
    return {mainObject.pearlPile->PileTopWorldPosition(), duration, easing};
  }

  struct Idle : BaseState {};

  struct MoveCameraToBowl : BaseState {
    void begin() override {
      constexpr float aboveBowl = 1;
      Machine().screen.Take(TakenScreen::Gear | TakenScreen::Steering);
      Machine().originalCameraPosition = CameraFollow::Instance()->object().Position();
      const PearlPile& pile = *Thing().pearlPile;
      Vector3 bowl = pile.BowlPosition() + Vector3(0, aboveBowl, 0);
      bool seesTop = Machine().IsPileTall() && pile.PileTopWorldPosition().y > bowl.y;
      std::vector<PathPoint> points{{bowl, toTopPile, Easing::Linear}};
      if (seesTop)
        points = {Machine().PileTop(toTopPile, Easing::Linear),
                  {bowl, pile.TraversalDuration(), Easing::QuinticEaseInOut}};
      Machine().path = CameraFollowPath(points);
      Machine().path.Start();
    }
    void update(float) override {
      if (Machine().path.MoveToNextPointAndCheckIfIsLast()) SwitchTo<Photo>();
    }
  };

  struct Photo : BaseState {
    void begin() override {
      VexaUI::UIPhotoShare::ShowScreenshot({&Thing(), [this] { SwitchTo<MoveCameraFromBowl>(); }});
    }
  };

  struct MoveCameraFromBowl : BaseState {
    void begin() override {
      std::vector<PathPoint> points;
      if (Machine().IsPileTall())
        points.push_back(Machine().PileTop(Thing().pearlPile->TraversalDuration(), Easing::QuinticEaseInOut));
      points.push_back({Machine().originalCameraPosition, toTopPile, Easing::Linear});
      Machine().path = CameraFollowPath(points);
      Machine().path.Start();
    }
    void update(float) override {
      if (!Machine().path.MoveToNextPointAndCheckIfIsLast()) return;
      CameraFollow::Instance()->StopShowingPoint();
      Machine().screen.GiveBack();
      SwitchTo<Idle>();
    }
  };

  Vector3 originalCameraPosition;
  CameraFollowPath path{{}};
  TakenScreen screen;
};

void PearlRoom::OnFirstRun() {
  hold.Watch(*floorButton);
  pearlPile->InitializeHub(SaveGame::ExtraPearlsAccumulated());
  Achievements::AchievementsManager::SetTreasureRoomPearls(SaveGame::ExtraPearlsAccumulated(), true);
  states.Make(*this);
}

void PearlRoom::OnStep() {
  states->Update();
  if (hold.HasBeenHeld(0) && states->Is<States::Idle>()) states->SwitchTo<States::MoveCameraToBowl>();
}
