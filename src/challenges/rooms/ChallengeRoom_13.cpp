#include "challenges/rooms/ChallengeRoom_13.h"

#include <bitset>

#include "audio/AudioPlayer.h"
#include "effects/FxSprite.h"
#include "enemies/Clayhead.h"
#include "engine/maths/Random.h"
#include "heroine/MainCharacterMove.h"
#include "kit/GameTime.h"
#include "objects/RisingLiquidStream.h"
#include "pickups/PickupRelease.h"
#include "pickups/TriggerPickup.h"

using VexaUI::TakenScreen;

namespace {

struct Niche {
  int row, column;
};
struct Jet {
  int stream;
  float scale;
};

/// A turn of a figure. After the first, each comes when she has bounced on a head or taken a pearl.
struct Turn {
  std::vector<Niche> heads{}, laterHeads{};  // at once; one by one
  std::vector<Jet> jets{};
  const char* pearl = nullptr;  // where
  bool clearsHeads = false, bringsFirstHeadBack = false;
};

enum Figures { F0, F1, F2, F3, F4, F5, F5B, F5C, F5D, F6, F7, F8, F9, F10, F11, F12, Finale };
struct Figure {
  std::vector<Figures> next;
  size_t turnCount;
  std::vector<Turn> turns;
  enum Draws { AsItIs, MayBeMirrored, MayBeOneRowHigher } draw = AsItIs;
};

constexpr const char *pearl0 = "pearl0SpawnPosition", *pearl1 = "pearl1SpawnPosition";
constexpr int columns = 7, extraRow = 6;

Turn Heads(std::vector<Niche> heads, std::vector<Jet> jets = {}) {
  return {.heads = std::move(heads), .jets = std::move(jets)};
}
Turn LaterHeads(std::vector<Niche> heads) { return {.laterHeads = std::move(heads)}; }
Turn Instead(std::vector<Niche> heads) { return {.laterHeads = std::move(heads), .clearsHeads = true}; }
Turn Pearl(const char* place, std::vector<Jet> jets) { return {.jets = std::move(jets), .pearl = place}; }
Turn WholeRow(int row) {
  Turn turn;
  for (int column = 0; column < columns; ++column) turn.laterHeads.push_back({row, column});
  return turn;
}

const std::vector<Figure>& AllFigures() {
  using enum Figure::Draws;
  static const Turn wait, firstHeadAgain{.bringsFirstHeadBack = true};
  static const std::vector<Figure> figures = {
      {{F1, F2, F3, F4}, 3, {LaterHeads({{1, 2}, {1, 3}, {1, 4}})}},
      {{F2, F3, F4}, 2, {LaterHeads({{0, 1}, {0, 5}})}, MayBeOneRowHigher},
      {{F1, F3, F4}, 2, {LaterHeads({{0, 0}, {0, 6}})}, MayBeOneRowHigher},
      {{F2, F4}, 1, {Heads({{0, 3}})}, MayBeOneRowHigher},
      {{F5, F5B, F5C, F5D}, 2, {Heads({{4, 3}}, {{0, 1.6f}, {2, 1.6f}}), Heads({{0, 3}})}},
      {{F6}, 6, {{.heads = {{0, 0}, {0, 1}}, .laterHeads = {{2, 5}, {2, 6}, {4, 0}, {4, 1}}}}, MayBeMirrored},
      {{F6}, 2, {{.heads = {{0, 5}}, .laterHeads = {{4, 1}}}}, MayBeMirrored},
      {{F6}, 5, {{.heads = {{0, 1}, {1, 1}}, .laterHeads = {{1, 5}, {2, 5}, {5, 3}}}}, MayBeMirrored},
      {{F6}, 1, {LaterHeads({{5, 3}})}, MayBeMirrored},
      {{F7}, 2, {Heads({{0, 1}, {0, 5}}, {{1, 1.6f}})}},
      {{F8}, 3, {Heads({{4, 1}, {4, 5}}, {{3, 1.6f}, {0, 1.3f}, {2, 1.3f}}), wait, firstHeadAgain}},
      {{F9}, 5, {WholeRow(4), WholeRow(3), WholeRow(2), WholeRow(1), WholeRow(0)}},
      {{F10},
       3,
       {LaterHeads({{0, 0}, {1, 1}, {2, 0}}), Instead({{1, 4}, {2, 5}, {3, 3}}), Instead({{2, 2}, {3, 1}, {4, 2}})},
       MayBeMirrored},
      {{F11}, 2, {Heads({{extraRow, 0}}), Pearl(pearl0, {{4, 1.2f}})}},
      {{F12}, 2, {Heads({{extraRow, 1}}), Pearl(pearl1, {{1, 1.2f}})}},
      {{Finale}, 3, {Heads({{extraRow, 2}}), Pearl(pearl1, {{5, 1.2f}, {3, 1.4f}}), Heads({{extraRow, 0}})}},
  };
  return figures;
}

}  // namespace

