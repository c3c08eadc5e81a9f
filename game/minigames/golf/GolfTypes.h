#pragma once

namespace nibbets::Golf {

void registerGolf();

}  // namespace nibbets::Golf
