#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// A card with a picture of what the player can do now. It slides up from below, stays a while, and goes again.
class StoryTimeInstructionShower : public Component {
 public:
  Ref<Image> bg;             // darkens the house
  Ref<Image> image;          // the picture
  Ref<UiRect> instructions;  // the card

  void Init(float time, std::shared_ptr<Sprite> sprite, std::function<void()> callback);
  static void describe(Type<StoryTimeInstructionShower>& type);

 private:
  Routine Show(float time, std::function<void()> callback);
  void SlideIn(float share);
};

}  // namespace nibbets
