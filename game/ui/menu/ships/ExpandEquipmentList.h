#pragma once
// Sells the player room for more equipment, after a question that names the price. Ends when it was answered:
// true when there is more room now.
//
//     if (co_await ExpandEquipmentList()) Refresh();

#include "engine/base/Request.h"

namespace game {

engine::Request<bool> ExpandEquipmentList();

}  // namespace game
