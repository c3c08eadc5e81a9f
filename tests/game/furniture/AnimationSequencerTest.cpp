/*
 * Plays a sequence of three movements on a bear and checks what its events leave behind: a cloth
 * in the hand and a looping sound. Progress callbacks record the end of each set, and a last
 * callback the end of the whole. One test lets the sequence run out, the other stops it halfway,
 * where the sequencer itself has to clean up.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/AnimationSequencer.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;
using AnimationSequencing::AnimationSequencer;

class AnimationSequencerTest : public CreatureHouse {
 protected:
  // The sequence puts a cloth into the bear's hand in its first movement, and would take it away in its last one.
  AnimationSequencerTest()
      : bear(adult("bear")),
        dusting(DataAssets::add(Json::parse(R"({"type": "AnimationSequenceScriptableObject", "name": "dusting", "sequence": [
          {"bodyAnimation": "creature:interactions/bodyRightPoke01", "eventProgress": 0.5, "eventString": "Attach|object|storytime objects|cleaning cloth"},
          {"bodyAnimation": "creature:idle/bodyFrontIdle01", "SFX": {"name": "dusting"}, "eventString": "LoopSound"},
          {"bodyAnimation": "creature:interactions/bodyLeftPoke01", "eventProgress": 0.2, "eventString": "!Attach|object|storytime objects|cleaning cloth"}]})"))
                    .as<AnimationSequencing::AnimationSequenceScriptableObject>()) {
    // The bear is freed from whatever it was doing and then set to manual, so that the sequence
    // has it to itself.
    bear->GetInterrupted(true, {});
    bear->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual;
  }
  void play() {
    AnimationSequencer::PlaySequence(
        bear, dusting, [this] { note("done"); },
        [this](int set, float progress) {
          // The cloth is looked for when a set reaches exactly 1. The last set drops it at 0.2 of
          // its 1.2 seconds, so "set 2" is noted without it.
          if (progress == 1) note("set " + std::to_string(set) + (holdsCloth() ? " with the cloth" : ""));
        });
  }
  bool holdsCloth() const { return !bear->skinController->activeAttachments.empty(); }
  std::size_t sounds() const { return bear->object->getAllInChildren<SoundObject>().size(); }

  Ref<Adult> bear;
  AnimationSequencer::Sequence dusting;
};

TEST_F(AnimationSequencerTest, AllSetsArePlayedInTheirOrder) {
  EXPECT_NEAR(dusting->GetSequenceDuration(), 1.2f + 2.4f + 1.2f, 0.001f);
  play();
  run(6);
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"set 0 with the cloth", "set 1 with the cloth", "set 2", "done"}));
  EXPECT_EQ(sounds(), 0u);
  EXPECT_FALSE(AnimationSequencer::IsPlaying("bear"));
}

TEST_F(AnimationSequencerTest, WhoeverStopsKeepsNothingAndHearsNothing) {
  play();
  // The first set ends at 1.2 seconds, so this is 0.8 seconds into the second: the cloth is held
  // and the sound loops. The event that would remove the cloth is still to come.
  run(2);
  EXPECT_TRUE(holdsCloth());
  EXPECT_EQ(sounds(), 1u);
  AnimationSequencer::Stop(bear);
  EXPECT_FALSE(holdsCloth());
  run(6);
  // Stopping does not call the final callback.
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"set 0 with the cloth"});
  EXPECT_EQ(sounds(), 0u);
}
