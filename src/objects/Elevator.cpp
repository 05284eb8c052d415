#include "objects/Elevator.h"

#include "audio/AudioManager.h"
#include "audio/AudioPlayer.h"
#include "audio/ProximityVolume.h"
#include "camera/Bump.h"
#include "engine/maths/Random.h"
#include "heroine/MainCharacterMove.h"
#include "kit/ExtensionMethods.h"
#include "kit/GameTime.h"
#include "kit/Instances.h"
#include "ui/pages/TakenScreen.h"

using engine::Random::Range;
using VexaUI::TakenScreen;

// The button

void ElevatorButton::SwitchToDirection(bool up) {
  isUp = up;
  IsPressed() ? ShowPressed(false) : ShowUnpressed();
}

void ElevatorButton::OnStep() {
  if (checkForMainCharacterExitEnabled && HasMainCharacterEntered() && !IsOverlappingMainCharacter())
    OnMainCharacterExit();
}

// The ride

struct Elevator::States : StatesOf<States, Elevator> {
  explicit States(Elevator& elevator) : StatesOf(elevator) { Start<Idling>(0); }

  void MoveToNotch(int iNotch) {
    int last = static_cast<int>(mainObject.notches.size()) - 1;
    SwitchTo<Idling>(std::clamp(iNotch, 0, last));
  }

  /// Rides to the next notch. When already riding, it turns back.
  void MoveInDirection(bool up) {
    const Moving* moving = As<Moving>();
    int start = moving ? moving->iEndNotch : As<Idling>()->iCurrentNotch, end = start + (up ? 1 : -1);
    if (end >= 0 && end < static_cast<int>(mainObject.notches.size())) SwitchTo<Moving>(start, end, true);
  }

  struct Idling : BaseState {
    void begin() override { Thing().button->checkForMainCharacterExitEnabled = true; }
    void restart() override { ForgetArguments(); }
    void Initialize(int iNotch) {
      iCurrentNotch = iNotch;
      Thing().SetHeight(Thing().notches[static_cast<size_t>(iNotch)]);
      if (!Thing().button->IsPressed()) Thing().button->SwitchToDirection(LeadsUp());
    }
    void update(float) override {
      if (!Thing().isTurnedOn || !Thing().IsMainCharacterElsewhere()) return;
      int iNotch = Thing().FindClosestNotchToMainCharacter();
      if (iNotch != iCurrentNotch) Machine().MoveInDirection(iNotch > iCurrentNotch);
    }
    void end(StateType) override { Thing().button->checkForMainCharacterExitEnabled = false; }

    bool LeadsUp() const { return iCurrentNotch == 0; }  // for someone standing on the button
    int iCurrentNotch = 0;
  };

  struct Moving : BaseState {
    void restart() override { ForgetArguments(); }
    void Initialize(int iStart, int iEnd, bool easesIn) {
      iStartNotch = iStart;
      iEndNotch = iEnd;
      doEaseIn = easesIn;
      startDistanceAlong = (Thing().object().Position().y - Height(iStart)) * Direction();
      if (startDistanceAlong < 0 || startDistanceAlong > SegmentLength())
        Logging::LogWarning("current position seems to be outside the segment between the two notches");
      currentDistanceAlong = startDistanceAlong = Clamp(startDistanceAlong, 0, SegmentLength());
      if (IsMovingUp() && Thing().IsMainCharacterAboard()) HoldMainCharacter();
      if (Thing().audioBehaviour == AudioBehaviours::FirstElevator && Thing().IsVisible())
        AudioManager::PlayElevatorFirstElevatorActivate();
    }

    void update(float deltaTime) override {
      constexpr float speed = 7;
      SettleIcon();
      if (ShouldTurnBack()) return Machine().MoveInDirection(!IsMovingUp());
      if (currentDistanceAlong == SegmentLength()) return Arrive();
      currentDistanceAlong = std::min(currentDistanceAlong + Pace() * deltaTime * speed, SegmentLength());
      Thing().SetHeight(Height(iStartNotch) + Direction() * currentDistanceAlong);
      if (GameTime::time < nextTimeSpawnDust) return;
      nextTimeSpawnDust = GameTime::time + Range(0.08f, 0.3f);
      for (int left = Range(1, 3); left > 0; --left) Thing().SpawnShaftDust();
    }

