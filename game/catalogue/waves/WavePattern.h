#pragma once
// A formation of monsters, as designers write it: who comes, where and when. The wave director puts a few of
// them into each wave of a run, as many as the wave's weight allows. The tables are assets/tables/waves, one
// for each kind of monster.

#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/Template.h"
#include "game/catalogue/waves/FlightPaths.h"
#include "game/catalogue/waves/TypeEnemy.h"
#include "game/core/Table.h"

namespace game {

struct WavePattern;

// One monster, or a formation of equal ones.
struct WaveContainer {
    enum class Formation {
        Row,    // from its first on, by the step
        Line,   // the same, with its middle at the place
        Wedge,  // the first at its head, the others behind it to both sides
        Ring,   // around the place, from the top on; the step is its half width and half height
    };
    MEMBER_ENUM_NAMES(Formation, Row, Line, Wedge, Ring)

    TemplateRef defaultPrefab;
    std::shared_ptr<WavePattern> pattern;  // in place of a monster: a whole formation, which counts as one
    Vec2 place;
    float time = 0;  // seconds after the pattern has begun
    int count = 1;
    Formation formation = Formation::Row;
    Vec2 step;              // from each to the next
    float every = 0;        // seconds between them
    bool mirrored = false;  // and as many on the other side, at the same time
    Vec2 scatter;           // up to so far from its place, elsewhere each time

    std::optional<FlightPaths> paths;  // in place of the monster's habit
    float delayRetreatTime = 0;        // seconds after the pattern's order
    std::optional<Vec2> destination;
    Vec2 sway;  // there and back, once all have arrived
    bool lookAtTarget = false;
    bool waitUntilThisWaveFinish = false;  // nobody else comes until one of the pattern is gone
    int overideLevel = -1;                 // its attack level; below 0: the wave's
    Vec2 initialDirection;                 // of one that falls freely
    float initialMoveSpeed = 0, gravity = -1;
    FIELDS(WaveContainer, Key(defaultPrefab, "monster"), pattern, place, time, count, formation, step, every,
           mirrored, scatter, paths, delayRetreatTime, destination, sway, lookAtTarget,
           waitUntilThisWaveFinish, overideLevel, initialDirection, initialMoveSpeed, gravity)
};

// A sign that somebody is about to come from where nobody looks.
struct PlaceOfWarning {
    Vec2 place;
    float time = 0;  // seconds after the pattern has begun
    FIELDS(PlaceOfWarning, place, time)
};

struct WavePattern {
    std::vector<WaveContainer> monsters;
    std::vector<PlaceOfWarning> monsterWarnings;
    float weight = 1;                 // what it costs of the wave's weight
    float appearanceRate = 1;         // how likely it is drawn
    int numberOfConcurrentWave = 10;  // the most of it in one wave
    float retreatTime = 0;            // seconds until all that are left retreat; 0: never by themselves
    float monsterHpMultiplier = 1, monsterMoveSpeedMultiplier = 1, monsterAttackSpeedMultiplier = 1,
          monsterBulletSpeedMultiplier = 1;
    bool linkNextMonster = false;  // they form a chain
    bool waitUntilFinish = false;  // in a written stage, the next one waits for its end
    bool newPattern = false;       // only while the remote value levelDesignAug23 is 1
    FIELDS(WavePattern, monsters, monsterWarnings, weight, appearanceRate, numberOfConcurrentWave,
           retreatTime, monsterHpMultiplier, monsterMoveSpeedMultiplier, monsterAttackSpeedMultiplier,
           monsterBulletSpeedMultiplier, linkNextMonster, waitUntilFinish, newPattern)
};

// With what is asked of it where a stage chooses among many.
struct WavePatternInfo : WavePattern {
    int startIndex = -1;               // its place among those that come in order
    bool overwriteStartIndex = false;  // it comes in the wave of that index and in no other
    bool preventWaveOverlap = true;    // never beside another such one
    int minStoryStage = 0, maxStoryStage = 999;
    MORE_FIELDS(WavePatternInfo, WavePattern, startIndex, overwriteStartIndex, preventWaveOverlap,
                minStoryStage, maxStoryStage)
};

// All patterns that a kind of monster brings with it. A chest, a meteor and a boss are kinds as well.
struct MonsterTypeInfo {
    std::vector<WavePatternInfo> listWavePatternInfo;
    FIELDS(MonsterTypeInfo, listWavePatternInfo)

    std::vector<const WavePatternInfo*> GetValidPatternInfos(bool withNewPatterns) const;
    TypeEnemy TypeOfMonster() const;  // whom it is about: the first of its first pattern
};

// Whatever assets/tables/waves has for monsters: first one table for each kind, named as its template, then
// those in which several kinds meet. Bosses aren't among them.
struct MonsterTypeList {
    std::vector<TableRef<MonsterTypeInfo>> monsterTypes;

    static const MonsterTypeList& All();
};

TypeEnemy EnemyOf(const Template& monster);  // as it says itself, in game/fight/enemies/base

}  // namespace game
