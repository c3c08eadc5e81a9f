/*
 * Tests drawing by painting small scenes offscreen and reading single pixels back. A test puts
 * coloured squares before the fixture's camera, calls frame() to paint, and compares pixels
 * through seen() or a screenshot. Changes to objects, materials or cameras show only after another
 * frame(), so each change is followed by one before the next look. Other tests cover what drawing
 * rests on: textures, SVG pictures, material files, text layout and sprite outlines.
 */
#include <array>

#include "engine/data/Content.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Immediate.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/SortingGroup.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/Window.h"
#include "engine/input/Screen.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

// Blending and rounding may shift a colour part slightly, so a difference of up to 3 of 255
// passes.
static void expectPixel(Pixel seen, Pixel wanted, const char* what = "") {
  for (int i = 0; i < 4; ++i) EXPECT_NEAR(seen[i], wanted[i], 3) << what << " part " << i;
}

// 100 pixels of a sprite make one unit, so the usual square is one unit wide and reaches half a
// unit to each side of its position.
static std::shared_ptr<Sprite> square(Pixel colour, int side = 100) {
  auto texture = std::make_shared<Texture>(side, side);
  texture->fill(std::vector<Pixel>(static_cast<std::size_t>(side) * side, colour));
  return Sprite::make(texture);
}

// A screen of 200 by 100 pixels that shows 4 by 2 units.
class DrawTest : public GameTest {
 protected:
  // The camera's size is half the height it shows, so 1 gives 2 units on 100 pixels, or 50 pixels
  // for a unit. It stands at -10 and looks towards greater z, so a greater z is farther away.
  DrawTest() {
    Window::open(Window::Kind::Offscreen);
    Screen::setSize(200, 100);
    camera = SceneObject::create("camera")->add<Camera>();
    camera->size = 1;
    camera->transform->setPosition({0, 0, -10});
  }
  Ref<SpriteRenderer> sprite(Pixel colour, glm::vec3 at, int order = 0) {
    auto renderer = SceneObject::create("sprite")->add<SpriteRenderer>();
    renderer->sprite = square(colour);
    renderer->sortingOrder = order;
    renderer->transform->setPosition(at);
    return renderer;
  }
  // Takes a new screenshot of the last painted frame and reads the pixel at a place in the world.
  // The middle {0, 0} is pixel 100, 50, and rows count from below.
  Pixel seen(glm::vec2 world) {
    const auto at = camera->worldToScreen({world, 0});
    return Window::screenshot()->pixel(static_cast<int>(at.x), static_cast<int>(at.y));
  }
  Ref<Camera> camera;
};

constexpr Pixel kRed(255, 0, 0, 255), kGreen(0, 255, 0, 255), kBlue(0, 0, 255, 255), kBlack(0, 0, 0, 255);

TEST_F(DrawTest, PaintsByLayerThenOrderThenDepthThenTree) {
  auto red = sprite(kRed, {0, 0, 0});
  // Red reaches from -0.5 to 0.5 and green from -0.3 to 0.7, so the two compete for the pixel in
  // the middle. Each step below lets a stronger rule overturn the result of the one before.
  auto green = sprite(kGreen, {0.2f, 0, 0});
  frame();
  expectPixel(seen({0, 0}), kGreen, "later in the tree");
  green->transform->setPosition({0.2f, 0, 5});
  frame();
  expectPixel(seen({0, 0}), kRed, "nearer");
  green->sortingOrder = 1;
  frame();
  expectPixel(seen({0, 0}), kGreen, "greater order");
  red->setSortingLayer("ForeGround");
  frame();
  expectPixel(seen({0, 0}), kRed, "higher layer");
  expectPixel(seen({1.5f, 0}), kBlack);
}

TEST_F(DrawTest, GroupsStandTogetherAtTheirOwnPlace) {
  auto group = SceneObject::create("group");
  auto inside = sprite(kRed, {0, 0, 0}, 50);
  inside->transform->setParent(group->transform);
  group->add<SortingGroup>()->sortingOrder = 1;
  // The 50 of the red square counts only inside its group. Against green's 2 the group's own 1 is
  // compared, so green wins.
  sprite(kGreen, {0, 0, 0}, 2);
  frame();
  expectPixel(seen({0, 0}), kGreen);

  // Among groups within a group, the order of the inner groups counts.
  const auto inner = SceneObject::create("inner", group->transform);
  inner->add<SortingGroup>()->sortingOrder = 60;
  // Blue has the lowest order of all, but its inner group stands at 60 against red's 50, and the
  // outer group at 3 against green's 2.
  auto innermost = sprite(kBlue, {0, 0, 0}, -5);
  innermost->transform->setParent(inner->transform);
  group->get<SortingGroup>()->sortingOrder = 3;
  frame();
  expectPixel(seen({0, 0}), kBlue);
  // Now 40 stands against red's 50, so red covers the whole inner group.
  inner->get<SortingGroup>()->sortingOrder = 40;
  frame();
  expectPixel(seen({0, 0}), kRed);
}

