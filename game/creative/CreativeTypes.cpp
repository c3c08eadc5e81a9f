#include "game/creative/CreativeTypes.h"

#include "game/creative/HatUI.h"
#include "game/creative/ScrollRectFix.h"

namespace nibbets {

void registerCreative() {
  Types::add<HatUI>("HatUI");
  Types::add<ScrollRectFix>("ScrollRectFix");
}

}  // namespace nibbets