    void end(StateType) override {
      if (Thing().isTurnedOn && !Thing().button->IsOverlappingMainCharacter()) Thing().ReleaseButton();
      screen.GiveBack();
    }

    bool IsMovingUp() const { return iEndNotch > iStartNotch; }
    int iStartNotch = 0, iEndNotch = 0;

   private:
    float Height(int iNotch) const { return Thing().notches[static_cast<size_t>(iNotch)]; }
    float Direction() const { return IsMovingUp() ? 1.0f : -1.0f; }
    float SegmentLength() const { return std::abs(Height(iEndNotch) - Height(iStartNotch)); }

    float Pace() const {
      constexpr float easeDistance = 0.15f;
      float covered = currentDistanceAlong - startDistanceAlong, left = SegmentLength() - currentDistanceAlong;
      if (doEaseIn && covered < easeDistance) return Thing().easeCurve.At(covered / easeDistance);
      return left < easeDistance ? Thing().easeCurve.At(left / easeDistance) : 1;
    }

    /// On the way up the player can't steer her: she would walk off into the air.
    void HoldMainCharacter() {
      constexpr float margin = 0.11f;
      MainCharacterMove* heroine = MainCharacterMove::Instance();
      if (!ExtensionMethods::Expanded(Thing().button->TriggerBounds(), margin).Overlaps(heroine->MakeBounds()))
        heroine->SwitchToStandingOnPlatform(*Thing().platform, true);
      screen.Take(TakenScreen::Borders | TakenScreen::Steering);
    }

    /// Far from its end, when she is on the other side.
    bool ShouldTurnBack() const {
      constexpr float farFromEnd = 5.5f;
      if (SegmentLength() - currentDistanceAlong <= farFromEnd || !Thing().IsMainCharacterElsewhere()) return false;
      bool isAbove = Height(Thing().FindClosestNotchToMainCharacter()) > Thing().object().Position().y;
      return isAbove != IsMovingUp();
    }

    void SettleIcon() const {
      SpriteAnimator& icon = *Thing().icon;
      int last = static_cast<int>(icon.Current()->frames.size()) - 1;
      if (!Thing().isTurnedOn || icon.IsPlaying("icon_on") || icon.FrameIndex() < last - 1) return;
      icon.Play("icon_on");
      icon.ShownOn().order = Thing().iconStartOrder;
    }

    void Arrive() {
      constexpr float bump = 0.4f;
      Elevator& elevator = Thing();
      Bump* camera = Bump::OfMainCamera();
      if (camera && elevator.pillar->IsInsideVisibleArea()) camera->AddBump(bump, bump);
      if (elevator.turnOffAtNotch == iEndNotch) {
        elevator.TurnOn(false, false);
        elevator.turnOffAtNotch = noNotch;
      }
      if (elevator.bigEffectUntilNotch == iEndNotch) elevator.bigEffectUntilNotch = noNotch;
      if (elevator.bigEffectUntilNotch != noNotch && elevator.isTurnedOn) elevator.TurnOn(true, true);
      ShowLandingDust();
      if (elevator.audioBehaviour == AudioBehaviours::Normal && elevator.IsVisible())
        AudioPlayer::elevatorArrive.Play();
      SwitchTo<Idling>(iEndNotch);
    }

    void ShowLandingDust() const {
      constexpr float aside = 1.8f;
      Vector3 top = ExtensionMethods::GetEdgeCenter(Thing().platform->Bounds(), Side::Top);
      for (float x : {-aside, aside})
        FxSprite::Spawn({top.x + x, top.y, 0}, FxSprite::Clips::Elevator_LandingDust,
                        {.order = 8, .fpsMultiplier = Range(0.8f, 1.2f)});
    }

    bool doEaseIn = false;
    TakenScreen screen;
    float startDistanceAlong = 0, currentDistanceAlong = 0;  // from the start notch
    float nextTimeSpawnDust = 0;
  };
};

// Life

