/*
 * Plays the drawing table through simulated fingers in an offscreen window and judges it mostly by
 * the paint itself, read back pixel by pixel. The fixture starts the scene and waits out the
 * transition; a test then opens a picture, moves fingers in screen pixels and asks for paint in
 * units from the middle of a part. Parts keep separate paint, so a place can be red on one and
 * white on another. Input takes effect only when frames run, which is why finger calls alternate
 * with frame and run. Other tests cover the brush sound, the reward, the kept picture file and the
 * way back to the house.
 */
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/input/Screen.h"
#include "engine/platform/Folders.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/drawing/ColoringController.h"
#include "game/creative/drawing/DrawingUI.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "tests/game/backbone/CarelessFingers.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The player paints at the drawing table with one finger.
class DrawingTest : public PlayingTest {
 protected:
  void SetUp() override {
    Window::open(Window::Kind::Offscreen);
    Screen::setSize(640, 360);
    IronSource::use<SimulatedIronSource>().script = AdScript::NoFill;
    play("Drawing");
    // Touches start only after the transition is over, so that a test begins with the table ready
    // for them.
    ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 10));
  }
  static ColoringController& game() { return *ColoringController::Instance; }
  static DrawingUI& window() { return *find<DrawingUI>(); }
  static ColoringPart& part(const std::string& name) { return *findObject(name)->get<ColoringPart>(); }
  // The offset is in world units from the middle of the part. The result depends on the camera at
  // the moment of the call, so ask again after the window changes its size.
  static glm::vec2 onScreen(const ColoringPart& part, glm::vec2 offset = {0, 0}) {
    return game().gameCamera->worldToScreen(part.transform->position() + glm::vec3(offset, 0));
  }
  // The colour painted on `part` at a place in units from its middle.
  static Pixel paint(const ColoringPart& part, glm::vec2 at) {
    // One unit is 100 pixels, counted from the corner of the texture. With a texture of 1024 by
    // 768, the place (-4, 0) is pixel (112, 384). The size comes from the line texture but the
    // colour from rt, so both must have the same size.
    const auto pixel = part.texture->size() / 2.0f + at * 100.0f;
    return part.rt->read()->pixel(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
  }
  // The part whose paint is seen at each place of the picture, on a grid finer than its lines; null where a line is.
  static constexpr int kColumns = 256, kRows = 192;
  // Every fourth pixel is looked at: 256 columns and 192 rows cover 1024 by 768 pixels. Later
  // parts overwrite earlier ones, so the order of the children stands for what lies on top.
  static std::vector<const ColoringPart*> paintedParts(const Picture& picture) {
    std::vector<const ColoringPart*> seen(std::size_t{kColumns} * kRows);
    for (auto& part : picture.object->getAllInChildren<ColoringPart>()) {
      const auto& lines = *part->texture;
      const glm::vec2 middle(part->transform->position() - picture.transform->position());
      // Corner of the part in pixels of the whole picture. At 100 pixels per unit, a part of 200
      // by 100 whose middle is 1 unit to the right on a canvas of 1024 by 768 begins at (412 +
      // 100, 334).
      const auto corner = glm::ivec2(glm::round((picture.CanvasSize - lines.size()) / 2.0f + middle * ColoringPart::PIXELS_PER_UNIT));
      for (int i = 0; i < kColumns * kRows; ++i) {
        const auto at = glm::ivec2(i % kColumns, i / kColumns) * 4 - corner;
        if (at.x < 0 || at.y < 0 || at.x >= lines.width() || at.y >= lines.height()) continue;
        const auto pixel = lines.pixel(at.x, at.y);
        // A see-through pixel leaves what was found below it. An opaque one counts as paint if it
        // is light and as a line if it is dark, and a line also hides the parts beneath.
        if (pixel.a > 127) seen[static_cast<std::size_t>(i)] = pixel.g > 180 ? &*part : nullptr;
      }
    }
    return seen;
  }
  // Parts whose paint meets without a line between them, in pairs.
  static std::set<std::string> partsThatMeet(const Picture& picture) {
    const auto seen = paintedParts(picture);
    std::set<std::string> pairs;
    // Starts in the second row so that a row before it exists. The first column is skipped because
    // i - 1 would be the end of the previous row. The same two parts may be listed in both orders,
    // which does no harm where the set only has to be empty.
    for (std::size_t i = kColumns; i < seen.size(); ++i)
      for (const auto* neighbour : {seen[i - 1], seen[i - kColumns]})
        if (i % kColumns && seen[i] && neighbour && seen[i] != neighbour) pairs.insert(seen[i]->object->name + " and " + neighbour->object->name);
    return pairs;
  }
  void openCat() {
    window().ClickPicture(0, 0);
    run(0.2);
  }
  // Moves a finger in few steps, as the game sees fast fingers.
  void swipe(glm::vec2 from, glm::vec2 to, int steps = 3, double rest = 0.2) {
    // Each event gets a frame of its own. Three steps over 5.5 units make jumps of about 1.8
    // units, which the game has to fill by itself.
    Input::fingerDown(0, from);
    frame();
    for (int i = 1; i <= steps; ++i) {
      Input::fingerMove(0, glm::mix(from, to, static_cast<float>(i) / static_cast<float>(steps)));
      frame();
    }
    Input::fingerUp(0, to);
    frame();
    run(rest);
  }
  // Follows the colour that is chosen at the moment of the call, scaled from 0..1 to 0..255. It is
  // rounded so that the comparison can be exact.
  static Pixel red() { return Pixel(glm::round(game().drawColor * 255.0f)); }
};

