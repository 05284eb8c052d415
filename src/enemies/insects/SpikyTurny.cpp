#include "enemies/insects/SpikyTurny.h"

#include "audio/ProximityVolume.h"
#include "enemies/insects/SpikyTurnyCocoon.h"
#include "enemies/insects/SpikyTurnyStates.h"
#include "heroine/Heroine.h"
#include "kit/ExtensionMethods.h"
#include "services/AchievementsManager.h"

void SpikyTurny::Describe(Fields& fields) {
  BounceableEnemy::Describe(fields);
  MEMBERS(fields, startMovingClockwise, velocity, dontTurnCorners, canDislodge, stateSlots, timeOffset,
          rollingAttackVelocity, rollAttackAwayChance, recoverAwayChance, spritePhysicsCollideAgainst);
  MEMBERS(fields, useMovementLimits, movementLimits, centeredActionAreaElementBounds, insideCocoon);
}

void SpikyTurny::OnCreate() {
  BounceableEnemy::OnCreate();
  animator = object().GetBelow<SpriteAnimator>();
}

void SpikyTurny::OnFirstRun() {
  BounceableEnemy::OnFirstRun();
  movementLimits.center += object().Position();
  if (insideCocoon)
    insideCocoon->PutInside(*this);
  else if (!FindFloor())
    Logging::LogError("could not find floor to stick to: " + object().name);
  disableCastShadow = true;
  states.Make(*this);
  stateSwitcher.Initialize(*states, MakeSlots(stateSlots), timeOffset, 0, true, true);
}

void SpikyTurny::OnLateStep() {
  states->Update();
  if (TakeTrigger()) insideCocoon ? insideCocoon->Open() : ResetToStart();
  stateSwitcher.Update();
  BounceableEnemy::OnLateStep();
  if (centeredActionAreaElementBounds) CenterActionAreaElement();
}

bool SpikyTurny::IsStartPositionOk() const {
  constexpr float tile = TileCollision::tileSideLength, near = 0.01f;
  if (insideCocoon) return true;
  Vector3 place = object().Position();
  float along = Side::FromAngle(object().Angle()).IsHorizontal() ? place.x : place.y;
  return engine::Repeat(along - tile / 2, tile) > near;
}

// What it crawls on

bool SpikyTurny::FindFloor() {
  constexpr float reach = 2, inside = 0.05f;
  Side down = Side::FromAngle(object().Angle()).Inverted();
  Vector3 from = object().Position() - down.ToVector(inside);
  Collision::Obstacle floor;
  hasFloor = !Collision::CheckLineSegment(from, from + down.ToVector(reach), TileMaps::AllTileMaps(),
                                          solidSpritesExceptEnemyAndShot, nullptr, floor);
  if (!hasFloor) return false;
  crawler.Start(object().Position(), {.isWalkingOnTile = floor.tileObstacle,
                                      .walkingOnTileIndex = floor.iTile,
                                      .walkingOnTileMap = floor.tileMap,
                                      .walkingOnSprite = floor.sprite,
                                      .floorSide = down,
                                      .isMovingClockwise = startMovingClockwise,
                                      .dontTurnCorners = dontTurnCorners});
  start = crawler.GetState();
  return true;
}

void SpikyTurny::StandOn(Vector3 point, const AdvanceAroundCorners::State& floor) {
  AdvanceAroundCorners::State surface = floor;
  surface.isMovingClockwise = startMovingClockwise;
  surface.dontTurnCorners = dontTurnCorners;
  // The nearest tile below a wide body may lie beside its middle.
  if (floor.isWalkingOnTile) {
    constexpr float below = 0.3f;
    Point tile = TileCollision::GetTileIndex(point - Vector3(0, below, 0), *floor.walkingOnTileMap);
    if (TileCollision::HasAtLeastOneSolidSideTile(tile, *floor.walkingOnTileMap)) surface.walkingOnTileIndex = tile;
  }
  crawler.Start(point, surface);
  hasFloor = true;
}

void SpikyTurny::GoToEdge() {
  AdvanceAroundCorners::State edge = crawler.GetState();
  edge.walkingOnNormalizedPosition = 1;
  crawler.ResumeState(edge);
}

