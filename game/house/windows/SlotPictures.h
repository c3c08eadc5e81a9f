#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// The pictures of a slot for one of the player's things: one shows what belongs there. An empty slot can also show a special
// button with a picture of its own.
class SlotPictures {
 public:
  Ref<Image> image;
  Ref<SceneObject> specialButton;

  void EnableSlotImage(bool enable) { image->setEnabled(enable); }
  void SetSpecialImage(std::shared_ptr<Sprite> sprite);
  void ActivateSpecialImage(bool enable);
  void HideSlotGraphics(bool hide);

  static void describe(Type<SlotPictures>& type) { type.field("image", &SlotPictures::image).field("specialButton", &SlotPictures::specialButton); }

 protected:
  virtual ~SlotPictures() = default;
  virtual Ref<Image> Ground() const = 0;  // the slot's background
  void ShowSpecial(bool show);

 private:
  glm::vec4 savedColor{1};
  bool isHidden = false;
  bool isSpecialImageActive = false;
};

}  // namespace nibbets
