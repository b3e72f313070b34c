#pragma once
// Score events as a service would tell of them, with a thousand players on each board.

#include "engine/scene/Routine.h"

namespace bench {

void BringScoreEvents();       // into an open menu
engine::Routine VisitEvent();  // the page of one of them

}  // namespace bench
