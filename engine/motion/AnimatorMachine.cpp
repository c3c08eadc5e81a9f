/*
 * Loads an animator's plan and answers the small questions asked of it while it runs: whether a
 * condition holds, how long a state lasts and which index a parameter name has. An AnimatorReader
 * fills the machine, and a plan that ends up without layers is given back as null.
 */
#include "engine/motion/AnimatorMachine.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/motion/AnimatorReader.h"

namespace engine {

bool AnimatorCondition::holds(double value) const {
  switch (test) {
    case Test::Set: return value != 0;
    case Test::NotSet: return value == 0;
    case Test::Less: return value < number;
    case Test::AtMost: return value <= number;
    case Test::Equal: return value == number;
    case Test::NotEqual: return value != number;
    case Test::AtLeast: return value >= number;
    case Test::More: return value > number;
  }
  return false;
}

// The longer of the two clips counts: with 0.4 s and 0.6 s a pass lasts 0.6 s. Without clips it is
// 0, so a pass is over at once.
float AnimatorState::length() const { return std::max(clip ? clip->length : 0, other ? other->length : 0); }

std::shared_ptr<AnimatorMachine> AnimatorMachine::load(const std::string& file) {
  const auto json = Content::readJson(file);
  return json.isNull() ? nullptr : read(json, file);
}

std::shared_ptr<AnimatorMachine> AnimatorMachine::read(const Json& json, const std::string& file) {
  auto machine = std::make_shared<AnimatorMachine>();
  machine->file = file;
  AnimatorReader(*machine).read(json);
  return machine->layers.empty() ? nullptr : machine;
}

int AnimatorMachine::parameter(const std::string& name) const {
  for (std::size_t i = 0; i < parameters.size(); ++i)
    if (parameters[i].name == name) return static_cast<int>(i);
  return -1;
}

void AnimatorMachine::warnOnce(const std::string& what) const {
  // The insertion reports whether the text is new.
  if (said_.insert(what).second) Log::warning(file + ": " + what);
}

}  // namespace engine
