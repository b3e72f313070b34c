#pragma once
// What bullets burst into.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

// One piece: it leaves from there as fast as the whole was, with a copy of this shot, ready to be sent on its
// way. How it strikes is up to its own template.
BulletController& MakePiece(const BulletController& of, const IBulletInfo& shot, TemplateRef prefab,
                            float heading, float range = beyondBattle);

}  // namespace game
