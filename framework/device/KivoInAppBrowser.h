/*
 * Declares the in-app browser: a public class with events, and the interface it forwards to.
 * Callers get the one object from instance(), subscribe to its events and then open a page. Each
 * call goes straight to the implementation chosen at construction, so callers need not know
 * whether the device has the library.
 */
#pragma once

#include <memory>

#include "engine/java/Java.h"
#include "framework/Prelude.h"

namespace nibbets {

// What the player may do in a web page that is shown over the game.
struct DisplayOptions {
  bool navigation_enabled = false;
  bool input_html_tags_enabled = false;
  // Both switches are false here, the same as the {} that the opening calls use by default.
  static DisplayOptions GetDefaultOptions() { return {}; }
  JavaObject ToAndroidJavaObject() const;
};

// Separates the calls from the platform, so that an implementation that does nothing can stand in
// for the real one.
class IKivoInAppBrowser {
 public:
  virtual ~IKivoInAppBrowser() = default;
  virtual void OpenURL(const std::string& url, const DisplayOptions& options) = 0;
  virtual void OpenLocalFile(const std::string& file, const DisplayOptions& options) = 0;
  virtual void LoadHTML(const std::string& html, const DisplayOptions& options) = 0;
  virtual void CloseBrowser() = 0;
  virtual void ExecuteJS(const std::string& command) = 0;
  virtual void ClearCache() = 0;
  virtual void SetDisplayOptions(const DisplayOptions& options) = 0;
  virtual bool IsInAppBrowserOpened() = 0;
};

// Shows web pages, packed pages and texts over the game. Its events may be raised on another thread.
class KivoInAppBrowser {
 public:
  static KivoInAppBrowser& instance();

  void OpenURL(const std::string& url, const DisplayOptions& options = {}) { browser->OpenURL(url, options); }
  void OpenLocalFile(const std::string& file, const DisplayOptions& options = {}) { browser->OpenLocalFile(file, options); }
  void LoadHTML(const std::string& html, const DisplayOptions& options = {}) { browser->LoadHTML(html, options); }
  void CloseBrowser() { browser->CloseBrowser(); }
  void ExecuteJS(const std::string& command) { browser->ExecuteJS(command); }
  void ClearCache() { browser->ClearCache(); }
  void SetDisplayOptions(const DisplayOptions& options) { browser->SetDisplayOptions(options); }
  bool IsInAppBrowserOpened() { return browser->IsInAppBrowserOpened(); }

  ThreadSafeEvent<> BrowserClosedEvent;
  ThreadSafeEvent<std::string> BrowserFinishedLoadingEvent, BrowserStartedLoadingEvent, BrowserJSCallbackEvent;
  // Both events carry two texts, passed on in the order in which the library gives them.
  ThreadSafeEvent<std::string, std::string> BrowserFinishedLoadingWithErrorEvent, BrowserHttpResponseEvent;

 private:
  KivoInAppBrowser();
  // Set by the constructor and not replaced afterwards, so the calls above use it unchecked. Being
  // declared after the events, it is destroyed before them.
  std::unique_ptr<IKivoInAppBrowser> browser;
};

}  // namespace nibbets
