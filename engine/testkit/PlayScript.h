#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/testkit/Hand.h"
#include "engine/testkit/SteppedGame.h"

namespace engine {

// Plays the game as a script says, one line after the other, and makes pictures on the way:
//
//   scene House          begins or changes to this scene
//   wait 2.5             seconds of game time
//   until PlayButton     waits for an active object of this name, a minute at most
//   tap "Play button"    or: tap 640 360
//   drag Ball 200 300    or: drag 640 360 200 300; a last number gives the seconds
//   type "open sesame"   into the field that has the player's attention, and Enter
//   screen 600 800       the window's new size
//   set title=Test       a setting, before the first scene
//   picture start.png    what is on the screen now
//   unseen               only pictures are painted from here on, which makes long plays much faster
//   log start.txt        all that was logged so far
//
// The game may add orders of its own.
class PlayScript {
 public:
  using StartScene = std::function<void(const std::string& scene)>;
  using Words = std::vector<std::string>;
  std::map<std::string, std::function<void(const Words&)>> orders;  // their first word is the order itself

  // All files are written below `folder`.
  PlayScript(SteppedGame& game, StartScene start, std::string folder);

  // Throws an error with the line that caused it.
  void play(const std::string& text);

 private:
  void follow(const Words& words);
  void openScene(const std::string& scene);
  void waitFor(const std::string& name);
  void tap(const Words& words);
  void drag(const Words& words);
  void type(const std::string& text);
  void savePicture(const std::string& file);

  SteppedGame& game_;
  StartScene start_;
  std::string folder_;
  Hand hand_;
  std::string log_;
  bool started_ = false;
  bool unseen_ = false;
};

}  // namespace engine
