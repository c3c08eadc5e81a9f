#pragma once

#include <string>
#include <string_view>

namespace engine {

// The text that a reader would see of a page: its words and paragraphs, without markup, styles and scripts.
std::string plainTextOf(std::string_view html);

}  // namespace engine
