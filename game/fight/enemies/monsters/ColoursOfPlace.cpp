/*
 * Gives a monster the element of the place where it appears, and its sprites the pictures to
 * match. OnEnabled does this to the living monster; ElementOf works out the answer for a map from
 * the prefab alone.
 */
#include "game/fight/enemies/monsters/ColoursOfPlace.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Pictures.h"
#include "game/catalogue/Terms.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ColoursOfPlace) {}

// A part of the same drawing in the colours of another element: "monsters/minnow@fire/tail". Those of its own
// have no "@".
static const Picture* InElement(const Picture& part, Element element) {
    // For "monsters/minnow@fire/tail", start is "monsters/minnow" and rest is "/tail". The
    // element's name goes between them; if there is no such picture, "monsters/minnow/tail" is
    // looked up. Without a second slash, rest is empty.
    const std::string& name = part.name;
    const size_t folder = name.find('/') + 1, end = std::min(name.find('/', folder), name.size()),
                 drawing = std::min(name.find('@'), end);
    const std::string start = name.substr(0, drawing), rest = name.substr(end);
    const Picture* found = Pictures::Get().Find(start + "@" + NameOf(element) + rest);
    return found ? found : Pictures::Get().Find(start + rest);
}

Element ElementOf(const MapInfo& map, const MapInfo::EnemyInfo& enemy) {
    if (!enemy.prefab) return Element::unknown;
    // The map's element counts just for prefabs that carry ColoursOfPlace; others keep their own.
    const bool isOfPlace = enemy.prefab->Find<ColoursOfPlace>() && map.smallFry != Element::unknown;
    const auto* monster = enemy.prefab->Find<IEnemyController>();
    return isOfPlace ? map.smallFry : monster ? monster->element : Element::unknown;
}

void ColoursOfPlace::OnEnabled() {
    auto& enemy = GetObject().Get<IEnemyController>();
    // Must come before enemy.element is overwritten below, and happens once: on a later use that
    // field may still hold the element of the last place.
    if (usual == Element::unknown) usual = enemy.element;
    const GamePlayManager* run = GamePlayManager::Current();
    const MapInfo* map = run ? run->plan.mapInfo : nullptr;
    const bool isLand = GamePlayManager::Plays(GamePlayMode::ElementalLand);
    // A map goes first even if it names no element; the plan's element is for elemental land
    // without a map.
    const Element ofPlace = map ? map->smallFry : isLand ? run->plan.element : Element::unknown;
    const Element wanted = ofPlace == Element::unknown ? usual : ofPlace;
    if (enemy.element == wanted) return;
    enemy.element = wanted;
    GetObject().ForEachBelow<Sprite>([wanted](Sprite& sprite) {
        if (sprite.picture)
            if (const Picture* picture = InElement(*sprite.picture, wanted)) sprite.picture = picture;
    });
}

}  // namespace game
