#pragma once

#include <string>
#include <typeindex>

namespace engine {

// The name of a class as the code writes it, such as "engine::SceneObject".
std::string plainName(std::type_index type);

}  // namespace engine
