#pragma once

#include <glm/glm.hpp>
#include <utility>

#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Starts the tweens of an object, from its present values:
//
//   tween(object).scaleTo({1, 1, 0}, 0.3).ease(Ease::OutBack).onComplete([this] { opened(); });
//
// Durations are seconds of game time. With a duration of 0, the end value and the completion come at the first step;
// a tween to the present value serves as a delay.
class TweenMaker {
 public:
  explicit TweenMaker(const Ref<SceneObject>& owner) : owner_(&*owner) {}  // throws when the object is gone

  Tween scaleTo(glm::vec3 scale, float duration) const;
  Tween scaleTo(float scale, float duration) const { return scaleTo(glm::vec3(scale), duration); }

  // In world coordinates. `moveXTo` and `moveYTo` leave the other coordinates free for other movements.
  Tween moveTo(glm::vec3 position, float duration) const;
  Tween moveXTo(float x, float duration) const;
  Tween moveYTo(float y, float duration) const;
  // Follows a target that moves; when the target is destroyed, the tween ends at its last place.
  Tween moveTo(Ref<Transform> target, float duration) const;

  Tween moveLocalTo(glm::vec3 position, float duration) const;
  Tween moveLocalYTo(float y, float duration) const;

  // Only for rectangles of the user interface.
  Tween moveAnchoredTo(glm::vec2 position, float duration) const;
  Tween moveAnchoredXTo(float x, float duration) const;
  Tween moveAnchoredYTo(float y, float duration) const;

  // The local angle about z, in degrees. `turnTo` reduces the present angle to -180…180 first, so that `turnTo(0)`
  // takes the short way; full turns in `degrees` are all carried out.
  Tween turnBy(float degrees, float duration) const;
  Tween turnTo(float degrees, float duration) const;
  // Turns about the object's own forward axis, however the object is tilted.
  Tween rollBy(float degrees, float duration) const;

  // For the sprite, picture or label on this object. The opacity stays between 0 and 1.
  Tween colourTo(glm::vec4 colour, float duration) const;
  Tween fadeTo(float opacity, float duration) const;

  // For any number, vector or colour: `change` gets the value at every step, for instance to hand it to a material.
  template <class T, class Change>
  Tween value(T from, T to, float duration, Change change) const {
    return Tweens::start(owner_, duration, [from, to, change = std::move(change)](float t) { change(glm::mix(from, to, t)); });
  }

 private:
  Tween turn(float from, float to, float duration) const;

  Ref<SceneObject> owner_;
};

inline TweenMaker tween(const Ref<SceneObject>& object) { return TweenMaker(object); }
inline TweenMaker tween(const Ref<Component>& component) { return TweenMaker(component->object); }

}  // namespace engine
