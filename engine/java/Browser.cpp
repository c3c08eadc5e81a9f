/*
 * Plays the in-app browser for Java code and keeps the one page that is open. `addTo` registers
 * the Java methods; those that open a page go through `openPage`, which gives it a number, and end
 * in `show` or `fail`, which drop the result if that number is out of date. Java hears of each
 * step through `tell`, while `Browser::changed` is raised at once.
 */
#include "engine/java/Browser.h"

#include "engine/core/Post.h"
#include "engine/files/Files.h"
#include "engine/java/HtmlText.h"
#include "engine/net/Http.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Platform.h"

namespace engine {
namespace {

struct State {
  bool isOpen = false;
  std::string address;
  std::string text;
  int page = 0;  // counts the opened pages, to notice answers for a page that was left
  JavaObject listener;
  std::vector<std::string> recorded;
};
Static<State> state;

// Tells the listener in a later frame, never inside the call that causes the event.
void tell(const std::string& event, const std::vector<std::string>& texts = {}) {
  // The event and its texts are copied, but the listener is looked up only when the posted call
  // runs.
  post([event, texts] { JavaListenerObject::tell(state->listener, event, texts); });
}

void show(int page, const std::string& html) {
  // Both checks are needed. Closing a page does not change the number, and opening another one
  // sets `isOpen` again: if page 1 is closed while it loads and page 2 opens, the late answer for
  // 1 is stopped by its number.
  if (!state->isOpen || page != state->page) return;
  state->text = plainTextOf(html);
  tell("onBrowserFinishedLoading", {state->address});
  Browser::changed();
}

void fail(int page, const std::string& error) {
  if (state->isOpen && page == state->page) tell("onBrowserFinishedLoadingWithError", {state->address, error});
}

int openPage(const std::string& address) {
  state->isOpen = true;
  state->address = address;
  state->text.clear();
  tell("onBrowserStartedLoading", {address});
  Browser::changed();
  return ++state->page;
}

void loadPacked(int page, const std::string& name) {
  const auto folder = Folders::packed() + "/";
  const auto path = Files::absolute(folder + name);
  try {
    // Compared after the path was made absolute. A path outside the folder ends like a file that
    // cannot be read: logged, and told to Java as not found.
    if (!path.starts_with(folder)) throw FileError(path + " is no packed file");
    show(page, Files::readText(path));
  } catch (const FileError& error) {
    Log::error(error.what());
    fail(page, "net::ERR_FILE_NOT_FOUND");
  }
}

void loadFromWeb(int page, const std::string& address) {
  // Number and address are copied, since `state` may belong to another page by the time the answer
  // comes.
  Http::send(HttpRequest::get(address), [page, address](const HttpAnswer& answer) {
    if (answer.result == HttpResult::Success) return show(page, answer.text());
    if (answer.result == HttpResult::ProtocolError) {
      tell("onBrowserHttpResponse", {address, std::to_string(answer.status)});
      return show(page, answer.text());  // for an error status such as 404, the server sends a page of its own
    }
    // Asked when the request has failed, not when it was sent.
    const bool offline = platform().reachability() == Reachability::None;
    fail(page, offline ? "net::ERR_INTERNET_DISCONNECTED" : "net::ERR_CONNECTION_ABORTED");
  });
}

void open(const std::string& address) {
  const std::string packed = Browser::kPackedFiles;
  const int page = openPage(address);
  if (address.starts_with(packed))
    loadPacked(page, address.substr(packed.size()));
  else
    loadFromWeb(page, address);
}

void record(const std::string& method, const JavaArguments& arguments) {
  // Keeps the first argument only; a call without arguments is recorded as "clearCache()", for
  // example.
  state->recorded.push_back(method + "(" + (arguments.empty() ? "" : arguments[0].describe()) + ")");
}

}  // namespace

bool Browser::isOpen() { return state->isOpen; }
const std::string& Browser::address() { return state->address; }
const std::string& Browser::text() { return state->text; }
const std::vector<std::string>& Browser::recorded() { return state->recorded; }

void Browser::close() {
  // A second call does nothing, so Java hears of each closing once. Address and text stay until
  // the next page is opened.
  if (!std::exchange(state->isOpen, false)) return;
  tell("onBrowserClosed");
  changed();
}

void Browser::addTo(StandInJava& java, const std::string& className) {
  auto& browser = java.add(className);
  const auto text = [](const JavaArguments& a) { return a.at(0).as<std::string>("the page"); };
  browser.methods["setDelegate"] = [](const JavaArguments& a) {
    state->listener = a.at(0).as<JavaObject>("the listener");
    return JavaValue();
  };
  browser.methods["openURL"] = [text](const JavaArguments& a) { return open(text(a)), JavaValue(); };
  // `openPage` runs first and its number is still current, so `show` accepts it; Java hears of the
  // start and then of the end, both with an empty address.
  browser.methods["loadHTML"] = [text](const JavaArguments& a) { return show(openPage(""), text(a)), JavaValue(); };
  browser.methods["closeBrowser"] = [](const JavaArguments&) { return close(), JavaValue(); };
  browser.methods["isInAppBrowserOpened"] = [](const JavaArguments&) { return JavaValue(isOpen()); };
  for (const std::string method : {"executeJS", "clearCache", "setDisplayOptions"})
    browser.methods[method] = [method](const JavaArguments& a) { return record(method, a), JavaValue(); };
  java.add("com.zelkaro.inappbrowser.data.DisplayOptions").fields = {{"navigation_enabled", false}, {"input_html_tags_enabled", false}};
}

}  // namespace engine