struct ChallengeRoom_13::States : StatesOf<States, ChallengeRoom_13> {
  struct BaseState : SKState<States> {
    virtual void OnTurn(Clayhead* bouncedOn) {}  // or a pearl was taken
  };

  explicit States(ChallengeRoom_13& room) : StatesOf(room) { Start<Idling>(); }

  struct Idling : BaseState {};

  struct Walking : BaseState {
    void begin() override {
      Thing().ShowTrackers(false);  // she may have won a moment ago
      changes = 0;
      used.reset();
      Show(F0);
    }

    // Heads that don't come at once come in any order, one a moment
    void update(float) override {
      if (queue.empty() || GameTime::time < nextAppearTime) return;
      auto drawn = queue.begin() + Random::Range(0, static_cast<int>(queue.size()));
      (*drawn)->Appear(false);
      queue.erase(drawn);
      nextAppearTime = GameTime::time + Random::Range(0.02f, 0.06f);
    }

    void end(StateType) override { Clear(); }

    void OnTurn(Clayhead* bouncedOn) override {
      if (turn == 0) firstHead = bouncedOn;
      if (figure == F0 && turn == 0) Thing().RestartTrackers();
      ++turn;
      if (turn == Current().turnCount) return GoOn();
      if (turn < Current().turns.size()) Take(Current().turns[turn]);
    }

   private:
    const Figure& Current() const { return AllFigures()[figure]; }

    void Show(Figures next) {
      Clear();
      figure = next;
      used.set(next);
      turn = 0;
      isChanged = Random::Value() > 0.5f;
      Take(Current().turns.front());
    }

    void Take(const Turn& now) {
      if (now.clearsHeads) Thing().HideHeads();
      if (now.bringsFirstHeadBack && firstHead) firstHead->Appear(false);
      for (Niche niche : now.heads)
        if (Clayhead* head = HeadAt(niche)) head->Appear(false);
      for (Niche niche : now.laterHeads)
        if (Clayhead* head = HeadAt(niche)) queue.push_back(head);
      for (Jet jet : now.jets) Thing().risingLiquidStreams[jet.stream]->ExpandAccordingToCustomCurve(jet.scale);
      if (now.pearl) Thing().SpawnPearl(now.pearl);
    }

    Clayhead* HeadAt(Niche niche) const {
      if (isChanged && Current().draw == Figure::MayBeOneRowHigher) ++niche.row;
      if (isChanged && Current().draw == Figure::MayBeMirrored) niche.column = columns - 1 - niche.column;
      return Thing().Head(niche.row, niche.column);
    }

    void GoOn() {
      std::vector<Figures> possible;
      std::copy_if(Current().next.begin(), Current().next.end(), std::back_inserter(possible),
                   [&](Figures next) { return !used.test(next); });
      AudioPlayer::roomFigure.Play();
      if (++changes == 4 || changes == 6 || changes == 8) Thing().UnlockNextCorner();
      Figures next = possible[Random::Range(0, static_cast<int>(possible.size()))];
      next == Finale ? SwitchTo<Floor>() : Show(next);
    }

