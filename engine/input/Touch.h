#pragma once

#include <glm/glm.hpp>

namespace engine {

enum class TouchPhase { Began = 0, Moved = 1, Stationary = 2, Ended = 3, Canceled = 4 };

// One finger on the picture, and how the game understands hands. Small children touch more than they mean to: a thumb holds the
// tablet, the heel of the hand lies beside the finger, a firm finger trembles, and everything is tapped twice. The game tells these
// apart by what each finger does, not by what lies below. A finger that has *just come down* may still mean anything, so short taps
// of several fingers all count. A finger *moves* once it has left its spot by more than a slip, and this is always meant. All others
// *rest*: lifting them is no tap if the picture has changed meanwhile, as when another finger has swiped, and where only one finger
// counts, they give way to the next one. What children tap away, such as a window's cross, they often tap once more: see
// `Input::noteTap`. `Hands` applies these rules before the game hears of a finger. Game code that needs to know more asks here
// and keeps no clock of its own. It keeps distances of its own only for gestures that no other place knows, such as how far a sticker has
// to be pulled out of its list.
struct Touch {
  // Positions are pixels of the picture, while these distances and `way` are those of `Screen::fingerWay`.
  static constexpr float kShortly = 0.5f;  // seconds; a finger that is lifted later has rested
  static constexpr float kPause = 2;       // seconds for which a finger may stand still while the player uses it
  static constexpr float kSlip = 30;       // a finger that has not gone farther may still mean a tap
  static constexpr float kTremble = 5;

  int finger = 0;  // the lowest number that no other finger has
  glm::vec2 position{0};
  glm::vec2 movement{0};
  TouchPhase phase = TouchPhase::Began;
  float way = 0;             // length of the finger's way since it came down, without its trembling
  float seconds = 0;         // since the finger came down
  bool isSecondTap = false;  // the finger came down where the player has just tapped, see `Input::noteTap`

  bool isOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
  bool hasJustComeDown() const { return !hasMoved && seconds < kShortly; }
  bool moves() const { return hasMoved && sinceSlip < kPause; }
  bool rests() const { return !hasJustComeDown() && !moves(); }

  // ---- For code that follows a finger by itself
  bool moveTo(glm::vec2 place);  // returns true whenever the finger has gone on by another slip
  void wait(float time);

  glm::vec2 stepEnd = position, slipEnd = position;  // the ends of the last movements that were more than trembling, and more than a slip
  float sinceSlip = 0;                               // seconds
  bool hasMoved = false;                             // by more than a slip
};

}  // namespace engine
