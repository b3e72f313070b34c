/*
 * Spawns further bullets wherever a particle of its barrels hits, and draws strokes behind the
 * particles it fires. OnStarted hooks SplitAt to the barrels' hits, and SplitAt takes count,
 * damage and flight from the Split that PresentSplit finds for the level. OnFired works apart from
 * this and needs only the stroke template.
 */
#include "game/fight/guns/splitting/ShockwaveSplitGun.h"

#include "engine/scene/Pool.h"
#include "game/catalogue/guns/InElement.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/splitting/ParticleSpriteMaskController.h"

namespace game {

DESCRIBE(ShockwaveSplitGun) { AUTHORED(splits, stroke); }

void ShockwaveSplitGun::OnStarted() {
    for (const auto& barrel : Barrels())
        barrel->onHit.Add(this, [this](Vec2 place, PlayerParticleSystemTrigger&) { SplitAt(place); });
}

void ShockwaveSplitGun::OnFired(ParticleEmitter& emitter) {
    constexpr int orders = 100;  // long before it comes round, the first are gone
    // Initialize follows the newest particle, so there has to be one.
    if (!stroke || emitter.Count() == 0) return;
    Object& drawn = Pool::Named(PoolName::bulletsOfPlayer).Take(stroke, emitter.Position());
    ShowInElement(drawn, CurrentElementOfBullet());
    drawn.Get<ParticleSpriteMaskController>().Initialize(emitter, emitter.color, strokeOrder);
    strokeOrder = (strokeOrder + 1) % orders;
}

const ShockwaveSplitGun::Split* ShockwaveSplitGun::PresentSplit() const {
    const auto level = static_cast<size_t>(shotState == ShotState::SUPER_LEVEL ? TotalNormalLevel()
                                                                               : std::max(currentLevel, 0));
    // A level without an entry splits into nothing; it doesn't fall back to the entry before it.
    return level < splits.size() ? &splits[level] : nullptr;
}

void ShockwaveSplitGun::SplitAt(Vec2 place) {
    const Split* split = isInstalled && !IsNoHit(place) ? PresentSplit() : nullptr;
    if (!split || !split->bullet) return;
    for (int i = 0; i < split->count; ++i) {
        // A count of 2 gives -90 and 90, to the right and to the left; 4 gives -90, 0, 90 and 180.
        const float heading = split->anywhere
                                  ? Chance().Between(0, 360)
                                  : -90 + 360 * static_cast<float>(i) / static_cast<float>(split->count);
        // The start is shifted upwards by above and then along the piece's own heading by beside,
        // so pieces with different headings begin apart.
        BulletController& piece =
            SpawnBullet(split->bullet, place + Vec2(0, split->above) + Direction(heading) * split->beside,
                        heading, split->range);
        piece.speed = split->speed;
        piece.bulletInfo.SetRatioDamage(split->damageRatio);
        ShowInElement(piece.GetObject(), CurrentElementOfBullet());
        piece.bulletInfo.valueDetail.knockBackInfo = {};
        // Comes last because a piece can read its speed as it sets out: CloneSelfBulletPiece times
        // its delay by it.
        piece.SetUpMove(split->easing);
    }
}

}  // namespace game
