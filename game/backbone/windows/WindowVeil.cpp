#include "game/backbone/windows/WindowVeil.h"

#include "engine/ui/UiRect.h"

namespace nibbets {
namespace {
constexpr float kBeyondEdges = 1000;  // pixels on each side, because the window's parent may be smaller than the screen
}

void WindowVeil::onCreated() {
  const auto veil = SceneObject::create(object->name + " veil");
  veil->transform->setParent(transform->parent(), false);
  sheet = veil->add<Image>();
  sheet->receivesHits = false;
  const auto rect = UiRect::of(veil.get());
  rect->setAnchors(Anchors::stretch());
  rect->setSizeDelta(glm::vec2(2 * kBeyondEdges));
}

void WindowVeil::onEnabled() {
  sheet->object->setActive(true);
  Darken();
}

void WindowVeil::onDisabled() {
  if (sheet) sheet->object->setActive(false);
}

void WindowVeil::onDestroyed() {
  if (sheet) destroy(Ref<SceneObject>(sheet->object));
}

void WindowVeil::Darken() {
  LieBehindWindow();
  sheet->setColour({glm::vec3(colour), colour.a * std::min(transform->localScale().x, 1.0f)});
}

// Windows come to the front when they open, so the veil has to follow its window each time.
void WindowVeil::LieBehindWindow() {
  const int window = transform->siblingIndex(), veil = sheet->transform->siblingIndex();
  if (veil != window - 1) sheet->transform->setSiblingIndex(veil < window ? window - 1 : window);
}

}  // namespace nibbets