TEST_F(DrawTest, ColoursMultiplyAndBlend) {
  auto renderer = sprite({255, 255, 255, 255}, {0, 0, 0});
  renderer->setColour({1, 0.5f, 0, 1});
  renderer->setOpacity(0.5f);
  frame();
  // White times the colour gives 255, 128, 0, and half of that over black gives 128, 64, 0.
  expectPixel(seen({0, 0}), {128, 64, 0, 255});
  // Opacity is kept apart from the colour and does not change its alpha.
  EXPECT_FLOAT_EQ(renderer->colour().a, 1);
}

TEST_F(DrawTest, ScreenAndWorldAgreeBeyondTheEdge) {
  // The third number on the screen is the distance from the camera, so 10 lies at z 0 and 0 at the
  // camera itself. Pixel 300 is 200 right of the middle, which makes 4 units.
  const struct { glm::vec3 screen, world; } cases[] = {{{100, 50, 10}, {0, 0, 0}}, {{0, 0, 0}, {-2, -1, -10}}, {{300, 50, 10}, {4, 0, 0}}};
  for (auto& c : cases) {
    EXPECT_LT(glm::distance(camera->screenToWorld(c.screen), c.world), 1e-4f);
    EXPECT_LT(glm::distance(camera->worldToScreen(c.world), c.screen), 1e-3f);
  }
}

struct Watcher : Component {
  std::vector<std::string>* notes = nullptr;
  void onBecameVisible() override { notes->push_back("in"); }
  void onBecameInvisible() override { notes->push_back("out"); }
};

TEST_F(DrawTest, TellsWhatComesIntoViewAndLeavesIt) {
  auto renderer = sprite(kRed, {0, 0, 0});
  auto watcher = renderer->object->add<Watcher>();
  watcher->notes = &notes;
  frame();
  // The sprite is 10 units away, so a far plane at 5 cuts it off.
  camera->farPlane = 5;
  frame();
  camera->farPlane = 100;
  // The far plane lets the sprite in again, but now it is off to the side. It stays out of view
  // and no note is written.
  renderer->transform->setPosition({30, 0, 0});
  frame();
  renderer->transform->setPosition({0, 0, 0});
  frame();
  // Off and on between two frames still counts as leaving and coming back, which gives the last
  // "out" and "in". Destroying the object afterwards adds no note.
  renderer->setEnabled(false);
  renderer->setEnabled(true);
  frame();
  destroy(renderer->object);
  frame();
  EXPECT_EQ(notes, (std::vector<std::string>{"in", "out", "in", "out", "in"}));
}

TEST_F(DrawTest, BoundsAreRightAtOnceAlsoWhileSwitchedOff) {
  auto renderer = sprite(kRed, {3, 0, 0});
  renderer->object->setActive(false);
  // The negative scale mirrors the sprite, but the lower corner must stay below the upper one. The
  // width of 2 around x 3 gives 2 to 4.
  renderer->transform->setLocalScale({2, -1, 1});
  EXPECT_EQ(renderer->bounds().lower, glm::vec3(2, -0.5f, 0));
  EXPECT_EQ(renderer->bounds().upper, glm::vec3(4, 0.5f, 0));
  renderer->sprite = nullptr;
  EXPECT_TRUE(renderer->bounds().isEmpty());
}

