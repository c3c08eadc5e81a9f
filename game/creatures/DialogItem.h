#pragma once

#include "game/creatures/EmoticonItem.h"

namespace nibbets {

enum class DialogState { Listen = 0, Talk = 1 };

// What one creature does in one line of a dialog.
struct DialogItem {
  std::string name;
  EmoticonItem emoticon;
  DialogState state = DialogState::Listen;
};

}  // namespace nibbets
