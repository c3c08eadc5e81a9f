#pragma once

namespace nibbets {

// Makes the framework, its advertisements and its console known to scene files, and hangs in what must run before the
// first scene.
void InstallFramework();

}  // namespace nibbets