void Elevator::Describe(Fields& fields) { MEMBERS(fields, notches, easeCurve, spawnDustSpans, audioBehaviour); }

void Elevator::OnCreate() {
  platform = object().Get<Sprite>("platform");
  pillar = object().Get<Sprite>("body");
  icon = object().Get<SpriteAnimator>("icon");
  button = object().Get<ElevatorButton>("button");
  iconStartOrder = icon->ShownOn().order;
  startPosition = object().Position();
  if (notches.empty()) {
    Logging::LogError(object().name + " has no notches");
    notches = {startPosition.y};
  }
  MakePillar();
  button->SetOnPressedMethod({this, &Elevator::OnFloorButtonPressed});
  button->SetOnExitMethod({this, &Elevator::OnFloorButtonExit});
  states.Make(*this);
  TurnOn(true, false);
}

void Elevator::OnStep() {
  constexpr float holdTime = 0.4f, slow = 0.9f;
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  const States::Idling* idling = states->As<States::Idling>();
  if (idling && buttonPressedTime && GameTime::time - *buttonPressedTime > holdTime && heroine &&
      !heroine->IsFloorLocked() && std::abs(heroine->HorizontalVelocity()) < slow) {
    buttonPressedTime.reset();
    states->MoveInDirection(idling->LeadsUp());
  }
  states->Update();
  MoveShaftDust();
  Blink();
}

// From where its foot stands now up to the last notch. What is below the foot is hidden in the ground.
void Elevator::MakePillar() {
  engine::TiledSprite& picture = *pillar->object().Get<engine::TiledSprite>("sprite");
  float foot = picture.object().Position().y - picture.Size().y * engine::unitsPerPixel;
  picture.SetSize({picture.Size().x, (notches.back() - foot) / engine::unitsPerPixel});
  picture.HideBelow(foot);
}

void Elevator::SetHeight(float height) { object().SetPosition({startPosition.x, height, startPosition.z}); }

void Elevator::BeFirstElevator() {
  constexpr float step = 1;
  if (notches.size() > 1) notches[1] -= step;
  ResetPositionToMainCharacter();
  audioBehaviour = AudioBehaviours::FirstElevator;
  TurnOnOnMainCharacterRespawn(noNotch);
  TurnOn(true, true);
  turnOffAtNotch = respawn.turnOffAtNotch = 0;
}

void Elevator::MoveToNotchInstantaneous(int iNotch) {
  states->MoveToNotch(iNotch);
  platform->ResetCollisionBoundsAfterMoving();
}

void Elevator::SlideToNotch(int iStartNotch, int iEndNotch, float heightOffset) {
  SetHeight(notches.at(static_cast<size_t>(iEndNotch)) + heightOffset);
  states->SwitchTo<States::Moving>(iStartNotch, iEndNotch, false);
  pillar->ResetCollisionBoundsAfterMoving();
  platform->ResetCollisionBoundsAfterMoving();
}

float Elevator::FindMovingVolume() const {
  bool isHeard = states->Is<States::Moving>() && audioBehaviour == AudioBehaviours::Normal;
  return isHeard ? ProximityVolume(pillar->Bounds(), 0, 2) : -1;
}

// On and off

void Elevator::TurnOn(bool on, bool useTurnOnBigEffect) {
  constexpr int inFront = 3;
  isTurnedOn = on;
  icon->Play(!on ? "icon_turnOff" : useTurnOnBigEffect ? "icon_turnOn" : "icon_on");
  lastTurnOnClipFrame = std::numeric_limits<int>::max();
  if (on && useTurnOnBigEffect) icon->ShownOn().order = inFront;
  on ? ReleaseButton() : button->Press(false);
}

void Elevator::Blink() {
  if (!icon->IsPlaying("icon_turnOn")) return;
  if (icon->FrameIndex() < lastTurnOnClipFrame && IsVisible()) AudioManager::PlayElevatorBlink();
  lastTurnOnClipFrame = icon->FrameIndex();
}

// The heroine

int Elevator::FindClosestNotchToMainCharacter() const {
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  float height = heroine ? heroine->object().Position().y : startPosition.y;
  auto closest = std::min_element(notches.begin(), notches.end(),
                                  [=](float a, float b) { return std::abs(height - a) < std::abs(height - b); });
  return static_cast<int>(closest - notches.begin());
}

