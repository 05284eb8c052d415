#include "objects/water/Fotoshare.h"

#include "audio/AudioManager.h"
#include "camera/Bump.h"
#include "camera/CameraFollow.h"
#include "camera/OverlayFx.h"
#include "challenges/rooms/ChallengeRoomEntrance.h"
#include "effects/FxSprite.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/maths/Random.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "kit/Haptics.h"
#include "kit/Lasting.h"
#include "kit/MiscMethods.h"
#include "objects/FallingWall.h"
#include "objects/water/FotoshareButton.h"
#include "pickups/BaseSpawner.h"
#include "pickups/RedcoinPrize.h"
#include "pickups/TriggerPickup.h"
#include "services/SaveGame.h"
#include "ui/play/Hint.h"
#include "ui/tale/UIPhotoShare.h"

using VexaUI::TakenScreen;

namespace {

constexpr float showTime = 5, zoomTime = 2;
constexpr auto slate = RedcoinCollectedSlateIds::Stage1_3_A;
constexpr unsigned open = TakenScreen::quiet | TakenScreen::Steering, framed = open | TakenScreen::Borders;

}  // namespace

struct Fotoshare::States : StatesOf<States, Fotoshare> {
  explicit States(Fotoshare& fotoshare) : StatesOf(fotoshare) { Start<WaitingForTrigger>(); }

  struct WaitingForTrigger : BaseState {
    void update(float) override {
      if (Thing().triggerPickup->HasBeenEntered()) SwitchTo<AutoWalking>();
    }
  };

  struct ShowingPoint;
  struct AutoWalking : Lasting<BaseState, ShowingPoint> {
    AutoWalking() : Lasting(2) {}
    void begin() override {
      constexpr float pace = 0.8f;
      Fotoshare& it = Thing();
      it.screen.Take(TakenScreen::quiet | TakenScreen::Borders);
      if (CameraFollow* camera = CameraFollow::Instance()) camera->ShowRawPoint(it.showPoint, showTime, true, false);
      it.zoom.Out(zoomTime);
      MainCharacterMove::Instance()->Controls().WalkForTime(pace, seconds);
      for (const auto& spawner : it.despawnEverythingWhenTriggered) spawner->DespawnEverythingAndDisableSpawning();
    }
  };

  struct ShowingPoint : BaseState {
    void begin() override { Thing().screen.Take(framed); }
    void update(float) override {
      constexpr float time = 3;
      if (Passed() < time) return;
      bool canPull = ControlTypes::GetControlTypeName() != ControlTypes::ControlTypeNames::Spinner;
      canPull ? SwitchTo<WaitingForColumnsToRise>() : SwitchTo<WaitingBeforeStatueAppearing>();
    }
  };

  struct WaitingForButtonPillarPressed;
  struct WaitingForColumnsToRise : Lasting<BaseState, WaitingForButtonPillarPressed> {
    WaitingForColumnsToRise() : Lasting(2.2f) {}
    void begin() override {
      constexpr float interval = 0.2f;
      float wait = 0;
      for (const auto& pillar : Thing().fotoshareButtons) pillar->Appear(wait += interval);
    }
  };

  struct WaitingForButtonPillarPressed : BaseState {
    void begin() override {
      Thing().screen.Take(open);
      lastTimePillarSunk = GameTime::time;
      isHintShown = hasLastPressedOnButton = false;
    }
    void update(float) override {
      const auto& pillars = Thing().fotoshareButtons;
      auto left = std::find_if(pillars.begin(), pillars.end(), [](const auto& it) { return !it->IsSunkBySliding(); });
      if (left == pillars.end()) return SwitchTo<WaitingBeforeStatueAppearing>();
      ShowHint(**left);
      if (std::any_of(pillars.begin(), pillars.end(), [](const auto& it) { return it->IsSinking(); })) HideHint();
      if (engine::Input::WentDown(engine::Input::Button::Primary)) return Press();
      if (!hasLastPressedOnButton) Thing().LookAround(true);
    }
    void end(StateType) override { HideHint(); }

