#include "tools/qa/ConsoleTypes.h"

#include "engine/core/Engine.h"
#include "tools/qa/ActionButton.h"
#include "tools/qa/ContentAB.h"
#include "tools/qa/ContentGeneral.h"
#include "tools/qa/ContentIntegrationTest.h"
#include "tools/qa/ContentSDKDebugging.h"
#include "tools/qa/ContentSavedData.h"
#include "tools/qa/ContentStats.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/EventTrigger.h"

namespace nibbets {

void registerConsole() {
  Types::add<DebugConsole>("DebugConsole");
  Types::add<Console>("Console");
  Types::add<ConsoleInput>("ConsoleInput");
  Types::add<ActionButton>("ActionButton");
  Types::add<ButtonResize>("ButtonResize");
  Types::add<EventTrigger>("EventTrigger");
  Types::add<LogEntry>("LogEntry");
  Types::add<ContentText>("ContentText");
  Types::add<ContentAds>("ContentAds");
  Types::add<ContentSDKDebugging>("ContentSDKDebugging");
  Types::add<SDKDebuggingEntry>("SDKDebuggingEntry");
  Types::add<SDKDebuggingLogEntry>("SDKDebuggingLogEntry");
  Types::add<ContentStats>("ContentStats");
  Types::add<ContentIntegrationTest>("ContentIntegrationTest");
  Types::add<ContentSavedData>("ContentSavedData");
  Types::add<ContentGeneral>("ContentGeneral");
  Types::add<ContentAB>("ContentAB");
  Engine::onLoad(-100, "log capture", DebugConsole::RegisterLogs);
}

}  // namespace nibbets
