#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// The common part of all rows in the cheat tab's lists: a name and a picture of the thing.
class CheatRow : public Component {
 public:
  Ref<Label> text;
  Ref<Image> titleBackground;
  Ref<Image> picture;

  static void describe(Type<CheatRow>& type);

 protected:
  static constexpr glm::vec4 kRed{1, 0.35f, 0.35f, 1}, kGreen{0.35f, 0.9f, 0.45f, 1}, kYellow{1, 0.92f, 0.016f, 1};
  void ShowName(const std::string& key);
  void ShowPicture(std::shared_ptr<Sprite> sprite);
  // Shows the house's buttons that players get with their first sticker or story.
  static void ShowNewButtons();
  static void SetButtonColor(Button& button, glm::vec4 color);
};

}  // namespace nibbets
