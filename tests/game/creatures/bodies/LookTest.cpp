/*
 * Checks the parts that turn a body, move its eyes and face, let it hold things, scale it by depth
 * and give it a shadow. Where a part chooses among reference movements, the test gives it one of
 * each kind, so only one result is possible. The tests then read the skeleton's tracks or the
 * transforms, some at once and some after a few frames.
 */
#include "game/creatures/bodies/DepthScaler.h"
#include "game/creatures/bodies/EmotionController.h"
#include "game/creatures/bodies/EyeController.h"
#include "game/creatures/bodies/HoldObjectController.h"
#include "game/creatures/bodies/LookController.h"
#include "game/creatures/bodies/NibbetAnimatorController.h"
#include "game/creatures/bodies/ShadowController.h"
#include "game/house/places/HouseFloor.h"
#include "tests/game/creatures/bodies/BodyTest.h"

using namespace nibbets;

class LookTest : public BodyTest {
 protected:
  // Degrees count from the right towards up: 0 is right, 90 is up and -90 is down.
  static glm::vec3 at(float degrees) { return {std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees)), 0}; }
};

TEST_F(LookTest, MixesTheTwoNearestTurns) {
  const auto look = body->add<LookController>();
  const char* sides[] = {"look/bodyRightLook01", "look/bodyUpLook01", "look/bodyLeftLook01", "look/bodyDownLook01"};
  for (auto* side : sides) look->bodyTurnRefs.push_back(movement(side));
  look->Init();
  // The body stands away from the origin to show that RotateAt takes a direction and not a place.
  // Seen from here, the place at(60) would lie at 150 degrees and give another turn.
  body->transform->setPosition({2, 0, 0});
  const auto before = shown();
  look->RotateAt(at(60));
  EXPECT_EQ(shown(), before);  // the first reference movement counts as shown until another one is
  EXPECT_EQ(shown(TrackMixing), sides[1]);

  // Each turn covers a quarter of the circle and is unmixed in its middle; the first goes from 0
  // to 90 degrees with its middle at 45. The neighbour's share is the distance from that middle
  // divided by 90: 70 degrees is 25 away, and 25 / 90 = 0.278. On a border such as 90 the share is
  // 45 / 90 = 0.5, and the turn that begins there is on the body track.
  const struct {
    float angle;
    int body, mixed;
    float share;
  } cases[] = {{0, 0, 3, 0.5f},   {60, 0, 1, 0.167f},   {70, 0, 1, 0.278f},   {90, 1, 0, 0.5f},    {150, 1, 2, 0.167f},
               {180, 2, 1, 0.5f}, {-150, 2, 1, 0.167f}, {-120, 2, 3, 0.167f}, {-60, 3, 2, 0.167f}, {-30, 3, 0, 0.167f}};
  for (auto& c : cases) {
    // After End even the first turn is set on the body track again, unlike right after Init, so no
    // case depends on the one before.
    look->End(true, {});
    look->RotateAt(at(c.angle));
    EXPECT_EQ(shown(), sides[c.body]) << c.angle;
    EXPECT_EQ(shown(TrackMixing), sides[c.mixed]) << c.angle;
    EXPECT_NEAR(skeleton->state()->current(TrackMixing)->alpha, c.share, 0.01) << c.angle;
  }
}

TEST_F(LookTest, EyesFollowUntilTheyAreLetGo) {
  const auto eyes = body->get<EyeController>();
  const auto bone = eyes->eyeControl;
  eyes->LookAt({4, 2, 0});
  run(eyes->timeToReach + 0.05);
  EXPECT_LT(glm::distance(bone->transform->position(), glm::vec3(4, 2, 0)), 0.01);
  eyes->LookAt({-4, 2, 0});
  // End comes before any frame has run, so the eyes have to give up a target they have only just
  // been given.
  eyes->End(true, tell("ended"));
  run(0.5);
  EXPECT_EQ(bone->mode, UtilityBone::Mode::Follow);
  EXPECT_LT(glm::distance(bone->transform->position(), body->transform->position()), 2);
}

