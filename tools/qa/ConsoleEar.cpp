/*
 * Forwards what the game reports to DebugConsole and ContentSDKDebugging, so that callers need to
 * know only the listener interface. AddPage() is the one call with logic of its own: it looks up a
 * template and replaces the tab of that name.
 */
#include "tools/qa/ConsoleEar.h"

#include "engine/scene/Templates.h"
#include "tools/qa/ContentSDKDebugging.h"
#include "tools/qa/DebugConsole.h"

namespace nibbets {

// The instance is tested first, so the console's state is not asked for when there is no console.
bool ConsoleEar::IsOpen() { return DebugConsole::instance && DebugConsole::console_active(); }

bool ConsoleEar::AddPage(const std::string& name, const std::string& pageTemplate) {
  if (!DebugConsole::instance) return false;
  if (const auto page = Templates::get(pageTemplate)) {
    // Removing first makes a repeated name replace its tab instead of adding a second one. An
    // unknown template leaves the existing tab alone, and the result is still true: false means
    // only that no console exists.
    DebugConsole::RemoveTab(name);
    DebugConsole::AddTab(name, page);
  }
  return true;
}

void ConsoleEar::AddVersions(const std::vector<PackageVersion>& versions) { DebugConsole::AddSDKVersion(versions); }
void ConsoleEar::AddDebugService(SDKDebug::ServiceName service) { ContentSDKDebugging::InitDebugService(service); }
void ConsoleEar::AddLog(SDKLog log) { ContentSDKDebugging::AddLog(std::move(log)); }
void ConsoleEar::RefreshAds() { DebugConsole::RefreshAds(); }
void ConsoleEar::UpdateLastAdInfo(const std::string& network, const std::string& type, bool reward_given) {
  DebugConsole::UpdateLastAdInfo(network, type, reward_given);
}

}  // namespace nibbets
