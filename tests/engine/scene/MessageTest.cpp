/*
 * Checks that sendMessage queues a call by object and method name, delivers it to each matching
 * component at the next frame, and logs a warning when nobody hears it.
 */
#include "engine/scene/Messages.h"

#include <thread>

#include "engine/testkit/GameTest.h"

using namespace engine;

struct Hearer : Component {
  std::string heard;
  void onNews(std::string text) { heard += text; }
  static void describe(Type<Hearer>& type) { type.method("onNews", &Hearer::onNews); }
};

class MessageTest : public GameTest {};

TEST_F(MessageTest, ReachEveryComponentThatHasTheMethodInOrder) {
  auto object = SceneObject::create("Bridge");
  auto a = object->add<Hearer>(), b = object->add<Hearer>();
  // Joining the thread puts "1" ahead of "2", so each hearer collects "12".
  std::thread([] { sendMessage("Bridge", "onNews", "1"); }).join();
  sendMessage("Bridge", "onNews", "2");
  EXPECT_EQ(a->heard, "");
  frame();
  EXPECT_EQ(a->heard + b->heard, "1212");
}

TEST_F(MessageTest, ToNobodyLeavesALine) {
  sendMessage("Nobody", "onNews");
  frame();
  EXPECT_EQ(logged(LogType::Warning, "Nobody heard the message"), 1);
}