TEST_F(LookTest, AnExpressionIsSetOnce) {
  const auto face = body->add<EmotionController>();
  face->facePositiveRefs = {movement("emotions/facePositive01")};
  face->faceNegativeRefs = {movement("emotions/faceNegative01")};
  face->faceEmptyRefs = {movement("emotions/faceEmpty01")};
  face->Init();
  // No expression has been shown yet, so End leaves the track empty. The End at the bottom follows
  // a real expression and puts on the empty face.
  face->End(true, {});
  EXPECT_EQ(shown(TrackFace), "");
  face->UpdateEmotions(Emotion::Positive);
  const auto first = skeleton->state()->current(TrackFace);
  face->UpdateEmotions(Emotion::Positive);
  // The entries are compared and not the names, since a restarted movement would have the same
  // name but a new entry.
  EXPECT_EQ(skeleton->state()->current(TrackFace), first);
  face->UpdateEmotions(Emotion::Negative);
  EXPECT_EQ(shown(TrackFace), "emotions/faceNegative01");
  face->End(true, {});
  EXPECT_EQ(shown(TrackFace), "emotions/faceEmpty01");
}

TEST_F(LookTest, BirdsHoldThingsUnderTheirWings) {
  const auto hold = body->add<HoldObjectController>();
  const auto paw = SceneObject::create("paw"), wing = SceneObject::create("wing"), coin = SceneObject::create("coin");
  wing->transform->setPosition({3, 1, 0});
  hold->rightPawObject = paw->transform;
  hold->rightWingObject = wing->transform;
  hold->AttachObjectToHand(coin, nibbets::Hand::Right);
  EXPECT_EQ(coin->transform->parent(), paw->transform);
  // The animal's name decides which limb holds things. Until Init gets it, the paw does.
  hold->Init("owl");
  hold->AttachObjectToHand(coin, nibbets::Hand::Right);
  EXPECT_EQ(coin->transform->parent(), wing->transform);
  hold->RemoveAttachedObject();
  EXPECT_EQ(coin->transform->parent(), nullptr);
  // The coin loses its parent but keeps its place in the world, which is where the wing is.
  EXPECT_EQ(coin->transform->position(), glm::vec3(3, 1, 0));
}

TEST_F(LookTest, WhatIsFurtherAwayIsSmaller) {
  std::vector<Ref<DepthScaler>> scalers;
  for (int i = 0; i < 3; ++i) {
    const auto thing = SceneObject::create("thing");
    scalers.push_back(thing->add<DepthScaler>());
    scalers.back()->incrementOffset = true;
  }
  // A depth of 4 changes the size by 0.1, so each unit counts for 0.025: less behind, more in
  // front.
  scalers[0]->transform->setPosition({0, 0, 4});
  scalers[1]->transform->setPosition({0, 0, -4});
  run(0.1);
  EXPECT_NEAR(scalers[0]->transform->localScale().x, 0.9, 0.001);
  EXPECT_NEAR(scalers[1]->transform->localScale().x, 1.1, 0.001);
  // This one was never moved, so its z is just the small offset that incrementOffset gives it.
  EXPECT_NEAR(scalers[2]->transform->position().z, 0.0002, 0.00001);
}

TEST_F(LookTest, OutsideTheHouseThreeValuesMoveIt) {
  const auto face = body->add<EmotionController>();
  face->facePositiveRefs = {movement("emotions/facePositive01")};
  const auto mover = body->add<NibbetAnimatorController>();
  mover->emotion = Emotion::Positive;
  // A negative speed walks to the left. No method is called here; the component reads its values
  // itself as the frames run.
  mover->walkSpeed = -1;
  mover->lookPosition = SceneObject::create("flower")->transform;
  run(0.1);
  EXPECT_EQ(shown(), "movement/bodyLeftWalk01");
  EXPECT_EQ(shown(TrackFace), "emotions/facePositive01");
  EXPECT_EQ(mover->eyeController->eyeControl->mode, UtilityBone::Mode::Override);
}

TEST_F(LookTest, AShadowStaysOnTheFloorAndGoesWithItsOwner) {
  const Ref<SceneObject> spot = SceneObject::create("spot");
  spot->add<ShadowController>()->Init(body->transform, "cat");
  body->transform->setPosition({2, 5, 1});
  run(0.1);
  EXPECT_EQ(spot->name, "cat_Shadow");
  // The shadow takes x and z from its owner but not the height of 5; its y is that of the floor at
  // z = 1.
  EXPECT_EQ(spot->transform->position(), glm::vec3(2, HouseFloor::GetFloorYFromZStatic(1), 1));
  destroy(body);
  run(0.1);
  // Only the body was destroyed. The shadow removes itself once its owner is gone, and a Ref to a
  // destroyed object tests false.
  EXPECT_FALSE(spot);
}
