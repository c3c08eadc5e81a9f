/*
 * Draws small scenes into an offscreen window and reads single pixels back to see which object
 * lies on top. The fixture makes the camera, pictures and sprites in pure colours, so one letter
 * is enough to tell what covers a point. Each reading draws a frame first and therefore shows the
 * changes made just before it. The tests go through the spaces of a canvas, sorting orders, masks,
 * materials and particles.
 */
#include "engine/data/Content.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Window.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectMask.h"
#include "tests/engine/ui/UiTest.h"

using namespace engine;

// A camera that shows 20 by 10 units on the screen of 1000 by 500 pixels: 50 pixels a unit.
class CanvasPictureTest : public UiTest {
 protected:
  CanvasPictureTest() {
    Window::open(Window::Kind::Offscreen);
    Screen::setSize(1000, 500);
    camera = SceneObject::create("camera")->add<Camera>();
    // The camera looks at x = 100, so world x is at pixel 500 + (x - 100) * 50, and the middle
    // pixel (500, 250) shows the point (100, 0).
    camera->transform->setPosition({100, 0, -10});
  }
  Ref<Image> image(Ref<UiRect> parent, glm::vec2 position, glm::vec2 size, glm::vec4 colour) {
    const auto picture = SceneObject::create("image", parent->transform)->add<Image>();
    picture->rect().setAnchoredPosition(position);
    picture->rect().setSizeDelta(size);
    picture->setColour(colour);
    return picture;
  }
  Ref<SpriteRenderer> sprite(glm::vec2 place, glm::vec4 colour) {
    // The texture is white, so the colour given to the renderer is the colour seen.
    auto texture = std::make_shared<Texture>(100, 100, Pixel(255, 255, 255, 255));
    const auto renderer = SceneObject::create("sprite")->add<SpriteRenderer>();
    renderer->sprite = Sprite::make(texture);
    renderer->setColour(colour);
    renderer->transform->setPosition({place, 0});
    return renderer;
  }
  // The pixel counts from the lower left, like the positions of touches.
  char seen(int x, int y) {  // the first letter of red, green, blue or white; - for black
    frame();
    const auto pixel = Window::screenshot()->pixel(x, y);
    // White has to be tested first, since it would pass the test for red as well.
    if (pixel.r > 128 && pixel.g > 128 && pixel.b > 128) return 'w';
    if (pixel.r > 128) return 'r';
    if (pixel.g > 128) return 'g';
    return pixel.b > 128 ? 'b' : '-';
  }
  const glm::vec4 red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
  Ref<Camera> camera;
};

TEST_F(CanvasPictureTest, ACameraCanvasFillsItsViewAndMixesWithTheScene) {
  canvas->setSpace(CanvasSpace::Camera);
  const auto button = image(canvas, {100, 50}, {100, 100}, red);
  // 100 by 50 pixels from the middle are 2 by 1 units, and the canvas lies 5 units in front of the
  // camera.
  EXPECT_LT(glm::distance(button->transform->position(), glm::vec3(102, 1, -5)), 1e-4f);
  EXPECT_EQ(seen(600, 300), 'r');
  EXPECT_EQ(events->elementsUnder({600, 300}).size(), 1u);

  const auto thing = sprite({102, 1}, green);
  EXPECT_EQ(seen(600, 300), 'r');  // the canvas is nearer to the camera than the sprite
  // A higher sorting order wins over the distance to the camera.
  thing->sortingOrder = 1;
  EXPECT_EQ(seen(600, 300), 'g');
  const auto front = SceneObject::create("front", canvas->transform)->add<Canvas>();
  front->setSortingOrder(2);
  // Covers x from 590 to 610, so the pixel at 615 still shows the sprite.
  image(front, {100, 50}, {20, 20}, blue);
  EXPECT_EQ(seen(600, 300), 'b');
  EXPECT_EQ(seen(615, 300), 'g');

  camera->transform->setPosition({0, 0, -10});  // the canvas follows the camera, the sprite stays
  EXPECT_EQ(seen(615, 300), 'r');
  // The canvas is 5 units away and now lies beyond the far plane, so it vanishes.
  camera->farPlane = 4;
  EXPECT_EQ(seen(615, 300), '-');
}

TEST_F(CanvasPictureTest, MaterialsColourPictures) {
  // White, so that the blue can come from nothing but the material.
  const auto slot = image(canvas, {100, 50}, {100, 100}, {1, 1, 1, 1});
  const auto empty = Material::make("flatTint");
  empty->setColour(blue);
  slot->setMaterial(empty);
  EXPECT_EQ(seen(600, 300), 'b');
}

