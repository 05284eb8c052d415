#include "hub/tale/Animatics.h"

#include "engine/time/Time.h"
#include "stage/CleanLevelLoader.h"

void AnimationSequence::OnCreate() {
  for (size_t i = 1; i < animators.size(); ++i) animators[i]->object().SetActive(false);
  if (static_cast<size_t>(current) < animators.size()) animators[current]->object().SetActive(true);
}

void AnimationSequence::OnStep() {
  if (isOver) return;
  auto count = static_cast<int>(animators.size());
  if (current < count && animators[current]->StateTime() < 1) return;
  isOver = ++current >= count;
  if (isOver) return CleanLevelLoader::LoadLevelAfterCleaning(CleanLevelLoader::LevelNameToStageName(nextScene));
  for (int i = 0; i < count; ++i) animators[i]->object().SetActive(i == current);
}

void AnimaticMovement::OnStep() { object().SetPosition(object().Position() + speed * engine::Time::Delta()); }
