#pragma once
#include <optional>

#include "kit/Platform.h"
#include "kit/SceneMemory.h"
#include "kit/SeededRandom.h"

/// Holds the seeded generator that a level's floors are drawn with, and its shuffle bags: a value pulled from a
/// bag comes up again only once the bag is empty and has been refilled.
class GlobalRandom : public Component, public OnlyOne<GlobalRandom> {
 public:
  enum class BagNames { None, Bag0, Bag1, Bag2, Bag3 };

  static bool IsInitialized() { return Instance(); }

  /// The shared generator; none without the component, or before the first `Reset`.
  static SeededRandom* Random();
  /// Begins the shared sequence of that seed and fills all bags.
  static void Reset(int seed);
  /// Draws with the shared generator unless another is given.
  static int PullFromBag(BagNames bagName, SeededRandom* random = nullptr);
  /// A seed for the draws of one object. Where no floor is built from a seed, it varies from run to run.
  static int DrawSeed();
  /// Shields a floor in the making: draws made while one of these exists do not change it.
  class Undisturbed {
   public:
    ~Undisturbed() { random = before; }

   private:
    std::optional<SeededRandom> before = random;
  };

  void Describe(Fields& fields) override { MEMBERS(fields, bags); }

 protected:
  void OnCreate() override;

 private:
  struct Bag {
    std::string name;  // for authors
    std::vector<int> contents;
    int fillCount = 1;           // how many times a full bag holds the contents
    bool preserveOrder = false;  // pulls in the listed order, without a draw
    bool useForcedContentsValue = false;
    int forcedContentsValue = 0;  // with it, what every pull gives

    std::vector<int> left;

    void Describe(Fields& fields);
    void Reset();
    int Pull(SeededRandom& random);
  };

  static std::optional<SeededRandom> random;

  std::vector<Bag> bags;  // Bag0 to Bag3
};
