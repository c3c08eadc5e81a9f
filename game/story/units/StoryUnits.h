#pragma once

#include "engine/flow/FlowUnit.h"

namespace nibbets {

using namespace engine;

// Registers units under the titles that the graphs of stories use. All units of one `StoryUnits` share its category.
class StoryUnits {
 public:
  explicit StoryUnits(std::string category) : category(std::move(category)) {}

  template <class Unit>
  StoryUnits& add(const std::string& title, const std::string& subtitle = "") {
    const auto name = typeOf<Unit>().name;
    Types::add<Unit>(name.substr(name.rfind(':') + 1)).attributes["unit"] = {{"category", category}, {"title", title}, {"subtitle", subtitle}};
    return *this;
  }

 private:
  std::string category;
};

// Each of these functions has its own file, beside the folder with its units.
void registerFlowUnits();
void registerCreatureUnits();
void registerCameraUnits();
void registerSoundUnits();
void registerTweenUnits();
void registerObjectUnits();
void registerSkeletonUnits();

}  // namespace nibbets
