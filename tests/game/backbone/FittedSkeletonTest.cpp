/*
 * Resizes the rectangle around a loaded skeleton and checks the scale that the fitting component
 * gives it. The reference size and scale are set by hand first and later taken from the mesh's
 * bounds.
 */
#include "engine/data/Content.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/testkit/GameTest.h"
#include "engine/ui/Canvas.h"
#include "game/Game.h"
#include "game/backbone/windows/SkeletonGraphicRespectRectTransform.h"

using namespace nibbets;

class FittedSkeletonTest : public GameTest {};

// A skeleton in a window grows and shrinks with its rectangle.
TEST_F(FittedSkeletonTest, ASkeletonFitsItsRectangle) {
  registerGame();
  Content::setFolder(projectFolder() + "/content");
  const auto canvas = SceneObject::create("canvas")->add<Canvas>();
  const auto graphic = SceneObject::create("present", canvas->transform)->add<SkeletonGraphic>();
  graphic->data = Resources::load<SkeletonData>("skeletons/egg");
  graphic->initialSkin = "eggs/cat egg";
  const auto fitted = graphic->object->add<SkeletonGraphicRespectRectTransform>();
  EXPECT_FALSE(fitted->RespectRectTranform());  // without a reference size the skeleton keeps its scale

  const auto scale = [&](glm::vec2 size) {
    graphic->rect().setSize(size);
    fitted->RespectRectTranform();
    return graphic->skeleton()->scale;
  };
  graphic->initialise();
  // With this reference the scale is the size divided by 100. While the aspect ratio is kept the
  // smaller quotient counts: 300 by 400 gives 3 both ways.
  fitted->m_initialRectWithBounds = {0, 0, 100, 100};
  fitted->m_initialSkeletonScale = {1, 1};
  EXPECT_EQ(scale({200, 100}), glm::vec2(1, 1));
  EXPECT_EQ(scale({300, 400}), glm::vec2(3, 3));
  // An empty rectangle leaves the last scale in place, so the skeleton doesn't collapse to
  // nothing.
  EXPECT_EQ(scale({0, 0}), glm::vec2(3, 3));
  fitted->m_preserveAspectRatio = false;
  EXPECT_EQ(scale({200, 100}), glm::vec2(2, 1));

  EXPECT_TRUE(fitted->CacheRectTransformWithBounds());
  // The rectangle has taken the mesh's height, and twice that size must give a scale of 2.
  EXPECT_NEAR(graphic->rect().height(), graphic->meshBounds().height, 1);
  EXPECT_EQ(scale(graphic->rect().size() * 2.0f).x, 2);
}
