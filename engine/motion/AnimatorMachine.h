#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/motion/Clip.h"

namespace engine {

struct AnimatorParameter {
  enum class Kind { Flag, Number, Trigger };
  std::string name;
  Kind kind = Kind::Flag;
  double initial = 0;
};

struct AnimatorCondition {
  enum class Test { Set, NotSet, Less, AtMost, Equal, NotEqual, AtLeast, More };
  int parameter = 0;
  Test test = Test::Set;
  double number = 0;

  bool holds(double value) const;
};

struct AnimatorTransition {
  int target = 0;
  std::vector<AnimatorCondition> conditions;  // all of them must hold
  bool atEnd = false;                         // only when a pass of the clip is over
  float fade = 0;                             // seconds
};

struct AnimatorState {
  std::string name;
  const Clip* clip = nullptr;   // without a clip the state changes nothing
  const Clip* other = nullptr;  // the pose lies between `clip` and `other`, by the parameter `blend` from 0 to 1
  int blend = -1;
  bool loop = false;
  std::vector<AnimatorTransition> transitions;

  float length() const;
};

struct AnimatorLayer {
  std::string name;
  int entry = 0;
  std::vector<AnimatorState> states;
  std::vector<AnimatorTransition> fromAny;
};

// The plan of an animator: its parameters, its clips, and in layers the states that lead from clip to clip. Read from
// a file "….animator.json" that content/README.md describes, and shared by all animators that use that file.
class AnimatorMachine {
 public:
  static std::vector<std::string> kinds() { return {".animator.json"}; }
  static std::shared_ptr<AnimatorMachine> load(const std::string& file);
  // Logs each fault in one line and keeps the rest; returns null when there is no state at all.
  static std::shared_ptr<AnimatorMachine> read(const Json& json, const std::string& file);

  std::string file;
  std::vector<AnimatorParameter> parameters;
  std::vector<ClipPart> parts;
  std::map<std::string, Clip> clips;
  std::vector<AnimatorLayer> layers;

  int parameter(const std::string& name) const;  // -1 when there is no such parameter
  // Logs a text only once for all animators that share this machine.
  void warnOnce(const std::string& what) const;

 private:
  mutable std::set<std::string> said_;
};

}  // namespace engine
