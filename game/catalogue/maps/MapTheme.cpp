/*
 * Makes a playable map out of what a place has in common and how far along the place the map lies.
 * MakeMap turns that position into a share from 0 to 1, reads every growth range at it, and fills
 * the level curves and a single stage with groups of monsters, waves and opening dances.
 * ForBurningLife gives a changed copy of the theme that goes through the same MakeMap. The owner
 * adds number, rewards and trials afterwards.
 */
#include "game/catalogue/maps/MapTheme.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/pictures/Pictures.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/ShipLevels.h"
#include "game/catalogue/waves/HealthOfLevel.h"

namespace game {

TableRef<MonsterTypeInfo> WavesOf(const std::string& kind) {
    return kind.empty() ? TableRef<MonsterTypeInfo>() : TableRef<MonsterTypeInfo>("waves/" + kind);
}
// Starts again after the last kind: turn 5 of three kinds takes index 2.
TableRef<MonsterTypeInfo> WavesInTurn(const Kinds& kinds, int turn) {
    return kinds.empty() ? TableRef<MonsterTypeInfo>()
                         : WavesOf(kinds[static_cast<size_t>(turn) % kinds.size()]);
}

namespace {

// How much more a ship of this level hurts than one of the first, at the least evolution that it needs.
float StrengthOfShip(float level) {
    // Stops at the first evolution whose highest level reaches this one; a level equal to that
    // maximum still belongs to it.
    int evolution = 1;
    while (evolution < ShipLevels::evolutionMax &&
           level > static_cast<float>(ShipLevels::LevelMax(evolution)))
        ++evolution;
    const auto damage = [](float atLevel, int atEvolution) {
        return 1 + ShipLevels::GrowthValue(atEvolution) * atLevel / 100;
    };
    // Dividing by the damage of a new ship makes that ship 1. If GrowthValue(1) were 10, level 11
    // would give 2.1 / 1.1, about 1.9.
    return damage(level, evolution) / damage(1, 1);
}

ListWaveTypeInfo WaveTypeOf(const MapTheme::Group& group) {
    ListWaveTypeInfo type{.myName = group.name,
                          .numTypesCanBeCreated = static_cast<float>(group.count),
                          .listMonsterTypeInfo = {},
                          .listSequenceWave = {}};
    for (const std::string& kind : group.kinds) type.listMonsterTypeInfo.push_back({WavesOf(kind), 1});
    return type;
}

// Tries the drawing in the place's colour first, then the plain one, so a kind without coloured
// drawings still gets its portrait.
const Picture* PortraitOf(const std::string& kind, Element smallFry) {
    const std::string drawing = "monsters/" + kind;
    const Picture* coloured = Pictures::Get().Find(drawing + "@" + NameOf(smallFry));
    return coloured ? coloured : Pictures::Get().Find(drawing);
}

// Only who is met for sure: others may stay away.
std::vector<MapInfo::EnemyInfo> WhoIsMet(const std::vector<MapTheme::Group>& groups, Element smallFry) {
    // A group counts only if it has room for all its kinds: with a count of 2, two kinds are both
    // listed, but of three none is, since each might be missing. An empty name has no waves and is
    // skipped.
    std::vector<MapInfo::EnemyInfo> met;
    for (const MapTheme::Group& group : groups)
        if (group.count >= static_cast<int>(group.kinds.size()))
            for (const std::string& kind : group.kinds)
                if (const auto waves = WavesOf(kind))
                    met.push_back({waves->TypeOfMonster(), PortraitOf(kind, smallFry),
                                   Template::Load("monsters/" + kind)});
    return met;
}

}  // namespace

MapTheme MapTheme::ForBurningLife(const Kinds& itsDances) const {
    // No ship gets better at dodging with its level: what grows elsewhere grows less here.
    const auto share = [](Range of, float by) { return Range{of.min * by, of.max * by}; };
    // Works on a copy, and the ship level stays, so health grows as before. Waves from 10 to 20
    // become 3.6 to 7.2, which MakeMap rounds to 4 and 7.
    MapTheme burning = *this;
    burning.dances = itsDances;
    burning.growth.waves = share(growth.waves, 0.36f);
    burning.growth.density = share(growth.density, 0.7f);
    burning.growth.attackLevel = share(growth.attackLevel, 0.5f);
    return burning;
}

MapInfo MapTheme::MakeMap(int place, int maps, std::vector<Group> groups, const MapHardship& hardship) const {
    // The first of ten maps gets 0, the last 1; a lone map gets 0 and so the lower end of each
    // range.
    const float way = maps > 1 ? static_cast<float>(place) / static_cast<float>(maps - 1) : 0;
    const auto grown = [way](Range range) { return std::lerp(range.min, range.max, way); };

    MapInfo map;
    map.recommendedShipLevel = static_cast<int>(std::lround(grown(growth.shipLevel)));
    map.smallFry = smallFry;
    const float strength = StrengthOfShip(grown(growth.shipLevel)) * hardship.health;
    const float attack = grown(growth.attackLevel) + hardship.attackLevel;
    const float density = grown(growth.density) + hardship.density;
    // While a map lasts, the ship collects better guns.
    map.mapDetail.hpLevelGenerator = {HpLevelOf(1.12f * strength), HpLevelOf(1.5f * strength), 0.12f};
    // With attack 10, wave 5 gives 10 + 28 * (1 - e^-0.6), about 22.6, which LevelAt rounds to 23.
    map.mapDetail.atkLevelGenerator = {attack, attack + 28, 0.12f};
    map.mapDetail.weightLimitGenerator = {density, density * 3, 0.15f};

    const int crowds = std::min(2, static_cast<int>(crowd.size()));
    if (crowds > 0) {
        Kinds here(crowd);
        // Each map starts one kind further: of a, b, c, place 0 has a and b, place 1 b and c,
        // place 2 c and a. The check above keeps the remainder from dividing by zero.
        std::ranges::rotate(here, here.begin() + place % static_cast<int>(here.size()));
        here.resize(static_cast<size_t>(crowds));
        groups.insert(groups.begin(), {"crowd", std::move(here), crowds});
    }
    // Owners rely on this one stage being at index 0.
    LimitedStageInfo& stage = map.mapDetail.listStagesInfo.emplace_back();
    for (const Group& group : groups) stage.listWaveTypeInfo.push_back(WaveTypeOf(group));
    stage.sky = TableRef<StyleBackGround>("backgrounds/" + sky);
    stage.rhythm = rhythm;
    stage.introducesAlone = true;
    stage.timeToSummonWaveMagicChest = timeToSummonWaveMagicChest;
    // Must be set before the script below, which gets one entry for each wave.
    stage.numWaveToFightBoss = static_cast<int>(std::lround(grown(growth.waves)));
    if (!dances.empty()) {
        // Begins at the map's place, so neighbouring maps open differently: with dances a, b, c
        // and four waves, place 1 gets b, c, a, b.
        auto& script = stage.listScript.emplace_back().listPatterns;
        for (int wave = 0; wave < stage.numWaveToFightBoss; ++wave)
            script.push_back(WavesOf(dances[static_cast<size_t>(place + wave) % dances.size()]));
    }
    map.listEnemyInfo = WhoIsMet(groups, smallFry);
    return map;
}

}  // namespace game
