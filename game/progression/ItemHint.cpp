/*
 * Keeps a marker's animation in step with its box, by listening to the box's two events from Init
 * until the marker is destroyed.
 */
#include "game/progression/ItemHint.h"

#include "game/progression/HatchableBox.h"

namespace nibbets {
namespace {
constexpr const char* kHintActive = "hintActive";
}

void ItemHint::Init(Interaction interaction, Ref<HatchableBox> box) {
  hatchableBox = box;
  PressableHint::Init(std::move(interaction), 0);
  box->OnBoxStateChange.add(this, &ItemHint::OnBoxStateChange);
  box->OnBoxVisible.add(this, &ItemHint::OnBoxVisible);
}

void ItemHint::onDestroyed() {
  // Empty if Init never ran, so there is nothing to unsubscribe from.
  if (!hatchableBox) return;
  hatchableBox->OnBoxStateChange.remove(this, &ItemHint::OnBoxStateChange);
  hatchableBox->OnBoxVisible.remove(this, &ItemHint::OnBoxVisible);
}

void ItemHint::OnBoxStateChange(bool active) {
  hintAnimator->setBool(kHintActive, active && hatchableBox->IsVisible());
  Show();
}

void ItemHint::OnBoxVisible(bool visible) {
  // Hiding goes through in any case, but showing needs an active box: if an inactive box comes
  // into view, the animator keeps its value.
  if (!visible || hatchableBox->isActive()) hintAnimator->setBool(kHintActive, visible);
}

}  // namespace nibbets
