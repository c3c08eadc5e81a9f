/*
 * Shows web content over the game through a Java library, or does nothing where that library
 * cannot be opened. The first call of instance() builds the single KivoInAppBrowser, whose
 * constructor prepares the listener and picks one of two implementations. Calls then go from the
 * public class to the chosen implementation, and the library's callbacks return through the
 * listener as events.
 */
#include "framework/device/KivoInAppBrowser.h"

#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"

namespace nibbets {
namespace {

// Calls the Java class of the browser library.
class KivoInAppBrowserAndroid : public IKivoInAppBrowser {
 public:
  explicit KivoInAppBrowserAndroid(JavaListener listener) {
    auto& java = platform().java();
    // A JavaError from this constructor leaves it unfinished; KivoInAppBrowser catches it and uses
    // the dummy instead.
    bridge_class = java.open(settings().browserClass);
    bridge_class.call("setDelegate", java.listen(settings().browserListener, std::move(listener)));
  }
  void OpenURL(const std::string& url, const DisplayOptions& options) override { bridge_class.call("openURL", url, options.ToAndroidJavaObject()); }
  void OpenLocalFile(const std::string& file, const DisplayOptions& options) override { OpenURL("file:///android_asset/" + file, options); }
  void LoadHTML(const std::string& html, const DisplayOptions& options) override {
    bridge_class.call("loadHTML", html, options.ToAndroidJavaObject());
  }
  void CloseBrowser() override { bridge_class.call("closeBrowser"); }
  void ExecuteJS(const std::string& command) override { bridge_class.call("executeJS", command); }
  void ClearCache() override { bridge_class.call("clearCache"); }
  void SetDisplayOptions(const DisplayOptions& options) override { bridge_class.call("setDisplayOptions", options.ToAndroidJavaObject()); }
  bool IsInAppBrowserOpened() override { return bridge_class.call<bool>("isInAppBrowserOpened"); }

 private:
  JavaObject bridge_class;
};

// Used on devices without the browser library: shows nothing.
class KivoInAppBrowserDummy : public IKivoInAppBrowser {
 public:
  void OpenURL(const std::string&, const DisplayOptions&) override {}
  void OpenLocalFile(const std::string&, const DisplayOptions&) override {}
  void LoadHTML(const std::string&, const DisplayOptions&) override {}
  void CloseBrowser() override {}
  void ExecuteJS(const std::string&) override {}
  void ClearCache() override {}
  void SetDisplayOptions(const DisplayOptions&) override {}
  // Matches the empty calls above: nothing is ever opened, so code that waits for a closed browser
  // does not hang.
  bool IsInAppBrowserOpened() override { return false; }
};

Static<std::unique_ptr<KivoInAppBrowser>> the_instance;

}  // namespace

JavaObject DisplayOptions::ToAndroidJavaObject() const {
  // Builds a new Java object on each call, so later changes to this record do not reach one
  // already handed over.
  auto options = platform().java().open("com.zelkaro.inappbrowser.data.DisplayOptions").create();
  options.set("navigation_enabled", navigation_enabled);
  options.set("input_html_tags_enabled", input_html_tags_enabled);
  return options;
}

KivoInAppBrowser& KivoInAppBrowser::instance() {
  // Uses new because the constructor is private, which std::make_unique could not call.
  if (!*the_instance) *the_instance = std::unique_ptr<KivoInAppBrowser>(new KivoInAppBrowser);
  return **the_instance;
}

KivoInAppBrowser::KivoInAppBrowser() {
  using Texts = std::vector<std::string>;
  // The lambdas keep this, so the object must outlive the listener. The keys must equal the
  // library's callback names. at() throws std::out_of_range if a callback brings fewer texts than
  // its event needs.
  const JavaListener listener{
      {"onBrowserJSCallback", [this](const Texts& texts) { BrowserJSCallbackEvent(texts.at(0)); }},
      {"onBrowserFinishedLoading", [this](const Texts& texts) { BrowserFinishedLoadingEvent(texts.at(0)); }},
      {"onBrowserStartedLoading", [this](const Texts& texts) { BrowserStartedLoadingEvent(texts.at(0)); }},
      {"onBrowserHttpResponse", [this](const Texts& texts) { BrowserHttpResponseEvent(texts.at(0), texts.at(1)); }},
      {"onBrowserFinishedLoadingWithError", [this](const Texts& texts) { BrowserFinishedLoadingWithErrorEvent(texts.at(0), texts.at(1)); }},
      {"onBrowserClosed", [this](const Texts&) { BrowserClosedEvent(); }}};
  try {
    browser = std::make_unique<KivoInAppBrowserAndroid>(listener);
  } catch (const JavaError& error) {
    Log::warning(std::string("KivoInAppBrowser: this device has no browser library: ") + error.what());
    // Ensures that browser is set on this path as well, since the forwarding calls do not test it.
    browser = std::make_unique<KivoInAppBrowserDummy>();
  }
}

}  // namespace nibbets