void SpikyTurny::StayOnFloor(float above) {
  const auto& at = crawler.GetState();
  if (!hasFloor || (!at.isWalkingOnTile && !at.walkingOnSprite)) return;  // what it was on is gone
  object().SetPosition(crawler.Position() + Up() * above);
  object().SetAngle(crawler.GetState().floorSide.Inverted().ToAngle());
}

AdvanceAroundCorners::State SpikyTurny::LookAhead(float distance, bool clockwise) const {
  AdvanceAroundCorners ahead = crawler;
  ahead.SetMovingClockwise(clockwise);
  AdvanceAroundCorners::State state = ahead.GetState();
  state.dontTurnCorners = false;
  ahead.ResumeState(state);
  ahead.Advance(distance);
  state = ahead.GetState();
  state.dontTurnCorners = dontTurnCorners;
  return state;
}

bool SpikyTurny::IsBlocked(float distance, bool clockwise) const {
  auto ahead = LookAhead(distance, clockwise);
  return ahead.isMovingClockwise != clockwise || ahead.floorSide != crawler.GetState().floorSide;
}

bool SpikyTurny::LeavesLimits(float distance) const {
  if (!useMovementLimits || distance <= 0) return false;
  const auto& at = crawler.GetState();
  Side ahead = AdvanceAroundCorners::CalculateMoveDirection(at.floorSide, at.isMovingClockwise);
  float next = ExtensionMethods::Get(crawler.Position() + ahead.ToVector(distance), ahead);
  float limit = ExtensionMethods::GetEdgeCoordinate(movementLimits, ahead);
  return ahead.IsPositive() ? next >= limit : next <= limit;
}

bool SpikyTurny::IsSheClockwise() const {
  const Heroine* heroine = Heroine::Instance();
  if (!heroine) return startMovingClockwise;
  Vector3 up = Up(), toHer = heroine->object().Position() - object().Position();
  return up.x * toHer.y - up.y * toHer.x < 0;
}

Vector3 SpikyTurny::PointOf(const char* name) const {
  const engine::Sprite& picture = animator->ShownOn();
  const engine::AttachPoint* point = picture.Collection()->Definition(picture.Id()).Find(name);
  if (!point) return object().Position();
  return object().ToWorld(Vector3(picture.flipX ? -point->place.x : point->place.x, point->place.y, 0));
}

float SpikyTurny::FootTravel(int frame) const {
  auto foot = [&](int i) {
    const auto& shown = animator->Current()->frames[static_cast<size_t>(i)];
    const engine::AttachPoint* point = shown.collection->Definition(shown.sprite).Find("foot");
    return point ? point->place : Vector3();
  };
  Vector3 moved = glm::abs(foot(frame) - foot(0));
  return std::max(moved.x, moved.y);
}

// It lets go above her

void SpikyTurny::RememberHerSide() {
  const Heroine* heroine = Heroine::Instance();
  wasRightOfHer = heroine && Bounds().center.x > heroine->object().Position().x;
}

bool SpikyTurny::IsDislodgeNeeded() {
  bool isNeeded = IsSheBelow();
  if (!isNeeded) RememberHerSide();
  return isNeeded;
}

bool SpikyTurny::IsSheBelow() {
  constexpr float aside = 0.25f, width = 0.45f, free = 0.1f;
  const Heroine* heroine = Heroine::Instance();
  if (!canDislodge || !heroine || heroine->IsDyingOrAppearing() || !IsInsideVisibleArea()) return false;
  Box her = ExtensionMethods::Contract(heroine->MakeBounds(), -aside, -aside, 0, 0), own = Bounds();
  float gap = own.Min().y - her.Max().y, middle = own.center.x;
  if (gap < 0) return false;
  bool hasPassed = wasRightOfHer != (middle > heroine->object().Position().x);
  if (!hasPassed && (middle < her.Min().x || middle > her.Max().x)) return false;
  Box between(Vector3(middle, her.Max().y + gap / 2, 0), Vector3(width, std::max(0.0f, gap - free), boundsDepth));
  return !Collision::CheckIntersectsSolid(between, Collision::CollideAgainst::TilesAndSprites, true, true,
                                          solidSpritesExceptEnemyAndShot, TileMaps::AllTileMaps());
}

