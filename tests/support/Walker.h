#pragma once
#include <functional>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "support/Reflexes.h"

/// Plays the running scene by herself. She knows no map and no level object: she sees the ground ahead of her feet,
/// tries ways out by chance, and remembers which led on. She stands at the start, and can be steered:
///
///   Walker walker([&] { return IsBeforeTheGate(); });  // a goal that does not end the scene
///   ASSERT_TRUE(walker.Explore(3000)) << walker.Map();
///   EXPECT_GT(walker.Play(10).passed, 0);  // from start to goal in one life
class Walker : protected Reflexes {
 public:
  explicit Walker(std::function<bool()> isThere, uint32_t seed = 7);

  /// True when she knows a way. She goes from place to place: each that she has reached serves as a checkpoint. Ends as
  /// soon as she knows all that leads there, at the latest after so many seconds of game time.
  bool Explore(float seconds);

  struct Runs {
    int passed = 0;
    float fastest = 0, longestStop = 0;  // seconds; of those that passed
    std::vector<engine::Vector3> failures;
  };
  /// Whole runs by what she has learnt, each begun a little later than the last, so that all that moves is elsewhere.
  /// Where she fails she practises.
  Runs Play(int count);

  /// Whether she soon finds a way, and then comes from start to goal in one life.
  bool Passes();

  /// Where she can stand, but has found no way on from. Knows them once she knows a way from the start, and has nothing
  /// left to try.
  std::vector<engine::Vector3> FindTraps();

  /// So many seconds she waits for all that moves to stand as it did when she came through.
  float patience = 12;

  /// The tile maps as text: * where she has been, ? floors where she has not.
  std::string Map() const;

 protected:
  /// What moves around her, or comes and goes.
  struct View {
    struct Thing {
      engine::Ref<Sprite> sprite;
      bool isThere;
      engine::Vector3 place;
    };
    static View Now();
    bool IsNow(const engine::Box& way, bool alsoWhatHurts) const;

    std::vector<Thing> things;
  };

  /// How she once came from one place to another.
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
  struct Way {
    size_t next;    // place
    float seconds;  // to the goal
  };
  static constexpr size_t goal = 0, start = 1, nowhere = SIZE_MAX;  // places

  void Try(size_t place);
  virtual void Remember(size_t from, size_t to, const Leg& leg);
  void SearchFrom(size_t lost, float seconds);  // until there is a way again
  Act Invent(int heading);
  float Share();                      // by chance
  float SomeSeconds();                // rather few
  std::vector<Way> FindWays() const;  // for each place
  size_t ChoosePlaceToTry() const;
  bool PlayOnce(Runs& runs);
  size_t Follow(const Leg& leg, size_t from);
  void WaitFor(const View& view, float x, const engine::Box& way, bool alsoWhatHurts = true);

  void Begin(size_t place);
  size_t FindPlace() const;
  bool IsOnFirmGround() const;
  bool HasDiedNear(engine::Vector3 place) const;
  bool HasDiedOn(const engine::Box& way) const;
  void RememberDeath();

  std::function<bool()> isThere;
  std::mt19937 random;
  std::vector<Place> places;
  std::vector<engine::Vector3> deaths;
};
