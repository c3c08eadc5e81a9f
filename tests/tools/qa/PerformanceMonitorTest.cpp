/*
 * Checks that the performance monitor draws frame times to scale and exists once.
 */
#include "tools/qa/performance/PerformanceMonitor.h"

#include "engine/testkit/GameTest.h"

using namespace nibbets;

class PerformanceMonitorTest : public GameTest {
 protected:
  static void place() { SceneObject::create("Monitor")->add<PerformanceMonitor>(); }
};

TEST_F(PerformanceMonitorTest, FramesAreAsHighAsTheyTookTime) {
  place();
  frame();
  place();  // a later scene has a monitor of its own, which must remove itself
  run(0.1);
  ASSERT_EQ(findAll<PerformanceMonitor>().size(), 1u);
  // Compares the picture before and after one frame and counts the changed pixels, which gives the
  // height of the bar just drawn.
  const auto heightOf = [&](double seconds) {
    const auto before = findAll<RawImage>().at(1)->picture()->pixels(0, 0, 300, 600);
    frame(seconds);
    const auto after = findAll<RawImage>().at(1)->picture()->pixels(0, 0, 300, 600);
    std::ptrdiff_t painted = 0;
    for (std::size_t i = 0; i < after.size(); ++i) painted += !(after[i] == before[i]);
    return painted;
  };
  EXPECT_EQ(heightOf(0.05), 301);
  // A frame ten times as long would overshoot the picture, so its bar ends at the full height of
  // 600.
  EXPECT_EQ(heightOf(0.5), 600);
}

TEST_F(PerformanceMonitorTest, TwoInOneSceneRemoveEachOther) {
  place();
  // No frame passes between the two, so each finds the other and both go, together with their
  // canvas.
  place();
  run(0.1);
  EXPECT_TRUE(findAll<PerformanceMonitor>().empty());
  EXPECT_FALSE(findObject("PerformanceMonitorCanvas"));
}
