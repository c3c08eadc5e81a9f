#include "engine/core/Ref.h"

#include "engine/core/PlainName.h"

namespace engine {

// Names the type that the reference was declared with.
DeadReference::DeadReference(const std::type_info& type) : std::runtime_error("reached through an empty reference to " + plainName(type)) {}

}  // namespace engine
