/*
 * Checks the ways a Java call can be answered without a device: by the plain bridge, which throws,
 * by RecordingJava, which replays scripted answers and writes calls down as text, and by
 * StandInJava, which runs functions given to it. Handles to classes and objects are used alike in
 * all of them.
 */
#include <gtest/gtest.h>

#include "engine/java/JavaStandIn.h"
#include "engine/java/RecordingJava.h"

using namespace engine;
using Texts = std::vector<std::string>;

TEST(Java, AbsentClassesThrow) {
  JavaBridge absent;
  EXPECT_THROW(absent.open("com.example.Bridge"), JavaError);
  EXPECT_THROW(JavaObject().call("anything"), JavaError);
}

TEST(Java, RecordsCallsExactly) {
  RecordingJava java;
  java.script("com.example.Player.currentActivity", java.object("com.example.Activity"));
  java.script("com.example.Bridge.getFilters", Texts{"a", "b"});
  java.fail("com.example.Bridge.init", "no context");
  const auto activity = java.open("com.example.Player").get<JavaObject>("currentActivity");
  const auto bridge = java.open("com.example.Bridge");
  const auto offset = java.open("com.example.Offset").create();
  offset.set("x", 10);
  bridge.call("showPanel", activity, true, offset, "3", 3);
  EXPECT_EQ(bridge.call<Texts>("getFilters"), (Texts{"a", "b"}));
  // A call without a scripted answer gives the empty value of the type asked for, whereas a
  // scripted answer of another type throws, as the list read as an int does.
  EXPECT_EQ(bridge.call<std::string>("getTarget"), "");
  EXPECT_FALSE(bridge.call<JavaObject>("getNothing"));
  EXPECT_THROW(bridge.call<int>("getFilters"), JavaError);
  EXPECT_THROW(bridge.call("init"), JavaError);
  // Keeps the first two records, which shows that opening, creating and setting fields are not
  // recorded as calls. Text is written in quotes, so "3" and 3 can be told apart.
  java.calls.resize(2);
  EXPECT_EQ(java.calls, (Texts{"com.example.Bridge.showPanel(<com.example.Activity>, true, <com.example.Offset x=10>, \"3\", 3)",
                               "com.example.Bridge.getFilters()"}));
}

TEST(Java, TellsListeners) {
  RecordingJava java;
  Texts heard;
  java.open("com.example.Bridge").call("setDelegate", java.listen("com.example.Listener", {{"onClosed", [&](auto& texts) { heard = texts; }}}));
  java.tell("com.example.Listener", "onClosed", {"page"});
  EXPECT_EQ(heard, Texts{"page"});
}

TEST(Java, StandInsKnowOnlyWhatTheyDeclare) {
  StandInJava java;
  auto& bridge = java.add("com.example.Bridge");
  bridge.methods["twice"] = [](const JavaArguments& arguments) { return JavaValue(arguments.at(0).as<int>("number") * 2); };
  bridge.fields["open"] = false;
  const auto handle = java.open("com.example.Bridge");
  EXPECT_EQ(handle.call<int>("twice", 4), 8);
  // A created object starts with the declared fields but has its own values: setting "open" here
  // leaves the class's "open" false.
  const auto object = handle.create();
  object.set("open", true);
  EXPECT_TRUE(object.get<bool>("open"));
  EXPECT_FALSE(handle.get<bool>("open"));
  // A field keeps the type it was declared with, so a number is refused for a bool.
  EXPECT_THROW(object.set("open", 1), JavaError);
  EXPECT_THROW(object.set("closed", true), JavaError);
  EXPECT_THROW(handle.call("thrice"), JavaError);
  EXPECT_THROW(handle.call("twice", "4"), JavaError);
  EXPECT_THROW(java.open("com.example.Other"), JavaError);
}
