/*
 * Checks how tweens move, turn, scale and colour objects as frames pass, and what becomes of them
 * when they are cancelled, paused or lose their object. A tween is started through tween(), does
 * nothing until the frame steps it, and then writes its value before it calls its hooks. Frames
 * mostly last 0.1 seconds and durations are small multiples of that, so the expected values are
 * simple fractions of the way.
 */
#include "engine/motion/Anchored.h"
#include "engine/motion/Tintable.h"
#include "engine/motion/TweenMaker.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

namespace {

constexpr float kFrame = 0.1f;

struct Picture : Component, Tintable, Anchored {
  // Starts half transparent, so that a fade has somewhere to go in both directions.
  glm::vec4 now{1, 1, 1, 0.5f};
  glm::vec2 place{3, 4};
  glm::vec4 colour() const override { return now; }
  void setColour(glm::vec4 colour) override { now = colour; }
  glm::vec2 anchoredPosition() const override { return place; }
  void setAnchoredPosition(glm::vec2 position) override { place = position; }
};

}  // namespace

class TweenTest : public GameTest {
 protected:
  void frames(int count) {
    for (int i = 0; i < count; ++i) frame(kFrame);
  }
  float x() const { return transform->localPosition().x; }

  Ref<SceneObject> object = SceneObject::create("object");
  Ref<Transform> transform = object->transform;
};

TEST_F(TweenTest, StepsOnceAFrameAndWritesTheExactEndBeforeItCompletes) {
  transform->setLocalPosition({1, 0, 0});
  auto move = tween(object).moveLocalTo({0.3f, 7, 0}, 0.4f);
  move.onStep([&] { note("step"); }).onComplete([&] {
    // The comparison is exact: mixing start and end may miss 0.3 by a rounding error, so the end
    // itself has to be written.
    note(transform->localPosition() == glm::vec3(0.3f, 7, 0) ? "there" : "not there");
    EXPECT_FALSE(move.isRunning());
  });
  EXPECT_EQ(x(), 1);
  frames(1);
  EXPECT_FLOAT_EQ(transform->localPosition().y, 1.75f);
  frames(2);
  EXPECT_TRUE(move.isRunning());
  // One frame more than the tween needs, which would show a step too many.
  frames(2);
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"step", "step", "step", "step", "there"}));
}

TEST_F(TweenTest, WhatAHookStartsMovesInTheSameFrameAndWhatATweenStartsInTheNext) {
  struct Starter : Component {
    Tween second;
    bool begun = false;
    void onFrame() override {
      // Starts the first tween once. It lasts one frame and is stepped after this hook, so it
      // completes in the same frame; the second, started from its completion, must wait for the
      // next one.
      if (std::exchange(begun, true)) return;
      tween(this).moveLocalTo({1, 0, 0}, kFrame).onComplete([this] { second = tween(this).moveLocalTo({0, 0, 0}, kFrame); });
    }
  };
  auto starter = object->add<Starter>();
  frames(1);
  EXPECT_EQ(x(), 1);
  EXPECT_TRUE(starter->second.isRunning());
  frames(1);
  EXPECT_EQ(x(), 0);
  EXPECT_FALSE(starter->second.isRunning());
}

TEST_F(TweenTest, WithoutADurationItIsThereAtTheFirstStep) {
  for (float duration : {0.0f, -1.0f}) {
    transform->setLocalScale(1);
    tween(object).scaleTo(3, duration).onComplete([&] { note("done"); });
    EXPECT_EQ(transform->localScale().x, 1);
    // Even a frame of no length is a step, and it is the step, not the start, that writes the end.
    frame(0);
    EXPECT_EQ(transform->localScale().x, 3);
    EXPECT_EQ(takeNotes().size(), 1u);
  }
}

TEST_F(TweenTest, ThereAndBackRetracesItsWayForEver) {
  tween(object).moveLocalTo({1, 0, 0}, 0.4f).ease(Ease::InQuad).thereAndBack().onComplete([&] { note("done"); });
  std::vector<float> places;
  for (int i = 0; i < 10; ++i) {
    frames(1);
    places.push_back(x());
  }
  // The way back mirrors the way there: the first frame after the top gives 0.5625. Easing anew
  // from the top would give 0.9375. A round trip takes 8 frames.
  const float expected[] = {0.0625f, 0.25f, 0.5625f, 1, 0.5625f, 0.25f, 0.0625f, 0, 0.0625f, 0.25f};
  for (int i = 0; i < 10; ++i) EXPECT_NEAR(places[i], expected[i], 1e-5f) << i;
  run(100);
  EXPECT_TRUE(notes.empty());
}

