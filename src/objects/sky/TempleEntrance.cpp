#include "objects/sky/TempleEntrance.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "camera/Bump.h"
#include "camera/CameraFollow.h"
#include "collision/Sprite.h"
#include "heroine/Controls.h"
#include "heroine/MainCharacterMove.h"
#include "kit/Haptics.h"
#include "objects/furnace/CollapsingLand.h"
#include "objects/sky/TempleEntrancePropeller.h"
#include "objects/sky/TempleEntranceRisingDustSpawner.h"
#include "pickups/BaseSpawner.h"
#include "pickups/TriggerPickup.h"
#include "scenery/Rain.h"
#include "scenery/WindGust.h"
#include "ui/tale/UIPhotoShare.h"

using VexaUI::TakenScreen;

struct TempleEntrance::States : StatesOf<States, TempleEntrance> {
  explicit States(TempleEntrance& entrance) : StatesOf(entrance) { Start<WaitingForTrigger>(); }

  struct WaitingForTrigger : BaseState {
    void update(float) override {
      if (Thing().triggerPickup->HasBeenEntered()) SwitchTo<AutoWalking>();
    }
  };

  /// She walks on by herself while the view glides to the temple.
  struct AutoWalking : BaseState {
    void begin() override {
      constexpr float pace = 0.8f;
      TempleEntrance& it = Thing();
      it.screen.Take(TakenScreen::quiet | TakenScreen::Borders);
      if (it.invisibleWall) it.invisibleWall->isIgnored = true;
      MainCharacterMove::Instance()->Controls().WalkForTime(pace, time);
      CameraFollow* camera = CameraFollow::Instance();
      if (!camera) return;
      camera->SaveSettings();
      start = Flat(camera->object().Position());
      end = it.cameraShowPoint ? Flat(it.cameraShowPoint->Position()) : start;
      camera->StartFollowingPoint(start, true, end);
      it.zoom.Out(zoomTime);
    }
    void update(float) override {
      float share = std::min(1.0f, Passed() / time);
      if (CameraFollow* camera = CameraFollow::Instance()) {
        camera->SetFollowingPoint({glm::mix(start, end, share), 0});
        camera->SetFollowingPointMoveToEndPositionAmount(InverseLerp(0.2f, 0.8f, share));
      }
      if (share >= 1) SwitchTo<CameraPanning>();
    }

   private:
    static constexpr float time = 2;
    Vector2 start, end;
  };

  struct CameraPanning : BaseState {
    void begin() override { Thing().screen.Take(TakenScreen::quiet | TakenScreen::scene); }
    void update(float) override {
      bool isBrief =
          !Thing().doWeatherChange || ControlTypes::GetControlTypeName() == ControlTypes::ControlTypeNames::Spinner;
      if (isBrief || Passed() >= 0.2f) SwitchTo<WaitingBeforeTempleAppearing>();
    }
  };

  struct WaitingBeforeTempleAppearing : BaseState {
    void update(float) override {
      constexpr float time = 1;
      Bump::Rumble(0.01f);
      if (Passed() >= time) SwitchTo<TempleAppearing>();
    }
  };

  struct TempleAppearing : BaseState {
    void begin() override {
      TempleEntrance& it = Thing();
      it.SpawnRisingDust(true);
      (it.doWeatherChange ? AudioPlayer::firstTempleEntranceRise : AudioPlayer::secondTempleEntranceRise).Play();
      Haptics::Vibrate(HapticsPattern::FailureNotification);
    }
    void update(float) override {
      constexpr float secondsPerUnit = 0.3f, knock = 0.4f;
      TempleEntrance& it = Thing();
      float time = it.buryDistance * secondsPerUnit, share = time > 0 ? std::min(1.0f, Passed() / time) : 1;
      it.Raise(share);
      if (share < 1) return Bump::Rumble(0.15f);
      if (Bump* bump = Bump::OfMainCamera()) bump->AddBump(knock, knock);
      it.SpawnRisingDust(false);
      if (it.doWeatherChange) return SwitchTo<ChangingWeather>();
      if (it.collapsingLand) it.collapsingLand->Collapse();
      SwitchTo<TakingPicture>();
    }
  };

