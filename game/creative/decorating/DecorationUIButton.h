#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "game/creative/decorating/DecorationParameterSO.h"

namespace nibbets {

// One of the patterns in the window. Some have to be unlocked by an advertisement first.
class DecorationUIButton : public Component, public ClickHandler {
 public:
  Ref<DecorationParameterSO> parameterSet;
  Ref<Image> textureImage;  // if content names none, the one on the same object
  Ref<Image> adLockImage;

  bool IsLocked() const { return locked; }
  std::string AdLockSavadataKey() const { return "DecorationAdLock_" + parameterSet->tag; }

  void onCreated() override;
  void onStarted() override;
  void onPointerClick(const PointerEvent& event) override;
  static void describe(Type<DecorationUIButton>& type);

 private:
  void SetLocked(bool lock);

  bool locked = false;
};

}  // namespace nibbets
