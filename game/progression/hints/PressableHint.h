#pragma once

#include <functional>

#include "framework/Prelude.h"

namespace nibbets {

// A sign in the house that points at something the player could do next, and that can be pressed. Whoever puts it there
// says what happens then, and answers later whether the thing was done.
class PressableHint : public Component {
 public:
  using Completed = std::function<void(bool done)>;
  using Interaction = std::function<void(Completed completed)>;

  Interaction onInteraction;
  float timeout = 0;
  glm::vec3 currentPosition{0};  // where it was put
  bool IsShown = false;
  bool IsTemporarilyHidden = false;

  virtual void Init(Interaction interaction, float seconds);
  virtual void Hide();
  virtual void Show();
  virtual glm::vec3 GetPosition() { return currentPosition; }
  virtual void OnHintPress();
  virtual void DestroyThisHint();
  virtual float GetHintSize() { return 0.68f; }  // so far beside its place it can still be seen

  static void describe(Type<PressableHint>& type) { type.field("timeout", &PressableHint::timeout); }

 protected:
  static bool SomethingIsDragged();
  static bool StoryHidesHints();
  void SetShown(bool shown);
  // Lets the owner do it. When it comes to nothing, the hint is there again.
  void Interact(bool endsWhenDone);
};

}  // namespace nibbets