// The heroine

void SpikyTurny::OnMainCharacterBouncedOff() {
  BounceableEnemy::OnMainCharacterBouncedOff();
  Achievements::AchievementsManager::BouncedOffBug();
}

void SpikyTurny::OnFloorBumped() {
  if (states && IsInsideVisibleArea()) states->Current().OnFloorBumped();
}

void SpikyTurny::OnSpriteRequestBoundsUpdate(Sprite& sprite, const Box& newBounds) {
  static const Tag enemy = "enemy";
  if (!object().IsActive() || !states || !IsSolidTag(sprite.object()) || sprite.object().tag == enemy) return;
  BounceableEnemy::OnSpriteRequestBoundsUpdate(sprite, newBounds);
  states->Current().OnSpriteRequestBoundsUpdate(sprite, newBounds);
}

float SpikyTurny::FindSpinAttackLoopVolume() const {
  if (!states) return -1;
  return states->Is<States::RollingAttack>() ? ProximityVolume(object().Position(), -0.5f, 2) : 0;
}

// Life and death

bool SpikyTurny::IsDying() const { return states && states->Is<States::Dying>(); }

void SpikyTurny::Die() { states->SwitchTo<States::Dying>(); }

void SpikyTurny::Respawn() {
  if (!states || needDestroyIfChallengeModifiers) return;
  if (!appearOnTriggered && !insideCocoon) return ResetToStart();
  if (!states->Is<States::WaitingToAppear>()) ShowSpawnDust();
  states->SwitchTo<States::WaitingToAppear>();
  if (insideCocoon) insideCocoon->PutInside(*this);
}

void SpikyTurny::ResetToStart() {
  crawler.ResumeState(start);
  if (states->Is<States::Walking>()) states->SwitchTo<States::TurningInPlace>();  // it has to begin anew
  states->SwitchTo<States::Walking>();
  if (!stateSlots.empty()) stateSwitcher.Reset(0);
  ResetCollisionBoundsAfterMoving();
  disableCastShadow = true;
  KillMainCharacterIfOverlapping();
  ShowSpawnDust();
}

void SpikyTurny::DropFromCocoon(Vector3 position) {
  constexpr float below = 0.4f;
  object().SetPosition(position - Vector3(0, below, 0));
  states->SwitchTo<States::DroppingFromCocoon>();
  ResetCollisionBoundsAfterMoving();
  KillMainCharacterIfOverlapping();
}

Vector3 SpikyTurny::CalculateLookingInDirection() const {
  constexpr float right = 270;  // as it sees it
  Side side = Side::FromAngle(engine::Repeat(object().Angle() + right, 360));
  return (animator->ShownOn().flipX ? side.Inverted() : side).ToVector();
}

Vector3 SpikyTurny::CalculateSpawnDustCenter() const {
  constexpr float behind = 0.2f;
  return object().Position() - CalculateLookingInDirection() * behind;
}

void SpikyTurny::ShowSpawnDust() const {
  FxSprite::Spawn(CalculateSpawnDustCenter(), FxSprite::Clips::LizardSmokeDying,
                  {.order = 3, .rotation = object().Angle()});
}

void SpikyTurny::DisappearAfterMainCharacterReachedSafeAreaIfNeeded() {
  BounceableEnemy::DisappearAfterMainCharacterReachedSafeAreaIfNeeded();
  if (!states || !states->IsSeen() || IsDying()) return;
  if (!stateSlots.empty() && !stateSwitcher.IsPaused()) stateSwitcher.Pause();
  Die();
}

void SpikyTurny::OnPlaceChunk(const ChunkPlacement& chunk) {
  using enum LevelGeneration::DifficultyRanks;
  BounceableEnemy::OnPlaceChunk(chunk);
  velocity *= chunk.difficultyRank == Rank0 ? 0.7f : chunk.difficultyRank == Rank2 ? 1.3f : 1;
  if (!chunk.flip) return;
  startMovingClockwise = !startMovingClockwise;
  movementLimits.center.x = -movementLimits.center.x;
}
