/*
 * Plays small skeletons written as JSON and checks the poses, notices and errors of
 * AnimationState, Skeleton, Skin and the components that show them. The fixture loads
 * toy.skeleton, builds a Skeleton from it and lets an AnimationState move that, with handlers that
 * write into the notes. set and add put an entry on a track; advance then moves the time on,
 * writes bones and slots and tells starts, events and completions. Later tests bring skeleton
 * files of their own.
 */
#include "engine/data/Content.h"
#include "engine/data/Resources.h"
#include "engine/skeleton/AnimationState.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "engine/testkit/GameTest.h"
#include "engine/ui/Canvas.h"

using namespace engine;
using Notes = std::vector<std::string>;

class SkeletonTest : public GameTest {
 protected:
  SkeletonTest() {
    // Bones and slots are numbered as written, so arm is bone 1 and mouth is slot 0. Keys pair a
    // time with a value: turn takes the arm from 0 to 90 degrees in one second. back is turn
    // mirrored at double pace and so 0.5 long; thrice is three passes of it.
    Content::put("skeletons/toy.skeleton", R"({
      "bones": {"root": {}, "arm": {"at": [1, 0]}, "hand": {"parent": "arm", "at": [1, 0]}},
      "slots": [{"name": "mouth", "bone": "root", "shows": "closed"}, {"name": "eye", "bone": "root", "shows": "-"}],
      "animations": {
        "turn": {"length": 1, "keys": {"arm.turn": "0:0/ 1:90"}, "events": "0:begin 0.5:half 1:end"},
        "loop": {"length": 1, "keys": {"arm.move": "0:0,0/ 1:0,1"}, "events": "0:step 1:last"},
        "talk": {"length": 1, "keys": {"mouth.show": "0:open 0.5:closed"}},
        "nothing": {"length": 0},
        "back": {"from": "turn", "mirror": true, "pace": 2},
        "thrice": {"from": "turn", "times": 3}}})");
    data = Resources::load<SkeletonData>("toy");
    skeleton = std::make_shared<Skeleton>(data);
    state = std::make_unique<AnimationState>(skeleton);
    state->onStart.add([this](const Ref<TrackEntry>& e) { note("start " + e->animation->name); });
    state->onComplete.add([this](const Ref<TrackEntry>& e) { note("complete " + e->animation->name); });
    // Writes "end turn", whereas a bare "end" in the notes is the event of that name in the
    // animation turn.
    state->onEnd.add([this](const Ref<TrackEntry>& e) { note("end " + e->animation->name); });
    state->onEvent.add([this](const Ref<TrackEntry>&, const SkeletonEvent& event) { note(event.name); });
  }
  float armTurn() const { return skeleton->bones[1].rotation; }
  std::shared_ptr<SkeletonData> data;
  std::shared_ptr<Skeleton> skeleton;
  std::unique_ptr<AnimationState> state;
};

TEST_F(SkeletonTest, ALongFrameSkipsNoNoticeAndKeepsTheirOrder) {
  state->set(0, "loop", true);
  // Holds two full passes and half of a third. Each pass tells its events before its completion,
  // and the half leaves the arm at y = 0.5.
  state->advance(2.5f);
  EXPECT_EQ(notes, (Notes{"start loop", "step", "last", "complete loop", "step", "last", "complete loop", "step"}));
  EXPECT_FLOAT_EQ(skeleton->bones[1].position.y, 0.5f);
}

TEST_F(SkeletonTest, AOneShotCompletesOnceAndHoldsItsLastPose) {
  auto entry = state->set(0, "turn", false);
  // Goes on to 2 seconds, twice the length: the entry's time runs on while the pose stays and
  // nothing is told again.
  for (int i = 0; i < 8; ++i) state->advance(0.25f);
  EXPECT_EQ(notes, (Notes{"start turn", "begin", "half", "end", "complete turn"}));
  EXPECT_TRUE(entry->isComplete());
  EXPECT_FLOAT_EQ(entry->trackTime(), 2);
  EXPECT_FLOAT_EQ(armTurn(), 90);
}

