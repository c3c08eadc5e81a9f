/*
 * Claims the single instance, outlives scene changes and initialises the tab that the console
 * makes from the template.
 */
#include "tools/qa/cheats/DebugTab.h"

#include "tools/qa/DebugConsole.h"
#include "tools/qa/cheats/NibbetsDebugTab.h"

namespace nibbets {

void DebugTab::onStarted() {
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  if (const auto tab = DebugConsole::AddTab("Nibbets", tabTemplate)) tab->get<NibbetsDebugTab>()->Init();
}

}  // namespace nibbets