  struct ChangingWeather : BaseState {
    void begin() override {
      RainSplashSpawner::Disappear();
      RainLayer::Disappear();
      RainFilter::Disappear();
      AudioManager::StopRainLoopAmbientAudioClip();
      AudioManager::FadeInMusicLayer(AudioManager::MusicLayerNames::Layer0, -1, false, true);
      last = 0;
    }
    void update(float) override {
      constexpr float skyTime = 4, gusts = 1.2f, wheels = 1.5f, land = 5.5f, end = 7;
      TempleEntrance& it = Thing();
      for (const auto& sky : it.rainSkySprites)
        if (sky) sky->color.a = std::max(0.0f, 1 - Passed() / skyTime);
      if (IsNow(gusts))
        for (WindGust* gust : it.object().AllBelow<WindGust>()) gust->EnablePlaying();
      if (IsNow(wheels)) TempleEntrancePropeller::StartAccelerationCurve();
      if (IsNow(land)) {
        if (it.collapsingLand) it.collapsingLand->Collapse();
        Haptics::Vibrate(HapticsPattern::WarningNotification);
      }
      last = Passed();
      if (last < end) return;
      for (const auto& sky : it.rainSkySprites)
        if (sky) sky->object().SetActive(false);
      SwitchTo<TakingPicture>();
    }

   private:
    bool IsNow(float moment) const { return last < moment && Passed() >= moment; }
    float last = 0;
  };

  struct TakingPicture : BaseState {
    void begin() override {
      Thing().screen.Take(TakenScreen::quiet | TakenScreen::Steering);
      VexaUI::UIPhotoShare::ShowStagePhoto({&Thing(), [this] { SwitchTo<Returning>(); }});
    }
  };

  struct Returning : BaseState {
    void begin() override {
      constexpr float pace = 0.3f;
      if (CameraFollow* camera = CameraFollow::Instance()) camera->MoveToMainCharacterPosition(pace);
      Thing().zoom.Back(zoomTime);
    }
    void update(float) override {
      CameraFollow* camera = CameraFollow::Instance();
      if (Passed() < zoomTime || (camera && camera->IsMovingToMainCharacterPosition())) return;
      Thing().screen.GiveBack();
      if (Thing().startSpawningWhenFinished) Thing().startSpawningWhenFinished->SetSpawningEnabled(true);
      SwitchTo<Finished>();
    }
  };

  struct Finished : BaseState {};

  static constexpr float zoomTime = 1;
};

void TempleEntrance::Describe(Fields& fields) {
  zoom.Describe(fields);
  MEMBERS(fields, buryDistance, doWeatherChange, startSpawningWhenFinished, rainSkySprites);
}

void TempleEntrance::OnCreate() {
  triggerPickup = object().Get<TriggerPickup>();
  if (!triggerPickup) return Logging::LogError(object().name + " expects a TriggerPickup component");
  invisibleWall = object().Get<::Sprite>("invisibleWall");
  body = object().Child("body");
  cameraShowPoint = object().Child("cameraShowPoint");
  collapsingLand = object().Get<CollapsingLand>("collapsingLand");
  if (startSpawningWhenFinished) startSpawningWhenFinished->SetSpawningEnabled(false);
  Raise(0);
}

void TempleEntrance::OnFirstRun() {
  for (WindGust* gust : object().AllBelow<WindGust>()) gust->DisablePlaying();
  if (triggerPickup) states.Make(*this);
}

void TempleEntrance::OnStep() {
  if (states) states->Update();
}

void TempleEntrance::Raise(float share) {
  if (body) body->SetLocalPosition({0, (share - 1) * buryDistance, 0});
}

void TempleEntrance::SpawnRisingDust(bool isRising) {
  for (auto* spawner : object().AllBelow<TempleEntranceRisingDustSpawner>())
    isRising ? spawner->StartSpawning() : spawner->StopSpawning();
}
