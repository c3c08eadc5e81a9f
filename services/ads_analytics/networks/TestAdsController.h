#pragma once

#include <functional>

#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// The texts on the test card, which stands for an advertisement while a tester checks where advertisements appear.
class TestAdsReferences : public Component {
 public:
  Ref<Label> textAdLocationName, textAdTypeName;
  static void describe(Type<TestAdsReferences>& type);
};

// Puts the test card on the screen and takes it away.
class TestAdsController : public Component {
 public:
  static inline Single<TestAdsController> instance;
  Ref<SceneObject> test_ad_prefab;
  bool showPanel = false;  // a panel has no card, only this flag

  void SetCloseCallback(std::function<void(bool)> callback) { close_callback = std::move(callback); }
  void ShowAd(const std::string& ad_type, const std::string& ad_location);
  void CloseAd(bool completed);
  void ShowPanelAd() { showPanel = true; }
  void HidePanelAd() { showPanel = false; }

  void onCreated() override { instance.claim(this); }
  static void describe(Type<TestAdsController>& type);

 private:
  Ref<TestAdsReferences> testAdsReferences;
  std::function<void(bool)> close_callback;
};

// The two buttons of the test card.
class TestAdsEvents : public Component {
 public:
  void CloseCompleted();
  void CloseNotCompleted();
  static void describe(Type<TestAdsEvents>& type);
};

}  // namespace nibbets
