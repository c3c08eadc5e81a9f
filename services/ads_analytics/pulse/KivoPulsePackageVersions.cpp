/*
 * Registers the client's version and reads single numbers from its text: of "2.0.14", place 0
 * gives 2 and place 1 gives 0.
 */
#include "services/ads_analytics/pulse/KivoPulsePackageVersions.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"

namespace nibbets {

void KivoPulsePackageVersions::OnPackageVersionAdd() { Add({{"Zelkaro KivoPulse", VERSION, DateTime(2023, 12, 14)}}); }
int KivoPulsePackageVersions::NumberAt(std::size_t place) { return NumberText::parse<int>(Split(VERSION, '.').at(place)); }

}  // namespace nibbets
