#pragma once

#include "engine/ui/ScrollView.h"
#include "framework/Prelude.h"
#include "game/creative/hats/HatUI.h"

namespace nibbets {

// Hands drags that begin on an element inside the list of stickers on to the list.
class ScrollRectFix : public Component, public DragHandler, public ScrollHandler {
 public:
  Ref<ScrollView> mainScroll;

  void onStarted() override {
    if (HatDecoration::HatUI::Instance) mainScroll = HatDecoration::HatUI::Instance->stickerScrollRect;
  }
  void onBeginDrag(const PointerEvent& event) override { mainScroll->onBeginDrag(event); }
  void onDrag(const PointerEvent& event) override { mainScroll->onDrag(event); }
  void onEndDrag(const PointerEvent& event) override { mainScroll->onEndDrag(event); }
  void onScroll(const PointerEvent& event) override { mainScroll->onScroll(event); }
};

}  // namespace nibbets
