#pragma once
#include "game/shell/popups/InGameNotiController.h"  // where it has moved to
