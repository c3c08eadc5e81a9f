/*
 * Connects a part of a level with the buttons of its colour. On start the part subscribes to the
 * two static events of `InteractablesHandler`, which carry a colour. The handlers drop foreign
 * colours and pass the rest to the virtual `OnButtonDown` and `OnButtonUp`, which derived parts
 * extend. Sounds go through a table in `GameManager` that parts of one kind share.
 */
#include "game/minigames/golf/Interactable.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/golf/GameManager.h"
#include "game/minigames/golf/InteractablesHandler.h"

namespace nibbets::Golf {
namespace {

glm::vec4 LampColor(InteractableColor color) {
  switch (color) {
    case InteractableColor::YELLOW: return {1, 0.9215686f, 0.0156863f, 1};
    case InteractableColor::GREEN: return {0, 1, 0, 1};
    case InteractableColor::RED: return {1, 0, 0, 1};
    case InteractableColor::BLUE: return {0, 0, 1, 1};
    case InteractableColor::NONE: break;
  }
  return glm::vec4(1);
}

}  // namespace

// The lamp is optional. A part without a colour hides it, and the white set afterwards then has no
// visible effect.
void Interactable::onCreated() {
  if (!indicatorSprite) return;
  if (interactableColor == InteractableColor::NONE) indicatorSprite->object->setActive(false);
  indicatorSprite->setColour(LampColor(interactableColor));
}

void Interactable::onStarted() {
  InteractablesHandler::OnButtonDown.add(this, &Interactable::OnButtonDownEvent);
  InteractablesHandler::OnButtonUp.add(this, &Interactable::OnButtonUpEvent);
}

// Without the test for `NONE`, a button left at its default colour would move the uncoloured
// parts.
void Interactable::OnButtonDownEvent(InteractableColor color) {
  if (color == interactableColor && color != InteractableColor::NONE) OnButtonDown();
}

void Interactable::OnButtonUpEvent(InteractableColor color) {
  if (color == interactableColor && color != InteractableColor::NONE) OnButtonUp();
}

// The old sound has to stop before its entry is replaced, as the table holds one per kind. A
// second flipper thus cuts off the first, but not a door.
Ref<SoundObject> Interactable::PlayForItsKind(SoundItem& sound) {
  auto& game = *GameManager::Instance;
  if (const auto before = game.GetSoundObject(interactableType)) before->Stop();
  const auto sounding = SoundManager::Play(&sound);
  game.SetSoundObject(interactableType, sounding);
  return sounding;
}

void Interactable::describe(Type<Interactable>& type) {
  using Self = Interactable;
  type.field("interactableColor", &Self::interactableColor).field("interactableType", &Self::interactableType);
  type.field("indicatorSprite", &Self::indicatorSprite)
      .field("OnButtonDownSound", &Self::OnButtonDownSound)
      .field("OnButtonUpSound", &Self::OnButtonUpSound);
}

}  // namespace nibbets::Golf
