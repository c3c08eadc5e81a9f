/*
 * Checks how virtual cameras, their framing, confiner, noise and extensions decide where the real
 * camera stands. The fixture joins a main camera with a brain to one virtual camera that follows a
 * target. A test moves the target or changes a setting, lets a frame pass and reads view(), the
 * place that the brain has given to the main camera. The window and the lens size set in the
 * fixture enter into nearly all expected numbers.
 */
#include "engine/camera/CameraBrain.h"
#include "engine/camera/CameraConfiner.h"
#include "engine/camera/CameraExtension.h"
#include "engine/camera/CameraFraming.h"
#include "engine/camera/CameraNoise.h"
#include "engine/camera/FixedWidthView.h"
#include "engine/camera/TargetGroup.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/draw/Camera.h"
#include "engine/input/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

namespace {

// A fixed rectangle from x -20 to 20 and y -5 to 5. As a component it can sit on a scene object,
// and as a shape a confiner can refer to it.
struct Area : Component, ConfiningShape {
  Rect rect{-20, -5, 40, 10};
  Rect confines() const override { return rect; }
};

}  // namespace

class VirtualCameraTest : public GameTest {
 protected:
  VirtualCameraTest() {
    // The window is twice as wide as high. With a lens size of 4, half the height, the view is 16
    // wide and 8 high.
    Screen::setSize(200, 100);
    camera->lens.size = 4;
    camera->follow = target->transform;
    // A place the brain has to overwrite: after a frame the view has the z of the virtual camera,
    // 0.
    main->transform->setPosition({0, 0, -10});
  }
  glm::vec3 view() const { return main->transform->position(); }
  // The z of 3 must not show up in the view, as the camera follows its target only in x and y.
  void moveTarget(float x, float y) { target->transform->setPosition({x, y, 3}); }

  // Members are made in the order of their declaration, so the main camera has to stand before its
  // brain and the virtual camera before its framing.
  Ref<Camera> main = SceneObject::create("Main Camera")->add<Camera>();
  Ref<CameraBrain> brain = main->object->add<CameraBrain>();
  Ref<SceneObject> target = SceneObject::create("target");
  Ref<VirtualCamera> camera = SceneObject::create("view")->add<VirtualCamera>();
  Ref<CameraFraming> framing = camera->object->add<CameraFraming>();
};

TEST_F(VirtualCameraTest, GoesJustFarEnoughToHaveItsTargetInTheDeadZone) {
  framing->deadZone = {0.5f, 1};  // the target may move 4 units to each side; the camera never follows it up or down
  moveTarget(3, 50);
  frame();
  EXPECT_EQ(view(), glm::vec3(0, 0, 0));
  // The target may be 4 units off the middle, so for x -10 the camera goes to -6 and no farther.
  moveTarget(-10, 50);
  frame();
  EXPECT_EQ(view(), glm::vec3(-6, 0, 0));
  framing->trackedOffset = {0, 2, 0};
  framing->deadZone = {0, 0};
  frame();
  EXPECT_EQ(view(), glm::vec3(-10, 52, 0));
  // Without a target the camera stays where it was, wherever the old target goes.
  camera->follow = nullptr;
  moveTarget(0, 0);
  frame();
  EXPECT_EQ(view(), glm::vec3(-10, 52, 0));
  EXPECT_EQ(camera->transform->position(), view());
}

TEST_F(VirtualCameraTest, DampingDoesNotDependOnTheFrameRate) {
  // Damping is set for x only, so y arrives in the first frame.
  framing->damping = {0.5f, 0};
  for (double frameTime : {0.05, 0.01}) {
    // Both rounds begin at the same place, so only the frame time differs.
    camera->transform->setPosition({0, 0, 0});
    moveTarget(100, 7);
    frame(frameTime);
    EXPECT_EQ(view().y, 7);
    EXPECT_LT(view().x, 40);
    // Over the damping time of 0.5 seconds 1% of the way is left, hence 99 of 100. For a single
    // frame of 0.05 seconds that means about 37, below the 40 checked above.
    run(0.5 - frameTime, frameTime);
    EXPECT_NEAR(view().x, 99, 0.01f) << frameTime;
  }
}

