/*
 * Connects a body part to the skeleton beside it: turns the rows that content lists into movements
 * on a track, and passes on animation events. `Init` has to come first, because `Movement`
 * registers animations with the controller that it picks, and `Listen` does nothing without one.
 */
#include "game/creatures/bodies/BaseAnimationController.h"

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/skeleton/SkeletonRenderer.h"

namespace nibbets {

void BaseAnimationController::Init() {
  // Must come before `controller` is replaced, since the listener has to be removed from the
  // controller that it was added to.
  StopListening();
  if (const auto inWorld = object->get<SkeletonRenderer>()) {
    controller = std::make_shared<SpineAnimationsController>(Ref<Skeletal>(inWorld));
  } else if (const auto inWindow = object->get<SkeletonGraphic>()) {
    controller = std::make_shared<SpineUIAnimationsController>(Ref<Skeletal>(inWindow));
  }
}

SpineAni BaseAnimationController::Movement(const WeightedAsset& row, int track) const {
  // A row whose file is missing was logged when it was read. It becomes an empty animation rather than being left out, since
  // some controllers choose rows by their number.
  auto animation = row.asset.skeleton ? row.asset.skeleton->animation(row.asset.animation) : std::make_shared<const Animation>();
  return controller ? controller->AddRef(std::move(animation), track) : SpineAni(std::move(animation), track);
}

void BaseAnimationController::AddRefs(WeightedAnimList& list, const std::vector<WeightedAsset>& refs, int track) {
  // Starting from a new list keeps a second `Init` from adding the rows twice.
  list = WeightedAnimList(track);
  for (auto& row : refs) list.Add(Movement(row, track), row.weight);
}

void BaseAnimationController::AddRefs(WeightedAnimSoundList& list, const std::vector<WeightedAssetSound>& refs, int track) {
  list = WeightedAnimSoundList(track);
  for (auto& row : refs) list.Add(Movement(row, track), row.weight, row.sounds);
}

void BaseAnimationController::Listen(std::function<void(const std::string&)> handler) {
  StopListening();
  if (!controller) return;
  listener = controller->AddListener([handler = std::move(handler)](const Ref<TrackEntry>&, const SkeletonEvent& event) { handler(event.name); });
}

void BaseAnimationController::StopListening() {
  if (controller && listener) controller->RemoveListener(listener);
  // Clearing the token makes `IsListening` false, so that a handler can be set again.
  listener = {};
}

}  // namespace nibbets
