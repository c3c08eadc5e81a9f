/*
 * Demangles through the C++ ABI, falling back to the raw name.
 */
#include "engine/core/PlainName.h"

#include <cxxabi.h>

#include <cstdlib>

namespace engine {

std::string plainName(std::type_index type) {
  int status = 0;
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? text : type.name();
  // The demangler allocates with malloc; null is harmless here.
  std::free(text);
  return name;
}

}  // namespace engine
