#pragma once
#include "engine/graphics/ParticleSystem.h"
#include "kit/Platform.h"

/// A shower of paper, for a prize.
class Confetti : public Component {
 public:
  void Describe(Fields& fields) override;
  void Launch();  // at most every two seconds

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void SetEmissionEnabled(bool enabled);

  int nearSortingOrder = 9, middleSortingOrder = 8;
  std::vector<Ref<engine::ParticleSystem>> particleSystems;
  bool hasLaunched = false;
  float launchedTime = -1;
};

namespace MiscMethods {
/// Launches it above the view.
void ShowConfetti(Confetti& confetti);
}  // namespace MiscMethods