TEST_F(TweenTest, CancelledAndPausedOnesStayWhereTheyAre) {
  auto cancelled = tween(object).moveLocalTo({1, 0, 0}, 0.2f).onComplete([&] { note("cancelled"); });
  frames(1);
  cancelled.cancel();
  frames(3);
  EXPECT_FLOAT_EQ(x(), 0.5f);

  auto paused = tween(object).moveLocalTo({1.5f, 0, 0}, 0.2f).onComplete([&] { note("resumed"); });
  paused.pause();
  frames(3);
  EXPECT_TRUE(paused.isRunning());
  EXPECT_FLOAT_EQ(x(), 0.5f);
  paused.resume();
  // Three paused frames do not count, so this is half of the way from 0.5 to 1.5.
  frames(1);
  EXPECT_FLOAT_EQ(x(), 1);
  frames(1);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"resumed"});
}

TEST_F(TweenTest, AnIdIsGoodForItsOwnObjectOnly) {
  auto other = SceneObject::create("other");
  auto first = tween(object).scaleTo(2, 1), second = tween(object).turnBy(90, 1), third = tween(other).scaleTo(2, 1);
  EXPECT_EQ(Tween().id(), -1);
  // The id belongs to another object, so nothing is cancelled; an empty tween or a null object is
  // passed over as well.
  Tweens::cancel(other, first);
  Tweens::cancel(other, Tween());
  Tweens::cancel(nullptr, first);
  EXPECT_TRUE(first.isRunning());
  // A tween made anew from the number alone is as good as the first handle.
  Tweens::cancel(object, Tween(first.id()));
  EXPECT_FALSE(first.isRunning());
  EXPECT_TRUE(second.isRunning());
  Tweens::cancelAll(object);
  EXPECT_FALSE(second.isRunning());
  EXPECT_TRUE(third.isRunning());
  frames(1);
  // Numbers of ended tweens are not given out again, or an old handle could cancel a stranger.
  EXPECT_NE(tween(object).scaleTo(2, 1).id(), first.id());
}

TEST_F(TweenTest, GoesOnWhileItsObjectIsInactiveAndEndsSilentlyWithIt) {
  auto shrink = tween(object).scaleTo(0, 0.2f).onComplete([&] { note("shrunk"); });
  object->setActive(false);
  frames(2);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"shrunk"});
  EXPECT_EQ(transform->localScale().x, 0);

  shrink = tween(object).scaleTo(1, 0.2f).onComplete([&] { note("dead"); });
  destroy(object);
  // It ends at once on destroy, before a frame has passed, and without its completion being
  // called.
  EXPECT_FALSE(shrink.isRunning());
  frames(3);
  EXPECT_TRUE(notes.empty());
  EXPECT_EQ(Tweens::count(), 0u);
}

TEST_F(TweenTest, OfSeveralOnOneValueTheLastStartedWins) {
  tween(object).turnBy(-360, 0.4f);
  frames(1);
  tween(object).turnTo(0, 0.2f);
  frames(1);
  // The first tween has turned to 270, and the second goes the short way from there to 360, so
  // half of it is 315. The first alone would be at 180 now.
  EXPECT_NEAR(transform->localEuler().z, 315, 1e-2f);
  frames(1);
  EXPECT_EQ(transform->localEuler().z, 0);
  frames(1);
  // The second is over, and the first comes to its own end, a whole turn, which is 0 again.
  EXPECT_EQ(transform->localEuler().z, 0);
}

