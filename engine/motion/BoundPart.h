#pragma once

#include <functional>
#include <glm/glm.hpp>

#include "engine/core/Ref.h"
#include "engine/data/Json.h"

namespace engine {

class SceneObject;
struct ClipPart;

// A part of a clip, bound to the node of one animator: reads the part's present value, for fades, and writes new
// ones.
class BoundPart {
 public:
  // Throws std::runtime_error with what is missing.
  BoundPart(const SceneObject& top, const ClipPart& part);

  bool isAlive() const { return static_cast<bool>(owner_); }
  glm::vec4 numbers() const { return get_ ? get_() : glm::vec4(0); }
  void write(glm::vec4 numbers) const {
    if (setNumbers_) setNumbers_(numbers);
  }
  void write(const Json& value) const {
    if (setValue_) setValue_(value);
  }
  // A value between `from` and `to`; angles take the shorter way round.
  glm::vec4 between(glm::vec4 from, glm::vec4 to, float share) const;

 private:
  template <class Get, class Set>
  void bindVector(Get get, Set set, int numbers);
  bool bindPlace(SceneObject& node, const ClipPart& part);
  bool bindLook(SceneObject& node, const ClipPart& part);
  bool bindSwitch(SceneObject& node, const ClipPart& part);
  bool bindField(SceneObject& node, const ClipPart& part);

  Ref<const Mortal> owner_;
  std::function<glm::vec4()> get_;
  std::function<void(glm::vec4)> setNumbers_;
  std::function<void(const Json&)> setValue_;
  bool angles_ = false;
};

}  // namespace engine