TEST_F(DrawTest, CamerasThatDoNotClearPaintOnTopOfWhatWasThere) {
  auto paper = std::make_shared<RenderTexture>(100, 100);
  auto painter = SceneObject::create("painter")->add<Camera>();
  painter->target = paper;
  // What an earlier frame painted stays, so the stamp leaves a mark at both of its places.
  painter->clears = false;
  painter->size = 1;
  painter->transform->setPosition({0, 0, -10});
  auto stamp = sprite(kRed, {-0.5f, 0, 0});
  frame();
  stamp->transform->setPosition({0.5f, 0, 0});
  frame();
  auto picture = paper->read();
  expectPixel(picture->pixel(25, 50), kRed);
  expectPixel(picture->pixel(75, 50), kRed);
  // This pixel is 0.9 units below the middle, where the stamp never was, and the paper is still
  // transparent there.
  expectPixel(picture->pixel(50, 5), {0, 0, 0, 0});
}

struct Photographer : Component {
  std::vector<std::string>* notes = nullptr;
  Ref<Camera> other;
  // Reads the middle of the camera's own target: red, green, or a dash for neither. Asked before
  // painting, it tells what the target still holds from earlier.
  char seen() {
    const auto pixel = object->get<Camera>()->target->read()->pixel(50, 50);
    if (pixel.r > 128) return 'r';
    return pixel.g > 128 ? 'g' : '-';
  }
  void onBeforeRender() override { notes->push_back(std::string("before ") + seen()); }
  void onAfterRender() override {
    notes->push_back(std::string("after ") + seen());
    if (other) other->render();
  }
};

TEST_F(DrawTest, CamerasTellBeforeAndAfterTheyPaintUnlessTheyAreAskedTo) {
  std::vector<Ref<Camera>> cameras;
  // The camera with order 2 is created first, so cameras[0] paints last and creation order cannot
  // be mistaken for the painting order.
  for (int order : {2, 1}) {
    const auto object = SceneObject::create("camera " + std::to_string(order));
    cameras.push_back(object->add<Camera>());
    cameras.back()->transform->setPosition({0, 0, -10});
    cameras.back()->size = 1;
    cameras.back()->order = order;
    cameras.back()->target = std::make_shared<RenderTexture>(100, 100);
    object->add<Photographer>()->notes = &notes;
  }
  auto thing = sprite(kRed, {0, 0, 0});
  frame();
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"before -", "after r", "before -", "after r"}));
  thing->setColour({0, 0, 0, 1});
  // After painting, the first camera makes the second one paint as well. That extra painting
  // writes no notes, but it already turns the second target black, so its own turn begins with
  // "before -" instead of "before r".
  cameras[1]->object->get<Photographer>()->other = cameras[0];
  frame();
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"before r", "after -", "before -", "after -"}));
}

TEST_F(DrawTest, AMaterialIsSharedUntilARendererHasItsOwn) {
  auto first = sprite({255, 255, 255, 255}, {-1, 0, 0}), second = sprite({255, 255, 255, 255}, {1, 0, 0});
  const auto material = Material::make("plain");
  for (auto& renderer : {first, second}) renderer->setSharedMaterial(material);
  first->sharedMaterial()->setColour({0, 1, 0, 1});
  frame();
  for (float x : {-1.0f, 1.0f}) expectPixel(seen({x, 0}), kGreen);
  // Asking for material() gives this renderer a copy of its own. The change to red and the new
  // number therefore reach neither the first renderer nor the shared material.
  second->material().setColour({1, 0, 0, 1});
  second->material().setNumber("_Nothing", 3);
  frame();
  expectPixel(seen({-1, 0}), kGreen);
  expectPixel(seen({1, 0}), kRed);
  EXPECT_EQ(second->material().number("_Nothing"), 3);
  EXPECT_EQ(material->number("_Nothing", -1), -1);
}

TEST_F(DrawTest, TestersDrawByThePixelForOneFrame) {
  auto cover = sprite(kRed, {0, 0, 0});
  // Nine units cover the whole view, so red shows wherever nothing is drawn on top.
  cover->transform->setLocalScale(9);
  // Rectangles are placed from the lower edge and labels from the upper one. This one fills rows 0
  // to 19 from below, while the label takes the top 40 rows.
  Immediate::rect({0, 0, 50, 20}, {0, 0, 1, 1});
  Immediate::label({100, 0, 100, 40}, "MMMM", {.size = 40, .bold = true, .colour = {0, 1, 0, 1}});
  frame();
  const auto picture = Window::screenshot();
  expectPixel(picture->pixel(25, 10), kBlue, "counted from below");
  expectPixel(picture->pixel(25, 90), kRed);
  // Counts the green pixels of the right half, separately for the lower and the upper 50 rows.
  int written[2] = {0, 0};
  for (int y = 0; y < 100; ++y)
    for (int x = 100; x < 200; ++x) written[y / 50] += picture->pixel(x, y).g > 128;
  EXPECT_GT(written[1], 100) << "counted from above";
  EXPECT_EQ(written[0], 0);
  // Nothing is drawn anew, so the rectangle is gone after this frame.
  frame();
  expectPixel(Window::screenshot()->pixel(25, 10), kRed);
}

