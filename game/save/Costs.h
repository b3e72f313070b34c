#pragma once
#include "game/catalogue/Costs.h"  // where it has moved to
