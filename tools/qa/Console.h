/*
 * Declares the panel that holds the tabs, the lamp and references to the content pages. Pages
 * added at run time are kept beside their menu buttons, and has_errors remembers the worst log
 * entry until ClearIndicator() is called.
 */
#pragma once

#include "engine/ui/Image.h"
#include "tools/qa/ContentAds.h"
#include "tools/qa/ContentText.h"

namespace nibbets {

// The header only holds references to these classes, so it gets by without their headers; code
// that calls into them must include those itself.
class ContentAB;
class ContentGeneral;
class ContentIntegrationTest;
class ContentSavedData;
class ContentSDKDebugging;
class ContentStats;

// The console's panel: a menu of tabs, and a lamp that lights up after warnings and errors.
class Console : public Component {
 public:
  Ref<Image> warningImage;
  Ref<Transform> navigation_menu, tab_instantiate_gameobject;
  Ref<SceneObject> button_prefab;

  // describe() does not list the content references. Console.cpp checks the two it uses,
  // content_logs and content_versions, for null first.
  Ref<ContentAds> content_ads;
  Ref<ContentText> content_versions, content_logs, content_sdk_debugging_logs;
  Ref<ContentStats> content_stats;
  Ref<ContentSDKDebugging> content_sdk_debugging;
  Ref<ContentIntegrationTest> content_integration_tests;
  Ref<ContentSavedData> content_saved_data;
  Ref<ContentGeneral> content_general;
  Ref<ContentAB> content_ab;
  // While false, log entries are dropped before they reach the lamp or the log page.
  bool logsActive = true;

  Ref<SceneObject> AddTab(const std::string& name, Ref<SceneObject> tab);
  void RemoveTab(const std::string& name);
  void ShowCustomTab(Ref<SceneObject> tab);
  void HideAllTabs();
  void ShowHideButtons();
  void HandleLog(const DebugLog& log);
  void LogVersion(const std::string& text);
  void ClearIndicator();
  void UpdateSizes();

  void onCreated() override;
  static void describe(Type<Console>& type);

 private:
  // AddTab() appends to both lists together, so that a page and its button share a position.
  std::vector<Ref<SceneObject>> custom_tabs, custom_tabs_buttons;
  bool buttons_enabled = false;
  bool has_errors = false;
};

}  // namespace nibbets
