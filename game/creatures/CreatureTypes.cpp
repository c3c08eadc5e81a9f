/*
 * Binds the text names used by scene files and tables to the C++ enumerations and component
 * classes behind them. One public function does it all: it registers the names of enumeration
 * values first, then the manager and the creatures, and last their behaviour and body parts
 * through helpers private to this file. Each string is written out by hand beside its type or
 * value. Renaming a class therefore changes no string, and data that holds an old string no longer
 * matches once the string here is changed.
 */
#include "game/creatures/CreatureTypes.h"

#include "game/creatures/Baby.h"
#include "game/creatures/Kid.h"
#include "game/creatures/behaviour/AIScenarioSequencer.h"
#include "game/creatures/behaviour/AnimalInteraction.h"
#include "game/creatures/behaviour/AnimalMotor.h"
#include "game/creatures/behaviour/EmptyAction.h"
#include "game/creatures/behaviour/IdleAction.h"
#include "game/creatures/behaviour/InteractionController.h"
#include "game/creatures/behaviour/JumpAction.h"
#include "game/creatures/behaviour/LockObjectOfInterest.h"
#include "game/creatures/behaviour/MoveAction.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/creatures/behaviour/RoamAroundAction.h"
#include "game/creatures/behaviour/RoomMoveAction.h"
#include "game/creatures/behaviour/UnlockObjectOfInterest.h"
#include "game/creatures/bodies/AnimalEditModeFlooring.h"
#include "game/creatures/bodies/AnimationTrack.h"
#include "game/creatures/bodies/AnimationsAppender.h"
#include "game/creatures/bodies/DepthScaler.h"
#include "game/creatures/bodies/Direction.h"
#include "game/creatures/bodies/EatingController.h"
#include "game/creatures/bodies/HoldObjectController.h"
#include "game/creatures/bodies/JumpingControllerInputManager.h"
#include "game/creatures/bodies/LookController.h"
#include "game/creatures/bodies/NibbetAnimatorController.h"
#include "game/creatures/bodies/ShadowController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/creatures/talking/DialogMaster.h"

