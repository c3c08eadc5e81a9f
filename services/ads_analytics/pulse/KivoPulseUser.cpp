#include "services/ads_analytics/pulse/KivoPulseUser.h"

#include "engine/text/NumberText.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

// Saves a new id at once: the service gets it now, and a game that is killed before the next save would otherwise
// return as another player.
std::int64_t KivoPulseUser::GetUserPseudoId() {
  if (const auto saved = NumberText::tryParse<std::int64_t>(SavedData::GetString(PSEUDO_ID_LONG_SAVE_KEY))) return *saved;
  const auto id = Random::secureInteger();
  SavedData::SetString(PSEUDO_ID_LONG_SAVE_KEY, std::to_string(id));
  SavedData::Save();
  return id;
}

double KivoPulseUser::GetUserEventsPercentage() {
  const double saved = SavedData::GetDouble(PERCENTAGE_KEY, -1);
  if (saved >= 0 && saved <= 1) return saved;
  const double drawn = Random::unit();
  SavedData::SetDouble(PERCENTAGE_KEY, drawn);
  SavedData::Save();
  return drawn;
}

// A value that is no number counts as 0.
double KivoPulseUser::SetUserEventsPercentage(double value) {
  const double kept = value > 0 ? static_cast<float>(std::min(value, 1.0)) : 0;
  SavedData::SetDouble(PERCENTAGE_KEY, kept);
  return kept;
}

}  // namespace nibbets
