#pragma once
#include <functional>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "support/Reflexes.h"

/// A player that explores the running scene by herself. She knows no map and no level object: she sees the ground ahead
/// of her feet, tries things out at random, and remembers what led on. Begin when she stands at the start and can be
/// steered:
///
///   Walker walker([&] { return IsBeforeTheGate(); });  // a goal that does not end the scene
///   ASSERT_TRUE(walker.Explore(3000)) << walker.Map();
///   EXPECT_GT(walker.Play(10).passed, 0);  // from start to goal in one life
class Walker : protected Reflexes {
 public:
  explicit Walker(std::function<bool()> isThere, uint32_t seed = 7);

  /// Looks for a way to the goal; true when she knows one. Each place that she reaches serves as a checkpoint. She
  /// stops when nothing is left to try, at the latest after so many seconds of game time.
  bool Explore(float seconds);

  struct Runs {
    int passed = 0;
    float fastest = 0, longestStop = 0;  // seconds; of those that passed
    std::vector<engine::Vector3> failures;
  };
  /// Plays whole runs with what she has learnt. Each begins a little later than the last, so that everything that moves
  /// is elsewhere. Where she fails, she practises.
  Runs Play(int count);

  /// Whether she soon finds a way, and then comes from start to goal in one life.
  bool Passes();

  /// The places where she can stand but from which she finds no way on, also in gaps that she only ran or leapt over.
  /// Explores until nothing is left to try.
  std::vector<engine::Vector3> FindTraps();

  /// Seconds that she waits at most for everything around her to stand as it did when she came through.
  float patience = 12;

  /// The tile maps as text: * where she has been, ? floors where she has not.
  std::string Map() const;

 protected:
  /// A view of what moves around her, or comes and goes.
  struct View {
    struct Thing {
      engine::Ref<Sprite> sprite;
      bool isThere;
      engine::Vector3 place;
    };
    static View Now();
    bool IsNow(const engine::Box& corridor, bool alsoWhatHurts) const;

    std::vector<Thing> things;
  };

  /// A leg of her journey: how she once came from one place to another.
  struct Leg {
    void Add(const Act& act);  // for a frame
    float Trouble() const;

    View view;  // as she began
    std::vector<Act> acts = {};
    std::vector<engine::Vector3> steps = {};  // where she was, frame by frame
    float seconds = 0;
    int failures = 0;  // in whole runs
  };
  struct Place {  // firm ground, where nothing has hurt her yet
    engine::Vector3 position;
    size_t tries = 0;
    bool isSafe = true;
    std::map<size_t, Leg> legs = {};  // by the place they lead to
  };
  struct Route {
    size_t next;    // the place to go to
    float seconds;  // to the goal
  };
  static constexpr size_t goal = 0, start = 1, nowhere = SIZE_MAX;  // places

  void Try(size_t place);
  void LookBelow(const Leg& leg);
  virtual void Remember(size_t from, size_t to, const Leg& leg);
  void SearchFrom(size_t lost, float seconds);  // until there is a way again
  Act Invent(int heading);
  float Share();                          // random, from 0 to 1
  float SomeSeconds();                    // random, rather few
  std::vector<Route> FindRoutes() const;  // from each place
  size_t ChoosePlaceToTry() const;
  bool PlayOnce(Runs& runs);
  size_t Follow(const Leg& leg, size_t from);
  void WaitFor(const View& view, float x, const engine::Box& corridor, bool alsoWhatHurts = true);

  void Begin(size_t place);
  size_t FindPlace() const;
  bool IsOnFirmGround() const;
  bool HasDiedNear(engine::Vector3 place) const;
  bool HasDiedOn(const engine::Box& corridor) const;
  void RememberDeath();

  std::function<bool()> isThere;
  std::mt19937 random;
  std::vector<Place> places;
  std::vector<engine::Vector3> deaths;
  std::vector<engine::Vector3> below;  // ground that she passed over
};
