#pragma once

// For the drawing code's own source files only.
#include <GLES3/gl3.h>