TEST_F(CanvasPictureTest, ParticlesSparkleWhereTheyAreAnchored) {
  for (auto space : {CanvasSpace::Camera, CanvasSpace::Overlay}) {
    canvas->setSpace(space);
    const auto behind = image(canvas, {100, 50}, {100, 100}, red);
    const auto object = SceneObject::create("sparks", canvas->transform);
    const auto place = UiRect::of(object.get());
    place->setAnchoredPosition({100, 50});
    const auto sparks = object->add<ParticleSystem>();
    // The particle moves along with its object, which lets the test shift one that already exists.
    sparks->worldSpace = false;
    sparks->sortingOrder = 1;
    sparks->bursts = {{0, 1}};
    // Without speed and with a long life, the particle stays at its anchor through all the frames
    // drawn here.
    sparks->speed = {0, 0};
    sparks->life = {9, 9};
    // At 60 pixels the particle reaches from 570 to 630, so 620 lies inside it; after the shift to
    // the left it reaches from 370 to 430.
    sparks->size = {60, 60};
    sparks->setColour(green);
    EXPECT_EQ(seen(620, 300), 'g');
    EXPECT_TRUE(sparks->isVisible());
    place->setAnchoredPosition({-100, 50});
    EXPECT_EQ(seen(620, 300), 'r');
    EXPECT_EQ(seen(420, 300), 'g');
    place->setAnchoredPosition({100, 50});
    // Below the order of the canvas, the red picture hides the particle.
    sparks->sortingOrder = -1;
    EXPECT_EQ(seen(620, 300), 'r');
    place->setAnchoredPosition({-2000, 50});
    // Visibility is settled by drawing, so a frame has to pass after the move.
    frame();
    EXPECT_FALSE(sparks->isVisible());
    // Both objects go before the next round, or they would cover what it draws.
    destroy(object);
    destroy(behind->object);
  }
}

// An overlay canvas places its objects in pixels, and the scene's camera might see the same coordinates in its world.
TEST_F(CanvasPictureTest, ACameraDoesNotSeeWhatSparklesOverTheScreen) {
  const auto sparks = SceneObject::create("sparks", canvas->transform)->add<ParticleSystem>();
  sparks->bursts = {{0, 1}};
  sparks->speed = {0, 0};
  sparks->life = {9, 9};
  sparks->setColour(green);
  // As a place in the world this would be the middle of the camera's view; on the overlay it is a
  // pixel at the lower edge.
  sparks->transform->setPosition({100, 0, 0});
  EXPECT_EQ(seen(500, 250), '-');
}

TEST_F(CanvasPictureTest, APictureWithASpriteRendererFliesOverWhatStandsInFront) {
  canvas->setSpace(CanvasSpace::Camera);
  const auto coin = image(canvas, {0, 0}, {50, 50}, red);
  sprite({100, 0}, green)->sortingOrder = 5;
  const auto renderer = coin->object->add<SpriteRenderer>();
  EXPECT_EQ(seen(500, 250), 'g');
  // The renderer on the same object lends the picture its sorting order: 6 beats the sprite's 5.
  renderer->sortingOrder = 6;
  EXPECT_EQ(seen(500, 250), 'r');
}

TEST_F(CanvasPictureTest, OverlaysCoverEverythingButLeaveSavedPicturesAlone) {
  image(canvas, {0, 0}, {1000, 500}, blue);
  sprite({100, 0}, green)->sortingOrder = 100;
  EXPECT_EQ(seen(500, 250), 'b');
  // With a target, the camera draws into the texture, and the overlay stays out of it. The size
  // has the screen's proportions, so (50, 25) is again the middle.
  camera->target = std::make_shared<RenderTexture>(100, 50);
  frame();
  EXPECT_EQ(camera->target->read()->pixel(50, 25), Pixel(0, 255, 0, 255));
}

TEST_F(CanvasPictureTest, MasksCutWhatIsInsideThem) {
  for (auto space : {CanvasSpace::Overlay, CanvasSpace::Camera}) {
    canvas->setSpace(space);
    const auto window = image(canvas, {0, 0}, {200, 200}, blue);
    window->object->add<RectMask>();
    // The mask ends at x = 600 and this picture reaches from 550 to 650, so its right half is cut
    // off.
    image(Ref<UiRect>(&window->rect()), {100, 0}, {100, 100}, red);
    EXPECT_EQ(seen(590, 250), 'r');
    EXPECT_EQ(seen(610, 250), '-');
    destroy(window->object);
  }
}

TEST_F(CanvasPictureTest, AWorldCanvasStandsWhereItIsPut) {
  const auto sign = SceneObject::create("sign")->add<Canvas>();
  sign->setSpace(CanvasSpace::World);
  sign->transform->setPosition({98, 0, 0});
  // One canvas unit is a hundredth of a world unit, so the sign is 2 by 1 units large and covers x
  // from 350 to 450 on the screen. Its picture fills the right half, from 400 on.
  sign->transform->setLocalScale(0.01f);
  sign->setSizeDelta({200, 100});
  image(sign, {50, 0}, {100, 100}, red);
  EXPECT_EQ(seen(430, 250), 'r');
  EXPECT_EQ(seen(380, 250), '-');
  // The sign's own canvas is not counted, just the picture on it.
  EXPECT_EQ(events->elementsUnder({430, 250}).size(), 1u);
}

TEST_F(CanvasPictureTest, TheGalleryOpensWithoutComplaint) {
  Content::setFolder(projectFolder() + "/content");
  Scenes::open("InterfaceGallery");
  Screen::setSize(1280, 900);
  EXPECT_EQ(seen(1180, 450), 'w');
  const auto row = findObject("Content")->transform->child(0);
  EXPECT_EQ(row->object->get<UiRect>()->width(), 300);  // as wide as the list that the row was added to
}
