/*
 * Runs the picture loop of the television as a routine that Show starts and only Hide ends. Two
 * renderers share the work: the lower one holds the current picture while the upper one fades in
 * the next, then the lower one takes that picture over.
 */
#include "game/story/TVShow.h"

namespace nibbets {

void TVShow::describe(Type<TVShow>& type) {
  type.field("framesPerSecond", &TVShow::framesPerSecond)
      .field("fadeTime", &TVShow::fadeTime)
      .field("frames", &TVShow::frames)
      .field("rend", &TVShow::rend)
      .field("fadeRend", &TVShow::fadeRend);
}

void TVShow::onCreated() {
  if (Instance.claim(this)) EnableScreen(false);
}

void TVShow::Show() {
  // ShowFrames relies on this check: it reads the first frame and divides by their number.
  if (!IsShowing() && !frames.empty()) showing = start(ShowFrames());
}

void TVShow::Hide() {
  showing.stop();
  EnableScreen(false);
}

void TVShow::EnableScreen(bool enable) {
  for (auto& screen : {rend, fadeRend}) screen->object->setActive(enable);
}

Routine TVShow::ShowFrames() {
  EnableScreen(true);
  fadeRend->setColour({1, 1, 1, 0});
  rend->sprite = frames.front();
  for (std::size_t current = 0;;) {
    // With the defaults a picture stands for 1 / 2 = 0.5 seconds and then fades for 0.3, so a new
    // one comes about every 0.8 seconds. A `fadeTime` of 0 skips the loop below and its division,
    // which makes a hard cut.
    co_await seconds(1 / framesPerSecond);
    current = (current + 1) % frames.size();
    fadeRend->sprite = frames[current];
    for (float timer = 0; timer < fadeTime; timer += Time::delta()) {
      fadeRend->setOpacity(timer / fadeTime);
      co_await nextFrame();
    }
    // No wait lies between this line and the next, so the upper screen clears and the lower one
    // changes within the same frame.
    fadeRend->setOpacity(0);
    rend->sprite = frames[current];
  }
}

}  // namespace nibbets