   private:
    void ShowHint(const FotoshareButton& pillar) {
      constexpr float patience = 5;
      if (!Thing().tutorialPrompt || isHintShown || GameTime::time < lastTimePillarSunk + patience) return;
      isHintShown = true;
      TutorialPrompt_Mermaid::Show(Flat(pillar.object().Position()) - Vector2(0, 1));
    }
    void HideHint() {
      if (!std::exchange(isHintShown, false)) return;
      TutorialPrompt_Mermaid::Hide();
      lastTimePillarSunk = GameTime::time;
    }
    void Press() {
      hasLastPressedOnButton = false;
      Vector2 finger = Flat(engine::Camera::Main()->ToWorld(engine::Input::Pointer()));
      for (const auto& pillar : Thing().fotoshareButtons)
        if (pillar->IsOverCollider(finger) && pillar->StartSliding()) hasLastPressedOnButton = true;
    }
    float lastTimePillarSunk = 0;
    bool isHintShown = false, hasLastPressedOnButton = false;
  };

  struct StatueAppearing;
  struct WaitingBeforeStatueAppearing : Lasting<BaseState, StatueAppearing> {
    WaitingBeforeStatueAppearing() : Lasting(2.5f) {}
    void update(float deltaTime) override {
      Thing().Rumble(0.01f, 2);
      Thing().LookAround(true);
      Lasting::update(deltaTime);
    }
    void end(StateType) override { Thing().LookAround(false); }
  };

  struct WaitBeforeShowingCameraGui;
  struct StatueAppearing : Lasting<BaseState, WaitBeforeShowingCameraGui> {
    StatueAppearing() : Lasting(6) {}
    void begin() override {
      Thing().screen.Take(framed);
      AudioManager::PlayMermaidRise();
      Haptics::Vibrate(HapticsPattern::FailureNotification);
    }
    void update(float deltaTime) override {
      const auto& steps = Thing().statueSteps;
      float now = std::min(1.0f, Passed() / seconds) * static_cast<float>(steps.size()) - 1;
      for (size_t i = 0; i < steps.size(); ++i) {
        steps[i]->color.a = std::max(0.0f, 1 - std::abs(static_cast<float>(i) - now));
        steps[i]->object().SetActive(steps[i]->color.a != 0);
      }
      Thing().Rumble(0.15f, 4);
      Lasting::update(deltaTime);
    }
    void end(StateType) override { Thing().screen.Take(open); }
  };

  struct CameraGui;
  struct WaitBeforeShowingCameraGui : Lasting<BaseState, CameraGui> {
    WaitBeforeShowingCameraGui() : Lasting(3) {}
    void update(float deltaTime) override {
      Thing().LookAround(true);
      Lasting::update(deltaTime);
    }
    void end(StateType) override { Thing().LookAround(false); }
  };

  struct CameraGui : BaseState {
    void begin() override {
      VexaUI::UIPhotoShare::ShowStagePhoto({&Thing(), [&it = Thing()] { it.ReturnCameraToPlayer(); }});
    }
  };

  struct ReturningAfterZooming;
  struct ReturningBeforeZooming : Lasting<BaseState, ReturningAfterZooming> {
    ReturningBeforeZooming() : Lasting(3) {}
    void begin() override {
      constexpr float flash = 0.2f, dark = 0.6f;
      Thing().screen.Take(framed);
      if (CameraFollow* camera = CameraFollow::Instance()) camera->ShowWayBack(showTime, false);
      OverlayFx::Instance().QueueFadeOutCommand(GameTime::time, flash, Color(0, 0, 0, dark));
    }
  };

  struct ReturningAfterZooming : BaseState {
    void begin() override { Thing().zoom.Back(zoomTime); }
    void update(float) override {
      CameraFollow* camera = CameraFollow::Instance();
      if (camera && !camera->HasReachedShowPoint()) return;
      if (camera) camera->StopShowingPoint();
      Thing().SpawnRedcoin();
      SwitchTo<WaitingForRedcoin>();
    }
  };

