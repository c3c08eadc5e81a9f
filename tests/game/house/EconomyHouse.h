/*
 * Gives the tests of the star bar and the shop two small scenes written as JSON, and short ways to
 * reach the managers. Golf has only a camera, so `money` can be tested there without any windows.
 * House adds events, a canvas, the bar and the shop.
 */
#pragma once

#include "tests/game/backbone/PlayingTest.h"

#include "engine/data/Content.h"
#include "engine/ui/Label.h"
#include "framework/saving/SavedData.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/windows/CurrencySlider.h"
#include "game/house/windows/ShopUI.h"

namespace nibbets {

// A house with nothing in it but the star bar and the shop.
class EconomyHouse : public PlayingTest {
 protected:
  EconomyHouse() {
    Content::put("scenes/Golf.json",
                 R"({"objects": [{"name": "Main Camera", "tag": "MainCamera", "components": [{"type": "Camera"}, {"type": "AudioSource"}]}]})");
    // Components refer to other objects by name, such as "Star bar" in the shop, so a renamed
    // object needs its references changed too.
    Content::put("scenes/House.json", R"({"objects": [
      {"name": "Main Camera", "tag": "MainCamera", "position": [0, 0, -10], "components": [{"type": "Camera", "size": 5}, {"type": "AudioSource"}]},
      {"name": "Events", "components": [{"type": "EventSystem"}]},
      {"name": "Canvas", "components": [{"type": "Canvas", "space": "camera", "distance": 5, "reference": [1600, 900]}, {"type": "CanvasReferences", "graphicRaycaster": "Canvas"}], "children": [
        {"name": "Shop hint", "template": "house/ShopHint"},
        {"name": "Star bar", "template": "house/StarBar", "components": [{"type": "CurrencySlider", "shopFreeRewardHint": "Shop hint"}]},
        {"name": "Shop", "template": "house/Shop", "components": [{"type": "ShopUI", "currencySlider": "Star bar"}]}]}
    ]})");
  }
  static CurrencyManager& money() { return *CurrencyManager::Instance; }
  // Golf has no bar, so this and `barText` need the House scene to be open.
  static CurrencySlider& bar() { return *CurrencySlider::Instance; }
  // For example "2 of 3" when the slider stands at 2 and ends at 3.
  static std::string barText() {
    return NumberText::write(bar().currencySlider->value()) + " of " + NumberText::write(bar().currencySlider->maximum());
  }
};

}  // namespace nibbets