    void Clear() {
      queue.clear();
      Thing().ClearAway();
    }

    Figures figure = F0;
    std::bitset<Finale + 1> used;
    size_t turn = 0;
    int changes = 0;
    bool isChanged = false;  // as its `draw` says
    std::vector<Ref<Clayhead>> queue;
    Ref<Clayhead> firstHead;
    float nextAppearTime = 0;
  };

  /// A stream lifts her until the floor comes below her, and with it the reward.
  struct Floor : BaseState {
    void begin() override {
      constexpr int stream = 4;
      Thing().risingLiquidStreams[stream]->ExpandAccordingToCustomCurve(1.4f);
      hasFloor = hasCorner = hasConfetti = hasCoin = false;
    }
    void update(float) override {
      constexpr float cornerAfter = 2, confettiAfter = 4.5f, coinAfter = 6, clear = 2;
      ChallengeRoom_13& room = Thing();
      const Heroine& heroine = *Heroine::Instance();
      if (heroine.IsDying()) return;
      Vector3 place = heroine.object().Position();
      if (place.y >= room.object().Child("floorAppearPosition")->Position().y && !std::exchange(hasFloor, true)) {
        room.ShowFloor(true);
        AudioPlayer::roomCarillonFloor.Play();
        room.SpawnFloorDust();
      }
      if (Passed() > cornerAfter && !std::exchange(hasCorner, true)) room.UnlockNextCorner();
      if (Passed() > confettiAfter && !std::exchange(hasConfetti, true)) {
        room.ShowConfetti();
        room.CalmDown();
      }
      bool isClear = glm::distance(place, room.object().Child("redcoinSpawnPoint")->Position()) > clear;
      if (Passed() > coinAfter && isClear && !std::exchange(hasCoin, true)) {
        room.screen.Take(TakenScreen::quiet);
        room.SpawnRedcoin();
      }
    }

   private:
    bool hasFloor = false, hasCorner = false, hasConfetti = false, hasCoin = false;
  };
};

ChallengeRoom_13::ChallengeRoom_13()
    : ChallengeRoom({.slate = RedcoinCollectedSlateIds::Stage1_3_C,
                     .musicLayer = AudioManager::MusicLayerNames::Layer5,
                     .musicIn = 1,
                     .musicOutWhenWon = 1,
                     .musicOutWhenLost = 2,
                     .coinHangsInTheAir = true}) {}

void ChallengeRoom_13::Clayheads::Describe(Fields& fields) { MEMBERS(fields, clayheads); }

void ChallengeRoom_13::Describe(Fields& fields) {
  ChallengeRoom::Describe(fields);
  MEMBERS(fields, clayheads, risingLiquidStreams, debugFromLastStage);
}

void ChallengeRoom_13::OnCreate() {
  ChallengeRoom::OnCreate();
  startTriggerPickup = object().Get<TriggerPickup>("startTrigger");
  exitTriggerPickup = object().Get<TriggerPickup>("exitTrigger");
  floorSprite = object().Get<GenericSprite>("floorSprite");
  ShowFloor(false);
  states.Make(*this);
}

/// Its tracker stays empty until she enters.
void ChallengeRoom_13::OnFirstRun() {
  ForEachHead([this](Clayhead& head) { head.SetOnMainCharacterBouncedOffMethod({this, &ChallengeRoom_13::Ring}); });
  HideHeads();
  for (const auto& stream : risingLiquidStreams) stream->Hide();
}

void ChallengeRoom_13::OnStep() {
  if (hasStarted && exitTriggerPickup->HasBeenEntered()) {
    OnMainCharacterDie();
    OnMainCharacterSpawn();
  }
  if (startTriggerPickup->HasBeenEntered() && !std::exchange(hasStarted, true)) {
    Begin();
    debugFromLastStage ? states->SwitchTo<States::Floor>() : states->SwitchTo<States::Walking>();
  }
  states->Update();
}

