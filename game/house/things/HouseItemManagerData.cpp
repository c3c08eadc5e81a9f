/*
 * Lists the settings of a thing's box by field name for the type description.
 */
#include "game/house/things/HouseItemManagerData.h"

namespace nibbets {

void ItemBoxData::describe(Type<ItemBoxData>& type) {
  type.field("boxType", &ItemBoxData::boxType)
      .field("scaleOverride", &ItemBoxData::scaleOverride)
      .field("positionModifier", &ItemBoxData::positionModifier);
}

}  // namespace nibbets
