/*
 * Takes a bullet from the pool of the side that the whole belongs to, judged by its tag, and sets
 * it up without starting its move.
 */
#include "game/fight/guns/bullets/bursting/Pieces.h"

#include "engine/scene/Pool.h"
#include "game/core/Names.h"

namespace game {

BulletController& MakePiece(const BulletController& of, const IBulletInfo& shot, TemplateRef prefab,
                            float heading, float range) {
    const bool isOfEnemy = of.GetObject().tag == Symbol(Tag::bulletOfEnemy);
    Pool& pool = Pool::Named(isOfEnemy ? PoolName::bulletsOfEnemy : PoolName::bulletsOfPlayer);
    auto& piece = pool.Take(prefab, of.Position(), heading).Get<BulletController>();
    piece.Install(shot, of.Position() + Direction(heading) * range);
    piece.speed = of.speed;
    piece.GetObject().SetLocalScale(of.GetObject().LocalScale());
    // Overwrites just the BulletKind part with the template's own, so it has to follow Install,
    // which is handed the whole's shot.
    static_cast<BulletKind&>(piece.bulletInfo) = prefab->Find<BulletController>()->bulletInfo;
    return piece;
}

}  // namespace game
