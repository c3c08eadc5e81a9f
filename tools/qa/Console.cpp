/*
 * Manages the console's tabs and its warning lamp. AddTab() creates a page and a menu button as a
 * pair, a press on the button leads to ShowCustomTab(), and RemoveTab() finds both again by the
 * names that AddTab() gave them. Log entries pass through HandleLog(), which sets the lamp before
 * it hands them to the log page.
 */
#include "tools/qa/Console.h"

namespace nibbets {

void Console::describe(Type<Console>& type) {
  type.field("warningImage", &Console::warningImage)
      .field("navigation_menu", &Console::navigation_menu)
      .field("tab_instantiate_gameobject", &Console::tab_instantiate_gameobject)
      .field("button_prefab", &Console::button_prefab)
      .method("ShowHideButtons", &Console::ShowHideButtons);
}

void Console::onCreated() {
  UpdateSizes();
  HideAllTabs();
}

Ref<SceneObject> Console::AddTab(const std::string& name, Ref<SceneObject> tab) {
  const auto page = instantiate(tab, tab_instantiate_gameobject);
  const auto button = instantiate(button_prefab, navigation_menu);
  if (!page || !button) return page;
  // RemoveTab() builds the same prefixed names to find the pair, so both places must change
  // together.
  page->name = "Tab-" + name;
  button->name = "Button-" + name;
  // Inactive children are searched too, so a label or button that is switched off in the prefab is
  // still found.
  if (const auto label = button->getInChildren<Label>(Inactive::Include)) label->setText(name);
  if (const auto press = button->getInChildren<Button>(Inactive::Include)) press->onClick.add([this, page] { ShowCustomTab(page); });
  custom_tabs.push_back(page);
  custom_tabs_buttons.push_back(button);
  // A new page starts hidden, while its button follows the menu's current state, which is hidden
  // until ShowHideButtons() is first called.
  page->setActive(false);
  button->setActive(buttons_enabled);
  UpdateSizes();
  return page;
}

static bool RemoveFirst(std::vector<Ref<SceneObject>>& objects, const std::string& name) {
  // Takes the first match only, so of two tabs with the same name the older one goes. Empty
  // references are skipped.
  const auto found = std::find_if(objects.begin(), objects.end(), [&](auto& object) { return object && object->name == name; });
  if (found == objects.end()) return false;
  destroy(*found);
  objects.erase(found);
  return true;
}

void Console::RemoveTab(const std::string& name) {
  RemoveFirst(custom_tabs, "Tab-" + name);
  if (RemoveFirst(custom_tabs_buttons, "Button-" + name)) UpdateSizes();
}

void Console::HideAllTabs() {
  for (auto& tab : custom_tabs)
    if (tab) tab->setActive(false);
}

void Console::ShowCustomTab(Ref<SceneObject> tab) {
  // Hiding everything first keeps at most one of the listed pages open. A null tab therefore just
  // closes them all.
  HideAllTabs();
  if (tab) tab->setActive(true);
}

void Console::ShowHideButtons() {
  buttons_enabled = !buttons_enabled;
  for (auto& button : custom_tabs_buttons)
    if (button) button->setActive(buttons_enabled);
  // Hiding the menu also closes the open page. Showing the menu again does not reopen it.
  if (!buttons_enabled) HideAllTabs();
}

void Console::UpdateSizes() {
  for (auto& tab : custom_tabs) {
    if (!tab) continue;
    auto& rect = *UiRect::of(tab.get());
    rect.setUpperOffset({rect.upperOffset().x, -96});
    rect.setLowerOffset({0, 50});
  }
}

void Console::HandleLog(const DebugLog& log) {
  if (!logsActive) return;
  const bool isError = log.type == LogType::Error || log.type == LogType::Exception;
  // A warning may not repaint the lamp after an error: warning, error, warning gives yellow, red,
  // red.
  if (warningImage && (isError || (log.type == LogType::Warning && !has_errors))) {
    warningImage->object->setActive(true);
    warningImage->setColour(isError ? glm::vec4(1, 0, 0, 1) : glm::vec4(1, 0.92f, 0.016f, 1));
  }
  has_errors |= isError;
  if (content_logs) content_logs->AddLog(log);
}

void Console::ClearIndicator() {
  // Without this reset, later warnings could not light the lamp again.
  has_errors = false;
  if (warningImage) warningImage->object->setActive(false);
}

void Console::LogVersion(const std::string& text) {
  if (content_versions) content_versions->AddLog(text, 0);
}

}  // namespace nibbets
