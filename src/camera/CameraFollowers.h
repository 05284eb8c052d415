#pragma once
#include "camera/CameraFollow.h"
#include "kit/StateMachine.h"

/// An offset that moves towards its target. A curve over the share of the distance covered slows it down.
class AdvancingOffset {
 public:
  float current = 0;

  void Set(float offset) { *this = {}, current = offset; }
  void AdvanceTo(float wanted) { remaining = total = wanted - current; }
  void Advance(float distance, const Curve& decelerationCurve);

 private:
  float remaining = 0, total = 0;
};

/// The camera's height: it rides with the heroine, or is locked.
struct CameraFollow::StatesY : StatesOf<CameraFollow::StatesY, CameraFollow> {
  struct BaseState : SKState<StatesY> {
    void restart() override { ForgetArguments(); }
    virtual float WantToSeparateFromMainCharacterY() const = 0;
    virtual float SavedWantToSeparateFromMainCharacterY() const = 0;
    virtual void SaveSettings() = 0;
    virtual void RestoreSettings(bool snapToSettings) = 0;
    virtual void Reset() = 0;
    virtual void SnapToEndPosition() = 0;
    virtual void OnMainCharacterTeleported() {}
    virtual void OnMainCharacterLand() {}

   protected:
    CameraFollow& Controller() const { return Thing(); }
    void Advance(float speed);

    AdvancingOffset offset;
    float ySpeed = 1;
  };
  struct FollowPlayer;
  struct HeightLocked;
  struct PlatformLocked;

  explicit StatesY(CameraFollow& cameraFollow);

  void SaveSettings();
  void RestoreSettings(bool snapToSettings);
  void Clear();

  BaseState* lastSavedState;
};

struct CameraFollow::StatesY::FollowPlayer : BaseState {
  void Initialize(float yOffset, float newYSpeed, MinimumPositionValueOptions option);
  void begin() override { halfViewHeight = 0; }
  void update(float deltaTime) override;
  float WantToSeparateFromMainCharacterY() const override { return wanted; }
  float SavedWantToSeparateFromMainCharacterY() const override { return saved.wanted; }
  void SaveSettings() override { saved = {wanted, useMinimumPositionY}; }
  void RestoreSettings(bool snapToSettings) override;
  void Reset() override { Initialize(wanted, ySpeed, MinimumPositionValueOptions::Disable); }
  void SnapToEndPosition() override;
  void OnMainCharacterTeleported() override { Place(); }
  float CalculateMinimumPosition();

 private:
  static constexpr float none = std::numeric_limits<float>::lowest();
  static constexpr float minimumPositionHeight = 6;  // the view may sink that far below the minimum

  float Target() const;
  void Place() { Controller().SetY(Target() + offset.current); }

  float wanted = -1.5f;
  bool useMinimumPositionY = false;
  float minimumPositionY = none;
  struct {
    float wanted = -1.5f;
    bool useMinimumPositionY = false;
  } saved;
  float halfViewHeight = 0;  // measured when first asked for
};

struct CameraFollow::StatesY::HeightLocked : BaseState {
  void Initialize(float lockToHeight, float newYSpeed, bool keepInView, bool keepInViewTop);
  void update(float deltaTime) override;
  float WantToSeparateFromMainCharacterY() const override { return yTarget - Controller().HeroinePosition().y; }
  float SavedWantToSeparateFromMainCharacterY() const override { return saved.yTarget - saved.yCharacter; }
  void SaveSettings() override;
  void RestoreSettings(bool snapToSettings) override;
  void Reset() override { AimFrom(Controller().Position().y); }
  void SnapToEndPosition() override;

 private:
  void AimFrom(float y);
  void KeepInView();

  float yTarget = 0;
  bool adjustYToKeepInView = false, adjustYToKeepInViewTop = false;
  struct {
    float yTarget = 0, yCharacter = 0;
  } saved;
};

struct CameraFollow::StatesY::PlatformLocked : BaseState {
  void begin() override { yTarget = Controller().HeroinePosition().y; }
  void update(float deltaTime) override;
  float WantToSeparateFromMainCharacterY() const override { return yTarget - Controller().HeroinePosition().y; }
  float SavedWantToSeparateFromMainCharacterY() const override { return yOffset; }
  void SaveSettings() override {}
  void RestoreSettings(bool snapToSettings) override { Reset(); }
  void Reset() override;
  void SnapToEndPosition() override { Controller().SetY(yTarget); }
  void OnMainCharacterTeleported() override { Reset(); }
  void OnMainCharacterLand() override;

 private:
  static constexpr float yOffset = 3;  // above where she stands
  float yTarget = 0;
};

/// The camera's place sideways. It moves with the heroine, and its lead changes while she is slow.
class CameraFollow::StatesX {
 public:
  explicit StatesX(CameraFollow& cameraFollow) : cameraFollow(cameraFollow) {}

  void Update();
  void Follow(float xOffset, float speed);
  float WantToSeparateFromMainCharacterX() const { return wanted; }
  float SavedWantToSeparateFromMainCharacterX() const { return saved; }
  void SaveSettings() { saved = wanted; }
  void RestoreSettings(bool snapToSettings);
  void SnapToEndPosition();
  void Clear();
  void OnMainCharacterTeleported() { Place(); }

 private:
  void Place() { cameraFollow.SetX(cameraFollow.HeroinePosition().x + offset.current + roomOffset); }
  void GoIntoRoom();
  float FindRoomOffsetTarget() const;
  void KeepWithinViewLimits();

  CameraFollow& cameraFollow;
  AdvancingOffset offset;
  float wanted = 0, saved = 0;
  float speedX = 1;
  float roomOffset = 0, roomOffsetTarget = 0;
  bool hasSnapped = false;  // since the last frame
  std::optional<Vector2> lastRoom;
};