TEST_F(SkeletonTest, WhatIsDoneSeveralTimesIsCompleteOnce) {
  state->set(0, "thrice", false);
  std::vector<int> turns;
  for (int i = 0; i < 6; ++i) {
    state->advance(0.5f);
    turns.push_back(static_cast<int>(std::lround(armTurn())));
  }
  // At 1 and 2 seconds the next pass already begins, which gives 0; at 3 there is none, and the
  // last key's 90 stays.
  EXPECT_EQ(turns, (std::vector<int>{45, 0, 45, 0, 45, 90}));
  EXPECT_EQ(notes, (Notes{"start thrice", "begin", "half", "end", "begin", "half", "end", "begin", "half", "end", "complete thrice"}));
}

TEST_F(SkeletonTest, ALoopKeepsItsPaceForHours) {
  state->set(0, "loop", true);
  // At 7200 seconds neighbouring floats are about 0.0005 apart, so adding steps of 1/60 to such a
  // number could drift. Ten seconds of frames must still complete ten passes.
  for (int minute = 0; minute < 120; ++minute) state->advance(60);
  takeNotes();
  for (int frame = 0; frame < 600; ++frame) state->advance(1.0f / 60);
  EXPECT_EQ(std::count(notes.begin(), notes.end(), "complete loop"), 10);
}

TEST_F(SkeletonTest, TheEndIsToldInsideTheReplacingCall) {
  state->set(0, "turn", false);
  state->advance(0.1f);
  takeNotes();
  state->set(0, "loop", true);
  // The start of loop is missing because it is left to the next advance; clear tells its end even
  // so.
  EXPECT_EQ(takeNotes(), Notes{"end turn"});
  state->clear(0);
  EXPECT_EQ(takeNotes(), Notes{"end loop"});
  EXPECT_FALSE(state->current(0));
}

TEST_F(SkeletonTest, WhatWaitsBeginsAtItsMomentWithTheTimeLeftOver) {
  // expected is the second at which talk begins, counted from the first entry's start. With a
  // delay of 0 it waits for the end of the running pass, so a loop standing at 1.25 is left at 2,
  // and a turn that is long over gives way at once, at 3. Other delays count from the first
  // entry's start: 1.75 means 1.75, not 1.25 + 1.75.
  const struct {
    const char* first;
    bool loops;
    float before, delay, expected;
  } cases[] = {
      {"turn", false, 0, 0, 1},    {"turn", false, 0, 0.5f, 0.5f},      {"turn", false, 3, 0, 3},    {"loop", true, 0, 0, 1},
      {"loop", true, 1.25f, 0, 2}, {"loop", true, 1.25f, 1.75f, 1.75f}, {"nothing", false, 0, 0, 0},
  };
  for (auto& c : cases) {
    state->clearAll();
    state->set(0, c.first, c.loops);
    state->advance(c.before);
    auto next = state->add(0, "talk", false, c.delay);
    state->advance(5 - c.before);
    ASSERT_TRUE(next) << c.first;
    EXPECT_EQ(state->current(0), next);
    EXPECT_NEAR(next->trackTime(), 5 - c.expected, 1e-4f) << c.first << " " << c.delay;
  }
}

TEST_F(SkeletonTest, ALeavingAnimationFadesToTheSetUpPose) {
  state->set(0, "turn", false);
  state->advance(1);
  auto next = state->set(0, "loop", true);
  // loop does not key the arm's turn, so over this second 90 fades to the set-up value 0, with 45
  // at the half.
  next->mixDuration = 1;
  state->advance(0.5f);
  EXPECT_NEAR(armTurn(), 45, 0.1f);
  state->advance(0.5f);
  EXPECT_NEAR(armTurn(), 0, 0.1f);
  state->set(0, "turn", false);
  state->advance(1);
  state->setEmpty(0, 0.5f);
  state->advance(0.25f);
  EXPECT_NEAR(armTurn(), 45, 0.1f);
}

