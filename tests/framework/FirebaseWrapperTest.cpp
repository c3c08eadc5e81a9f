/*
 * Checks that an event logged once survives damaged saved events and is sent after the next start.
 */
#include "framework/analytics/FirebaseWrapper.h"

#include "engine/sdk/firebase/SimulatedFirebase.h"
#include "engine/testkit/GameTest.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

using FirebaseWrapperTest = GameTest;

TEST_F(FirebaseWrapperTest, DamagedSavedEventsCostOnlyThemselves) {
  auto& service = Firebase::use<SimulatedFirebase>();
  SavedData::Init();
  // Each round overwrites the stored list with another kind of damage before logging the event
  // again.
  for (auto* damaged : {"noise", "{\"name\":\"x\"}", "[{\"name\":\"x\",", "[7]"}) {
    SavedData::SetString("firebase_once_events", damaged);
    FirebaseWrapper::LogEventOnce("first \"time\"\n", Json::object().set("time", 3.0));
  }
  SavedData::Save();
  SavedData::Init();
  // The event is sent only after the configuration is there and acknowledged, so both are supplied
  // by hand.
  AppConfig::Data().info.emplace();
  AppConfig::Data().settings.emplace().ga_disabled_countries = "none";
  AppConfig::Acknowledge();
  SceneObject::create("analytics")->add<FirebaseWrapper>();
  run(2);
  EXPECT_EQ(service.takeCalls().back(), "logEvent(\"first \\\"time\\\"\\n\", {\"time\":3.0})");
}

}  // namespace nibbets
