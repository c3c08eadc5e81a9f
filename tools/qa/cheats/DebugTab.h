#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Adds the game's own tab to the console.
class DebugTab : public Component {
 public:
  enum ButtonType { Stories = 0, Pets = 1, Items = 2, Misc = 3, Jumper = 4, PetsRacing = 5, Golf = 6, ABTest = 7 };
  static inline Single<DebugTab> Instance;
  Ref<SceneObject> tabTemplate;

  void onStarted() override;
  static void describe(Type<DebugTab>& type) { type.field("tabTemplate", &DebugTab::tabTemplate); }
};

}  // namespace nibbets