TEST_F(DrawingTest, AFastLineHasNoGapsAndStaysInThePartThatWasTouchedFirst) {
  openCat();
  const auto& head = part("Head");
  const auto& paper = part("Sheet");
  game().SetBrush(ColoringController::Small);
  // Runs from the head out onto the paper. There is no rest afterwards, so the next stroke follows
  // almost at once.
  swipe(onScreen(head, {-1.5f, -0.9f}), onScreen(head, {4, -0.9f}), 3, 0);
  for (float x = -1.5f; x < 2; x += 0.1f) EXPECT_EQ(paint(head, {x, -0.9f}), red()) << x;
  EXPECT_EQ(paint(head, {0, -0.6f}), Pixel(255)) << "no wider than the brush";
  // The middle of the head as seen from the middle of the paper. Adding it turns a place on the
  // head into the same place on the paper.
  const glm::vec2 fromPaper(head.transform->position() - paper.transform->position());
  EXPECT_EQ(paint(paper, fromPaper + glm::vec2(3, -0.9f)), Pixel(255));
  // The line before must not continue into this part.
  swipe(onScreen(paper, {-4, 0}), onScreen(paper, {-3.9f, 0}), 1);
  // The head is red at this very place, but the paper beneath it must have stayed white.
  EXPECT_EQ(paint(paper, fromPaper + glm::vec2(1.5f, -0.9f)), Pixel(255));
  EXPECT_EQ(paint(paper, {-4, 0}), red());
  game().SetBrush(ColoringController::Eraser);
  swipe(onScreen(head, {-1, -0.9f}), onScreen(head, {1, -0.9f}));
  EXPECT_EQ(paint(head, {0, -0.9f}), Pixel(255));
}

// The game sees little of a quick finger when its frames take long: the last stretch comes together with the release.
TEST_F(DrawingTest, AQuickStrokeIsPaintedToItsEnd) {
  openCat();
  const auto& head = part("Head");
  game().SetBrush(ColoringController::Small);
  // In the first round the game sees only where the finger comes down and where it is lifted, 2.6
  // units apart. In the second it also sees the middle.
  for (const auto& [height, seenOnTheWay] : {std::pair(-0.9f, false), {0.9f, true}}) {
    Input::fingerDown(0, onScreen(head, {-1.3f, height}));
    frame(0.08);
    if (seenOnTheWay) {
      Input::fingerMove(0, onScreen(head, {0, height}));
      frame(0.08);
    }
    Input::fingerUp(0, onScreen(head, {1.3f, height}));
    frame(0.08);
    run(0.2);
    for (float x = -1.3f; x < 1.3f; x += 0.1f) EXPECT_EQ(paint(head, {x, height}), red()) << x << ", " << height;
  }
  EXPECT_EQ(game().drawStrokes, 2);
}

