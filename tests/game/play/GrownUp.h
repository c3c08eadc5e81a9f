#pragma once

#include "engine/testkit/Hand.h"
#include "engine/testkit/SteppedGame.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

// Puts the game in order after a child has played: sees everything to its end that has begun, comes home, and closes what is open.
// A grown-up does that by taps alone.
class GrownUp {
 public:
  explicit GrownUp(SteppedGame& game) : game(game), hand(game) {}

  // Returns false if the house does not become free. `complaint` then says why.
  bool putInOrder();
  std::string complaint;

 private:
  bool actOnce();  // false if there is nothing left to do
  void comeHome();
  void endStory();
  void close(const Ref<UserInterfaceBase>& window);
  bool press(const std::string& button);
  void wait(double seconds, const std::string& reason);

  static Ref<UserInterfaceBase> openWindow();
  static Ref<SceneObject> closeButton(const Ref<UserInterfaceBase>& window);

  SteppedGame& game;
  Hand hand;
  int tries = 0;
};

}  // namespace nibbets
