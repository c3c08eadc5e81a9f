/*
 * Plays the game's side of a talk with the Java device libraries: it opens classes by name through
 * the bridge, calls their methods and checks what comes back. Answers arrive as text, in methods
 * of a component that is named to the library or in a listener given to the browser, and both end
 * up in the fixture's notes. The tests expect an answer in a later frame than the call, so they
 * advance time before they take the notes. The conversion of HTML to text is checked on its own at
 * the end.
 */
#include "engine/data/Content.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/java/Browser.h"
#include "engine/java/DeviceLibraries.h"
#include "engine/java/DeviceTools.h"
#include "engine/java/HtmlText.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/GameTest.h"

using namespace engine;
using Notes = std::vector<std::string>;

// Receives the messages of the libraries, as the game's own components do.
struct Ear : Component {
  Notes* notes = nullptr;
  void OnReceiveNativeEvent(std::string text) { notes->push_back(text); }
  void noFill(std::string) { notes->push_back("no fill"); }
  void noPanel(std::string) { notes->push_back("no panel"); }
  // The libraries are given the object and its methods as plain text, so these strings must match
  // the ones the tests pass, whatever the C++ methods are called.
  static void describe(Type<Ear>& type) {
    type.method("OnReceiveNativeEvent", &Ear::OnReceiveNativeEvent).method("noFill", &Ear::noFill).method("noPanel", &Ear::noPanel);
  }
};

struct DeviceLibrariesTest : GameTest {
  DeviceLibrariesTest() {
    settings().playerActivityClass = "com.example.Player";
    settings().toolsClass = "com.example.Tools";
    settings().houseAdsClass = "com.example.Ads";
    settings().browserClass = "com.example.Browser";
    device->bridge = makeDeviceLibraries();
    SceneObject::create("Ear")->add<Ear>()->notes = &notes;
  }
  JavaBridge& java() { return platform().java(); }
  JavaObject library(const std::string& name) {
    const auto activity = java().open("com.example.Player").get<JavaObject>("currentActivity");
    return java().open(name).call<JavaObject>("getInstance", activity);
  }
  // Fails if a note is there before the frame begins, which would mean that a library answered
  // inside the call. Earlier notes must therefore have been taken before this is used.
  Notes nextFrame() {
    EXPECT_TRUE(notes.empty()) << "answered inside the call";
    frame();
    return takeNotes();
  }
};

TEST_F(DeviceLibrariesTest, ToolsAnswerAsMessagesInALaterFrame) {
  const auto tools = library("com.example.Tools");
  tools.call("setEventObjectName", "Ear");
  tools.call("requestInstallReferer");
  EXPECT_EQ(nextFrame(), Notes{R"({"key":"receivedInstallReferer","value":"utm_source=google-play&utm_medium=organic"})"});
  tools.call("requestDeviceId");
  const auto id = nextFrame();
  tools.call("requestDeviceId");
  // A second request must give the same id, not a fresh one.
  EXPECT_EQ(nextFrame(), id);
  DeviceTools::reportUnresponsive("stuck");
  EXPECT_EQ(nextFrame(), Notes{R"({"key":"receivedANR","value":"stuck"})"});
}

