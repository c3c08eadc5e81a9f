#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// What a place for something out of the player's bag looks like: a picture of what belongs there and, while it is empty, a
// special button with one more picture.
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
  virtual Ref<Image> Ground() const = 0;  // behind both
  void ShowSpecial(bool show);

 private:
  glm::vec4 savedColor{1};
  bool isHidden = false;
  bool isSpecialImageActive = false;
};

}  // namespace nibbets
