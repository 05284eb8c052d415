#pragma once
#include "collision/ZoneBehaviour.h"
#include "kit/Platform.h"

/// A layer of the background that follows the camera by a share of its movement. It stands at its authored place when
/// the camera is there.
class Parallax : public Component {
 public:
  void Describe(Fields& fields) override;

  static void Reset(float x, float y);  // places all layers anew, around that point
  static void OnMainCharacterTeleported(float dx, float dy);
  bool StaysWhenFloorIsRebuilt() const { return wantToPersistClearingInstances; }

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override { Place(); }

 private:
  void Place();

  Vector2 moveQuantity;  // 0 stands still in the world, 1 on the screen
  bool wantToPersistClearingInstances = false;
  Vector3 localStartPosition, startPosition;
};

/// The same for another object, relative to an origin that zones of the level change. Save totems remember both.
class Parallax2 : public Component {
 public:
  struct Settings {
    Vector3 origin;
    Vector2 moveQuantity;
  };

  void Describe(Fields& fields) override;

  static void Apply(const Settings& settings);             // to all layers
  void Save() { saved = {parallaxOrigin, moveQuantity}; }  // at a checkpoint
  void BeginAnew();                                        // as the last checkpoint remembers it

 protected:
  void OnFirstRun() override;
  void OnLateStep() override { Place(); }

 private:
  void Place();

  std::string targetName;  // or the target itself
  Ref<Object> target;
  Vector2 moveQuantity;
  Vector3 parallaxOrigin, startPosition;
  std::optional<Settings> saved;
};

/// Hands its settings to every `Parallax2`.
class Parallax2Settings : public ZoneBehaviour {
 public:
  void Describe(Fields& fields) override { fields("origin", settings.origin)("moveQuantity", settings.moveQuantity); }

 protected:
  void OnEntered(Side) override { Parallax2::Apply(settings); }
  Arming ArmedFor() const override { return Arming::EachLife; }

 private:
  Parallax2::Settings settings;
};
