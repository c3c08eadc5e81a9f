#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "game/backbone/touches/IClickable.h"
#include "game/creative/decorating/IDecoratable.h"

namespace nibbets {

// A button on a wall or a floor while the house is decorated: a tap chooses that surface and brings up its patterns.
class DecoratableButton : public Component, public IClickable {
 public:
  Ref<IDecoratable> decoratable;
  Ref<SpriteRenderer> renderer;
  Ref<Animator> animator;

  void RegisterDecoratable(Ref<IDecoratable> surface);
  void SetSelected(bool selected);
  void ResetDeselectTrigger() { animator->resetTrigger("Deselect"); }

  void OnClickStart(glm::vec3) override { animator->setBool("Press", true); }
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3 touchPos) override;
  void OnClickCanceled(glm::vec3 touchPos) override;
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  void onEnabled() override { animator->setTrigger("Enable"); }
  static void describe(Type<DecoratableButton>& type);
};

}  // namespace nibbets
