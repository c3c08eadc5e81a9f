/*
 * Checks that KivoTools stores values only when they can be enciphered, both at once and through
 * callbacks.
 */
#include "framework/device/KivoTools.h"

#include "engine/java/DeviceLibraries.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/GameTest.h"

using namespace nibbets;

class KivoToolsTest : public GameTest {
 protected:
  // The classes and the bridge are set before the component is added, so it finds them when it
  // starts.
  KivoToolsTest() {
    settings().playerActivityClass = "com.example.Player";
    settings().toolsClass = "com.example.Tools";
    device->bridge = makeDeviceLibraries();
    tools = SceneObject::create("tools")->add<KivoTools>();
    frame();
  }
  // Sets and reads one value at once and another one with callbacks, and returns all answers.
  std::string keepAndAsk() {
    std::string answers = tools->SetValue("name", "Mia") ? "kept " : "refused ";
    answers += tools->GetValue("name", "nobody");
    tools->SetValueAsync("age", "4", [&](bool isKept) { answers += isKept ? ", kept " : ", refused "; });
    tools->GetValueAsync(
        "age", [&](const std::string& value) { answers += value; }, "none");
    // The callbacks write into a local string, so they have to run before the function returns.
    run(1);
    return answers;
  }
  Ref<KivoTools> tools;
};

TEST_F(KivoToolsTest, ValuesAreKeptEncipheredOrNotAtAll) {
  expectError("a value cannot be enciphered: the setting aesPassword is empty");
  // Without a password nothing is stored, and each read gives its default.
  EXPECT_EQ(keepAndAsk(), "refused nobody, refused none");
  settings().aesPassword = "a password that only this test has";
  settings().aesSalt = "some salt";
  settings().aesVector = "sixteen letters!";
  EXPECT_EQ(keepAndAsk(), "kept Mia, kept 4");
  tools->RemoveValue("name");
  EXPECT_EQ(tools->GetValue("name", "nobody"), "nobody");
}
