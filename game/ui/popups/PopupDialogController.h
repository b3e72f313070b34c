#pragma once
#include "game/shell/popups/PopupDialogController.h"  // where it has moved to