TEST_F(SkeletonTest, WhatIsReplacedBeforeItShowedLeavesNothingBehind) {
  state->set(0, "turn", false);
  state->advance(1);
  state->setEmpty(0, 0);
  // With no advance in between, turn's 90 is still on the bone. loop does not key it, yet the next
  // advance has to take it back.
  state->set(0, "loop", true);
  state->advance(0.1f);
  EXPECT_FLOAT_EQ(armTurn(), 0);
}

TEST_F(SkeletonTest, AnAdvanceWritesOnlyWhatIsKeyed) {
  // Neither animation keys these two, so the values written by hand must outlast the advance.
  skeleton->bones[2].rotation = 33;
  skeleton->setAttachment("eye", "shut");
  state->set(0, "turn", false);
  state->set(1, "talk", false);
  state->advance(0.25f);
  EXPECT_FLOAT_EQ(skeleton->bones[2].rotation, 33);
  EXPECT_EQ(skeleton->slots[1].attachmentName, "shut");
  EXPECT_EQ(skeleton->slots[0].attachmentName, "open");
  EXPECT_FLOAT_EQ(armTurn(), 22.5f);
}

TEST_F(SkeletonTest, HigherTracksAreLaidOverLowerOnesByTheirShare) {
  state->set(0, "turn", false);
  auto back = state->set(1, "back", false);
  // At its end back stands at -90. Half of that and half of the 90 below make 0, where plain
  // adding would give 45.
  back->alpha = 0.5f;
  state->advance(2);
  EXPECT_NEAR(armTurn(), 0, 1e-3f);
  EXPECT_FLOAT_EQ(back->length(), 0.5f);
}

TEST_F(SkeletonTest, HandlersMayChangeTracksAndEndEverything) {
  auto entry = state->set(0, "loop", true);
  // Replaces the very entry whose completion is being told, so advance cannot go on with its
  // remaining passes.
  entry->onComplete.add([&] { state->set(0, "talk", false); });
  state->advance(3.2f);
  EXPECT_EQ(state->current(0)->animation->name, "talk");
  EXPECT_EQ(std::count(notes.begin(), notes.end(), "complete loop"), 1);  // the first of three passes replaced the loop
  // Destroys the state from within its own advance, at the first event; advance must not touch a
  // member after that.
  state->set(0, "turn", false)->onEvent.add([&](const SkeletonEvent&) { state.reset(); });
  state->advance(1);
  EXPECT_FALSE(state);
}

TEST_F(SkeletonTest, AnUnknownAnimationIsLoggedAndOverAtOnce) {
  expectError("no animation \"fly\"");
  state->set(0, "fly", false);
  // The unknown name still yields an entry, and even a step of 0 completes it, so code that waits
  // for the completion goes on.
  state->advance(0);
  EXPECT_EQ(notes, (Notes{"start fly", "complete fly"}));
}

TEST_F(SkeletonTest, SkinsArePutTogetherInPlace) {
  auto hat = std::make_shared<Skin>("hat");
  auto attachment = [](const char* name) {
    auto made = std::make_shared<Attachment>();
    made->name = name;
    return made;
  };
  hat->set(0, "open", attachment("open with hat"));
  auto body = std::make_shared<Skin>("body");
  body->set(0, "open", attachment("plain"));
  body->set(0, "closed", attachment("shut"));
  auto both = body->copy("both");
  // Entries are matched by slot and name: the hat's "open" takes the place of the plain one in the
  // copy, while body keeps its own.
  both->add(*hat);
  EXPECT_EQ(both->entries().size(), 2u);
  EXPECT_EQ(both->entries()[0].attachment->name, "open with hat");
  EXPECT_EQ(body->get(0, "open")->name, "plain");
  skeleton->setSkin(both);
  skeleton->setAttachment("mouth", "open");
  EXPECT_EQ(skeleton->slots[0].attachment->name, "open with hat");
}

