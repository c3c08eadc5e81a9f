#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/golf/InteractableColor.h"

namespace nibbets::Golf {

enum class InteractableType { Flipper = 0, DoubleDoor = 1, SlidingDoor = 2, Spring = 3 };

// A part of a level that the button of its colour moves. Of all parts of one type only the newest sound is heard.
class Interactable : public Component {
 public:
  InteractableColor interactableColor = InteractableColor::NONE;
  InteractableType interactableType = InteractableType::Flipper;
  Ref<SpriteRenderer> indicatorSprite;  // a lamp in the part's colour
  SoundItem OnButtonDownSound, OnButtonUpSound;

  virtual void OnButtonDown() { PlayForItsKind(OnButtonDownSound); }
  virtual void OnButtonUp() { PlayForItsKind(OnButtonUpSound); }
  virtual void BeginAgain() {}  // called before a new ball replaces a lost one
  void OnButtonDownEvent(InteractableColor color);
  void OnButtonUpEvent(InteractableColor color);
  InteractableColor GetInteractableColor() const { return interactableColor; }
  InteractableType GetInteractableType() const { return interactableType; }

  // Overrides in derived classes must call these.
  void onCreated() override;
  void onStarted() override;
  static void describe(Type<Interactable>& type);

 protected:
  Ref<SoundObject> PlayForItsKind(SoundItem& sound);
};

}  // namespace nibbets::Golf