void ChallengeRoom_13::OnMainCharacterSpawn() {
  hasStarted = false;
  screen.GiveBack();
  startTriggerPickup->Arm();
  exitTriggerPickup->Arm();
  ShowFloor(false);
  ClearAway();
  states->SwitchTo<States::Idling>();
}

/// The run's clock stands still until her next life.
void ChallengeRoom_13::OnLost() { screen.Take(TakenScreen::RunClock); }

void ChallengeRoom_13::OnComplete() {
  screen.Take(TakenScreen::quiet);
  MainCharacterMove::Instance()->TeleportToPositionAnimatedSequence(object().Child("teleportToPosition")->Position(),
                                                                    false);
}

void ChallengeRoom_13::Ring(Clayhead& head) {
  constexpr int count = std::size(AudioPlayer::roomCarillonBell);
  note = (note + Random::Range(1, count)) % count;  // never the same twice running
  AudioPlayer::roomCarillonBell[note].Play();
  FxSprite::Spawn(head.object().Position(), FxSprite::Clips::CarillonRing, true, 5);
  states->Current().OnTurn(&head);
}

// What comes and goes

void ChallengeRoom_13::ForEachHead(const std::function<void(Clayhead&)>& action) const {
  for (const Clayheads& row : clayheads)
    for (const auto& head : row.clayheads)
      if (head) action(*head);
}

Clayhead* ChallengeRoom_13::Head(int row, int column) const {
  auto at = [](const auto& list, int i) { return i < static_cast<int>(list.size()) ? &list[i] : nullptr; };
  const Clayheads* heads = at(clayheads, row);
  const Ref<Clayhead>* head = heads ? at(heads->clayheads, column) : nullptr;
  if (head && *head) return *head;
  Logging::LogError(object().name + " has no clay head " + Point(column, row).ToString());
  return nullptr;
}

void ChallengeRoom_13::HideHeads() const {
  ForEachHead([](Clayhead& head) {
    if (head.IsIdle()) head.Disappear();
  });
}

void ChallengeRoom_13::ClearAway() {
  HideHeads();
  for (const auto& stream : risingLiquidStreams) stream->Drop();
  for (const auto& pearl : std::exchange(pearls, {}))
    if (pearl) pearl->Disappear();
}

void ChallengeRoom_13::SpawnPearl(std::string_view place) {
  Vector3 position = object().Child(place)->Position();
  Spawnable* spawned = PickupRelease::Spawn(Pooling::Prefab::PearlStatic, position, {});
  if (!spawned) return;
  FxSprite::Spawn(position, FxSprite::Clips::PickupAppear, true, 3);
  BasePickup& pearl = spawned->object().Require<BasePickup>();
  pearl.SetOnPickedUpMethod({this, &ChallengeRoom_13::OnPearlPickedUp});
  pearls.push_back(&pearl);
}

void ChallengeRoom_13::OnPearlPickedUp(BasePickup& pearl, Side) {
  std::erase(pearls, &pearl);
  states->Current().OnTurn(nullptr);
}

void ChallengeRoom_13::ShowFloor(bool show) const {
  floorSprite->object().SetActive(show);
  floorSprite->isIgnored = !show;
}

void ChallengeRoom_13::SpawnFloorDust() const {
  constexpr int count = 30;
  constexpr float above = 0.6f;
  Box floor = floorSprite->Bounds();
  for (int i = 0; i < count; ++i)
    FxSprite::Spawn(
        {Random::Range(floor.Min().x, floor.Max().x), Random::Range(floor.Min().y - above, floor.Max().y + above), 0},
        FxSprite::Clips::PickupAppear, {.order = 3, .fpsMultiplier = Random::Range(0.5f, 1.5f)});
}
