#include "hub/power/EnergyCableConnector.h"

#include "camera/CameraFollow.h"
#include "engine/scene/Templates.h"
#include "hub/portals/LevelPortal.h"
#include "hub/power/EnergyCable.h"
#include "hub/tale/FoxHubPortal.h"
#include "kit/Haptics.h"
#include "kit/MiscMethods.h"
#include "objects/Elevator.h"
#include "pickups/Spawner.h"
#include "pickups/TriggerPickup.h"
#include "services/DravonManager.h"
#include "services/SaveGame.h"
#include "ui/play/UIGearButton.h"

using VexaUI::TakenScreen;

struct EnergyCableConnector::States : StatesOf<States, EnergyCableConnector> {
  explicit States(EnergyCableConnector& connector) : StatesOf(connector) { Start<TurnedOff>(); }

  void Show(const char* frame, const char* indicator, float light) const {
    mainObject.frameBack->PlayFrom(frame);
    mainObject.lightsTop->PlayFrom(indicator);
    mainObject.lightIntensity = light;
  }

  struct TurnedOff : BaseState {
    void begin() override { Machine().Show("frameBack_off", "lightsTop_off", 0); }
  };

  struct TurnedOn : BaseState {
    void begin() override { Machine().Show("frameBack_off", "lightsTop_on", 1); }
    void restart() override {
      ForgetArguments();
      begin();
    }
    void Initialize(int iLevel) {
      isLast = Thing().IsLastLevel(iLevel);
      if (isLast) Thing().SetIndicatorLightAlpha(Thing().lightIntensity = HasPowerLeft() ? 1 : 0);
      Thing().PlayFrameLightsAnimation(iLevel, false);
    }
    void end(StateType) override {
      if (isLast) Thing().SetIndicatorLightAlpha(1);
    }

   private:
    /// Whether its light has come back. The last moon passes all light on; the story's door gets it back once she has
    /// gone where that leads.
    bool HasPowerLeft() const {
      return Thing().behaviour == Behaviours::StoryMode &&
             SaveGame::GetLevelPortalDataStateAlreadyShownCompletingSequence(LevelPortal::lastStoryLevelPortalName);
    }
    bool isLast = false;
  };

  struct TurningOn : BaseState {
    void begin() override {
      Machine().Show("frameBack_off", "lightsTop_on", 1);
      hasCharged = hasPassedOn = hasSpawned = false;
    }
    void restart() override {
      ForgetArguments();
      startTime = GameTime::time;
      begin();
    }
    void Initialize(int newLevel) { iLevel = newLevel; }

    void update(float) override {
      constexpr float chargeAfter = 1.5f, passOnAfter = 2.8f, fadeTime = 0.8f, restAfter = 1.5f;
      constexpr float curvePace = 0.5f;
      bool isLast = Thing().IsLastLevel(iLevel);
      float spawnAfter = isLast ? 4.2f : 2.2f;
      if (Passed() > chargeAfter && !std::exchange(hasCharged, true)) Thing().ChargeFrameLight(iLevel);
      Thing().lightIntensity = Thing().turningOnLightIntensity.At(Passed() * curvePace);
      if (Thing().behaviour == Behaviours::EndlessMode) return;  // its portals tell it when to rest
      if (isLast && Passed() > passOnAfter) {
        if (!std::exchange(hasPassedOn, true)) PassOnToElevator();
        float left = 1 - Clamp01((Passed() - passOnAfter) / fadeTime);
        Thing().lightIntensity = left;
        Thing().SetIndicatorLightAlpha(left);
      }
      if (isLast && Passed() > spawnAfter && !std::exchange(hasSpawned, true)) LeadToElevator();
      if (Passed() > spawnAfter + restAfter) SwitchTo<TurnedOn>(iLevel);
    }
    void end(StateType) override { Thing().SetIndicatorLightAlpha(1); }

   private:
    // Passes the light on to the exit lift, which goes up once and stays there.
    void PassOnToElevator() const {
      constexpr int up = 1;
      if (Elevator* exit = Thing().elevatorExit) {
        exit->TurnOn(true, true);
        exit->EndAtNotch(up);
      }
      if (Thing().elevatorDungeon) Thing().elevatorDungeon->TurnOn(false, false);
    }
    void LeadToElevator() const {
      if (const Object* trail = engine::Scenes::Find("exitTriggeredSpawner"))
        for (auto* spawner : trail->AllBelow<TriggeredSpawner>()) spawner->ForceTrigger();
    }

    int iLevel = 0;
    bool hasCharged = false, hasPassedOn = false, hasSpawned = false;
  };

