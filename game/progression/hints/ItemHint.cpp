/*
 * Drives the rings through one animator flag: the box's events, `Show` and `Hide` all end in
 * `Shine`, which refuses to turn it on while a story hides the hints.
 */
#include "game/progression/hints/ItemHint.h"

#include "game/progression/boxes/HatchableBox.h"

namespace nibbets {
namespace {
constexpr const char* kHintActive = "hintActive";
}

void ItemHint::Init(Interaction interaction, Ref<HatchableBox> box) {
  // Has to come before the base `Init`, which may call `Show`, and that reads the box.
  hatchableBox = box;
  PressableHint::Init(std::move(interaction), 0);
  box->OnBoxStateChange.add(this, &ItemHint::OnBoxStateChange);
  box->OnBoxVisible.add(this, &ItemHint::OnBoxVisible);
}

void ItemHint::Shine(bool shines) {
  if (hintAnimator) hintAnimator->setBool(kHintActive, shines && !StoryHidesHints());
}

void ItemHint::Show() {
  SetShown(true);
  Shine(hatchableBox && hatchableBox->isActive() && hatchableBox->IsVisible());
}

void ItemHint::Hide() {
  PressableHint::Hide();
  Shine(false);
}

void ItemHint::OnBoxStateChange(bool) { Show(); }

void ItemHint::OnBoxVisible(bool visible) {
  if (!visible || hatchableBox->isActive()) Shine(visible);
}

}  // namespace nibbets