TEST_F(VirtualCameraTest, ShowsAllMembersOfAGroup) {
  auto group = target->add<TargetGroup>();
  const Ref<Transform> far = SceneObject::create("far")->transform;
  far->setPosition({30, 2, 0});
  group->add(far);
  group->add(SceneObject::create("near")->transform, 1, 2);
  frame();
  EXPECT_EQ(view(), glm::vec3(14.5f, 0.5f, 0));  // the middle of a group that reaches from x -2 to 31 and from y -2 to 3
  // The group is 33 wide, so half of it is 16.5, and in a window twice as wide as high that needs
  // a size of 8.25. Its height of 5 would need only 2.5, so the width decides.
  EXPECT_EQ(main->size, 8.25f);
  framing->maximumSize = 6;
  frame();
  EXPECT_EQ(main->size, 6);
  // The member left over would fit into a much smaller view; the minimum now holds the size at 6.
  framing->minimumSize = 6;
  destroy(far->object);
  frame();
  EXPECT_EQ(view(), glm::vec3(0, 0, 0));
  EXPECT_EQ(main->size, 6);
  // Removing nothing, or a member that is no longer in the list, has no effect. An empty group
  // counts as no target, so the camera stays at 0 while the target moves to 9.
  group->remove(nullptr);
  group->members.clear();
  group->remove(far);
  moveTarget(9, 9);
  frame();
  EXPECT_EQ(view(), glm::vec3(0, 0, 0));
}

TEST_F(VirtualCameraTest, StaysWithinItsConfinesButShakesBeyondThem) {
  auto area = SceneObject::create("area")->add<Area>();
  auto confiner = camera->object->add<CameraConfiner>();
  confiner->shape = Ref<ConfiningShape>(area.get());
  // A child of the virtual camera shows that the confined place is written to the transform and
  // not only handed to the main camera.
  auto rider = SceneObject::create("rider", camera->transform);
  moveTarget(100, 100);
  frame();
  // The area ends at x 20 and y 5, and half the view is 8 by 4, so the middle can go no farther
  // than 12 and 1.
  EXPECT_EQ(view(), glm::vec3(12, 1, 0));
  EXPECT_EQ(rider->transform->position(), view());
  area->rect = {0, 0, 6, 40};  // an area narrower than the view
  frame();
  // The view of 16 does not fit into a width of 6, so it is centred at x 3. In y it does fit and
  // stops at 40 - 4 = 36.
  EXPECT_EQ(view(), glm::vec3(3, 36, 0));

  auto noise = camera->object->add<CameraNoise>();
  noise->amplitude = 0.5f;
  noise->frequency = 7;
  glm::vec2 furthest(0);
  frame();
  glm::vec3 before = view();
  // Over many frames the shake has to come near its amplitude without passing it, and has to move
  // smoothly, by less than 0.3 a frame. It is added to the view only; in the transform it would
  // pile up from frame to frame.
  for (int i = 0; i < 600; ++i) {
    frame();
    EXPECT_EQ(camera->transform->position(), glm::vec3(3, 36, 0));
    furthest = glm::max(furthest, glm::abs(glm::vec2(view() - camera->transform->position())));
    EXPECT_LT(glm::length(view() - before), 0.3f);
    before = view();
  }
  for (int axis = 0; axis < 2; ++axis) {
    EXPECT_GT(furthest[axis], 0.35f);
    EXPECT_LE(furthest[axis], 0.5f);
  }

  noise->amplitude = 0;
  confiner->setEnabled(false);
  frame();
  EXPECT_EQ(view(), glm::vec3(100, 100, 0));
}

TEST_F(VirtualCameraTest, TheOneSwitchedOnLastIsActiveAndSwitchingIsACut) {
  // Damping this slow would show if switching cameras were a glide: the view has to be at its new
  // place after one frame.
  framing->damping = {1, 1};
  auto second = SceneObject::create("second")->add<VirtualCamera>();
  EXPECT_EQ(brain->active(), second);
  camera->object->setActive(false);
  camera->object->setActive(true);
  EXPECT_EQ(brain->active(), camera);
  // Leaves `second` off after it was the last one switched on, so the choice has to go back to the
  // one before it.
  second->setEnabled(false);  // a resize also switches inactive cameras on and off
  second->setEnabled(true);
  second->setEnabled(false);
  EXPECT_EQ(brain->active(), camera);

  second->transform->setPosition({50, 0, -3});
  second->lens.farPlane = 10;
  second->lens.size = 2;
  second->setEnabled(true);
  frame();
  EXPECT_EQ(view(), glm::vec3(50, 0, -3));
  EXPECT_EQ(main->farPlane, 10);
  EXPECT_EQ(main->size, 2);

  destroy(second->object);
  EXPECT_EQ(brain->active(), camera);
  // No frame has passed since `second` was destroyed, so the main camera is still at its place,
  // and without an active camera it stays there.
  camera->setEnabled(false);
  frame();
  EXPECT_FALSE(brain->active());
  EXPECT_EQ(view(), glm::vec3(50, 0, -3));
}