TEST_F(DrawTest, SavedPicturesComeBackUprightAndExact) {
  Texture picture(3, 2);
  // Every pixel differs, and the rows are not symmetrical, so a flipped picture would be noticed.
  // The last pixel is fully transparent and must still keep its blue of 12.
  picture.setPixels({{1, 2, 3, 255}, {4, 5, 6, 128}, {7, 8, 9, 1}, {10, 0, 0, 255}, {0, 11, 0, 255}, {0, 0, 12, 0}});
  auto back = Texture::fromPng(picture.toPng());
  ASSERT_TRUE(back);
  EXPECT_EQ(back->pixels(), picture.pixels());
  expectError("cannot be read");
  EXPECT_FALSE(Texture::fromPng("no picture"));
}

TEST_F(DrawTest, SamplingEqualSizesReproducesThePicture) {
  Texture picture(2, 2);
  picture.setPixels({{0, 0, 0, 255}, {100, 0, 0, 255}, {200, 0, 0, 255}, {50, 0, 0, 255}});
  // A place is multiplied by the width, without half a pixel added: 0.5 of 2 is exactly pixel 1
  // with its 100, and 0.25 lies halfway between 0 and 100.
  EXPECT_FLOAT_EQ(picture.sample(0.5f, 0).r * 255, 100);
  EXPECT_FLOAT_EQ(picture.sample(0.25f, 0).r * 255, 50);
  // With the second argument set, the picture gives up its readable pixels, and asking for one is
  // an error.
  picture.apply(false, true);
  EXPECT_THROW(picture.pixel(0, 0), std::logic_error);
}

