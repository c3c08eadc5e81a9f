/*
 * Puts one creature body into the House scene so that its parts can be tested one by one. ready
 * initializes a part, shown tells which movement plays on a track, and tell and tellEnd turn
 * callbacks into notes whose order a test can compare.
 */
#pragma once

#include "engine/scene/Templates.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "game/creatures/bodies/BaseAnimationController.h"
#include "tests/game/backbone/PlayingTest.h"

namespace nibbets {

// The body of a kid or an adult with its real movements, without any behaviour of its own.
class BodyTest : public PlayingTest {
 protected:
  BodyTest() {
    play("House");
    body = instantiate(Templates::get("creatures/Walker"));
    skeleton = body->get<SkeletonRenderer>();
  }
  // Works for parts that the template already has. Tests of other parts add them to the body
  // themselves.
  template <class T>
  Ref<T> ready() {
    const auto part = body->get<T>();
    part->Init();
    return part;
  }
  // A track on which nothing plays gives an empty name.
  std::string shown(int track = TrackBody) const {
    const auto entry = skeleton->state()->current(track);
    return entry ? entry->animation->name : "";
  }
  static float lengthOf(const std::string& animation) { return Resources::load<SkeletonData>("creature")->animation(animation)->length; }
  static WeightedAsset movement(const std::string& name) { return WeightedAsset({Resources::load<SkeletonData>("creature"), name}); }
  std::function<void()> tell(const std::string& what) {
    return [this, what] { note(what); };
  }
  // tellEnd("first ") notes "first done" for a normal end and "first ended" for any other.
  std::function<void(bool)> tellEnd(const std::string& what = "") {
    return [this, what](bool isNormal) { note(what + (isNormal ? "done" : "ended")); };
  }
  float x() const { return body->transform->position().x; }
  float y() const { return body->transform->position().y; }

  using Words = std::vector<std::string>;
  Ref<SceneObject> body;
  Ref<SkeletonRenderer> skeleton;
};

}  // namespace nibbets
