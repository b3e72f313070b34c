#pragma once
#include "game/shell/popups/PopupInfoController.h"  // where it has moved to
