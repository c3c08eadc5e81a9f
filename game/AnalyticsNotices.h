#pragma once

namespace nibbets {

// From the first scene on, the analytics hear what becomes of the game's stories, creatures and mini-games.
void registerAnalyticsNotices();

}  // namespace nibbets
