#pragma once

#include "tests/game/play/Diary.h"
#include "tests/game/play/InSight.h"
#include "tests/game/play/SmallHand.h"

namespace nibbets {

// A child that does one thing at a time in a house where nothing is open, and expects that it works.
class CalmChild {
 public:
  CalmChild(SteppedGame& game, const Tablet& tablet, Diary& diary) : hand(game, tablet, diary, 1) {
    hand.rest(0.1f);  // the view adapts to the window
  }

  void swipe();          // the house follows, and nothing opens
  void tapThing();       // it opens, and stays open
  void tapStar();        // it is picked up, and what lies behind it stays closed
  void tapButton();      // a window opens
  void swipeInWindow();  // nothing else opens
  void tapCreature();    // it is not lifted
  void lift() { hand.lift(); }

  std::vector<std::string> complaints;

 private:
  void expect(bool holds, const std::string& complaint) {
    if (!holds) complaints.push_back(complaint);
  }
  Ref<SceneObject> findClosedThing();

  SmallHand hand;
};

}  // namespace nibbets