TEST_F(VirtualCameraTest, ExtensionsHaveTheirSayAfterEachStage) {
  // Records the stages and moves the camera during the first one. The position is a reference, so
  // what is written here is what the later stages get.
  struct Lock : CameraExtension {
    std::vector<CameraStage> stages;
    void afterStage(VirtualCamera&, CameraStage stage, glm::vec3& position) override {
      stages.push_back(stage);
      if (stage == CameraStage::Framing) position.y = 1, position.z = -10;
    }
  };
  auto lock = camera->object->add<Lock>();
  // With neither framing nor a target, and no confiner or noise added, all three stages are still
  // reported, in this order.
  framing->setEnabled(false);
  camera->follow = nullptr;
  frame();
  EXPECT_EQ(lock->stages, (std::vector{CameraStage::Framing, CameraStage::Confiner, CameraStage::Noise}));
  EXPECT_EQ(view(), glm::vec3(0, 1, -10));
  EXPECT_EQ(camera->transform->position(), view());
}

TEST_F(VirtualCameraTest, AManualBrainWaitsAndAnAutomaticOneComesAfterOtherLateHooks) {
  struct Runner : Component {
    void onLate() override { transform->move({1, 0, 0}); }
  };
  // The target moves 1 unit in each late hook. The view is at 1 after the first frame only if the
  // brain runs after that hook; before it, the view would still be at 0.
  target->add<Runner>();
  frame();
  EXPECT_EQ(view().x, 1);
  brain->automatic = false;
  frame();
  EXPECT_EQ(view().x, 1);
  // The target has reached 2 in the meantime, but a manual brain takes it over only with this
  // call.
  brain->update();
  EXPECT_EQ(view().x, 2);
}

TEST_F(VirtualCameraTest, ALensAlwaysShowsSomething) {
  // A negative size, and a far plane at 2 although the value before it is 5: validate() has to
  // mend both.
  camera->lens = {-3, 5, 2};
  camera->lens.validate();
  EXPECT_GT(camera->lens.size, 0);
  EXPECT_GT(camera->lens.farPlane, 5);
}

TEST_F(VirtualCameraTest, IsSetUpByAScene) {
  // The scene names this type, so it has to be known before the scene is opened.
  Types::add<Area>("Area");
  Scenes::open("house", Json::parse(R"({"objects": [
    {"name": "Room", "components": [{"type": "Area"}]},
    {"name": "Ball", "position": [2, 0, 0]},
    {"name": "Group", "components": [{"type": "TargetGroup", "members": [{"node": "Ball", "radius": 3}]}]},
    {"name": "View", "components": [
      {"type": "VirtualCamera", "follow": "Group", "lens": {"size": 3, "farPlane": 50}},
      {"type": "CameraFraming", "deadZone": [0.1, 0], "minimumSize": 3, "maximumSize": 3},
      {"type": "CameraConfiner", "shape": "Room"},
      {"type": "CameraNoise", "amplitude": 0, "frequency": 1}]}]})"));
  const auto loaded = findObject("View")->get<VirtualCamera>();
  ASSERT_TRUE(loaded->follow && loaded->object->get<CameraConfiner>()->shape);
  // In a square view of size 3 the width is 6, and a dead zone of 0.1 leaves 0.3 to each side.
  // With the ball at 2 the camera stops at 1.7, well inside the room.
  const auto seen = loaded->update(1, 0.1f);
  EXPECT_EQ(seen.size, 3);
  EXPECT_NEAR(seen.position.x, 1.7f, 1e-5f);
}

TEST_F(VirtualCameraTest, AFixedWidthCanBeSeenInWindowsOfAnyShape) {
  const auto eye = SceneObject::create("Eye")->add<Camera>();
  eye->transform->setPosition({0, 3, -10});
  const auto view = eye->object->add<FixedWidthView>();
  view->aspect = 2;
  view->growsUpwards = true;
  // For an aspect of 2 the first window fits exactly: 20 by 10, from y -2 to 8. The square one
  // keeps the width of 20 and grows to a height of 20, with its lower edge still at -2. The wide
  // one keeps the height and shows 30 across.
  const std::pair<glm::ivec2, Rect> shapes[] = {{{200, 100}, {-10, -2, 20, 10}}, {{100, 100}, {-10, -2, 20, 20}}, {{300, 100}, {-15, -2, 30, 10}}};
  for (auto& [window, seen] : shapes) {
    Screen::setSize(window.x, window.y);
    frame();
    const auto shown = eye->view();
    EXPECT_NEAR(shown.width, seen.width, 1e-3f) << window.x;
    EXPECT_NEAR(shown.height, seen.height, 1e-3f) << window.x;
    EXPECT_NEAR(shown.y, seen.y, 1e-3f) << window.x;
  }
}
