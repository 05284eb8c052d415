#pragma once
#include "kit/Instances.h"
#include "pickups/TriggerPickup.h"

/// A layer of the background that follows the camera by a part of its way. It stands at its authored place when the
/// camera is there.
class Parallax : public Component {
 public:
  void Describe(Fields& fields) override;

  static void Reset(float x, float y);  // begins anew around that point
  static void OnMainCharacterTeleported(float dx, float dy);
  static void ClearInstances(bool forceClearAll);
  static void OnLevelAboutToUnload() { ClearInstances(true); }

 protected:
  void OnCreate() override;
  void OnFirstRun() override;
  void OnLateStep() override { Place(); }

 private:
  void Place();

  static Instances<Parallax> instances;

  Vector2 moveQuantity;  // 0 stands still in the world, 1 on the screen
  bool wantToPersistClearingInstances = false;
  Vector3 localStartPosition, startPosition;
};

/// Moves another object, relative to an origin that zones of the level change. Save totems remember both.
class Parallax2 : public Component {
 public:
  struct Settings {
    Vector3 origin;
    Vector2 moveQuantity;
  };

  void Describe(Fields& fields) override;

  static void Apply(const Settings& settings);  // to all layers
  static void Save();
  static void OnMainCharacterSpawn();
  static void ClearInstances() { instances.Clear(); }

 protected:
  void OnFirstRun() override;
  void OnLateStep() override { Place(); }

 private:
  void Place();
  void Restore();

  static Instances<Parallax2> instances;

  std::string targetName;  // or the target itself
  Ref<Object> target;
  Vector2 moveQuantity;
  Vector3 parallaxOrigin, startPosition;
  std::optional<Settings> saved;
};

/// Beside a trigger zone: hands its settings to every `Parallax2` when the heroine comes in.
class Parallax2Settings : public Component {
 public:
  void Describe(Fields& fields) override;
  static void OnMainCharacterSpawn();  // armed again
  static void ClearInstances() { instances.Clear(); }

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  static Instances<Parallax2Settings> instances;

  Parallax2::Settings settings;
  Ref<TriggerPickup> triggerPickup;
  bool hasActivated = false;
};
