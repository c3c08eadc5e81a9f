/*
 * Draws the play from the share of time that has passed. `draw` first works out the sizes for the
 * current screen, then picks the scene, moves both puppets and paints from back to front. The
 * helper methods read the sizes and `party_` that `draw` has stored, so they must run after that.
 * Pictures that are missing are skipped.
 */
#include "engine/ads/AdStage.h"

#include "engine/audio/Audio.h"
#include "engine/data/Content.h"
#include "engine/draw/Immediate.h"
#include "engine/scene/ContentReader.h"

namespace engine {
namespace {

// With an advertisement of 5 seconds the carrier arrives after 4 seconds, and the parcel lies on
// the floor after 4.75.
constexpr float kArrival = 0.8f;  // share of the advertisement's time after which the carrier has arrived
constexpr float kHandedOver = 0.95f;
constexpr float kStart = 0.12f, kMeeting = 0.52f, kParcelPlace = 0.7f, kFriend = 0.87f;  // x positions as shares of the screen's width
constexpr int kMarks = 7;
constexpr glm::vec4 kSky(0.75f, 0.91f, 0.98f, 1), kMeadow(0.58f, 0.82f, 0.53f, 1), kShadow(0.2f, 0.35f, 0.2f, 0.25f), kWaiting(1, 1, 1, 0.55f),
    kReached(1, 0.8f, 0.25f, 1);

AdPlay readPlay() {
  AdPlay play;
  const auto file = Content::find("advertisement/play.json", {""});
  ContentReader reader(file);
  // Without the file the play keeps its empty defaults, and only the coloured sky and meadow are
  // drawn.
  if (!file.empty()) Value<AdPlay>::read(play, Content::readJson(file), reader);
  return play;
}

// Plays the parcel's sound on the output itself: all sources of the game are paused during an advertisement. The
// player's volume settings still hold.
void ring(const AdPlay& play) {
  if (!play.sound) return;
  const Hearing hearing{.volume = play.soundGroup ? play.soundGroup->gain() : 1};
  const auto voice = Audio::output().start(play.sound, 0, hearing);
  if (voice != AudioOutput::kNone) Audio::output().finish(voice);
}

// Turns a value into its share of the way, held to 0 to 1: between(0.8, 0.95, 0.875) is 0.5.
// `from` and `to` must differ.
float between(float from, float to, float value) { return std::clamp((value - from) / (to - from), 0.0f, 1.0f); }

// Eases from 0 to 1 and overshoots before it settles.
float pop(float t) { return t >= 1 ? 1 : 1 + 2.7f * std::pow(t - 1, 3.0f) + 1.7f * std::pow(t - 1, 2.0f); }

}  // namespace

// The walk starts here because `scene_` is Walk from the beginning, so `follow` would return at
// once.
AdStage::AdStage(int turn) : play_(readPlay()), carrier_(play_.carrier, turn), friend_(play_.friend_, turn) { carrier_.move(play_.carrier.walk); }

void AdStage::follow(Scene scene) {
  // Without this return the animations would start again and the sound would ring in each frame.
  if (scene == scene_) return;
  scene_ = scene;
  if (scene == Scene::HandOver) carrier_.move(play_.carrier.stand);
  if (scene != Scene::Party) return;
  carrier_.move(play_.carrier.cheer);
  friend_.move(play_.friend_.cheer);
  ring(play_);
}

void AdStage::draw(DrawList& list, glm::vec2 screen, float share, float seconds) {
  screen_ = screen;
  ground_ = 0.2f * screen.y;
  // The smaller limit wins, so the characters fit wide and tall screens: 1600 by 900 gives 378,
  // 900 by 1600 gives 288.
  size_ = std::min(0.42f * screen.y, 0.32f * screen.x);
  if (share < kArrival)
    follow(Scene::Walk);
  else if (share < 1)
    follow(Scene::HandOver);
  else
    follow(Scene::Party);
  // Counts on after the share has stopped at 1, which keeps the surprise moving until the card is
  // closed.
  if (scene_ == Scene::Party) party_ += seconds;
  carrier_.advance(seconds);
  friend_.advance(seconds);

  drawScenery(list);
  drawWay(list, share);
  const glm::vec2 friendPlace(kFriend * screen.x, ground_), carrierPlace(along(share), ground_);
  // Drawn before the characters and the parcel, so the surprise rises behind them.
  if (scene_ == Scene::Party) drawSurprise(list, {kParcelPlace * screen.x, ground_});
  for (const auto place : {friendPlace, carrierPlace}) drawPicture(list, play_.shadow, place, 0.16f * size_, kShadow);
  friend_.draw(list, friendPlace, 0.8f * size_);
  carrier_.draw(list, carrierPlace, size_);
  drawParcel(list, share);
}

void AdStage::drawPicture(DrawList& list, const std::shared_ptr<Sprite>& picture, glm::vec2 middle, float height, glm::vec4 colour, float degrees) {
  if (!picture) return;
  const auto size = picture->nativeSize() * (height / picture->nativeSize().y);
  const auto uv = picture->uv();
  const float turn = glm::radians(degrees);
  std::array<Vertex, 4> corners;
  for (int i = 0; i < 4; ++i) {
    // The corners run (0,0), (1,0), (1,1), (0,1). `from` is measured from the picture's middle, so
    // the turn leaves the middle in place.
    const glm::vec2 share(i == 1 || i == 2, i > 1), from = size * (share - 0.5f);
    const glm::vec2 turned(from.x * std::cos(turn) - from.y * std::sin(turn), from.x * std::sin(turn) + from.y * std::cos(turn));
    corners[i] = {middle + turned, uv.lower() + share * uv.size(), share, colour};
  }
  list.addQuad({}, corners, picture->texture.get());
}

void AdStage::drawScenery(DrawList& list) const {
  Immediate::rect({0, 0, screen_.x, screen_.y}, kSky);
  Immediate::rect({0, 0, screen_.x, ground_ + 0.1f * screen_.y}, kMeadow);
  if (!play_.scenery) return;
  // Repeats the scenery across the screen, so that wide windows are filled, too.
  const auto size = play_.scenery->nativeSize();
  // The scenery stands on the upper edge of the meadow and reaches one unit into it, which leaves
  // no gap.
  const float height = 0.5f * screen_.y, width = height * size.x / size.y, middle = ground_ + 0.1f * screen_.y + 0.5f * height - 1;
  for (float left = 0; left < screen_.x; left += width) drawPicture(list, play_.scenery, {left + 0.5f * width, middle}, height);
}

// Stays at the meeting place once the share has passed kArrival.
float AdStage::along(float share) const { return screen_.x * glm::mix(kStart, kMeeting, between(0, kArrival, share)); }

void AdStage::drawWay(DrawList& list, float share) const {
  for (int i = 0; i < kMarks; ++i) {
    // Marks are spread evenly in time and so also along the way. Mark 3 of 0 to 6 is due at share
    // 0.4 and stands at 0.32 of the width; mark 0 is lit from the start.
    const float due = kArrival * static_cast<float>(i) / (kMarks - 1);
    const float grown = share < due ? 0 : pop(between(due, due + 0.06f, share));
    drawPicture(list, play_.mark, {along(due), 0.5f * ground_}, size_ * (0.14f + 0.06f * grown), share < due ? kWaiting : kReached);
  }
}

void AdStage::drawParcel(DrawList& list, float share) {
  const float height = 0.34f * size_, flight = between(kArrival, kHandedOver, share);
  const auto head = carrier_.top({along(share), ground_}, size_) + glm::vec2(0, 0.45f * height);
  const glm::vec2 floor(kParcelPlace * screen_.x, ground_ - 0.02f * screen_.y + 0.5f * height);
  // The flight is a straight line from head to floor plus an arc, which is zero at both ends and
  // 0.6 of the carrier's height in the middle.
  const auto place = glm::mix(head, floor, flight) + glm::vec2(0, 0.6f * size_ * std::sin(flight * glm::pi<float>()));
  // `party_` is 0 until the party begins, so the lid stays shut before that and then takes 0.4
  // seconds to open.
  const float opened = pop(between(0, 0.4f, party_));
  drawPicture(list, play_.parcel, place, height);
  // Shut, the lid sits at the parcel's upper edge. Open, it lies 0.75 parcel heights to the right
  // and 0.12 below the parcel's middle.
  const glm::vec2 lid = place + glm::vec2(0.75f * opened * height, 0.5f * height - 0.62f * opened * height);
  drawPicture(list, play_.lid, lid, 0.55f * height, glm::vec4(1), -70 * opened);
}

// Pictures of the surprise rise out of the parcel, over and over until the card is closed.
void AdStage::drawSurprise(DrawList& list, glm::vec2 from) const {
  constexpr int kCount = 9;
  constexpr glm::vec4 colours[] = {{1, 0.8f, 0.25f, 1}, {0.98f, 0.55f, 0.6f, 1}, {0.55f, 0.75f, 0.98f, 1}};
  for (int i = 0; i < kCount; ++i) {
    // Counts the rounds of this picture, each about 1.4 seconds long. The pictures start one after
    // the other: the first at once, the last after about 1.3 seconds.
    const float turn = 0.7f * party_ - static_cast<float>(i) / kCount;
    if (turn < 0) continue;
    const float risen = turn - std::floor(turn);
    // The whole rounds are part of the angle, so a picture takes a new direction each time it
    // rises.
    const float side = std::sin(2.4f * static_cast<float>(i) + std::floor(turn));
    auto colour = colours[i % 3];
    // Opaque for the first three quarters of the rise, then fades to nothing, which hides the jump
    // back to the start.
    colour.a = std::min(1.0f, 4 * (1 - risen));
    const glm::vec2 place = from + size_ * glm::vec2(side * risen, 0.2f + 1.6f * risen);
    drawPicture(list, play_.surprise, place, size_ * 0.2f * std::min(1.0f, 0.4f + 3 * risen), colour, 90 * side * risen);
  }
}

}  // namespace engine
