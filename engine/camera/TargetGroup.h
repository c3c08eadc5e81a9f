#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/types/Rect.h"

namespace engine {

template <class T>
class Type;

// Several things that a camera keeps in view together: the camera has to follow the object of this component.
class TargetGroup : public Component {
 public:
  struct Member {
    Ref<Transform> node;
    float weight = 1;  // has no effect on the view
    float radius = 1;

    static void describe(Type<Member>& type);
  };

  std::vector<Member> members;

  void add(Ref<Transform> node, float weight = 1, float radius = 1) { members.push_back({node, weight, radius}); }
  void remove(const Ref<Transform>& node);

  // The smallest rectangle around all living members; empty when there are none.
  std::optional<Rect> extent() const;

  static void describe(Type<TargetGroup>& type);
};

}  // namespace engine
