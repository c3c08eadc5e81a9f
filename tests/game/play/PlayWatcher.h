#pragma once

#include <map>
#include <string>

#include <glm/glm.hpp>

#include "tests/game/play/HouseInspector.h"

namespace nibbets {

// Watches the house while a child plays, for what no look afterwards would find.
class PlayWatcher {
 public:
  void look();  // once in each frame
  HouseInspector::Faults faults;

 private:
  struct Drop {
    float x = 0, view = 0, scrolled = 0;
    glm::vec2 onScreen{0};
    int restFrames = 0;  // for which the finger has not moved
    int frames = 0;      // since the finger was lifted
  };

  void watchCover();
  void watchStory();
  void watchRunners();
  void watchDrops();

  int buttonsInStory = 0;  // frames
  bool wasInStory = false;
  std::map<std::string, std::string> runners;  // before the story, with their machines
  std::map<std::string, Drop> held;            // creatures in the player's hand, and those that have just been let go
};

}  // namespace nibbets
