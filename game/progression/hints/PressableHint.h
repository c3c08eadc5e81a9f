#pragma once

#include <functional>

#include "framework/Prelude.h"

namespace nibbets {

// A sign in the house that points at something the player could do next, and that can be pressed. Its owner passes an
// `Interaction` for that, which reports later whether the thing was done.
class PressableHint : public Component {
 public:
  using Completed = std::function<void(bool done)>;
  using Interaction = std::function<void(Completed completed)>;

  Interaction onInteraction;
  float timeout = 0;
  glm::vec3 currentPosition{0};  // the hint's position at `Init`
  bool IsShown = false;
  bool IsTemporarilyHidden = false;

  virtual void Init(Interaction interaction, float seconds);
  virtual void Hide();
  virtual void Show();
  virtual glm::vec3 GetPosition() { return currentPosition; }
  virtual void OnHintPress();
  virtual void DestroyThisHint();
  virtual float GetHintSize() { return 0.68f; }  // half its width, for finding out whether it is in sight

  static void describe(Type<PressableHint>& type) { type.field("timeout", &PressableHint::timeout); }

 protected:
  static bool SomethingIsDragged();
  static bool StoryHidesHints();
  void SetShown(bool shown);
  // Calls the owner's `Interaction`. If the thing was not done, the hint is shown again.
  void Interact(bool endsWhenDone);
};

}  // namespace nibbets
