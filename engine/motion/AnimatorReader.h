#pragma once

#include <optional>
#include <string>

#include "engine/data/Json.h"
#include "engine/motion/AnimatorMachine.h"

namespace engine {

// Fills an animator's machine from its file. Faulty entries are logged with their place and left out.
class AnimatorReader {
 public:
  explicit AnimatorReader(AnimatorMachine& machine) : machine_(machine) {}
  void read(const Json& json);

 private:
  void readParameters(const Json& json);

  void readClip(Clip& clip, const Json& json);
  void readTrack(Clip& clip, ClipPart part, const Json& json, Ease ease);
  bool readKey(ClipKey& key, int& numbers, const Json& value);
  Ease readEase(const Json& json, Ease otherwise);
  int partNumber(const ClipPart& part);

  void readLayer(const std::string& name, const Json& json);
  void readState(AnimatorState& state, const Json& json);
  const Clip* clip(const std::string& name);
  void readTransitions(std::vector<AnimatorTransition>& transitions, const AnimatorLayer& layer, const Json& json);
  std::optional<AnimatorCondition> condition(const std::string& text);

  void complain(const std::string& what) const;

  AnimatorMachine& machine_;
  std::string place_;  // what is being read, for the log
};

}  // namespace engine
