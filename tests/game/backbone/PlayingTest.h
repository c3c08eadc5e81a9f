#pragma once

#include "engine/data/Content.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Scenes.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "engine/testkit/GameTest.h"
#include "framework/saving/SavedData.h"
#include "game/Game.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/house/HouseCreatures.h"
#include "game/progression/eggs/HatchingUI.h"

namespace nibbets {

// A test of the real game with its real content, from any scene on.
class PlayingTest : public GameTest {
 protected:
  PlayingTest() {
    prepare([] {
      Content::setFolder(projectFolder() + "/content");
      settings().read(projectFolder() + "/content/settings.json");
      IronSource::use<SimulatedIronSource>().script = AdScript::Completed;
    });
    start = [] { startGame(); };
  }
  // Starts the game as a player whose first egg has hatched.
  void play(const std::string& scene) {
    SavedData::Init();
    SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
    SavedData::Save();
    playAsNew(scene);
  }
  void playAsNew(const std::string& scene) {
    startGame(scene);
    run(0.5);
  }
  void changeTo(const std::string& scene) {
    ASSERT_TRUE(GameManager::Instance->ChangeScene(scene));
    ASSERT_TRUE(runUntil([&] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 30));
  }
  // Taps the egg or box in the hatching view until `condition` holds.
  bool knockUntil(const std::function<bool()>& condition, double limit = 30) {
    for (double passed = 0; passed < limit && !condition(); passed += 0.8) {
      if (HatchingUI::IsOpen()) hand.tap(*HatchingUI::Instance->object);
      run(0.75);
    }
    return condition();
  }
  SceneObject& thing(const std::string& name) {
    const auto found = findObject(name);
    if (!found) throw std::runtime_error("There is no object \"" + name + "\".");
    return *found;
  }
};

}  // namespace nibbets
