#include "engine/graphics/ParticleSystem.h"

#include <gtest/gtest.h>

using namespace engine;

class ParticleSystemTest : public testing::Test {
 protected:
  ParticleSystemTest() : object(*Scenes::New("particles")), particles(object.Add<ParticleSystem>()) {
    particles.rate = 50;
    particles.life = {0.4f, 0.4f};
    particles.startSpeed = {1, 1};
    Run(1);
  }
  ~ParticleSystemTest() override { object.DestroyNow(); }

  static void Run(float seconds) {
    for (int frame = 0; frame < static_cast<int>(seconds * 100 + 0.5f); ++frame) Frames::Run(0.01f);
  }

  Object& object;
  ParticleSystem& particles;
};

TEST_F(ParticleSystemTest, LiveParticlesFinishWhenEmissionStops) {
  EXPECT_NEAR(particles.Count(), 20, 1);
  particles.emitting = false;
  Run(0.2f);
  EXPECT_NEAR(particles.Count(), 10, 1);
  Run(0.25f);
  EXPECT_EQ(particles.Count(), 0);
}

TEST_F(ParticleSystemTest, ReturnsWithoutItsOldParticles) {
  object.SetActive(false);
  object.SetPosition({50, 0, 0});
  object.SetActive(true);
  Run(0.1f);
  EXPECT_NEAR(particles.Count(), 5, 1);
  EXPECT_GT(particles.Bounds().Min().x, 49);
}

TEST_F(ParticleSystemTest, WrittenParticlesAreTheOnlyOnes) {
  std::vector<Particle> some(8);
  ASSERT_EQ(particles.Read(some), 8);
  some[3].life = -0.01f;
  particles.Write(some);
  EXPECT_EQ(particles.Count(), 7);
}

TEST_F(ParticleSystemTest, StaysBehindUnlessItHasItsOwnSpace) {
  for (auto space : {ParticleSystem::Space::World, ParticleSystem::Space::Own}) {
    particles.space = space;
    particles.Clear();
    Run(0.1f);
    object.SetPosition(object.Position() + Vector3(100, 0, 0));
    EXPECT_EQ(particles.Bounds().Contains(object.Position()) || particles.Bounds().Min().x > object.Position().x - 1,
              space == ParticleSystem::Space::Own);
  }
}