// The heel of the hand comes down on the paper before or after the finger, and is lifted after it.
TEST_F(DrawingTest, TheHeelOfTheHandNeitherStopsAStrokeNorLeavesABlot) {
  openCat();
  const auto& paper = part("Sheet");
  game().SetBrush(ColoringController::Small);
  const glm::vec2 heel(-4, -3);
  float height = 3.5f;
  // Seconds by which the heel comes before the finger; a negative number means that the finger is
  // first. Each is tried with a line of 1.5 units and with a dot.
  for (const double heelIsEarlier : {1.0, 0.3, 0.02, -0.02, -0.2})
    for (const float way : {1.5f, 0.f}) {
      // Every round gets fresh paper: ten heights from 3.1 down to -0.5, all well above the heel
      // at -3.
      const glm::vec2 from(-4.5f, height -= 0.4f), to = from + glm::vec2(way, 0);
      if (heelIsEarlier > 0) Input::fingerDown(9, onScreen(paper, heel));
      // 60 rounds stand for a second: 1.0 gives 60 and 0.02 gives one. Negative values give none,
      // as the heel is not down yet.
      for (int i = 0; i < static_cast<int>(heelIsEarlier * 60); ++i) {
        // Slides 15 pixels in as many frames and jumps by 6 for four frames out of eight: 3 pixels
        // at i = 3, 10 at i = 4, never more than 21.
        Input::fingerMove(9, onScreen(paper, heel) + glm::vec2(std::min(i, 15) + i / 4 % 2 * 6, 0));  // the hand settles, and trembles
        frame();
      }
      Input::fingerDown(1, onScreen(paper, from));
      run(std::max(-heelIsEarlier, 0.0));
      if (heelIsEarlier < 0) Input::fingerDown(9, onScreen(paper, heel));
      for (int i = 0; i <= 6; ++i) {
        Input::fingerMove(1, onScreen(paper, glm::mix(from, to, static_cast<float>(i) / 6)));
        frame();
      }
      Input::fingerUp(1, onScreen(paper, to));
      run(0.6);
      // The heel stays down 0.6 seconds longer than the finger. Left alone on the paper, it must
      // still not begin to paint.
      Input::fingerUp(9, onScreen(paper, heel));
      run(0.2);
      for (float x = 0; x <= way; x += 0.1f) EXPECT_EQ(paint(paper, from + glm::vec2(x, 0)), red()) << heelIsEarlier << " s, " << x << " of " << way;
      EXPECT_EQ(paint(paper, heel), Pixel(255)) << heelIsEarlier << " s";
    }
}

TEST_F(DrawingTest, AQuickCurlThatIsSmallerThanASlipIsPaintedWhole) {
  openCat();
  const auto& paper = part("Sheet");
  game().SetBrush(ColoringController::Small);
  constexpr float kRadius = 0.35f;
  const auto place = [](float turn) { return glm::vec2(-4, 0) + kRadius * glm::vec2(std::cos(turn), std::sin(turn)); };
  Input::fingerDown(1, onScreen(paper, place(0)));
  // 16 moves of 0.4 radians, each about 0.14 units long, stop just short of the full turn of 6.28.
  // The release closes the circle.
  for (float turn = 0; turn < 6.2f; turn += 0.4f) {
    Input::fingerMove(1, onScreen(paper, place(turn)));
    frame();
  }
  Input::fingerUp(1, onScreen(paper, place(0)));
  run(0.2);
  for (float turn = 0; turn < 6.2f; turn += 0.8f) EXPECT_EQ(paint(paper, place(turn)), red()) << turn;
  // The middle stays white, so a ring was painted and not one big dot.
  EXPECT_EQ(paint(paper, {-4, 0}), Pixel(255));
}

TEST_F(DrawingTest, ADotIsHeardAndThenTheBrushIsSilent) {
  openCat();
  const auto brush = game().PaintingLoop.Clip()->name();
  hand.tap(onScreen(part("Sheet"), {-4, 0}));
  EXPECT_TRUE(runUntil([&] { return Ear::volumeOf(brush) > 0; }, 0.1));
  run(0.3);
  EXPECT_EQ(Ear::volumeOf(brush), 0);
}

TEST_F(DrawingTest, AFingerPaintsAtOnceAndMakesOneDotHoweverLongItTrembles) {
  openCat();
  const auto& paper = part("Sheet");
  const auto place = onScreen(paper, {-4, 0});
  Input::fingerDown(1, place);
  frame();
  EXPECT_EQ(paint(paper, {-4, 0}), red());
  for (int i = 0; i < 300; ++i) {
    // Trembles by two pixels for 300 frames, which must neither widen the dot nor begin another
    // stroke.
    Input::fingerMove(1, place + glm::vec2(i % 2 * 2, 0));
    frame();
  }
  Input::fingerUp(1, place);
  frame();
  EXPECT_EQ(paint(paper, {-4, 0}), red());
  EXPECT_EQ(paint(paper, {-3.2f, 0}), Pixel(255)) << "no larger than the brush";
  EXPECT_EQ(game().drawStrokes, 1);
}

