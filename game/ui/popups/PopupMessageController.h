#pragma once
#include "game/shell/popups/PopupMessageController.h"  // where it has moved to
