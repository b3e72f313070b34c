/*
 * Lets templates describe the shot under the key "shot".
 */
#include "game/fight/guns/bullets/IBulletController.h"

namespace game {

DESCRIBE(IBulletController) { AUTHORED(Key(bulletInfo, "shot")); }

}  // namespace game
