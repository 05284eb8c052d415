#pragma once
#include "audio/AudioPlayer.h"
#include "collision/GenericSprite.h"
#include "engine/sprites/SpriteAnimator.h"
#include "kit/Pooling.h"
#include "kit/SceneMemory.h"

/// A hazard that rises through the view. Wherever it leaves, it comes in again at the opposite side.
class RisingHazard : public PoolMessageReceiver {
 public:
  virtual void Initialize();  // each time that it is spawned
  virtual void Disappear() = 0;
  virtual void OnTeleported(Vector2 offset) { MoveTo(object().Position() + Vector3(offset, 0)); }

 protected:
  void OnCreate() override;
  bool WrapAroundView(Vector3& position);
  const Box& Surroundings() const { return surroundings; }  // of the view, within which it stays
  void MoveTo(Vector3 position);
  /// Finds a place beside the view with two chances in `chances`, otherwise below it.
  static Vector3 FindPlaceAroundView(float chances);

  Ref<GenericSprite> body;
  Ref<SpriteAnimator> animator;

 private:
  Box surroundings;
};

/// All hazards of one kind that are out. While it is on, they come one after the other until the view holds enough.
class HazardSwarm : SceneMemory {
 public:
  struct Manner {
    Pooling::Prefab prefab;
    Vector3 (*findPlace)();
    float longestPause;  // seconds
    float areaForEach;   // square units of the view
    const OneShotAudio* farewell = nullptr;
  };
  explicit HazardSwarm(const Manner& manner) : manner(manner) {}

  void Show();
  void Update();
  void Hide();
  void OnTeleported(Vector2 offset) const;

 private:
  void OnMoment(Moment) override { Forget(); }
  void Forget();

  const Manner manner;
  bool isAppearing = false;
  float nextTime = 0;
  std::vector<Ref<RisingHazard>> shown;
};

/// The calls that a challenge, the main loop and her teleports make to a whole kind.
template <class Kind>
class HazardKind : public RisingHazard {
 public:
  static void Show() { swarm.Show(); }
  static void UpdateShow() { swarm.Update(); }
  static void Hide() { swarm.Hide(); }
  static void OnMainCharacterTeleported(Vector2 offset) { swarm.OnTeleported(offset); }

 private:
  static inline HazardSwarm swarm{Kind::SwarmManner()};
};
