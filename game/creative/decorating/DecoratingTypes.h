#pragma once

namespace nibbets {

// Makes known what the house is decorated with.
void registerDecorating();

}  // namespace nibbets
