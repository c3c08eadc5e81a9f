#include "engine/draw/ParticleSystem.h"

#include "engine/core/Random.h"
#include "engine/testkit/GameTest.h"

namespace engine {

class ParticleTest : public GameTest {
 protected:
  static Ref<ParticleSystem> make(const std::string& name = "sparks", Ref<Transform> parent = {}) {
    const auto object = SceneObject::create(name, parent);
    object->setActive(false);
    const auto particles = object->add<ParticleSystem>();
    particles->life = {0.5f, 0.5f};
    return particles;
  }
};

TEST_F(ParticleTest, ARoundSpraysItsBurstsAndItsRateThenTheyFade) {
  const auto sparks = make();
  sparks->rate = 20;
  sparks->bursts = {{0, 5}, {0.5f, 3}};
  sparks->object->setActive(true);
  run(0.1);
  EXPECT_EQ(sparks->count(), 7u);
  run(0.3);
  EXPECT_EQ(sparks->count(), 13u);
  run(0.7);
  EXPECT_TRUE(sparks->isPlaying());
  run(0.5);
  EXPECT_FALSE(sparks->isPlaying());
  EXPECT_EQ(sparks->bounds().size(), glm::vec3(0));
  sparks->play();
  run(0.05);
  EXPECT_GE(sparks->count(), 5u);
}

TEST_F(ParticleTest, StopLetsTheLivingOnesFinishBelowItToo) {
  const auto outer = make("outer"), inner = make("inner", outer->transform);
  for (auto& system : {outer, inner}) {
    system->rate = 100;
    system->loops = true;
    system->object->setActive(true);
  }
  run(3);
  EXPECT_NEAR(static_cast<double>(inner->count()), 50, 4);
  outer->stop();
  frame();
  EXPECT_GT(inner->count(), 40u);
  run(0.6);
  EXPECT_FALSE(outer->isPlaying() || inner->isPlaying());
}

TEST_F(ParticleTest, TheyStayBehindOrComeAlongAndGrowWithTheirObject) {
  for (bool worldSpace : {true, false}) {
    const auto puff = make();
    puff->worldSpace = worldSpace;
    puff->speed = {0, 0};
    puff->size = {1, 1};
    puff->bursts = {{0, 1}};
    puff->transform->setLocalScale(3);
    puff->object->setActive(true);
    run(0.05);
    puff->transform->setPosition({10, 0, 0});
    EXPECT_NEAR(puff->bounds().center().x, worldSpace ? 0 : 10, 0.01f);
    EXPECT_NEAR(puff->bounds().size().x, 6, 0.01f);
    destroyNow(Ref<SceneObject>(puff->object));
  }
}

TEST_F(ParticleTest, TheGamesChanceStaysItsOwn) {
  Random::seed(5);
  const float alone = Random::range(0.0f, 1.0f);
  Random::seed(5);
  const auto sparks = make();
  sparks->rate = 1000;
  sparks->object->setActive(true);
  run(0.2);
  EXPECT_EQ(Random::range(0.0f, 1.0f), alone);
}

}  // namespace engine
