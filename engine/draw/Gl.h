#pragma once

// Only for source files in `engine/draw`.
#include <GLES3/gl3.h>
