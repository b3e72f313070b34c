#pragma once
// Brings home the game of an account that the former service kept. It is put together aside and takes the
// place of the present one as a whole, or not at all; the present one is kept, as always when another player
// begins.
//
//     co_await ImportDataFromServer::LoginAndMerge();

#include <memory>

#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

struct DataManager;
struct WSLoginResponse;

namespace ImportDataFromServer {

// Tells what can be lost by waiting; the player may read more about it first. Ends with OK.
Routine ShowNotice();

// With the account of the last login. It leads to the login, where that game begins; whatever fails is told.
Routine LoginAndMerge();

// The game that such an account has, with the settings of the present one. Throws when it has none.
std::unique_ptr<DataManager> GameOf(const WSLoginResponse& account);

}  // namespace ImportDataFromServer

}  // namespace game
