#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/java/JavaStandIn.h"

namespace engine {

// The page that is shown over the game, as plain text: a privacy policy, say. The game runs on below it. This class
// stands in for the in-app browser of a device; BrowserPanel draws it for the player.
class Browser {
 public:
  static bool isOpen();
  static const std::string& address();  // "" for a page given as text
  static const std::string& text();     // "" while it is still loading
  static void close();
  static inline StaticEvent<> changed;  // raised when a page was opened, loaded or closed

  // Calls that have no meaning for a page of plain text: options, scripts, clearing the cache.
  static const std::vector<std::string>& recorded();

  static void addTo(StandInJava& java, const std::string& className);

  // The addresses of pages that come with the game begin like this.
  static constexpr const char* kPackedFiles = "file:///android_asset/";
};

}  // namespace engine