TEST_F(DeviceLibrariesTest, ToolsKeepValues) {
  const auto tools = library("com.example.Tools");
  tools.call("setEventObjectName", "Ear");
  EXPECT_EQ(tools.call<std::string>("getValue", "a", "otherwise"), "otherwise");
  tools.call("setValueAsync", "a", "1");
  // The value is itself JSON written as a string, hence the escaped quotes: a receiver has to
  // parse twice.
  EXPECT_EQ(nextFrame(), Notes{R"({"key":"receivedAsyncValue","value":"{\"operation\":\"set\",\"key\":\"a\",\"value\":\"1\"}"})"});
  EXPECT_EQ(tools.call<std::string>("getValue", "a", "otherwise"), "1");
  tools.call("removeValue", "a");
  EXPECT_EQ(tools.call<std::string>("getValue", "a", ""), "");
  EXPECT_FALSE(tools.call<bool>("containsDataInPackage", DeviceTools::kAdvertisingPermission));
  // The setting changes after the library was fetched, so the answer must follow the setting at
  // the time of the call.
  settings().advertisingId = true;
  EXPECT_TRUE(tools.call<bool>("containsDataInPackage", DeviceTools::kAdvertisingPermission));
  EXPECT_EQ(tools.call<int>("getTotalAvailableMemory"), device->totalMegabytes);
}

TEST_F(DeviceLibrariesTest, HouseAdsNeverHaveAny) {
  const auto ads = library("com.example.Ads");
  // Ear has no method "x", so of all these callbacks only the one for an advertisement that is not
  // there can leave a note.
  ads.call("setVideoEvents", "Ear", "x", "x", "x", "x", "x", "noFill", "x", "x");
  ads.call("setPanelEvents", "Ear", "x", "x", "x", "noPanel", "x");
  ads.call("loadRewardedVideo", JavaObject());
  ads.call("loadPanel", JavaObject(), JavaObject());
  ads.call("loadPlayable", JavaObject());  // no callback was set for this kind of advertisement
  EXPECT_EQ(nextFrame(), (Notes{"no fill", "no panel"}));
  EXPECT_TRUE(ads.call<Notes>("getFilters").empty());
}

struct BrowserTest : DeviceLibrariesTest {
  BrowserTest() {
    JavaListener listener;
    // The event name is captured by copy because the listener outlives the loop. Cutting off the 9
    // letters of "onBrowser" turns "onBrowserClosed" into "Closed", and the last text of the
    // event, if there is one, follows after a space.
    for (const std::string event :
         {"onBrowserStartedLoading", "onBrowserFinishedLoading", "onBrowserFinishedLoadingWithError", "onBrowserHttpResponse", "onBrowserClosed"})
      listener[event] = [this, event](const Notes& texts) { note(event.substr(9) + (texts.empty() ? "" : " " + texts.back())); };
    browser = java().open("com.example.Browser");
    browser.call("setDelegate", java().listen("com.example.Listener", listener));
    options = java().open("com.zelkaro.inappbrowser.data.DisplayOptions").create();
  }
  JavaObject browser, options;
};

TEST_F(BrowserTest, ShowsWebPagesAsText) {
  web->answer("http://a.test/policy", "<title>Policy</title><p>We &amp; you</p>");
  browser.call("openURL", "http://a.test/policy", options);
  EXPECT_TRUE(browser.call<bool>("isInAppBrowserOpened"));
  EXPECT_TRUE(notes.empty());
  run(0.1);
  EXPECT_EQ(takeNotes(), (Notes{"StartedLoading http://a.test/policy", "FinishedLoading http://a.test/policy"}));
  EXPECT_EQ(Browser::text(), "Policy\nWe & you");
  // Closing twice, once from each side, must be told once.
  Browser::close();
  browser.call("closeBrowser");
  EXPECT_EQ(nextFrame(), Notes{"Closed"});
  EXPECT_FALSE(browser.call<bool>("isInAppBrowserOpened"));
}

TEST_F(BrowserTest, ShowsPackedPagesWithoutANetwork) {
  Content::setFolder(folder / "content");
  Files::createFolder(Folders::packed());
  Files::write(Folders::packed() + "/page.html", "<b>Offline</b>");
  Files::write(folder / "secret", "secret");
  device->network = Reachability::None;
  browser.call("openURL", "http://a.test/", options);
  run(0.1);
  EXPECT_EQ(takeNotes().back(), "FinishedLoadingWithError net::ERR_INTERNET_DISCONNECTED");
  browser.call("openURL", "file:///android_asset/page.html", options);
  EXPECT_EQ(Browser::text(), "Offline");
  expectError("no packed file");
  // The path climbs out of the folder with the packed pages. It must end in the same error as an
  // absent page, and the text of the page before must not stay.
  browser.call("openURL", "file:///android_asset/../../secret", options);
  EXPECT_EQ(Browser::text(), "");
}

// Notes the phase of each touch that the game sees.
struct FingerWatcher : Component {
  Notes* notes = nullptr;
  void onFrame() override {
    for (auto& touch : Input::touches()) notes->push_back("touch " + std::to_string(static_cast<int>(touch.phase)));
  }
};

TEST_F(BrowserTest, ItsPanelTakesTheInputUntilItIsClosed) {
  Screen::setSize(400, 200);
  SceneObject::create("Watcher")->add<FingerWatcher>()->notes = &notes;
  Input::fingerDown(1, {10, 10});
  frame();
  browser.call("loadHTML", "<p>text</p>", options);
  run(0.1);
  // The finger was down before the panel opened, so the game sees its touch go on and then end
  // with phase 4, and nothing after that although frames still pass. A page given as HTML has no
  // address, which leaves the space at the end of the loading notes.
  EXPECT_EQ(takeNotes(), (Notes{"touch 0", "StartedLoading ", "FinishedLoading ", "touch 2", "touch 4"}));
  Input::fingerDown(1, {10, 10});  // a resting thumb, while another finger closes the panel
  Input::fingerDown(2, {390, 190});
  run(0.05);
  Input::fingerUp(2, {390, 190});
  run(0.05);
  // Neither finger that came down on the panel is told to the game as a new touch, not even finger
  // 1, which still rests there after the closing.
  EXPECT_EQ(takeNotes(), (Notes{"Closed", "touch 4"}));
  Input::fingerDown(3, {10, 10});
  frame();
  EXPECT_EQ(takeNotes(), Notes{"touch 0"});
}

TEST_F(BrowserTest, AnAnswerForAPageThatWasLeftIsDropped) {
  web->answer("GET", "http://a.test/", {.body = "slow", .delay = 1});
  browser.call("openURL", "http://a.test/", options);
  browser.call("loadHTML", "here", options);
  // Runs past the delay of 1 second, so that the late answer has its chance to replace the newer
  // page.
  run(2);
  EXPECT_EQ(Browser::text(), "here");
}

TEST(HtmlText, LeavesWhatAReaderSees) {
  // Runs of white space shrink to one space, block tags break the line, and scripts, styles and
  // comments go with their contents, even when these hold a "<". Both 228 and hexadecimal E4 are
  // "ä". An entity that is unknown or has the number 0 stays as it was written.
  const std::pair<const char*, const char*> cases[] = {{"a  \n b", "a b"},
                                                       {"<h1>Title</h1>\n<p>One<br/>two</P><ul><li>x</ul>", "Title\nOne\ntwo\nx"},
                                                       {"<style>p { a > b }</style><SCRIPT>if (a<b) x();</script><!-- <p>no</p> -->seen", "seen"},
                                                       {"&lt;b&gt; &#228; &#xE4; &unknown; &#0; &", "<b> ä ä &unknown; &#0; &"},
                                                       {"open <", "open"},
                                                       {"<script>never closed", ""}};
  for (auto& [html, text] : cases) EXPECT_EQ(plainTextOf(html), text) << html;
}
