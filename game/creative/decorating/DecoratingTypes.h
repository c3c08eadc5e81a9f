#pragma once

namespace nibbets {

// Makes the components and patterns for decorating the house known to scenes.
void registerDecorating();

}  // namespace nibbets
