#pragma once

namespace nibbets {

// Kinds of things in the player's bag, and kinds of drawings.
enum class ItemType { Drawing = 0, Hat = 1, Currency = 2 };
enum class TemplateType { Picture = 0, Book = 1, Canvas = 2 };

}  // namespace nibbets
