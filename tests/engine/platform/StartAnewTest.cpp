/*
 * Checks a delayed restart: Application::startAnew lets the running game go on for the given time,
 * then ends it and calls start again. Files and preferences as they stand at the call must reach
 * the next game, although the old one keeps writing over both until its end.
 */
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/TextStore.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

namespace {

std::string letter() { return Files::join(Folders::data(), "note.txt"); }

// Saves in every frame and once more when the game quits.
class Diligent : public Component {
 public:
  void onFrame() override { save(); }
  void onQuit() override { save(); }

 private:
  static void save() {
    Files::write(letter(), "the old game's");
    preferences().set("player", "the old one");
  }
};

}  // namespace

class StartAnewTest : public GameTest {};

TEST_F(StartAnewTest, TheNextGameFindsWhatWasPutThereForIt) {
  start = [&] { notes.push_back("start"); };
  SceneObject::create("Old")->add<Diligent>();
  run(0.1);
  Files::write(letter(), "for the next game");
  preferences().set("player", "the next one");
  flushStores();

  Application::startAnew(1);
  // After 0.9 of the wait of 1 the old game still runs; the next 0.2 pass the mark.
  run(0.9);
  EXPECT_TRUE(notes.empty());
  EXPECT_TRUE(findObject("Old"));
  run(0.2);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"start"});
  EXPECT_FALSE(findObject("Old"));
  EXPECT_EQ(Files::read(letter()), "for the next game");
  EXPECT_EQ(preferences().get("player"), "the next one");
  EXPECT_TRUE(Files::list(Folders::caches()).empty());
  // Running on for longer than the wait shows that the restart happens only once.
  run(2);
  EXPECT_TRUE(notes.empty());
}

// When the player quits before the new start, the game ends, and the files are there for the next launch.
TEST_F(StartAnewTest, WhoeverLeavesMeanwhileHasLeft) {
  start = [&] { notes.push_back("start"); };
  SceneObject::create("Old")->add<Diligent>();
  Files::write(letter(), "for the next game");
  const auto kept = letter();
  Application::startAnew(1);
  run(0.5);
  // The game ends halfway through the wait, so start is never called.
  endGame();
  EXPECT_TRUE(notes.empty());
  EXPECT_EQ(Files::read(kept), "for the next game");
}
