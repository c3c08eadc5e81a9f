#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/java/JavaStandIn.h"

namespace engine {

// The page that is shown over the game, as plain text: a privacy policy, say. The game runs on below it. Stands in for
// the in-app browser of a device; BrowserPanel is what the player sees of it.
class Browser {
 public:
  static bool isOpen();
  static const std::string& address();  // "" for a page given as text
  static const std::string& text();     // "" while it is still loading
  static void close();
  static inline StaticEvent<> changed;  // opened, loaded or closed

  // What the game asked of the browser that a page of text has no use for: options, scripts, clearing the cache.
  static const std::vector<std::string>& recorded();

  static void addTo(StandInJava& java, const std::string& className);

  // Pages that come with the game have this in front of their path.
  static constexpr const char* kPackedFiles = "file:///android_asset/";
};

}  // namespace engine
