/*
 * Taps the tappable parts of the room one after another and expects each to be heard. A sound
 * counts if its voice is newer than the last one before the tap, and louder than 0.3 within 1.5
 * seconds.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/SilentOutput.h"
#include "engine/draw/Camera.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/progression/boxes/HatchableBox.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

class TappedThingsTest : public FurnishedHouse {
 protected:
  // Voices are sorted by number, so the last key is the newest.
  static AudioOutput::Voice lastSound() {
    const auto& heard = dynamic_cast<SilentOutput&>(Audio::output()).heard;
    return heard.empty() ? AudioOutput::kNone : heard.rbegin()->first;
  }
  static bool isHeardSince(AudioOutput::Voice before) {
    return std::ranges::any_of(dynamic_cast<SilentOutput&>(Audio::output()).heard,
                               [&](auto& one) { return one.first > before && one.second.volume > 0.3f; });
  }
  // Leaves out the doors to mini-games and the boxes, which open something else when they are tapped.
  static bool isPartOfRoom(const Component& thing) { return !thing.object->get<DoorLoadMinigame>() && !thing.object->get<HatchableBox>(); }
};

TEST_F(TappedThingsTest, WhateverMovesIsHeard) {
  const auto view = thing("Standard view").transform;
  int things = 0;
  for (auto& part : findAll<Component>()) {
    auto* tapped = dynamic_cast<Tappable*>(&*part);
    if (!tapped || !isPartOfRoom(*part)) continue;
    const auto place = part->transform->position();
    view->setPosition({place.x, view->position().y, view->position().z});
    run(0.6);
    // Taken after the wait, so that sounds begun while the view moved do not count for this tap.
    const auto before = lastSound();
    const auto finger = Camera::main()->worldToScreen(place);
    tapped->OnClickStart(finger);
    tapped->OnClickEnd(finger);
    EXPECT_TRUE(runUntil([&] { return isHeardSince(before); }, 1.5)) << part->object->name;
    ++things;
  }
  // Without this, a search that finds nothing to tap would pass.
  EXPECT_GT(things, 30);
}