TEST_F(SkeletonTest, FaultsInAFileAreToldInOneLineEach) {
  for (auto* part : {"no bone \"wing\"", "does not end in", "cannot come from \"gone\"", "no slot \"nose\"", "must stand before it"})
    expectError(part);
  // Bone a names a parent that comes after it, wing, nose and gone do not exist, and "spin" is no
  // ending that a key may have. The data is still returned.
  Content::put("skeletons/bad.skeleton", R"({"bones": {"root": {}, "a": {"parent": "b"}, "b": {}},
    "skins": {"s": {"wears": {"nose": "x"}}},
    "animations": {"fly": {"keys": {"wing.turn": "0:1", "a.spin": "0:1"}}, "x": {"from": "gone"}}})");
  EXPECT_TRUE(Resources::load<SkeletonData>("bad"));
}

TEST_F(SkeletonTest, FollowersRideOnBonesAndOverridesMoveThem) {
  auto puppet = SceneObject::create("puppet");
  // Kept inactive while the fields are set, so that the renderer does not begin without its data
  // and animation.
  puppet->setActive(false);
  auto renderer = puppet->add<SkeletonRenderer>();
  renderer->data = data;
  renderer->startingAnimation = "turn";
  renderer->startsLooping = false;
  puppet->setActive(true);
  puppet->transform->setPosition({10, 0, 0});
  // The puppet's 10, the arm's 1 and the hand's 1 add up to 12.
  EXPECT_EQ(renderer->bonePosition("hand"), glm::vec3(12, 0, 0));
  auto hat = SceneObject::create("hat")->add<BoneFollower>();
  hat->skeleton = renderer;
  hat->bone = "hand";
  // The arm has turned by 90 degrees and holds, which puts the hand above it at (11, 1).
  run(1.1);
  EXPECT_LT(glm::distance(hat->transform->position(), glm::vec3(11, 1, 0)), 1e-3f);
  auto target = SceneObject::create("target", puppet->transform)->add<UtilityBone>();
  target->bone = "hand";
  // Reverses the direction: the bone goes to where this object stands.
  target->mode = UtilityBone::Mode::Override;
  target->transform->setPosition({5, 5, 0});
  frame();
  EXPECT_LT(glm::distance(renderer->bonePosition("hand"), glm::vec3(5, 5, 0)), 1e-3f);
}

TEST_F(SkeletonTest, UnknownNamesAreLoggedOrThrown) {
  auto renderer = SceneObject::create("puppet")->add<SkeletonRenderer>();
  renderer->data = data;
  renderer->initialise();
  const std::function<void()> asks[] = {[&] { state->set(0, "fly", false); }, [&] { skeleton->setSkin("fly"); },
                                        [&] { skeleton->setAttachment("fly", "open"); }, [&] { renderer->bonePosition("fly"); }};
  // The setting belongs to the class, so it has to be switched back before the same calls are
  // expected to log.
  SkeletonData::throwForUnknown(true);
  for (auto& ask : asks) EXPECT_THROW(ask(), std::invalid_argument);
  SkeletonData::throwForUnknown(false);
  for (auto* kind : {"animation", "skin", "slot", "bone"}) expectError("has no " + std::string(kind) + " \"fly\"");
  for (auto& ask : asks) ask();

  const auto hat = SceneObject::create("hat")->add<BoneFollower>();
  hat->skeleton = renderer;
  hat->bone = "tail";
  expectError("\"tail\"");
  run(0.2);
  // The follower meets the missing bone in frame after frame but reports it once.
  EXPECT_EQ(logged(LogType::Error, "\"tail\""), 1);
}

