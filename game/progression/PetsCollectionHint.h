#pragma once

#include <functional>

#include "framework/Prelude.h"

namespace nibbets {

// A sign in the house that opens the collection of creatures.
class PetsCollectionHint : public Component {
 public:
  using Handler = std::function<void(std::function<void(bool)> completed)>;

  void Init(Handler handler) { onInteraction = std::move(handler); }
  void Pulsate(bool) {}
  void SetEggSprite(const std::string&) {}

 private:
  Handler onInteraction;
};

}  // namespace nibbets
