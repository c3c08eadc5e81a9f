#pragma once

namespace nibbets {

// Reports to the analytics when stories start and end, and when creatures and mini-games are unlocked.
void registerAnalyticsNotices();

}  // namespace nibbets
