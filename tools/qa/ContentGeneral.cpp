/*
 * Switches a performance pop-up on and off for testers and marks where the game's buttons can be
 * hit. The choice about the pop-up lives in SavedData, not in a member: Init reads it to restore
 * the pop-up, a click on the switch flips and stores it, and the switch's text is drawn from it.
 * The marks are independent of that setting.
 */
#include "tools/qa/ContentGeneral.h"

#include "framework/Zelkaro.h"
#include "framework/saving/SavedData.h"
#include "tools/qa/DebugConsole.h"

namespace nibbets {

void ContentGeneral::describe(Type<ContentGeneral>& type) {
  type.field("performanceMonitorEnableButton", &ContentGeneral::performanceMonitorEnableButton)
      .field("performanceMonitorEnableButtonText", &ContentGeneral::performanceMonitorEnableButtonText)
      .field("popUpPrefab", &ContentGeneral::popUpPrefab)
      .field("hitboxAreaPrefab", &ContentGeneral::hitboxAreaPrefab)
      .method("DisablePopUp", &ContentGeneral::DisablePopUp)
      .method("TryShowAllButtonsClickArea", &ContentGeneral::TryShowAllButtonsClickArea)
      .method("RemoveAllHitboxes", &ContentGeneral::RemoveAllHitboxes);
}

bool ContentGeneral::PopUpEnabled() { return SavedData::ReadInt(SAVED_DATA_KEY, 0) == 1; }
void ContentGeneral::SetPopUpEnabled(bool enabled) { SavedData::SetInt(SAVED_DATA_KEY, enabled); }

void ContentGeneral::Init() {
  if (PopUpEnabled()) EnablePopUp();
  ShowSwitch();
  DebugConsole::AddCommand(
      "performance", "Enables performance graph", [this](const std::string& typed) { EnablePopUp(typed); }, true);
}

// ---- The pop-up

// Puts the pop-up beside the console's panel, not into it, so that the pop-up stays when the console is closed.
void ContentGeneral::EnablePopUp(const std::string&) {
  // Made on first use and then kept, since DisablePopUp hides it instead of destroying it.
  if (!popUp) popUp = instantiate(popUpPrefab, Ref<Transform>(DebugConsole::instance->input->transform->parent()));
  popUp->setActive(true);
}

void ContentGeneral::DisablePopUp() {
  if (popUp) popUp->setActive(false);
}

void ContentGeneral::onEnabled() {
  performanceMonitorEnableButton->onClick.add(this, &ContentGeneral::OnSwitchClicked);
  ShowSwitch();
}

void ContentGeneral::onDisabled() {
  if (performanceMonitorEnableButton) performanceMonitorEnableButton->onClick.removeAdded();
}
void ContentGeneral::ShowSwitch() { performanceMonitorEnableButtonText->setText(PopUpEnabled() ? TEXT_ENABLED : TEXT_DISABLED); }

void ContentGeneral::OnSwitchClicked() {
  const bool enabled = !PopUpEnabled();
  if (enabled)
    EnablePopUp();
  else
    DisablePopUp();
  // Stored before ShowSwitch, which reads the saved value back; the other way round the button
  // would keep its old text.
  SetPopUpEnabled(enabled);
  ShowSwitch();
}

// ---- The buttons

void ContentGeneral::TryShowAllButtonsClickArea() {
  // Without this, a second call would put another mark on top of each one already there.
  RemoveAllHitboxes();
  for (auto& button : findAll<Button>())
    if (!button->object->getInParents<Zelkaro>()) hitboxes.push_back(instantiate(hitboxAreaPrefab, Ref<Transform>(button->transform)));
}

void ContentGeneral::RemoveAllHitboxes() {
  // Empties the list first, so that a second call finds nothing to destroy. A mark is a child of
  // its button and may have gone with it, hence the check.
  for (auto& hitbox : std::exchange(hitboxes, {}))
    if (hitbox) destroy(hitbox);
}

}  // namespace nibbets