TEST_F(DrawTest, SvgPicturesTellWhatTheyCannotShow) {
  Content::put("pictures/good.svg",
               R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"><rect width="20" height="5" fill="#f00"/></svg>)");
  Content::put("pictures/bad.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"><text>Hi</text></svg>)");
  auto good = Resources::load<Sprite>("good");
  ASSERT_TRUE(good);
  EXPECT_EQ(good->nativeSize(), glm::vec2(20, 10));
  // The rectangle covers the upper 5 of 10 rows. Texture rows count from below, so row 8 is in it.
  expectPixel(good->texture->pixel(5, 8), kRed, "the top is up");
  expectError("<text> is not drawn");
  Resources::load<Sprite>("bad");
}

TEST_F(DrawTest, DetailMakesPicturesSharperAndNoLarger) {
  Content::put("pictures/line.svg",
               R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10"><rect x="5" width="0.5" height="10" fill="#f00"/></svg>)");
  Content::put("pictures/line.sprite", R"({"detail": 8})");
  auto renderer = sprite(kRed, {0, 0, 0});
  renderer->sprite = Resources::load<Sprite>("line");
  // 10 pixels make 0.1 units, which this scale turns into 2, so a pixel is 0.2 units wide. The
  // line of half a pixel covers 0 to 0.1. Without more detail, the whole pixel from 0 to 0.2 would
  // have one mixed colour.
  renderer->transform->setLocalScale(20);
  frame();
  EXPECT_EQ(renderer->sprite->nativeSize(), glm::vec2(10, 10));
  EXPECT_EQ(renderer->sprite->texture->pixels().size(), 100u);
  expectPixel(seen({0.05f, 0}), kRed);
  expectPixel(seen({0.15f, 0}), kBlack);
  // Pixels set by hand replace the sharper picture too, so the full width of the pixel turns
  // green.
  renderer->sprite->texture->setPixels(std::vector<Pixel>(100, kGreen));
  frame();
  expectPixel(seen({0.15f, 0}), kGreen);
}

TEST_F(DrawTest, EveryShaderDrawsSomething) {
  for (auto* name : {"plain", "repeating", "flatTint", "outline", "shine", "sky", "colouringPart", "partParticles", "colouringQuad", "tiled", "wall",
                     "floor", "wallEdge", "baseboard", "horizontalDoor", "verticalDoor"}) {
    auto renderer = sprite({200, 200, 200, 255}, {0, 0, 0});
    auto material = Material::make(name);
    for (auto* number : {"_RepeatX", "_RepeatY", "_NewRepeatX", "_NewRepeatY", "_Scale", "_ScaleAtTheTop", "_Height", "_ScaleX", "_NewHeight"})
      material->setNumber(number, 1);
    for (auto* colour : {"_ShadingColor", "_NewShadingColor", "_TopColor", "_BottomColor"}) material->setNumbers(colour, glm::vec4(1));
    material->setNumbers("_PositionScale", {0, 0, 1, 1});
    renderer->setSharedMaterial(material);
    frame();
    const float shown = name == std::string("verticalDoor") ? 0.1f : 0;
    EXPECT_GT(seen({0.1f, shown}).r, 100) << name;
    // Otherwise the next shader could draw nothing and the pixel would still show this sprite.
    destroy(renderer->object);
  }
}

TEST_F(DrawTest, PicturesAreShownInOneColourAndThroughMasks) {
  auto flat = sprite({255, 0, 0, 128}, {-1, 0, 0});
  // This shader takes only the alpha from the picture: the green and blue of the tint at 128 of
  // 255 over black give 0, 128, 64.
  flat->setColour({0, 1, 0.5f, 1});
  flat->setMaterial(Material::make("flatTint"));
  auto masked = sprite(kBlue, {1, 0, 0});
  // The mask shows the left half and hides the right. The pixels checked below lie near the outer
  // edges, away from the middle where the two values may mix.
  auto mask = std::make_shared<Texture>(2, 1);
  mask->fill({Pixel(255), Pixel(0)});
  masked->setMaterial(Material::make("colouringQuad"));
  masked->material().setTexture("_MaskTex", mask);
  auto paint = std::make_shared<Texture>(1, 1);
  paint->fill({Pixel(255, 0, 128, 255)});
  // Picture and paint are multiplied: yellow times 255, 0, 128 leaves pure red, and the alpha of
  // 128 halves it. The tint of 0.5 then halves it again to 64.
  auto part = sprite({255, 255, 0, 128}, {0, 0.8f, 0}, 1);
  part->setMaterial(Material::make("colouringPart"));
  part->material().setTexture("_ColorTex", paint);
  frame();
  expectPixel(seen({0.1f, 0.7f}), {128, 0, 0, 255});
  part->setColour({0.5f, 1, 1, 1});
  frame();
  expectPixel(seen({0.1f, 0.7f}), {64, 0, 0, 255});
  expectPixel(seen({-1.2f, 0.3f}), {0, 128, 64, 255});
  expectPixel(seen({0.6f, 0.3f}), kBlue);
  expectPixel(seen({1.4f, 0.3f}), kBlack);
}

// Pixels behind an opaque bar are not drawn at all, so the bar must not keep anything else from being drawn.
TEST_F(DrawTest, BarsAcrossThePictureHideOnlyWhatIsBehindThem) {
  sprite(kRed, {0, 0, 0})->transform->setLocalScale({4, 2, 1});
  const auto bar = [&](float y, glm::vec4 colour, float width = 4) {
    auto renderer = SceneObject::create("bar")->add<MeshRenderer>();
    renderer->sortingOrder = 1;
    renderer->setColour(colour);
    renderer->transform->setPosition({0, y, 0});
    renderer->transform->setLocalScale({width, 0.5f, 1});
    return renderer;
  };
  // The bar reaches from 0.5 up to the upper edge of the view, so the check at 0.45 looks just
  // below it.
  bar(0.75f, {0, 0, 1, 1});
  // This bar is as wide as the view but half transparent, so the red behind it still has to be
  // drawn.
  auto below = bar(-0.75f, {0, 0, 1, 0.5f});
  auto button = sprite(kGreen, {1, 0.75f, 0}, 2);
  button->transform->setLocalScale({0.2f, 0.2f, 1});
  frame();
  expectPixel(seen({0, 0.75f}), kBlue);
  expectPixel(seen({0, 0.45f}), kRed, "up to the bar");
  expectPixel(seen({0, -0.75f}), {128, 0, 128, 255}, "shines through");
  expectPixel(seen({1, 0.75f}), kGreen, "in front of it");
  below->setColour({0, 0, 1, 1});
  // Now it is opaque but reaches only from -1 to 1, and the red beside it must remain.
  below->transform->setLocalScale({2, 0.5f, 1});
  frame();
  expectPixel(seen({0, -0.75f}), kBlue);
  expectPixel(seen({1.5f, -0.75f}), kRed, "beside a bar that ends");
}

// A floor of 4 by 2 units is clicked half a unit from its left edge and half a unit below its upper edge.
TEST_F(DrawTest, ANewFloorSpreadsFromTheClickAsARoundSpotInTheWorld) {
  auto floor = sprite({255, 255, 255, 255}, {0, 0, 0});
  floor->transform->setLocalScale({4, 2, 1});
  auto material = Material::make("floor");
  auto fresh = std::make_shared<Texture>(4, 4);
  fresh->fill(std::vector<Pixel>(16, kGreen));
  material->setTexture("_NewTex", fresh);
  for (auto* number : {"_RepeatX", "_RepeatY", "_NewRepeatX", "_NewRepeatY", "_ScaleAtTheTop"}) material->setNumber(number, 1);
  for (auto* colour : {"_ShadingColor", "_NewShadingColor"}) material->setNumbers(colour, glm::vec4(1));
  material->setNumber("_ProjectionOverY", 0.5f);
  material->setNumber("_ClickX", 0.5f);
  material->setNumber("_ClickY", 1);  // in units of the floor's depth, which the view shows at half its length
  // The amount is the square of the radius, here 0.4 units. The points tried lie 0.35 and 0.45
  // from the click, once sideways and once downwards, to show that the spot is round.
  material->setNumber("_TransitionAmount", 0.4f * 0.4f);
  floor->setMaterial(material);
  frame();
  const struct {
    glm::vec2 way;
    bool isNew;
  } cases[] = {{{0, 0}, true}, {{0.35f, 0}, true}, {{0, -0.35f}, true}, {{0.45f, 0}, false}, {{0, -0.45f}, false}};
  // The click is at -1.5, 0.5 in the world. The old floor is white and the new one green, so the
  // red part tells them apart.
  for (auto& c : cases) EXPECT_EQ(seen(glm::vec2(-1.5f, 0.5f) + c.way).r < 100, c.isNew) << c.way.x << ", " << c.way.y;
}

// On a narrow screen the floor grows down to the screen's edge, while the rows of its pattern keep their height.
TEST_F(DrawTest, AFloorThatGrowsShowsMoreOfItsPattern) {
  auto floor = SceneObject::create("floor")->add<MeshRenderer>();
  auto rows = std::make_shared<Texture>(4, 4);
  // Rows count from below, so green is the upper half of the pattern.
  for (int y = 0; y < 4; ++y)
    for (int x = 0; x < 4; ++x) rows->setPixel(x, y, y < 2 ? kRed : kGreen);
  auto material = Material::make("floor");
  for (auto* number : {"_RepeatX", "_RepeatY", "_ScaleAtTheTop"}) material->setNumber(number, 1);
  material->setNumbers("_ShadingColor", glm::vec4(1));
  material->setTexture("_MainTex", rows);
  floor->setMaterial(material);
  for (float height : {1.0f, 1.75f}) {
    floor->transform->setLocalScale({1, height, 1});
    // The upper edge stays at 0.9 whatever the height. Rows of half a unit follow downwards: green
    // to 0.4, red to -0.1 and, on the taller floor, green to -0.6.
    floor->transform->setPosition({0, 0.9f - height / 2, 0});
    // The shader is told the height separately, so this number has to change together with the
    // scale.
    material->setNumber("_ObjectHeight", height);
    frame();
    expectPixel(seen({0, 0.65f}), kGreen, "the first row");
    expectPixel(seen({0, 0.15f}), kRed, "the second row");
  }
  expectPixel(seen({0, -0.35f}), kGreen, "a third one came into view");
  auto fresh = std::make_shared<Texture>(1, 1);
  fresh->fill({kBlue});
  // The material has been drawn with the old picture already, and the new one must still show in
  // the next frame.
  material->setTexture("_MainTex", fresh);
  frame();
  expectPixel(seen({0, 0.65f}), kBlue, "another pattern");
}

TEST_F(DrawTest, OutlinesLieAroundPicturesThatFillTheirRectangle) {
  auto renderer = sprite(kRed, {0, 0, 0});
  renderer->setMaterial(Material::make("outline"));
  renderer->material().setNumbers("_OutlineColor", {0, 1, 0, 1});
  // The square ends at 0.5 and the outline at 0.58, so the shader has to paint beyond the
  // picture's own rectangle.
  renderer->material().setNumber("_OutlineSize", 0.08f);
  frame();
  expectPixel(seen({0.48f, 0}), kRed);
  expectPixel(seen({0.55f, 0}), kGreen);
  expectPixel(seen({0.62f, 0}), kBlack);
}

TEST_F(DrawTest, MaterialsAreReadWithTheirPicturesAndHowOftenTheyRepeat) {
  Content::put("pictures/stripe.svg",
               R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8" fill="#f00"/></svg>)");
  Content::put("materials/stamp.material",
               R"({"shader": "tiled", "colour": [1, 0.5, 1], "_Edge": "#FF0000", "_TiledTex": "stripe", "_TiledTex_Scale": [2, 3]})");
  // Loading also brings the picture that is named in the file. The ending _Scale belongs to the
  // texture before it, and a colour of three numbers gets an alpha of 1.
  const auto stamp = Resources::load<Material>("stamp");
  ASSERT_TRUE(stamp);
  EXPECT_EQ(stamp->textureScale("_TiledTex"), glm::vec2(2, 3));
  EXPECT_TRUE(stamp->texture("_TiledTex"));
  EXPECT_EQ(stamp->colour(), glm::vec4(1, 0.5f, 1, 1));
  EXPECT_EQ(stamp->numbers("_Edge"), glm::vec4(1, 0, 0, 1));
}

TEST_F(DrawTest, ManySpritesOfFewPicturesNeedFewCalls) {
  const std::array pictures{square(kRed, 10), square(kBlue, 12), square(kGreen, 14)};
  // Neighbours in the tree have different pictures, and so do neighbours at the same depth, 7
  // apart. One call for each change of picture would take hundreds.
  for (std::size_t i = 0; i < 600; ++i) {
    auto renderer = SceneObject::create("sprite")->add<SpriteRenderer>();
    renderer->sprite = pictures[i % 3];
    renderer->transform->setPosition({0, 0, static_cast<float>(i % 7)});
  }
  frame();
  EXPECT_LE(Rendering::drawCalls(), 3);
}

TEST_F(DrawTest, TextsTakeMarkup) {
  TextStyle style{20, false, glm::vec4(1), TextAlignment::UpperLeft, false};
  const auto width = [&](const std::string& text) { return RichText(text, style).size().x; };
  EXPECT_FLOAT_EQ(width("<color=red>Hello</color>"), width("Hello"));
  // 0.6 of the size 20 is 12 for each of the two characters.
  EXPECT_FLOAT_EQ(width("<mspace=0.6em>1i</mspace>"), 24);
  // This tag is not understood, so its characters are shown as text and make the line longer.
  EXPECT_GT(width("<u>Hello</u>"), width("Hello") * 1.5f);
  style.wraps = true;
  // The words do not fit into 90 on one line, so the text has to become higher instead of wider.
  const RichText wrapped("one two three four", style, 90);
  EXPECT_LE(wrapped.size().x, 90);
  EXPECT_GT(wrapped.size().y, RichText("one", style).size().y * 1.5f);
}

TEST_F(DrawTest, OutlinesFollowInwardCornersAndIslands) {
  const std::vector<std::string> picture{"........##", "........##", "###.......", "#.........", "#.........", "#########.", "#########."};
  auto texture = std::make_shared<Texture>(40, 28);
  // Each sign stands for 4 by 4 pixels. The first string is the top of the picture, but texture
  // rows count from below, hence the 6 - y / 4.
  for (int y = 0; y < 28; ++y)
    for (int x = 0; x < 40; ++x)
      if (picture[static_cast<std::size_t>(6 - y / 4)][static_cast<std::size_t>(x / 4)] == '#') texture->setPixel(x, y, {255, 255, 255, 255});
  const auto outline = Sprite::make(texture)->outline();
  ASSERT_EQ(outline.size(), 2u);
  // The large shape is open to the right and has 8 corners, two of them inward. The block at the
  // upper right stands alone with 4.
  EXPECT_EQ(outline[0].size(), 8u);
  EXPECT_EQ(outline[1].size(), 4u);
  // 40 pixels are 0.4 units around the middle, so the left edge lies at -0.2. One pixel of
  // difference is allowed.
  EXPECT_NEAR(outline[0][0].x, -0.2f, 0.011f);
}
