/*
 * Checks where rectangles land on the screen and how layouts place their rows. The tests put boxes
 * on the overlay canvas of UiTest, change anchors, sizes, parents or layout settings, and compare
 * the places read back. At scale 1 the canvas has its middle at 500, 250 and y grows upwards, so
 * the expected numbers can be worked out by hand. LayoutTest adds a list whose rows are read back
 * as text; its list() has to run before rows are added or places() is called, because both use the
 * parent it sets.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/Layouts.h"
#include "tests/engine/ui/UiTest.h"

using namespace engine;

namespace {
// Allows a hundredth of a unit for rounding. The found point is printed before the expected one,
// so callers pass the found one first.
void expectNear(glm::vec2 a, glm::vec2 b) { EXPECT_LT(glm::distance(a, b), 0.01f) << a.x << " " << a.y << " for " << b.x << " " << b.y; }
}  // namespace

TEST_F(UiTest, AnOverlayPlaceIsAPixelWhateverTheScale) {
  const auto corner = box("corner", nullptr, {-10, -20}, {100, 40});
  corner->setAnchors({1, 1}, {1, 1});
  // The anchor is the upper right corner of the canvas, which gives 1000 - 10 and 500 - 20.
  expectNear(screenPlace(corner), {990, 480});
  canvas->setReference({500, 500});
  EXPECT_FLOAT_EQ(canvas->scaleFactor(), 1);  // the whole reference area fits into the view
  // Match 0 scales by width, 1000 / 500 = 2, and the offsets double: 1000 - 20 and 500 - 40. Match
  // 1 scales by height, 500 / 500 = 1.
  canvas->setMatch(0);
  expectNear(screenPlace(corner), {980, 460});
  EXPECT_FLOAT_EQ(canvas->scaleFactor(), 2);
  canvas->setMatch(1);
  expectNear(screenPlace(corner), {990, 480});
  // The height now gives the scale 1000 / 500 = 2, so the view of 500 by 1000 pixels is 250 by 500
  // canvas units.
  Screen::setSize(500, 1000);
  expectNear(screenPlace(corner), {480, 960});
  expectNear(canvas->size(), {250, 500});
  EXPECT_EQ(corner->transform->worldScale().x, 2);
}

TEST_F(UiTest, RectanglesHangOnTheirParents) {
  // The window covers x 300 to 700 and y 150 to 350; the expected places below are counted from
  // these edges.
  const auto window = box("window", nullptr, {0, 0}, {400, 200});
  const auto content = box("content", window, {0, 0}, {100, 100});
  struct Case {
    Anchors anchors;
    glm::vec2 pivot, position, sizeDelta, expectedPlace, expectedSize;
  };
  // The place is that of the pivot. In the last case the anchors at 0.25 and 0.75 of the width
  // give x = 300 + 100 and a width of 200.
  const Case cases[] = {
      {Anchors::at({0.5f, 0.5f}), {0.5f, 0.5f}, {0, 0}, {100, 50}, {500, 250}, {100, 50}},
      {Anchors::at({0, 0}), {0, 0}, {10, 10}, {100, 50}, {310, 160}, {100, 50}},
      {Anchors::stretch(), {0.5f, 0.5f}, {0, 0}, {-20, -40}, {500, 250}, {380, 160}},
      {{{0, 1}, {1, 1}}, {0.5f, 1}, {0, 0}, {0, 30}, {500, 350}, {400, 30}},
      {{{0.25f, 0}, {0.75f, 1}}, {0, 0}, {0, 0}, {0, 0}, {400, 150}, {200, 200}},
  };
  for (auto& c : cases) {
    content->setAnchors(c.anchors);
    content->setPivot(c.pivot);
    content->setAnchoredPosition(c.position);
    content->setSizeDelta(c.sizeDelta);
    expectNear(screenPlace(content), c.expectedPlace);
    expectNear(content->size(), c.expectedSize);
    // The size delta is what the rectangle has beyond the span of its anchors, so it equals the
    // difference of the offsets for stretched and unstretched anchors alike.
    expectNear(content->upperOffset() - content->lowerOffset(), c.sizeDelta);
  }
}

TEST_F(UiTest, AuthorsSayWhereARectangleHangs) {
  // Margins count from left, bottom, right and top: 10, 20, 30, 40 leave 1000 - 40 by 500 - 60.
  // They hold although the anchor is written after them.
  const struct {
    const char* json;
    glm::vec2 lowerLeft, size;
  } cases[] = {
      {R"("components": [{"type": "UiRect"}])", {450, 200}, {100, 100}},
      {R"("position": [100, 0], "components": [{"type": "Graphic"}])", {550, 200}, {100, 100}},
      {R"("components": [{"type": "UiRect", "anchor": "stretch"}])", {0, 0}, {1000, 500}},
      {R"("components": [{"type": "UiRect", "margins": [10, 20, 30, 40], "pivot": [0, 1], "anchor": "stretch"}])", {10, 20}, {960, 440}},
      {R"("components": [{"type": "UiRect", "anchor": "stretch top", "pivot": [0.5, 1], "size": [-20, 50]}])", {10, 450}, {980, 50}},
      {R"("components": [{"type": "UiRect", "anchor": "bottom right", "position": [-60, 60], "size": 100}])", {890, 10}, {100, 100}},
      {R"("components": [{"type": "UiRect", "anchor": [0.25, 0, 0.75, 1]}])", {250, 0}, {500, 500}},
  };
  for (auto& c : cases) {
    const std::string canvasWith = R"({"objects": [{"components": [{"type": "Canvas"}], "children": [{"name": "it", )";
    // The closing brackets end the child, the children, the canvas object, the object list and the
    // document that canvasWith opened.
    Scenes::open("test", Json::parse(canvasWith + c.json + "}]}]}"));
    const auto rect = findObject("it")->get<UiRect>();
    expectNear(glm::vec2(rect->worldCorners()[0]), c.lowerLeft);
    expectNear(rect->size(), c.size);
  }
  expectError("\"anchor\" of UiRect cannot be \"upper left\"");
  Scenes::open("test", Json::parse(R"({"objects": [{"components": [{"type": "UiRect", "anchor": "upper left"}]}]})"));
}

TEST_F(UiTest, MovingTheObjectMovesTheRectangle) {
  const auto window = box("window", nullptr, {0, 0}, {400, 200});
  const auto button = box("button", window, {0, 0}, {100, 100});
  button->setAnchors({0, 0}, {0, 0});
  // The window's lower left corner is at 300, 150, so this world position has to turn into an
  // anchored position of 20, 20.
  button->transform->setPosition({320, 170, 0});
  expectNear(button->anchoredPosition(), {20, 20});
  window->setSizeDelta({200, 200});  // the window's lower left corner moves towards the middle, and the button with it
  expectNear(screenPlace(button), {420, 170});
  // A new parent keeps the place on the screen, although the anchors now refer to the canvas.
  button->transform->setParent(canvas->transform);
  expectNear(screenPlace(button), {420, 170});
}

TEST_F(UiTest, OffsetsAndSizesCanBeSetWhateverTheAnchors) {
  const auto bar = box("bar", nullptr, {0, 0}, {0, 0});
  bar->setAnchors({0.5f, 0}, {0.5f, 1});
  bar->setLowerOffset({-5, 0});
  bar->setUpperOffset({5, 0});
  expectNear(bar->size(), {10, 500});
  bar->setWidth(40);
  // The anchors span the whole height of 500, so a height of 100 is stored as a size delta of 100
  // - 500 = -400.
  bar->setHeight(100);
  expectNear(bar->size(), {40, 100});
  expectNear(bar->sizeDelta(), {40, -400});
}

TEST_F(UiTest, ScreenPointsAreFoundInTurnedAndScaledRectangles) {
  const auto window = box("window", nullptr, {100, 0}, {200, 100});
  // The z scale of 0 makes the full matrix impossible to invert; points must be found all the
  // same.
  window->transform->setLocalScale({0.5f, 1, 0});
  window->transform->setLocalEuler({0, 0, 90});
  // After the turn the width runs upwards and covers 200 * 0.5 = 100 pixels, y 200 to 300, while x
  // reaches from 550 to 650. The point 40 pixels above the middle is 40 / 0.5 = 80 along the local
  // x axis.
  EXPECT_TRUE(window->contains({600, 290}));
  EXPECT_FALSE(window->contains({680, 250}));
  expectNear(window->localPoint({600, 290}), {80, 0});
  // A rectangle of negative width contains nothing, not even its middle.
  window->setSizeDelta({-200, 100});
  EXPECT_FALSE(window->contains({600, 250}));
  window->setSizeDelta({200, 100});
  window->transform->setLocalScale(0);
  EXPECT_FALSE(window->contains({600, 250}));
}

class LayoutTest : public UiTest {
 protected:
  template <class Rule>
  Ref<Rule> list(glm::vec2 size) {
    parent = box("list", nullptr, {0, 0}, size);
    return parent->object->add<Rule>();
  }
  std::string places() {  // the upper left corners of all rows, measured from that of the list
    std::string text;
    const auto origin = glm::vec2(parent->worldCorners()[1]);
    for (auto* child : parent->transform->children()) {
      if (!child->object->isActiveItself()) continue;
      const auto corner = glm::vec2(child->object->get<UiRect>()->worldCorners()[1]) - origin;
      // The sign of y is turned so that rows further down have larger numbers.
      text += (text.empty() ? "" : " ") + std::to_string(std::lround(corner.x)) + "," + std::to_string(std::lround(-corner.y));
    }
    return text;
  }
  Ref<UiRect> parent;
};

TEST_F(LayoutTest, RowsFollowWhoeverComesAndGoes) {
  const auto row = list<HorizontalLayout>({400, 100});
  row->spacing = 10;
  // The padding counts from left, bottom, right and top, so rows start at 5, 20. The second
  // follows at 5 + 50 + 10 = 65, the third at 65 + 60 + 10 = 135.
  row->padding = glm::vec4(5, 0, 5, 20);
  const auto a = box("a", parent, {0, 0}, {50, 30});
  const auto b = box("b", parent, {0, 0}, {60, 30});
  const auto c = box("c", parent, {0, 0}, {70, 30});
  EXPECT_EQ(places(), "5,20 65,20 135,20");
  b->object->setActive(false);
  EXPECT_EQ(places(), "5,20 65,20");
  b->object->setActive(true);
  c->transform->moveToFront();
  EXPECT_EQ(places(), "5,20 85,20 145,20");
  destroy(c->object);
  a->setWidth(100);
  EXPECT_EQ(places(), "5,20 115,20");
  row->setEnabled(false);
  a->setWidth(10);
  EXPECT_EQ(places(), "50,20 115,20");  // `a` shrinks about its middle, and its neighbour stays
}

TEST_F(LayoutTest, AReadPlaceIsUpToDateAfterAnyChange) {
  const auto column = list<VerticalLayout>({100, 400});
  const auto first = box("first", parent, {0, 0}, {100, 40});
  const auto last = box("last", parent, {0, 0}, {100, 40});
  // The column's upper edge is at 450. The last row lies between 410 and 370, which puts its
  // middle at 390.
  expectNear(screenPlace(last), {500, 390});
  first->setHeight(80);
  expectNear(screenPlace(last), {500, 350});
  parent->object->setActive(false);
  // Even in an inactive list the changed spacing has to show at the next read.
  column->spacing = 5;
  expectNear(screenPlace(last), {500, 345});
}

TEST_F(LayoutTest, GridsWrapAtTheirWidthOrCount) {
  const auto grid = list<GridLayout>({250, 300});
  grid->cell = glm::vec2(100, 50);
  grid->spacing = glm::vec2(10, 5);
  for (int i = 0; i < 5; ++i) box("tile", parent, {0, 0}, {1, 1});
  // Two cells need 100 + 10 + 100 = 210 of the 250 units and a third would need 320, so the grid
  // wraps after two.
  EXPECT_EQ(places(), "0,0 110,0 0,55 110,55 0,110");
  // A given count wins over the width: three cells stay in one row although they stick out.
  grid->columns = 3;
  EXPECT_EQ(places(), "0,0 110,0 220,0 0,55 110,55");
  grid->columns = 0;
  grid->rows = 1;
  parent->object->add<ContentFitter>();
  // Five cells and four gaps make 5 * 100 + 4 * 10 = 540.
  expectNear(parent->size(), {540, 50});
  EXPECT_EQ(places(), "0,0 110,0 220,0 330,0 440,0");
}

TEST_F(LayoutTest, ListsGrowAroundRowsThatGrowAroundTheirContent) {
  list<VerticalLayout>({100, 10});
  parent->object->get<VerticalLayout>()->stretch = true;
  // Only the height follows the content; the width of 100 stays and is handed to the row by
  // stretch.
  parent->object->add<ContentFitter>()->width = false;
  const auto row = box("row", parent, {0, 0}, {10, 10});
  row->object->add<VerticalLayout>();
  row->object->add<ContentFitter>()->width = false;
  for (int i = 0; i < 3; ++i) box("line", row, {0, 0}, {20, 20});
  expectNear(parent->size(), {100, 60});
  // The new line must pass through two levels: the row grows from 60 to 80, and the list grows
  // with it.
  box("line", row, {0, 0}, {20, 20});
  expectNear(row->size(), {100, 80});
  expectNear(parent->size(), {100, 80});
}
