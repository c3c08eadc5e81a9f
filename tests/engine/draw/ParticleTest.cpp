/*
 * Sprays particles in game time and compares their counts and bounds with numbers worked out by
 * hand. `make` gives a system on an inactive object, the test sets its fields, and activating the
 * object starts the first round. `run` then lets frames pass for that many seconds, so an expected
 * count is bursts plus rate times seconds, less those whose life is over.
 */
#include "engine/core/Random.h"
#include "engine/draw/ParticleSystem.h"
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
  // 5 from the first burst and 20 * 0.1 = 2 from the rate. After 0.4 seconds it is 5 + 8 = 13,
  // since nobody has reached the age of 0.5 yet.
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

TEST_F(ParticleTest, APausedGameSpraysNothingAndShortRoundsKeepTheirPace) {
  const auto sparks = make();
  sparks->loops = true;
  sparks->duration = 0.02f;
  sparks->bursts = {{0, 1}};
  sparks->rate = 50;
  // Nobody dies during the test, so the count is the sum of all that were sprayed.
  sparks->life = {100, 100};
  sparks->object->setActive(true);
  Time::setScale(0);
  run(0.5);
  EXPECT_EQ(sparks->count(), 0u);
  Time::setScale(1);
  run(1);
  // One second holds 50 rounds of 0.02 seconds, each with a burst of 1, and the rate adds 50 more.
  // If each round dropped its remaining fraction of time or of a particle, the sum would fall
  // short.
  EXPECT_NEAR(static_cast<double>(sparks->count()), 50 + 50, 4);
}

TEST_F(ParticleTest, AMirroredObjectSpraysTheOtherWay) {
  const auto puff = make();
  puff->shape = EmissionShape::Point;
  puff->spread = 0;
  puff->speed = {10, 10};
  puff->bursts = {{0, 1}};
  // This turns the local y axis to +x, and the parent's scale of -1 flips that to -x. At speed 10
  // the particle gets about 2 units far in 0.2 seconds, well beyond -1.
  puff->transform->setLocalEuler({0, 0, -90});
  const auto creature = SceneObject::create("creature");
  puff->transform->setParent(creature->transform, false);
  creature->transform->setLocalScale({-1, 1, 1});
  puff->object->setActive(true);
  run(0.2);
  EXPECT_LT(puff->bounds().center().x, -1);
  EXPECT_NEAR(puff->bounds().center().y, 0, 0.01f);
}

TEST_F(ParticleTest, StopLetsTheLivingOnesFinishBelowItToo) {
  const auto outer = make("outer"), inner = make("inner", outer->transform);
  for (auto& system : {outer, inner}) {
    system->rate = 100;
    system->loops = true;
    system->object->setActive(true);
  }
  run(3);
  // 100 a second, each living for 0.5 seconds, keeps about 50 alive. Stopping the outer system
  // must reach the inner one without removing those: they are still there a frame later, and gone
  // after 0.6 seconds.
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
    // The particle has size 1 and its object scale 3. A square with side 3 is widest when turned
    // by 45 degrees: 3 * 1.414 = 4.24.
    EXPECT_NEAR(puff->bounds().size().x, 3 * std::sqrt(2.0f), 0.01f) << "large enough for any turn";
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
  // About 200 particles were sprayed since the seed was set again. Had they drawn from this
  // sequence, its first number would be used up by now.
  EXPECT_EQ(Random::range(0.0f, 1.0f), alone);
}

}  // namespace engine
