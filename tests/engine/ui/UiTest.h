#pragma once

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/testkit/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A scene with an event system and one overlay canvas on a screen of 1000 by 500 pixels.
class UiTest : public GameTest {
 protected:
  UiTest() {
    Screen::setSize(1000, 500);
    events = SceneObject::create("Events")->add<EventSystem>();
    canvas = SceneObject::create("Canvas")->add<Canvas>();
  }

  // A visible rectangle around a point of its parent, counted from the parent's middle.
  Ref<UiRect> box(const std::string& name, Ref<UiRect> parent, glm::vec2 position, glm::vec2 size) {
    const auto object = SceneObject::create(name, parent ? parent->transform : canvas->transform);
    object->add<Graphic>();
    const auto rect = object->get<UiRect>();
    rect->setAnchoredPosition(position);
    rect->setSizeDelta(size);
    return rect;
  }
  static glm::vec2 screenPlace(const Ref<UiRect>& rect) { return glm::vec2(rect->transform->position()); }

  void press(glm::vec2 at, int finger = 1) {
    Input::fingerDown(finger, at);
    frame();
  }
  void moveTo(glm::vec2 at, int finger = 1) {
    Input::fingerMove(finger, at);
    frame();
  }
  void lift(glm::vec2 at, int finger = 1) {
    Input::fingerUp(finger, at);
    frame();
  }
  void tap(glm::vec2 at) {
    press(at);
    lift(at);
  }

  Ref<EventSystem> events;
  Ref<Canvas> canvas;
};

}  // namespace engine
