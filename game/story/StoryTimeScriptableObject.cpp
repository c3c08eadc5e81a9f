/*
 * Ties each data field of a story to the name by which the type system knows it; a field added to
 * the class needs an entry here to be known by name.
 */
#include "game/story/StoryTimeScriptableObject.h"

namespace nibbets {

void StoryTimeScriptableObject::describe(Type<StoryTimeScriptableObject>& type) {
  using S = StoryTimeScriptableObject;
  type.field("flowGraphName", &S::flowGraphName).field("hintPos", &S::hintPos).field("rewardPos", &S::rewardPos);
  type.field("requirements", &S::requirements).field("price", &S::price).field("reward", &S::reward).field("isLive", &S::isLive);
}

}  // namespace nibbets
