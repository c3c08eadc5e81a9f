/*
 * Describes one creature's part in one stage of a dialog, as plain data that content can fill in.
 */
#pragma once

#include "game/creatures/bodies/Emotion.h"
#include "game/creatures/talking/EmoticonItem.h"

namespace nibbets {

// A talker uses the emotion and the emoticon of its item. For a listener `DialogController` reads
// nothing but the state, which is also the default.
enum class DialogState { Listen = 0, Talk = 1 };

// What one creature does in one line of a dialog.
struct DialogItem {
  DialogItem() = default;
  DialogItem(std::string name, Emotion emotion, EmoticonItem emoticon, DialogState state)
      : name(std::move(name)), emotion(emotion), emoticon(std::move(emoticon)), state(state) {}

  std::string name;
  Emotion emotion = Emotion::Neutral;
  EmoticonItem emoticon;
  DialogState state = DialogState::Listen;

  static void describe(Type<DialogItem>& type) {
    using D = DialogItem;
    type.field("name", &D::name).field("emotion", &D::emotion).field("emoticon", &D::emoticon).field("state", &D::state);
  }
};

}  // namespace nibbets
