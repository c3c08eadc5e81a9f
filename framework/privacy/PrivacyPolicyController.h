#pragma once

#include <string>

#include "framework/device/KivoInAppBrowser.h"

namespace nibbets {

// Shows the privacy policy: the page on the web, or without a network the copy that comes with the game.
class PrivacyPolicyController {
 public:
  static void Show();
  static std::string GetPrivacyPolicyURL();

 private:
  static void OnBrowserFinishedLoadingWithError(const std::string& url, const std::string& error);
  static void OnBrowserFinishedLoading(const std::string& url);
  static void OnBrowserClosed();
  static void OpenOfflinePage();
  static void RemoveLoadingHandlers();

  static inline Static<bool> state;
  static inline Static<HandlerToken> failed, finished, closed;
};

}  // namespace nibbets
