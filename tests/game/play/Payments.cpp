/*
 * Counts the rewards that leave the purse against the boxes, creatures and stories that are
 * announced, and names a fault when the two counts differ. The constructor takes the first reading
 * and hooks the listeners, which write to one shared record that faults() only reads.
 */
#include "tests/game/play/Payments.h"

#include "framework/Lists.h"
#include "framework/SplitText.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr const char* kReward = "reward";
constexpr const char* kSecondOfTwo = "rabbit 2";  // comes out of the box of the other rabbit

}  // namespace

Payments::Payments() {
  record->inPurse = CurrencyManager::Instance->GetCurrencyAmount(kReward);
  // Holds the shared record instead of `this`, so the listener may outlive the Payments object.
  CurrencyManager::OnCurrencyUpdated.add([record = record](const std::string& currency, int amount) {
    if (currency == kReward) readPurse(*record, amount);
  });
  const auto listen = [&](auto& event) { event.add([record = record](const std::string& what) { record->got.push_back(what); }); };
  listen(ItemManager::OnUnlockItem);
  AnimalManager::OnUnlockAnimal.add([record = record](const std::string& animal) {
    if (animal != kSecondOfTwo) record->got.push_back(animal);
  });
  listen(StoryTimeManager::OnStoryTimeStarted);
}

void Payments::readPurse(Record& record, int amount) {
  // A fall from 5 to 3 adds 2 to what was paid. A rise adds nothing but still moves the mark for
  // the next fall.
  if (amount < record.inPurse) record.paid += record.inPurse - amount;
  record.inPurse = amount;
}

HouseInspector::Faults Payments::faults() const {
  if (record->paid == static_cast<int>(record->got.size())) return {};
  return {{"Payments and gifts do not match.", std::to_string(record->paid) + " rewards were paid for: " + Join(record->got, ", ")}};
}

}  // namespace nibbets
