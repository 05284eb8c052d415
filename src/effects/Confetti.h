#pragma once
#include "engine/graphics/ParticleSystem.h"

/// A shower of paper, for a prize.
class Confetti : public engine::Component {
 public:
  void Describe(engine::Fields& fields) override;
  void Launch();  // again only after two seconds

 protected:
  void OnCreate() override;
  void OnStep() override;

 private:
  void SetEmissionEnabled(bool enabled);

  int nearSortingOrder = 9, middleSortingOrder = 8;
  std::vector<engine::Ref<engine::ParticleSystem>> particleSystems;
  bool hasLaunched = false;
  float launchedTime = -1;
};

namespace MiscMethods {
/// Lets it rain down from above the view.
void ShowConfetti(Confetti& confetti);
}  // namespace MiscMethods