TEST_F(SkeletonTest, PartsOfBothSidesAreWrittenOnceAndPupilsFollowTheirTarget) {
  // A name that ends in Both makes a Left and a Right, the right one mirrored: earRight lies at
  // (1, 2) and is turned by -10.
  Content::put("skeletons/face.skeleton", R"({
    "bones": {"root": {}, "target": {"at": [0, 1]}, "earBoth": {"at": [-1, 2], "turn": 10}, "eyeBoth": {"at": [-1, 1], "watches": "target", "reach": 0.1}},
    "slots": ["earBoth"],
    "poses": {"glad": {"earBoth.turn": 20}, "sad": {"from": "glad", "mirror": true, "earLeft.turn": 5}},
    "animations": {"wave": {"keys": {"earBoth.turn": "0:0/ 1:30"}}, "sulk": {"length": 1, "poses": "0:sad"}}})");
  const auto face = std::make_shared<Skeleton>(Resources::load<SkeletonData>("face"));
  const auto turn = [&](const char* bone) { return face->bones[face->data->bone(bone)].rotation; };
  EXPECT_EQ(face->bonePosition(face->data->bone("earRight")), glm::vec2(1, 2));
  EXPECT_EQ(face->data->slots.size(), 2u);
  AnimationState moving(face);
  moving.set(0, "wave", false);
  moving.advance(0.5f);
  // Keys add to the set-up turn: 10 + 15 on the left and the mirror image on the right.
  EXPECT_FLOAT_EQ(turn("earLeft"), 25);
  EXPECT_FLOAT_EQ(turn("earRight"), -25);
  moving.set(0, "sulk", false);
  moving.advance(0.5f);
  // Mirroring glad, which is alike on both sides, changes nothing; then sad's own 5 replaces the
  // left 20. With the set-up turns that makes 10 + 5 and -10 - 20.
  EXPECT_FLOAT_EQ(turn("earLeft"), 15);
  EXPECT_FLOAT_EQ(turn("earRight"), -30);

  // The target is far to the left, but an eye moves by no more than its reach of 0.1. Both go the
  // same way, from -1 to -1.1 and from 1 to 0.9.
  face->bones[face->data->bone("target")].position = {-50, 1};
  face->updateWorld();
  EXPECT_NEAR(face->bonePosition(face->data->bone("eyeLeft")).x, -1.1f, 0.01f);
  EXPECT_NEAR(face->bonePosition(face->data->bone("eyeRight")).x, 0.9f, 0.01f);
}

TEST_F(SkeletonTest, ABoneLikeAnotherDoesTheSameUnlessTheAnimationSaysMore) {
  Content::put("skeletons/bird.skeleton", R"({
    "bones": {"root": {}, "neck": {"at": [0, 1]}, "armBoth": {"parent": "neck", "at": [-1, 2], "turn": 10}, "wingBoth": {"like": "armBoth"}},
    "slots": ["armBoth", {"name": "wingBoth", "shows": "folded"}],
    "animations": {
      "wave": {"keys": {"armBoth.turn": "0:0/ 1:30", "armRight.move": "0:0,0/ 1:0,1", "armRight.show": "0:- 0.5:armRight"}},
      "fly": {"from": "wave", "mirror": true, "keys": {"wingBoth.turn": "0:90"}}}})");
  const auto bird = std::make_shared<Skeleton>(Resources::load<SkeletonData>("bird"));
  // Returns a copy, so a bone has to be asked for again after each advance.
  const auto bone = [&](const char* name) { return bird->bones[bird->data->bone(name)]; };
  AnimationState moving(bird);
  moving.set(0, "wave", false);
  moving.advance(0.25f);
  // armRight is hidden until 0.5, and the wing that is like it is hidden with it.
  EXPECT_EQ(bird->slots[bird->data->slot("wingRight")].attachmentName, "");
  moving.advance(0.75f);
  bird->updateWorld();
  EXPECT_FLOAT_EQ(bone("wingLeft").rotation, 40);
  EXPECT_EQ(bone("wingRight").world, bone("armRight").world);
  // Only being shown is taken over from the arm: the wing returns with its own "folded".
  EXPECT_EQ(bird->slots[bird->data->slot("wingRight")].attachmentName, "folded");
  moving.set(0, "fly", false);
  moving.advance(1);
  // Its own key replaces the arm's turn: -10 - 90. The move is still the arm's, and mirroring has
  // brought it to the left side.
  EXPECT_FLOAT_EQ(bone("wingRight").rotation, -100);
  EXPECT_EQ(bone("wingLeft").position, bone("armLeft").position);
}

