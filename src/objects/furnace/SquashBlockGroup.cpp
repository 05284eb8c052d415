#include "objects/furnace/SquashBlockGroup.h"

#include "camera/ActionArea.h"

void SquashBlockGroup::Describe(Fields& fields) {
  SquashMover::Describe(fields);
  MEMBERS(fields, wallSlamSmokeSets);
}

void SquashBlockGroup::OnCreate() {
  squashBlocks = object().AllBelow<SquashBlock>(Inactive::Include);
  CreateSquashMover();
}

void SquashBlockGroup::OnFirstRun() {
  auto elements = object().AllBelow<ActionAreaElement>(Inactive::Include);
  auto enabled = std::ranges::count_if(elements, &ActionAreaElement::IsEnabled);
  if (enabled > 0)  // its blocks would fall asleep one by one
    Logging::LogError(object().name +
                      ": should disable all ActionAreaElements in children: " + std::to_string(enabled));
  for (const WallSlamSmokeSet& set : wallSlamSmokeSets) smoke.emplace_back(*set.root, set.order, set.showProbability);
}

void SquashBlockGroup::Snap() {
  for (SquashBlock* block : squashBlocks) block->ResetCollisionBoundsAfterMoving();
}

void SquashBlockGroup::Show(StateNames look) {
  for (SquashBlock* block : squashBlocks) block->Show(look);
}

void SquashBlockGroup::KillMainCharacter() const {
  for (const SquashBlock* block : squashBlocks) block->KillMainCharacter();
}

void SquashBlockGroup::OnMoved(float share) {
  if (share < std::exchange(lastShare, share)) iNextSmoke = 0;
  if (iNextSmoke == smoke.size() || share < wallSlamSmokeSets[iNextSmoke].triggerTime) return;
  smoke[iNextSmoke++].Spawn();
}