// The heel lies on what is painted already. The finger comes down beside the paper, and so paints nothing there by itself.
TEST_F(DrawingTest, WhatWasPaintedBelowTheHeelOfTheHandComesBackWithoutIt) {
  openCat();
  const auto& paper = part("Sheet");
  game().SetBrush(ColoringController::Medium);
  swipe(onScreen(paper, {-4.5f, 1}), onScreen(paper, {-4, 3}));
  const auto before = paper.rt->read()->pixels();
  // Another colour is needed here, since a blot in the old one could not be told from the paint
  // beneath it.
  window().OnClickPaletteItem(PaletteType::Color, 1, 4, true);
  Input::fingerDown(9, onScreen(paper, {-4, 2.5f}));
  run(1);
  // Alone, the heel does paint a blot. It is the second finger that makes the game take it back.
  EXPECT_NE(paper.rt->read()->pixels(), before);
  Input::fingerDown(1, onScreen(paper, {-4, 4.2f}));
  frame();
  EXPECT_TRUE(paper.rt->read()->pixels() == before);
  // Only the swipe counts; the blot that was taken back does not.
  EXPECT_EQ(game().drawStrokes, 1);
}

TEST_F(DrawingTest, WhoTapsOnAndOnToOpenAPictureLeavesNoBlotButAStrokeCounts) {
  // Screen position of the fifth tile. The first tap opens its picture, and the later ones land on
  // the open picture.
  const auto place = Hand::pointOf(*window().gridLayoutGroup->transform->child(4)->object);
  for (int taps = 0; taps < 5; ++taps) {
    hand.tap(place);
    run(0.25);
  }
  ASSERT_TRUE(game().isGamePlay);
  EXPECT_EQ(game().drawStrokes, 0);
  swipe(place, place + glm::vec2(60, 0));
  EXPECT_EQ(game().drawStrokes, 1);
}

TEST_F(DrawingTest, AStrokeThatBeginsBesideThePaperPaintsIt) {
  openCat();
  const auto& paper = part("Sheet");
  swipe(onScreen(paper, {-4, 4.2f}), onScreen(paper, {-4, 2}));
  EXPECT_EQ(paint(paper, {-4, 3}), red());
}

TEST_F(DrawingTest, TheTableFillsAWindowThatIsMadeWider) {
  Screen::setSize(1480, 400);
  run(0.1);
  const auto table = findObject("Table")->get<Renderer>()->bounds();
  const auto& camera = *game().gameCamera;
  // The camera's size is half the height of its view, so the width is twice the size times the
  // aspect. The hundredth leaves room for rounding.
  EXPECT_GE(table.size().x, 2 * camera.size * camera.aspect() - 0.01f);
}

TEST_F(DrawingTest, NothingIsPaintedBelowButtonsAndInResizedWindowsTheFingerStillMeetsThePicture) {
  openCat();
  hand.tap(thing("Eraser"));
  EXPECT_EQ(game().currentBrush, ColoringController::Eraser);
  window().OnClickPaletteItem(PaletteType::Color, 1, 4, true);
  EXPECT_EQ(game().currentBrush, ColoringController::Large) << "a colour leads back to the brush";
  EXPECT_EQ(game().drawStrokes, 0);
  for (auto size : {glm::ivec2(1480, 680), glm::ivec2(800, 800), glm::ivec2(1024, 768)}) {
    Screen::setSize(size.x, size.y);
    run(0.1);
    const auto& head = part("Head");
    swipe(onScreen(head, {-0.4f, 0}), onScreen(head, {-0.3f, 0}));
    EXPECT_EQ(paint(head, {-0.35f, 0}), red());
    // Wipes the place clean, or the red of this window size would let the next one pass without
    // painting.
    game().SetBrush(ColoringController::Eraser);
    swipe(onScreen(head, {-0.4f, 0}), onScreen(head, {-0.3f, 0}));
    game().SetBrush(ColoringController::Large);
  }
}

