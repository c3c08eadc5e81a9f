/*
 * Enters the classes and enumerations of the stories in the type registry, then calls the
 * functions that do the same for the units of the story graphs. The classes and enumerations here
 * get their names as strings, while the units get theirs from their C++ class names inside
 * StoryUnits::add.
 */
#include "game/story/StoryTypes.h"

#include "game/story/SoundStopType.h"
#include "game/story/StoryTimeBuyUI.h"
#include "game/story/StoryTimeInstructionShower.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/StoryTimePopUp.h"
#include "game/story/StoryTimeUI.h"
#include "game/story/TVShow.h"
#include "game/story/units/StoryUnits.h"

namespace nibbets {

void registerStories() {
  // The string is the registered name, so a class can be renamed in C++ without changing it, as
  // long as the string stays.
  Types::add<StoryTimeManager>("StoryTimeManager");
  Types::add<StoryTimeManagerData>("StoryTimeManagerData");
  Types::add<StoryTimeInstructionShower>("StoryTimeInstructionShower");
  Types::add<StoryTimeBuyUI>("StoryTimeBuyUI");
  Types::add<StoryTimeUI>("StoryTimeUI");
  Types::add<StoryTimePopUp>("StoryTimePopUp");
  Types::add<TVShow>("TVShow");
  Types::add<StoryTimeScriptableObject>("StoryTimeScriptableObject");
  // Each text is paired with its enumerator by hand, so the order of the pairs is free, but a new
  // enumerator has no text until it is added here.
  Types::enumeration<StoryTimeRequirementType>("StoryTimeRequirementType", {{"Animal", StoryTimeRequirementType::Animal},
                                                                            {"StoryTime", StoryTimeRequirementType::StoryTime},
                                                                            {"TimeOut", StoryTimeRequirementType::TimeOut},
                                                                            {"Item", StoryTimeRequirementType::Item}});
  Types::enumeration<StoryTimePriceRequirementType>("StoryTimePriceRequirementType", {{"Currency", StoryTimePriceRequirementType::Currency},
                                                                                      {"CraftedItem", StoryTimePriceRequirementType::CraftedItem},
                                                                                      {"Ad", StoryTimePriceRequirementType::Ad}});
  Types::enumeration<SoundStopType>("SoundStopType",
                                    {{"Instant", SoundStopType::Instant}, {"FadeOut", SoundStopType::FadeOut}, {"BPMStop", SoundStopType::BPMStop}});
  // Renaming a unit class also changes the name it is registered under, unlike the types above.
  registerFlowUnits();
  registerCreatureUnits();
  registerCameraUnits();
  registerSoundUnits();
  registerTweenUnits();
  registerObjectUnits();
  registerSkeletonUnits();
}

}  // namespace nibbets
