#pragma once
// The save of somebody who has played for a month: what most players see most of the time.
//
//     ./play --scene MainMenu --cheat CheatPlayForAMonth

namespace game {

void MakeRegularPlayer();

}  // namespace game