TEST_F(DrawingTest, APatternJoinsWhatWasPaintedBeforeTheWindowChangedItsShape) {
  openCat();
  const auto& paper = part("Sheet");
  window().OnClickPaletteItem(PaletteType::Effect, 0, 1, true);
  const auto paintedIn = [&](glm::ivec2 size) {
    Screen::setSize(size.x, size.y);
    run(0.1);
    // The same stroke in units of the paper for each window shape. A pattern that was laid out by
    // the screen would shift between the two.
    swipe(onScreen(paper, {-4.5f, 3}), onScreen(paper, {-3, 3}));
    std::vector<int> greens;
    for (float x = -4.4f; x < -3.1f; x += 0.05f) greens.push_back(paint(paper, {x, 3}).g);
    return greens;
  };
  // The two run from left to right, so the wide window paints first and the square one paints over
  // it.
  const auto before = paintedIn({740, 340}), after = paintedIn({400, 400});
  EXPECT_NE(*std::ranges::min_element(before), *std::ranges::max_element(before)) << "a pattern, not one colour";
  for (std::size_t i = 0; i < before.size(); ++i) EXPECT_NEAR(before[i], after[i], 3) << i;
}

TEST_F(DrawingTest, AFinishedPictureIsKeptAndPaidAtOnce) {
  openCat();
  const auto& head = part("Head");
  swipe(onScreen(head, {-1, 1}), onScreen(head, {1, 1}));
  const int stars = CurrencyManager::Instance->GetCurrencyAmount("star");
  // 33 seconds earn two stars. Done is called twice, yet pays and keeps the picture only once.
  game().gameTimer = 33;
  game().Done();
  game().Done();
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("star"), stars + 2);
  ASSERT_EQ(CraftedItemsManager::Instance->craftedItems.size(), 1u);
  const auto file = Files::read(Folders::data() + "/CraftedItems/ItemBaseDrawing_0_ID_0_0.png");
  const auto kept = Texture::fromPng(file);
  // A third of 1024 by 768, with the fraction cut off.
  EXPECT_EQ(kept->size(), glm::vec2(341, 256));
  // The kept picture is measured from its corner, hence half of the paper is added, 5.12 by 3.84
  // units. The 1 is the height of the stroke above the middle of the head.
  const auto place = head.transform->position() - part("Sheet").transform->position() + glm::vec3(5.12f, 3.84f + 1, 0);
  EXPECT_EQ(kept->pixel(static_cast<int>(place.x * 100 / 3), static_cast<int>(place.y * 100 / 3)), red());
  EXPECT_EQ(MinigameManager::Instance->GetReceivedAward(), "craftedItem,0");
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "House"; }, 30));
  EXPECT_TRUE(Input::isMultiTouch());
}

TEST_F(DrawingTest, BackKeepsNothing) {
  openCat();
  game().Back();
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "House"; }, 30));
  EXPECT_TRUE(CraftedItemsManager::Instance->craftedItems.empty());
  EXPECT_TRUE(Input::isMultiTouch());
}

TEST_F(DrawingTest, EveryPictureOpensWithAllItsPartsAndALineWhereverTwoMeet) {
  const auto& templates = game().templatesSO->templates;
  for (int i = 0; i < static_cast<int>(templates.size()); ++i) {
    SCOPED_TRACE(templates[static_cast<std::size_t>(i)].pictureTemplate);
    game().OpenPicture(i, false);
    run(0.1);
    const auto picture = find<Picture>();
    EXPECT_GE(picture->transform->childCount(), 6) << "too few parts to colour";
    for (auto& surface : picture->object->getAllInChildren<ColoringPart>()) EXPECT_TRUE(surface->rt) << surface->object->name << " takes no paint";
    EXPECT_THAT(partsThatMeet(*picture), testing::IsEmpty()) << "parts meet without a line";
    // Must be gone at once, so that find in the next round meets the new picture and not this one.
    destroyNow(picture->object);
  }
}

TEST(DrawingReward, GrowsMoreAndMoreSlowly) {
  // 11.9 and 12 seconds fix where the first star begins. The other pairs only say what has been
  // reached by then.
  for (auto [seconds, stars] : {std::pair(11.9f, 0), {12.0f, 1}, {32.0f, 2}, {60.0f, 3}, {139.0f, 4}})
    EXPECT_EQ(ColoringController::RewardFor(seconds), stars) << seconds;
}

TEST_F(DrawingTest, CarelessFingersFindTheWayHome) {
  openCat();
  CarelessFingers(*this, 3).storm(200);
  ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 60));
  run(2);
  // The fingers may have gone home by themselves, so Back is pressed only if the table is still
  // there.
  if (Scenes::active() == "Drawing") game().Back();
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "House"; }, 30));
}
