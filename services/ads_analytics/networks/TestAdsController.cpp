/*
 * Creates a card from a prefab, writes the type and location on it, and waits for one of its two
 * buttons. The buttons find the controller through its static instance and call CloseAd, which
 * removes the card and hands their answer to the registered callback.
 */
#include "services/ads_analytics/networks/TestAdsController.h"

namespace nibbets {

void TestAdsReferences::describe(Type<TestAdsReferences>& type) {
  type.field("textAdLocationName", &TestAdsReferences::textAdLocationName).field("textAdTypeName", &TestAdsReferences::textAdTypeName);
}

void TestAdsController::describe(Type<TestAdsController>& type) { type.field("test_ad_prefab", &TestAdsController::test_ad_prefab); }

void TestAdsEvents::describe(Type<TestAdsEvents>& type) {
  type.method("CloseCompleted", &TestAdsEvents::CloseCompleted).method("CloseNotCompleted", &TestAdsEvents::CloseNotCompleted);
}

void TestAdsController::ShowAd(const std::string& ad_type, const std::string& ad_location) {
  const auto card = instantiate(test_ad_prefab);
  testAdsReferences = card ? card->get<TestAdsReferences>() : Ref<TestAdsReferences>();
  // Without a prefab or its references there is nothing to label; the reference stays empty, which
  // CloseAd tolerates.
  if (!testAdsReferences) return;
  testAdsReferences->textAdLocationName->setText(ad_location);
  testAdsReferences->textAdTypeName->setText(ad_type);
}

void TestAdsController::CloseAd(bool completed) {
  // The card goes before the callback runs, so a card that the callback puts up is not the one
  // destroyed here. The callback is told even if there was no card.
  if (testAdsReferences) destroy(testAdsReferences->object);
  if (close_callback) close_callback(completed);
}

void TestAdsEvents::CloseCompleted() {
  if (TestAdsController::instance) TestAdsController::instance->CloseAd(true);
}

void TestAdsEvents::CloseNotCompleted() {
  if (TestAdsController::instance) TestAdsController::instance->CloseAd(false);
}

}  // namespace nibbets