TEST_F(SkeletonTest, ASkinMayTakeOffWhatAnotherPutOn) {
  // kid begins with what baby wears, and "-" empties the slot again.
  Content::put("skeletons/child.skeleton", R"({"bones": {"root": {}}, "slots": ["root"],
    "skins": {"baby": {"wears": {"root": "icons/egg"}}, "kid": {"from": "baby", "wears": {"root": "-"}, "colours": {"root": "#ff0000"}}}})");
  Content::put("icons/egg.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><rect width="8" height="8" fill="#fff"/></svg>)");
  Skeleton child(Resources::load<SkeletonData>("child"));
  child.setSkin("baby");
  EXPECT_EQ(child.pictureCount(), 1);
  child.setSkin("kid");
  EXPECT_EQ(child.pictureCount(), 0);
}

static std::shared_ptr<Sprite> square(int side) {
  auto texture = std::make_shared<Texture>(side, side);
  texture->fill(std::vector<Pixel>(static_cast<std::size_t>(side) * side, Pixel(255, 0, 0, 255)));
  return Sprite::make(texture);
}

// The game resets a puppet's bones after its animation has advanced; the renderer must not draw that pose for one frame.
TEST_F(SkeletonTest, ASetUpPoseAfterTheAdvanceIsNotSeen) {
  auto renderer = SceneObject::create("puppet")->add<SkeletonRenderer>();
  renderer->data = data;
  renderer->initialise();
  renderer->state()->set(0, "turn", false);
  run(1.1);
  renderer->skeleton()->setBonesToSetUpPose();
  EXPECT_FLOAT_EQ(renderer->skeleton()->bones[1].rotation, 0);
  DrawList list;
  // Drawing applies the state's pose anew, so the arm is back at 90.
  renderer->draw(list);
  EXPECT_FLOAT_EQ(renderer->skeleton()->bones[1].rotation, 90);
}

TEST_F(SkeletonTest, AStickerPutIntoTheSharedSkinShowsInTheInterface) {
  const auto canvas = SceneObject::create("canvas")->add<Canvas>();
  const auto graphic = SceneObject::create("present", canvas->transform)->add<SkeletonGraphic>();
  graphic->data = data;
  graphic->initialise();
  // mouth shows "closed", for which the default skin has no picture yet.
  EXPECT_EQ(graphic->vertexCount(), 0);
  const auto plain = std::make_shared<Attachment>();
  data->defaultSkin()->set(0, "closed", plain->showing(square(50)));
  // The slot looked its attachment up before the skin changed, so it has to ask again before the
  // mesh is rebuilt.
  graphic->skeleton()->refreshAttachments();
  graphic->rebuildMesh();
  EXPECT_EQ(graphic->vertexCount(), 4);
  EXPECT_EQ(graphic->meshBounds(), (Rect{-25, -25, 50, 50}));  // a pixel of the picture is one unit on the canvas
  graphic->rect().setSize({99.6f, 50.2f});
  EXPECT_EQ(graphic->pixelRect().size(), glm::vec2(100, 50));
  // One unit of the skeleton is 100 on the canvas, and the hand stands at 2.
  EXPECT_EQ(graphic->bonePosition("hand").x - graphic->transform->position().x, 200);
}
