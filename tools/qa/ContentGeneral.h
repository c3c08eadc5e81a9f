#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The console's page of tools that belong to no other tab. It is set up with the console, before it is ever shown.
class ContentGeneral : public Component {
 public:
  void Init() {}
};

}  // namespace nibbets
