#include "game/progression/hints/ActionHintManager.h"

#include "engine/motion/TweenMaker.h"
#include "game/progression/hints/ClickableUIHint.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

Ref<ActionHint> ActionHintManager::ShowHint(Ref<Transform> fromTransform, glm::vec3 fromOffset, Ref<Transform> toTransform, glm::vec3 toOffset,
                                            ActionHint::MoveType moveType, float initialWaitTime, int priority) {
  if (StoryTimeManager::IsPlaying()) {
    HideHints();
    return {};
  }
  // A hand whose target has been destroyed does not keep a new hand from being shown.
  const bool isTaken = activeHint && activeHint->HasTarget() && priority >= activeHint->priority;
  if (isClearing || isTaken || !fromTransform || !hintObject) return {};
  HideHints();

  const auto hint = instantiate(hintObject, transform)->get<ActionHint>();
  hints.push_back(hint);
  activeHint = hint;
  hint->ShowHint(fromTransform, fromOffset, toTransform, toOffset, moveType, initialWaitTime, priority);
  if (HintManager::Instance) HintManager::Instance->AddHintToList(MakeMarker(hint), hint);
  OnHintShow();
  return hint;
}

// Lets the marker's child pulse instead of the marker itself, whose scale `HintManager` sets anew whenever the camera moves.
Ref<SceneObject> ActionHintManager::MakeMarker(Ref<ActionHint> hint) const {
  const auto marker = markerObject ? instantiate(markerObject) : Ref<SceneObject>();
  if (!marker) return marker;
  const auto* inside = marker->transform->child(0);
  tween(Ref<SceneObject>(inside ? inside->object : marker.get())).scaleTo(0.8f, 1).thereAndBack();
  if (const auto clickable = marker->get<ClickableUIHint>()) clickable->Init(hint->transform);
  return marker;
}

void ActionHintManager::Remove(Ref<ActionHint> hint) {
  const Ref<SceneObject> hand = hint->object;
  hint->HideHint();
  if (HintManager::Instance) HintManager::Instance->RemoveHint(hint);
  if (hand) destroy(hand);
}

// Handlers of `OnHintHide` may ask for a new hand at once. `isClearing` refuses that until all old hands are removed.
void ActionHintManager::HideHints() {
  const auto gone = std::exchange(hints, {});
  activeHint = {};
  const bool wasClearing = std::exchange(isClearing, true);
  for (auto& hint : gone)
    if (hint) Remove(hint);
  for (auto& hint : gone)
    if (hint.id()) OnHintHide();
  isClearing = wasClearing;
}

void ActionHintManager::HideHint(Ref<ActionHint> hint) {
  if (!hint) return;
  std::erase(hints, hint);
  if (activeHint == hint) activeHint = {};
  Remove(hint);
  OnHintHide();
}

void ActionHintManager::describe(Type<ActionHintManager>& type) {
  type.field("hintObject", &ActionHintManager::hintObject).field("markerObject", &ActionHintManager::markerObject);
}

}  // namespace nibbets
