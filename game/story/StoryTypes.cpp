#include "game/story/StoryTypes.h"

#include "game/story/SoundStopType.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void registerStories() {
  Types::add<StoryTimeManager>("StoryTimeManager");
  Types::add<StoryTimeManagerData>("StoryTimeManagerData");
  Types::add<StoryTimeScriptableObject>("StoryTimeScriptableObject");
  Types::enumeration<StoryTimeRequirementType>("StoryTimeRequirementType",
                                               {{"Animal", StoryTimeRequirementType::Animal},
                                                {"StoryTime", StoryTimeRequirementType::StoryTime},
                                                {"TimeOut", StoryTimeRequirementType::TimeOut},
                                                {"Item", StoryTimeRequirementType::Item}});
  Types::enumeration<StoryTimePriceRequirementType>("StoryTimePriceRequirementType",
                                                    {{"Currency", StoryTimePriceRequirementType::Currency},
                                                     {"CraftedItem", StoryTimePriceRequirementType::CraftedItem},
                                                     {"Ad", StoryTimePriceRequirementType::Ad}});
  Types::enumeration<SoundStopType>("SoundStopType", {{"Instant", SoundStopType::Instant},
                                                      {"FadeOut", SoundStopType::FadeOut},
                                                      {"BPMStop", SoundStopType::BPMStop}});
}

}  // namespace nibbets
