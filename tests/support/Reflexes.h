#pragma once
#include <optional>

#include "engine/maths/Vector.h"
#include "engine/scene/Owner.h"

class MainCharacterMove;
class Sprite;

/// The reflexes of a player's hand while she thinks about where to go: it stops before anything that hurts, leaps when
/// something to land on is in reach, and keeps her above that. It knows only what can be seen around her.
class Reflexes {
 public:
  virtual ~Reflexes() = default;

  enum class Care {
    None,
    NotOntoWhatHurts,  // else down from any ledge
    NotDown,
    Leaps,  // where the ground ends, onto whatever would catch her, from head to head, too
    Rides   // the same, but stays on what carries her ahead or up
  };
  struct Act {
    int direction;  // -1, 1; 0: on or above the same thing
    Care care;
    float seconds;
  };

  virtual void Step(const Act& act);  // a frame

  bool isBold = false;  // goes on although something hurts right before her
  float time = 0;       // seconds that she has played
  bool IsHesitating() const { return hesitation > 0; }
  bool IsCarried() const { return time < carriedUntil; }
  bool HasAim() const { return aim.has_value(); }  // which she keeps until she lands

  static MainCharacterMove& She();
  static bool IsAlive();

 private:
  struct Aim {
    engine::Ref<Sprite> thing;  // none: earth, there
    float x = 0;
  };
  bool CanGoOn(const Act& act) const;
  void TakeAim(const Act& act, bool isThrownUp, bool canGoOn);
  bool NoticeThrow();
  void NoticeRide(int direction);
  std::optional<Aim> FindLanding(int direction) const;
  static std::optional<Aim> FindNextHead(int direction);
  static int Towards(const Aim& aim);

  float hesitation = 0;  // seconds
  float height = 0;
  bool isRising = false;
  std::optional<Aim> aim;
  engine::Ref<Sprite> ride, thrower;
  engine::Vector3 ridePlace;
  float carriedUntil = 0;
};
