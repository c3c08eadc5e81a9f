#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/minigames/golf/InteractableColor.h"

namespace nibbets::Golf {

enum class InteractableType { Flipper = 0, DoubleDoor = 1, SlidingDoor = 2, Spring = 3 };

// A part of a level that answers to the buttons of its colour. Parts of one kind share a voice: the newest press is heard.
class Interactable : public Component {
 public:
  InteractableColor interactableColor = InteractableColor::NONE;
  InteractableType interactableType = InteractableType::Flipper;
  Ref<SpriteRenderer> indicatorSprite;  // a lamp in its colour
  SoundItem OnButtonDownSound, OnButtonUpSound;

  virtual void OnButtonDown() { PlayForItsKind(OnButtonDownSound); }
  virtual void OnButtonUp() { PlayForItsKind(OnButtonUpSound); }
  virtual void BeginAgain() {}  // a new ball comes in the place of a lost one
  void OnButtonDownEvent(InteractableColor color);
  void OnButtonUpEvent(InteractableColor color);
  InteractableColor GetInteractableColor() const { return interactableColor; }
  InteractableType GetInteractableType() const { return interactableType; }

  // Parts call these from their own.
  void onCreated() override;
  void onStarted() override;
  static void describe(Type<Interactable>& type);

 protected:
  Ref<SoundObject> PlayForItsKind(SoundItem& sound);
};

}  // namespace nibbets::Golf