TEST_F(TweenTest, CallbacksMayEndEverything) {
  auto other = SceneObject::create("other");
  auto last = tween(other).scaleTo(5, kFrame).onComplete([&] { note("never"); });
  // Declared before its hooks are set, because the step hook refers to it.
  Tween own = tween(object).scaleTo(2, kFrame);
  own.onStep([&] { own.cancel(); }).onComplete([&] { note("never"); });
  Tween killer = tween(object).value(0.0f, 1.0f, kFrame, [&](float) {
    destroyNow(other);
    destroyNow(object);
  });
  killer.onComplete([&] { note("never"); });
  // Its duration is a single frame, so without the pause it could complete before the killer
  // destroys its object.
  last.pause();
  frames(2);
  EXPECT_TRUE(notes.empty());

  auto third = SceneObject::create("third");
  // An exception in a step hook is logged, and the tween still goes on to its completion.
  tween(third).scaleTo(2, kFrame).onStep([] { throw std::runtime_error("broken step"); }).onComplete([&] { note("done"); });
  expectError("broken step");
  frames(1);
  EXPECT_EQ(takeNotes().size(), 1u);
}

TEST_F(TweenTest, FollowsAMovingTargetAndThenItsLastPlace) {
  auto target = SceneObject::create("target");
  target->transform->setPosition({4, 0, 0});
  tween(object).moveTo(target->transform, 0.4f);
  frames(1);
  EXPECT_FLOAT_EQ(x(), 1);
  target->transform->setPosition({0, 8, 0});
  frames(1);
  // Halfway from the start at 0 to the target's new place. The path is measured from the start,
  // not from where the object was a frame ago, so x is back at 0.
  EXPECT_EQ(transform->position(), glm::vec3(0, 4, 0));
  destroy(target);
  frames(2);
  EXPECT_EQ(transform->position(), glm::vec3(0, 8, 0));
}

TEST_F(TweenTest, SingleCoordinatesLeaveTheOthersAlone) {
  auto picture = object->add<Picture>();
  tween(object).moveXTo(2, 0.2f);
  tween(object).moveAnchoredYTo(0, 0.2f);
  frames(1);
  // Moves the object between two steps. The tween must overwrite x alone and keep the new y and z;
  // the same holds for the anchored place.
  transform->setPosition({1, 5, 6});
  picture->place.x = 9;
  frames(1);
  EXPECT_EQ(transform->position(), glm::vec3(2, 5, 6));
  EXPECT_EQ(picture->place, glm::vec2(9, 0));
}

TEST_F(TweenTest, NineTurnsStayNineTurns) {
  transform->setLocalEuler({0, 0, 350});
  tween(object).turnTo(9 * 360, 0.9f);
  float turned = 0, before = 350;
  for (int i = 0; i < 900; ++i) {
    frame(0.001);
    const float now = transform->localEuler().z;
    // The angle read back wraps at 360, so the small differences are added up. A frame turns about
    // 3.6 degrees, far less than the 180 at which the sign would become doubtful.
    turned += std::remainder(now - before, 360.0f);
    before = now;
  }
  // From 350, which is 10 short of a full turn, to nine full turns.
  EXPECT_NEAR(turned, 9 * 360 + 10, 0.1f);

  transform->setLocalRotation(glm::quat(glm::radians(glm::vec3(0, 90, 0))));
  tween(object).rollBy(90, kFrame);
  frames(1);
  // Rolling goes round the object's own forward axis: that axis stays along x, and right becomes
  // what was up.
  EXPECT_LT(glm::length(transform->right() - glm::vec3(0, 1, 0)), 1e-5f);
  EXPECT_LT(glm::length(transform->forward() - glm::vec3(1, 0, 0)), 1e-5f);
}

TEST_F(TweenTest, ColoursAndFadesWhateverIsSeenOnTheObject) {
  auto picture = object->add<Picture>();
  tween(object).fadeTo(255, 0.2f);
  frames(1);
  // 255 counts as full opacity, so halfway from 0.5 is 0.75 and the end is 1.
  EXPECT_FLOAT_EQ(picture->now.a, 0.75f);
  frames(1);
  EXPECT_EQ(picture->now.a, 1);
  tween(object).colourTo({0, 1, 0, 0}, kFrame);
  frames(1);
  EXPECT_EQ(picture->now, glm::vec4(0, 1, 0, 0));

  auto bare = SceneObject::create("bare");
  // Nothing on this object can be faded. That gives one warning, but the completion still comes,
  // so whoever waits for it is not left hanging.
  tween(bare).fadeTo(0, kFrame).onComplete([&] { note("done"); });
  frames(1);
  EXPECT_EQ(takeNotes().size(), 1u);
  EXPECT_EQ(logged(LogType::Warning, "bare"), 1);
}