bool Elevator::IsMainCharacterElsewhere() const {
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  return heroine && heroine->StandingOnSprite() != platform && !heroine->IsFallingOrDyingFalling() &&
         !heroine->IsSickOrFainting();
}

bool Elevator::IsMainCharacterAboard() const {
  const MainCharacterMove* heroine = MainCharacterMove::Instance();
  return heroine && (heroine->StandingOnSprite() == platform || button->IsOverlappingMainCharacter());
}

void Elevator::ResetPositionToMainCharacter() {
  buttonPressedTime.reset();
  MoveToNotchInstantaneous(FindClosestNotchToMainCharacter());
}

void Elevator::ResetAllPositionToMainCharacter() {
  instancesOf<Elevator>.ForEach(&Elevator::ResetPositionToMainCharacter);
}

void Elevator::TurnOnOnMainCharacterRespawn(int iBigEffectNotch) {
  respawn.turnOn = true;
  bigEffectUntilNotch = respawn.bigEffectUntilNotch = iBigEffectNotch;
}

void Elevator::EndAtNotch(int iNotch) {
  TurnOffAfterNextFinishedMovingToNotch(iNotch);
  TurnOffAfterNextFinishedMovingToNotchOnMainCharacterRespawn(iNotch);
  TurnOnOnMainCharacterRespawn(iNotch);
}

void Elevator::BeginAnew() {
  ResetPositionToMainCharacter();
  bigEffectUntilNotch = respawn.bigEffectUntilNotch;
  if (respawn.turnOn) TurnOn(true, bigEffectUntilNotch != noNotch);
  isTurnedOn ? ReleaseButton() : button->Press(false);
  if (respawn.turnOffAtNotch != noNotch) turnOffAtNotch = respawn.turnOffAtNotch;
}

// The button, once she stands on it or has left it

void Elevator::OnFloorButtonPressed(BaseFloorButton&) {
  if (!isTurnedOn) return;
  button->Press(true);
  buttonPressedTime = GameTime::time;
  if (IsVisible()) AudioManager::PlayElevatorButtonPress();
}

void Elevator::OnFloorButtonExit(BaseFloorButton&) {
  if (isTurnedOn) ReleaseButton();
}

void Elevator::ReleaseButton() {
  buttonPressedTime.reset();
  button->Unpress(false);
  if (const States::Idling* idling = states->As<States::Idling>()) button->SwitchToDirection(idling->LeadsUp());
}

// Dust from the walls of the shaft, carried along below the platform

void Elevator::SpawnShaftDust() {
  constexpr float size = 0.5f;
  if (spawnDustSpans.empty()) return;
  const SpawnDustSpan& span = spawnDustSpans[static_cast<size_t>(Range(0, static_cast<int>(spawnDustSpans.size())))];
  Box box = platform->Bounds();
  Vector3 place{span.leftSide ? box.Min().x : box.Max().x, Range(span.heightStart, span.heightEnd), 0};
  if (place.y + size / 2 > box.Min().y) return;
  FxSprite* dust = FxSprite::Spawn(place, FxSprite::Clips::Elevator_SlideDust,
                                   {.movingRight = !span.leftSide, .order = 8, .fpsMultiplier = Range(0.5f, 1.5f)});
  if (!dust) return;
  auto& spawned = dust->object().Require<Spawnable>();
  shaftDusts.push_back({&spawned, object().Position().y, place.y});
  spawned.SetOnDespawnedOrDestroyedMethod(
      {this, [this](Spawnable& gone) { std::erase_if(shaftDusts, [&](auto& entry) { return entry.dust == &gone; }); }});
}

void Elevator::MoveShaftDust() {
  for (const ShaftDust& entry : shaftDusts) {
    float moved = object().Position().y - entry.elevatorHeight;
    Object& dust = entry.dust->object();
    dust.SetPosition({dust.Position().x, entry.height + moved, dust.Position().z});
    dust.SetLocalScale({1, moved >= 0 ? -1 : 1, 1});
  }
}
