#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/motion/AnimatorMachine.h"
#include "engine/motion/BoundPart.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Brings a house item to life: code says what is the case ("Open", "Click"), and the machine chooses the clips that
// show it. The clips' events call methods of the components beside the animator. Each layer has a state of its own.
// Animators also run out of view, since the game's rules depend on those events.
//
// States and parameters survive while the object is inactive; parameters that are set meanwhile take effect
// afterwards.
class Animator : public Component {
 public:
  // Starts over whenever the object becomes active: for leaves and bubbles that are used again and again.
  bool startsAfresh = false;

  const std::shared_ptr<AnimatorMachine>& machine() const { return machine_; }
  void setMachine(std::shared_ptr<AnimatorMachine> machine);

  // A name that the machine does not know is logged once and has no effect.
  void setBool(const std::string& name, bool value);
  void setInt(const std::string& name, int value) { setFloat(name, static_cast<float>(value)); }
  void setFloat(const std::string& name, float value);
  bool getBool(const std::string& name) const;
  int getInt(const std::string& name) const { return static_cast<int>(getFloat(name)); }
  float getFloat(const std::string& name) const;
  // The trigger stays set until a transition uses it.
  void setTrigger(const std::string& name);
  void resetTrigger(const std::string& name);

  const std::string& state(int layer = 0) const;

  void onEnabled() override;
  void onDisabled() override;
  static void advanceAll();  // for the frame loop
  static void describe(Type<Animator>& type);

 private:
  struct Layer {
    const AnimatorLayer* plan;
    const AnimatorState* state;
    float time = 0;             // since the present pass of the clip began
    std::size_t nextEvent = 0;  // index of the next event in this pass
    float sinceEntry = 0;
    float fade = 0;
    std::vector<std::pair<int, glm::vec4>> before;  // the values from which the fade starts, by part
    std::vector<double> usedTriggers;
  };

  const double* value(const std::string& name, AnimatorParameter::Kind kind) const;
  double* value(const std::string& name, AnimatorParameter::Kind kind);
  void startOver();

  void advance(float seconds);
  void advance(Layer& layer, float seconds);
  bool raiseEvents(Layer& layer);
  void callMethod(const std::string& method);

  bool followTransition(Layer& layer, bool passOver);
  bool mayTake(const Layer& layer, const AnimatorTransition& transition, bool passOver) const;
  void take(Layer& layer, const AnimatorTransition& transition);
  void clearUsedTriggers();

  void pose(const Layer& layer);
  void write(const Layer& layer, const ClipTrack& track, const ClipTrack* other, float share);
  const BoundPart* bound(int part);

  std::shared_ptr<AnimatorMachine> machine_;
  std::vector<double> values_;  // of a trigger: 0, or a number that is new for each `setTrigger`
  std::vector<Layer> layers_;
  std::vector<std::optional<BoundPart>> parts_;
  std::vector<bool> looked_;  // true for parts that were looked for, whether found or not
  bool lookAgain_ = false;
  int starts_ = 0;
  bool wasDeactivated_ = false;
};

}  // namespace engine