  /// The first visit: she comes near, the door wakes, light runs to the first portal, and the fox leaps into it.
  struct StartSequence : BaseState {
    void begin() override {
      Machine().Show("frameBack_initial", "lightsTop_off", 0);
      Thing().frameFore->object().SetActive(false);
      Thing().PlayFrameLightsAnimation(-1, false);
      Thing().HideFrameLights(true);
      triggerTime = lightTime = arrivalTime = std::nullopt;
      hasShownLights = hasShownNext = hasPoweredCable = hasUnlocked = isReturning = hasMusic = false;
      lastMoonFrame = pulses = 0;
    }

    void update(float) override {
      if (!triggerTime && Thing().startSequenceTrigger->HasBeenEntered()) TakeScreen();
      if (!triggerTime) return;
      WakeDoor();
      PowerPortal();
      ReturnToHer();
    }

    void end(StateType) override {
      screen.GiveBack();
      Thing().frameFore->object().SetActive(true);
      Thing().HideFrameLights(false);
    }

   private:
    static bool HasPassed(float seconds, std::optional<float> since) {
      return since && GameTime::time - *since >= seconds;
    }

    void TakeScreen() {
      screen.Take(TakenScreen::scene);
      DravonManager::HideMenu();
      VexaUI::UIGearButton::UpdateButtonAnchor(false);
      triggerTime = GameTime::time;
    }

    void WakeDoor() {
      if (!lightTime && HasPassed(3, triggerTime)) {
        Machine().Show("frameBack_turnOn", "lightsTop_turnOn", 0);
        AudioManager::PlayHubCentralDoorActivate();
        lightTime = GameTime::time;
      }
      if (HasPassed(4.5f, lightTime) && !std::exchange(hasShownLights, true)) {
        Thing().frameBack->PlayFrom("frameBack_off");
        Thing().HideFrameLights(false);
        Thing().ChargeFrameLight(0);
      }
      if (HasPassed(7.5f, lightTime)) Pulse();
      if (lightTime) Thing().lightIntensity = Thing().startSequenceLightIntensity.At(GameTime::time - *lightTime);
    }

    void Pulse() {
      constexpr int mostPulses = 3;
      SpriteAnimator& moon = *Thing().moons.front();
      if (!std::exchange(hasShownNext, true)) moon.Play("lights_flash0");
      bool hasWrapped = moon.FrameIndex() < std::exchange(lastMoonFrame, moon.FrameIndex());
      if (hasWrapped && pulses++ < mostPulses) Thing().PlayIfVisible(AudioManager::PlayHubCentralDoorMoonIconPulse);
    }

    void PowerPortal() {
      if (HasPassed(12.5f, triggerTime) && !std::exchange(hasPoweredCable, true)) {
        Thing().energyCable->StartPoweringUpFromConnectorToEndAndDontDisappear(
            Thing().levelPortal->CameraFramePosition());
        AudioManager::PlayHubEnergyCableActivate(0);
      } else if (hasPoweredCable && !Thing().energyCable->IsPoweringUp() && !std::exchange(hasUnlocked, true)) {
        Thing().levelPortal->Unlock();
        if (Thing().foxPortal) Thing().foxPortal->EnterPortal();
        Thing().frameFore->object().SetActive(true);
      }
    }

    void ReturnToHer() {
      CameraFollow* camera = CameraFollow::Instance();
      if (!camera || !hasUnlocked || !Thing().levelPortal->IsStateIncomplete()) return;
      if (!std::exchange(isReturning, true)) camera->MoveToMainCharacterPosition(1);
      if (!arrivalTime && !camera->IsMovingToMainCharacterPosition()) arrivalTime = GameTime::time;
      if (HasPassed(0.3f, arrivalTime) && !std::exchange(hasMusic, true))
        AudioManager::PlayHubLevelMusic(AudioManager::MusicLayerNames::Layer0);
      if (HasPassed(1, arrivalTime)) SwitchTo<TurnedOn>(0);
    }

    TakenScreen screen;
    std::optional<float> triggerTime, lightTime, arrivalTime;
    bool hasShownLights = false, hasShownNext = false, hasPoweredCable = false, hasUnlocked = false,
         isReturning = false, hasMusic = false;
    int lastMoonFrame = 0, pulses = 0;
  };
};

// Its life

// Known from its creation on: portals light it in their first run, which may come before its own.
static Ref<EnergyCableConnector> instances[2];  // by behaviour

EnergyCableConnector* EnergyCableConnector::GetInstance(bool storyMode) {
  return instances[static_cast<size_t>(storyMode ? Behaviours::StoryMode : Behaviours::EndlessMode)];
}

