#pragma once

#include "engine/testkit/SteppedGame.h"
#include "tests/game/play/Diary.h"
#include "tests/game/play/InSight.h"
#include "tests/game/play/SmallHand.h"

namespace nibbets {

// A child with two fingers that wants everything at once in a full house: it carries and feeds creatures, taps what glitters, opens
// windows, begins stories and goes into games. Meanwhile the phone rings, links open the game, and the window changes its size. Each
// time it plays, it likes one of these things most.
class WildChild {
 public:
  WildChild(SteppedGame& game, const Tablet& tablet, Diary& diary);

  // Calls `watch` after each picture.
  void play(float seconds, const std::function<void()>& watch);
  void lift() { hand.lift(); }

 private:
  // ---- What a finger does next
  using Wish = std::optional<Gesture> (WildChild::*)() const;
  static const std::vector<Wish> wishes;
  std::optional<Gesture> choose();
  std::optional<Gesture> tapGlittering() const { return tap("what glitters", InSight::glittering()); }
  std::optional<Gesture> tapThing() const { return tap("thing", InSight::tappable()); }
  std::optional<Gesture> tapButton() const { return tap("button", InSight::buttons()); }
  std::optional<Gesture> tap(const char* kind, const InSight::Things& things) const;
  std::optional<Gesture> carry() const;
  std::optional<Gesture> feed() const;
  std::optional<Gesture> scroll() const;
  std::optional<Gesture> pull() const;
  std::optional<Gesture> poke() const;
  static Gesture::Place follow(const Ref<SceneObject>& thing);
  static Gesture::Place toAnySign();
  static Gesture::Place anywhere();

  // ---- What happens meanwhile
  using Event = void (WildChild::*)();
  static const std::vector<Event> events;
  void happen();
  void lookElsewhere();
  void beginStory();
  void pressInStory();
  void answerPhone();
  void followLink();
  void goIntoGame();
  void leaveGame();
  void turnWindow();

  SteppedGame& game;
  Diary& diary;
  SmallHand hand;
  Wish favouriteWish;
  Event favouriteEvent;
};

}  // namespace nibbets
