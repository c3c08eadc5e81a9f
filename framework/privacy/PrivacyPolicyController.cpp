/*
 * Opens the privacy policy in the in-app browser and falls back to a local page when the network
 * fails. Show registers three handlers, whose tokens are kept so that they can be removed later.
 * The loading handlers go once a web page has loaded, and the closing handler goes when the
 * browser closes. The shared state flag marks the policy as open in between.
 */
#include "framework/privacy/PrivacyPolicyController.h"

#include <algorithm>

#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"
#include "framework/configuration/AppConfig.h"

namespace nibbets {
namespace {

constexpr const char* kOfflinePage = "PrivacyPolicy/PrivacyPolicyNoWifi.html";
constexpr DisplayOptions options_navigation_enabled{true, false};
constexpr DisplayOptions options_navigation_disabled{false, false};

// The text must equal one of these names exactly; an error with other words around the name is not
// recognised.
bool IsNetworkError(const std::string& error) {
  static const char* const errors[] = {"net::ERR_INTERNET_DISCONNECTED", "net::ERR_NAME_NOT_RESOLVED", "net::ERR_CONNECTION_TIMED_OUT",
                                       "net::ERR_CONNECTION_ABORTED"};
  return std::find(std::begin(errors), std::end(errors), error) != std::end(errors);
}

}  // namespace

void PrivacyPolicyController::Show() {
  // Ignores a second call while the policy is open, which would otherwise register the handlers
  // twice.
  if (*state) return;
  state = true;
  auto& browser = KivoInAppBrowser::instance();
  // Loading handlers from an earlier Show can still be registered, because the local page finishes
  // without removing them.
  RemoveLoadingHandlers();
  browser.BrowserClosedEvent.remove(*closed);
  failed = browser.BrowserFinishedLoadingWithErrorEvent.add(OnBrowserFinishedLoadingWithError);
  finished = browser.BrowserFinishedLoadingEvent.add(OnBrowserFinishedLoading);
  closed = browser.BrowserClosedEvent.add(OnBrowserClosed);
  if (platform().reachability() != Reachability::None)
    browser.OpenURL(GetPrivacyPolicyURL());
  else
    OpenOfflinePage();
}

void PrivacyPolicyController::RemoveLoadingHandlers() {
  auto& browser = KivoInAppBrowser::instance();
  browser.BrowserFinishedLoadingWithErrorEvent.remove(*failed);
  browser.BrowserFinishedLoadingEvent.remove(*finished);
}

// The configured link comes first, then the page for the current account. An account number beyond
// the list gives an empty address.
std::string PrivacyPolicyController::GetPrivacyPolicyURL() {
  const auto& configured = AppConfig::settings();
  if (configured && !configured->privacy_policy_link.empty()) return configured->privacy_policy_link;
  const auto& pages = settings().privacyPages;
  const auto account = static_cast<std::size_t>(*AppConfig::account);
  return account < pages.size() ? pages[account] : "";
}

void PrivacyPolicyController::OpenOfflinePage() { KivoInAppBrowser::instance().OpenLocalFile(kOfflinePage, options_navigation_enabled); }

void PrivacyPolicyController::OnBrowserFinishedLoadingWithError(const std::string&, const std::string& error) {
  // Other errors leave the browser as it is, since the local page only stands in for a missing
  // connection.
  if (!IsNetworkError(error)) return;
  KivoInAppBrowser::instance().CloseBrowser();
  OpenOfflinePage();
}

void PrivacyPolicyController::OnBrowserFinishedLoading(const std::string& url) {
  // The local page is not a loaded web page, so it keeps the display options it was opened with.
  if (url.find("file:///") != std::string::npos) return;
  // From here on a failed load, such as that of a link followed later, no longer brings up the
  // local page.
  RemoveLoadingHandlers();
  // Without settings navigation stays disabled.
  const bool mayNavigate = AppConfig::settings() && AppConfig::settings()->allow_webview_navigation;
  KivoInAppBrowser::instance().SetDisplayOptions(mayNavigate ? options_navigation_enabled : options_navigation_disabled);
}

void PrivacyPolicyController::OnBrowserClosed() {
  KivoInAppBrowser::instance().BrowserClosedEvent.remove(*closed);
  // Lets the next Show open the policy again.
  state = false;
}

}  // namespace nibbets