namespace nibbets {
namespace {

// The strings repeat the C++ names exactly, including case and underscores. A value added to one
// of these enumerations has no name in text until it also gets a pair in its list here.
void registerNames() {
  Types::enumeration<AnimalData::AnimalType>("AnimalType", {{"Animal", AnimalData::Animal}, {"Bird", AnimalData::Bird}});
  // These are the four needs that GrownAnimal::SubtractStandardNeedAmount lowers as time passes.
  Types::enumeration<ANIMAL_NEEDS>("ANIMAL_NEEDS", {{"ENERGY", ENERGY}, {"FUN", FUN}, {"SOCIAL", SOCIAL}, {"HUNGER", HUNGER}});
  // GrownAnimal itself has only a getter for these, GetParamValue, while the needs above can also
  // be set and changed through it.
  Types::enumeration<ANIMAL_PARAMS>(
      "ANIMAL_PARAMS",
      {{"LAZY_ACTIVE", LAZY_ACTIVE}, {"SLOW_FAST", SLOW_FAST}, {"SHORTTEMPER_CALM", SHORTTEMPER_CALM}, {"SOLITARY_SOCIAL", SOLITARY_SOCIAL}});
  Types::enumeration<OOI_TYPE>("OOI_TYPE", {{"GENERIC", OOI_TYPE::GENERIC}, {"SLEEP", OOI_TYPE::SLEEP}, {"FOOD", OOI_TYPE::FOOD}});
  Types::enumeration<Emotion>(
      "Emotion", {{"Neutral", Emotion::Neutral}, {"Positive", Emotion::Positive}, {"Negative", Emotion::Negative}, {"Empty", Emotion::Empty}});
  // GrownAnimal::onFrame sets its facing direction to Right or Left, never to Neutral.
  Types::enumeration<Direction>("Direction", {{"Right", Direction::Right}, {"Left", Direction::Left}, {"Neutral", Direction::Neutral}});
  // The track is chosen with each call of PlayAnimation. TrackFace is also reset by itself when a
  // story takes over a grown creature, so an expression on it does not last into the story.
  Types::enumeration<AnimationTrack>("AnimationTrack", {{"TrackBody", TrackBody},
                                                        {"TrackMixing", TrackMixing},
                                                        {"TrackFace", TrackFace},
                                                        {"Track01", Track01},
                                                        {"Track02", Track02},
                                                        {"Track03", Track03},
                                                        {"Track04", Track04},
                                                        {"Track05", Track05},
                                                        {"Track06", Track06},
                                                        {"Track07", Track07},
                                                        {"Track08", Track08},
                                                        {"Track09", Track09}});
  // Talk opens the speech bubble for the length of the line, while Listen only waits for the same
  // time. A DialogItem starts as Listen.
  Types::enumeration<DialogState>("DialogState", {{"Listen", DialogState::Listen}, {"Talk", DialogState::Talk}});
}

// GrownAnimal::onCreated looks up its eye, sleep, jumping and walk controllers on its own object,
// so they have to be placed on the creature itself and not on a child.
void registerBodies() {
  Types::add<DialogController>("DialogController");
  Types::add<DialogBubble>("DialogBubble");
  Types::add<DialogClick>("DialogClick");
  Types::add<EyeController>("EyeController");
  Types::add<ShadowController>("ShadowController");
  Types::add<SleepController>("SleepController");
  Types::add<JumpingController>("JumpingController");
  Types::add<JumpingControllerInputManager>("JumpingControllerInputManager");
  Types::add<WalkController>("WalkController");
  Types::add<EatingController>("EatingController");
  Types::add<LookController>("LookController");
  Types::add<EmotionController>("EmotionController");
  Types::add<HoldObjectController>("HoldObjectController");
  Types::add<NibbetAnimatorController>("NibbetAnimatorController");
  Types::add<EmoticonManager>("EmoticonManager");
  Types::add<EmoticonManagerData>("EmoticonManagerData");
  Types::add<DialogMaster>("DialogMaster");
  Types::add<DialogReferenceAsset>("DialogReferenceAsset");
  Types::add<DepthScaler>("DepthScaler");
  Types::add<AnimalEditModeFlooring>("AnimalEditModeFlooring");
  Types::add<AnimationsAppender>("AnimationsAppender");
}

// Of these, GrownAnimal::onCreated fetches the AnimalMotor from its own object; the motor is then
// updated by the creature only while it falls or is dragged.
void registerBehaviour() {
  Types::add<AnimalMotor>("AnimalMotor");
  Types::add<ObjectOfInterest>("ObjectOfInterest");
  Types::add<EmptyAction>("EmptyAction");
  Types::add<IdleAction>("IdleAction");
  Types::add<RoamAroundAction>("RoamAroundAction");
  Types::add<RoomMoveAction>("RoomMoveAction");
  Types::add<MoveAction>("MoveAction");
  Types::add<JumpAction>("JumpAction");
  Types::add<AnimalInteraction>("AnimalInteraction");
  Types::add<InteractionController>("InteractionController");
  Types::add<AIScenarioSequencer>("AIScenarioSequencer");
  Types::add<LockObjectOfInterest>("LockObjectOfInterest");
  Types::add<UnlockObjectOfInterest>("UnlockObjectOfInterest");
}

}  // namespace

// Has to run before a scene file or table that uses one of these names is read.
void registerCreatures() {
  registerNames();
  Types::add<AnimalManager>("AnimalManager");
  Types::add<AnimalManagerData>("AnimalManagerData");
  // BabyAnimal has no entry of its own: it leaves StartEating and StartSleeping pure virtual, so
  // no object of it can be created, and Baby is registered instead.
  Types::add<Baby>("Baby");
  Types::add<Kid>("Kid");
  Types::add<Adult>("Adult");
  registerBehaviour();
  registerBodies();
}

}  // namespace nibbets