void EnergyCableConnector::Describe(Fields& fields) {
  MEMBERS(fields, behaviour, turningOnLightIntensity, startSequenceLightIntensity);
  MEMBERS(fields, energyCable, levelPortal, foxPortal, elevatorExit, elevatorDungeon);
}

void EnergyCableConnector::OnCreate() {
  const Object* cameraFrame = object().Child("cameraFramePosition");
  frameBack = object().Get<SpriteAnimator>();
  frameFore = object().Get<SpriteAnimator>("frameFore");
  lightsTop = object().Get<SpriteAnimator>("lightsTop");
  if (!cameraFrame || !frameBack || !frameFore || !lightsTop)
    throw std::invalid_argument(object().name +
                                " can't be a connector of cables: it needs an animator, and the children "
                                "\"cameraFramePosition\", \"frameFore\" and \"lightsTop\"");
  cameraFramePosition = Flat(cameraFrame->Position());
  while (auto* moon = object().Get<SpriteAnimator>("lightsCharge" + std::to_string(moons.size())))
    moons.emplace_back(moon);
  frameBack->onFrameEvent.Add({this, Haptics::OnFrameEvent});
  for (auto& moon : moons) moon->onFrameEvent.Add({this, Haptics::OnFrameEvent});
  startSequenceTrigger = object().Get<TriggerPickup>("startSequenceTrigger");
  if (startSequenceTrigger) startSequenceTrigger->object().SetActive(false);
  for (auto* renderer : object().AllBelow<engine::Renderer>(Inactive::Include))
    renderersExceptLightingSprites.emplace_back(renderer);
  states.Make(*this);
  instances[static_cast<size_t>(behaviour)] = this;
}

void EnergyCableConnector::OnFirstRun() {
  const Object* light =
      Lighting::IsOn() ? engine::Templates::Find("_prefabs/_lighting/energyCableConnectorLight") : nullptr;
  if (!light) return;
  glow = Instantiate(light, object().Position() + Vector3(0, -0.075f, 0), engine::unturned, &object())
             ->GetBelow<engine::Sprite>();
  glowStartAlpha = glow->color.a;
}

void EnergyCableConnector::OnStep() {
  constexpr float dip = 0.93f, strength = 0.6f;
  states->Update();
  if (glow) glow->color.a = lightIntensity * flicker.At(GameTime::time, dip) * glowStartAlpha * strength;
}

void EnergyCableConnector::SwitchToTurnedOn(int iLevel) {
  if (!states->Is<States::StartSequence>()) states->SwitchTo<States::TurnedOn>(iLevel);
}
void EnergyCableConnector::SwitchToTurningOn(int iLevel) { states->SwitchTo<States::TurningOn>(iLevel); }
void EnergyCableConnector::SwitchToTurnedOff() { states->SwitchTo<States::TurnedOff>(); }

void EnergyCableConnector::EnableStartSequence() {
  if (!startSequenceTrigger || !energyCable || !levelPortal)
    return Logging::LogError(object().name + " needs a trigger to wake it, and a cable and a portal that it wakes");
  startSequenceTrigger->object().SetActive(true);
  states->SwitchTo<States::StartSequence>();
}

void EnergyCableConnector::HideExceptLightingSprites() {
  for (auto& renderer : renderersExceptLightingSprites) renderer->visible = false;
}

// Its moons

void EnergyCableConnector::PlayFrameLightsAnimation(int iLevel, bool showChargeAnimation) const {
  for (int i = 0; i < static_cast<int>(moons.size()); ++i) {
    const char* clip = i < iLevel ? "charged" : i > iLevel ? "off" : showChargeAnimation ? "charge" : "flash";
    moons[static_cast<size_t>(i)]->PlayFrom("lights_" + (clip + std::to_string(i)));
  }
}

void EnergyCableConnector::ChargeFrameLight(int iLevel) const {
  PlayFrameLightsAnimation(iLevel, true);
  PlayIfVisible(AudioManager::PlayHubCentralDoorMoonIconCharge);
}

void EnergyCableConnector::HideFrameLights(bool hide) const {
  for (auto& moon : moons) moon->object().SetActive(!hide);
}

void EnergyCableConnector::SetIndicatorLightAlpha(float alpha) const {
  lightsTop->ShownOn().color.a = alpha;
  for (auto& moon : moons) moon->ShownOn().color.a = alpha;
}

bool EnergyCableConnector::IsVisible() const {
  const engine::Camera* camera = engine::Camera::Main();
  return camera && MiscMethods::IsVisible({object().Position(), {2.5f, 6, 1}}, *camera);
}

void EnergyCableConnector::PlayIfVisible(const Effect& sound) const {
  if (IsVisible()) sound();
}