  struct WaitingForRedcoin : BaseState {};
  struct Finished : BaseState {};
};

void Fotoshare::Describe(Fields& fields) {
  zoom.Describe(fields);
  MEMBERS(fields, showPoint, despawnEverythingWhenTriggered, startSpawningWhenFinished, tutorialPrompt,
          challengeRoomEntrance);
}

void Fotoshare::OnCreate() {
  triggerPickup = object().Get<TriggerPickup>();
  if (!triggerPickup) return Logging::LogError(object().name + " expects a TriggerPickup component");
  for (int i = 0; const Object* step = object().Child("statueRising" + std::to_string(i)); ++i) {
    statueSteps.push_back(step->Get<engine::Sprite>());
    statueSteps.back()->object().SetActive(false);
  }
  for (int i = 0; const Object* pillar = object().Child("fotoshareButton" + std::to_string(i)); ++i)
    fotoshareButtons.push_back(pillar->Get<FotoshareButton>());
  redcoinSpawnPoint = object().Child("redcoinSpawnPoint");
  fallingWall = object().GetBelow<FallingWall>();
  for (const auto& spawner : despawnEverythingWhenTriggered) spawner->ForceTrackSpawnedObjects();
  for (const auto& spawner : startSpawningWhenFinished) spawner->SetSpawningEnabled(false);
  if (challengeRoomEntrance && HasBeenCompleted()) challengeRoomEntrance->SetComplete();
}

void Fotoshare::OnFirstRun() {
  if (fallingWall) fallingWall->Contract();
  if (triggerPickup) states.Make(*this);
}

void Fotoshare::OnStep() {
  if (states) states->Update();
}

bool Fotoshare::HasBeenCompleted() const { return SaveGame::HasCollectedSlateId(slate); }

// The view

/// A drag beside the pillars moves the view a little.
void Fotoshare::LookAround(bool isAllowed) const {
  Vector2 offset = isAllowed ? MainCharacterMove::Instance()->Controls().DragVector() : Vector2();
  if (CameraFollow* camera = CameraFollow::Instance()) camera->SetShowPointOffset(offset);
}

/// The ground shakes, and dust falls from the ceiling.
void Fotoshare::Rumble(float least, int mostDust) {
  Bump::Rumble(least);
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera || GameTime::time < nextSpawnDustTime) return;
  nextSpawnDustTime = GameTime::time + Random::Range(0.1f, 0.25f);
  Box view = MiscMethods::CalculateCameraBounds(1, 1, *camera);
  for (int left = Random::Range(1, mostDust); left > 0; --left) {
    Vector3 place{Random::Range(view.Min().x, view.Max().x), view.Max().y + Random::Range(-0.5f, 0.5f), 0};
    FxSprite::Spawn(place, FxSprite::Clips::SwitchPlatformDust1, Random::Value() > 0.5f, 3);
  }
}

// The thanks

void Fotoshare::ReturnCameraToPlayer() { states->SwitchTo<States::ReturningBeforeZooming>(); }

void Fotoshare::SpawnRedcoin() {
  if (challengeRoomEntrance && !HasBeenCompleted()) challengeRoomEntrance->CompleteOnTrigger();
  screen.Take(TakenScreen::quiet);
  if (fallingWall) fallingWall->Expand();
  Vector3 place = redcoinSpawnPoint ? redcoinSpawnPoint->Position() : object().Position();
  RedcoinPrize::Spawn({.slate = slate, .place = place}, {}, {this, &Fotoshare::SwitchToFinishedState});
}

void Fotoshare::SwitchToFinishedState() {
  for (const auto& spawner : startSpawningWhenFinished) spawner->SetSpawningEnabled(true);
  if (fallingWall) fallingWall->Contract();
  screen.GiveBack();
  states->SwitchTo<States::Finished>();
}
