#pragma once

#include <deque>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "framework/SDKDebug.h"

namespace nibbets {

// The tab with one switch for each outside service that can be put into test mode.
class ContentSDKDebugging : public Component {
 public:
  static inline Single<ContentSDKDebugging> instance;
  static inline Static<std::deque<SDKLog>> logQueue;  // not yet shown, the newest first; the oldest are dropped when there are too many
  static inline Static<std::vector<SDKDebug::ServiceName>> activated_debug_services;
  static constexpr std::size_t MOST_WAITING_LOGS = 1000;

  Ref<SceneObject> prefabEntry;
  Ref<Transform> tList;
  Ref<ScrollView> scroll_rect;

  static void InitDebugService(SDKDebug::ServiceName service);
  static void AddLog(SDKLog log);
  void Init();

  void onEnabled() override;
  static void describe(Type<ContentSDKDebugging>& type);

 private:
  void AddRow(SDKDebug::ServiceName service);
};

// The switch of one service. It is saved, and the service reads it when it starts.
class SDKDebuggingEntry : public Component {
 public:
  static inline Static<std::vector<Ref<SDKDebuggingEntry>>> instances;
  Ref<Label> textTitle, textButton;
  Ref<Button> btn;
  Ref<Image> img;
  int filter = 0;
  bool isEnabled = false;

  void Init(int filter);
  static void describe(Type<SDKDebuggingEntry>& type);

 private:
  void Toggle();
  void Show();
};

// Marks a row of the services' log; the row is visible only while the switch of its service is on.
class SDKDebuggingLogEntry : public Component {
 public:
  static inline Static<std::vector<Ref<SDKDebuggingLogEntry>>> instances;
  int filter = 0;
  void Init(int filter);
  void onDestroyed() override;
};

}  // namespace nibbets
