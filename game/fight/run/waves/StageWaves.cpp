/*
 * Gathers the patterns a stage may use and deals them out to its waves. GetAllWavePatterns and
 * GetAllSequencePatterns supply the candidates and the fixed sequence for a Plan; Choose then goes
 * through the waves in order, giving each either the next sequence pattern or a draw by
 * ChooseWave. Waves depend on each other: monsters of an earlier wave count as met in later ones,
 * and in the newer design each pick lowers the pattern's rate for later draws.
 */
#include "game/fight/run/waves/StageWaves.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "game/core/Chance.h"
#include "game/fight/enemies/movement/MonsterAttack.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/Formation.h"

namespace game::StageWaves {

namespace {

using Patterns = std::vector<const WavePatternInfo*>;

// How often a pattern has come lately makes it rarer. It is remembered from run to run.
struct AppearanceMemory : Module {
    explicit AppearanceMemory(World&) {}
    std::map<const WavePatternInfo*, float> ofPattern;
};

Patterns PickFresh(Patterns pool, size_t count) {
    auto& memory = World::Current().Get<AppearanceMemory>().ofPattern;
    // With an appearanceRate of 10 each pick takes 5 away, so the rate goes from 10 to 5 to 0.
    // Once it is below 0 the memory is erased during the draw, and the pattern is back at 10.
    const auto rate = [&](const WavePatternInfo* pattern) {
        const auto known = memory.find(pattern);
        return pattern->appearanceRate - (known == memory.end() ? 0 : known->second);
    };
    Patterns wave;
    // The draw can fall back on the front of the pool, so the order is mixed first.
    Shuffle(pool);
    while (!pool.empty() && wave.size() < count) {
        float total = 0;
        for (const WavePatternInfo* pattern : pool) total += rate(pattern);
        float draw = Chance().Between(0, total);
        const auto drawn = std::ranges::find_if(pool, [&](const WavePatternInfo* pattern) {
            if (rate(pattern) < 0) memory.erase(pattern);
            return (draw -= rate(pattern)) <= 0;
        });
        // Rounding can leave the draw above 0 after the last pattern, so nothing is found; the
        // front one is taken then.
        const auto picked = drawn == pool.end() ? pool.begin() : drawn;
        memory[*picked] += (*picked)->appearanceRate * 0.5f;
        wave.push_back(*picked);
        // Taken out of the pool, so the same entry cannot come twice in a wave.
        pool.erase(picked);
    }
    return wave;
}

// The older way: up to the limit in all, and a pattern may come several times.
Patterns Fill(Patterns pool, float weightLimit) {
    // The first pick is not checked against the limit, so the caller passes a pool in which each
    // pattern fits by itself, or one that it accepts as too heavy.
    Patterns wave;
    while (!pool.empty()) {
        float total = 0;
        for (const WavePatternInfo* pattern : pool) total += pattern->appearanceRate;
        float draw = Chance().Between(0, total);
        const auto drawn = std::ranges::find_if(
            pool, [&](const WavePatternInfo* pattern) { return (draw -= pattern->appearanceRate) < 0; });
        const WavePatternInfo* picked = drawn == pool.end() ? pool.front() : *drawn;
        wave.push_back(picked);
        weightLimit -= picked->weight;
        const bool isEnough = std::ranges::count(wave, picked) >= picked->numberOfConcurrentWave;
        // The loop ends by emptying the pool here. With a limit of 10 and weights 4 and 7, picking
        // the 4 leaves 6 and removes the 7; a second 4, if numberOfConcurrentWave allows it,
        // leaves 2 and removes the 4 as well.
        std::erase_if(pool, [&](const WavePatternInfo* pattern) {
            return pattern->weight > weightLimit || (pattern == picked && isEnough);
        });
    }
    return wave;
}

// Who is in each pattern, found out once for all waves of a stage, and whom of them the player has met.
class Acquaintances {
  public:
    explicit Acquaintances(std::set<const Template*>* alreadyMet) : met(alreadyMet) {}

    // Without a set of met monsters the result is empty, so no pattern counts as new and the rules
    // for strangers fall away.
    std::vector<const Template*> StrangersIn(const WavePattern& pattern) {
        std::vector<const Template*> strangers;
        if (met)
            std::ranges::copy_if(MonstersIn(pattern), std::back_inserter(strangers),
                                 [this](const Template* monster) { return !met->contains(monster); });
        return strangers;
    }
    // Somebody new, whom only small fry that attacks nobody keeps company.
    bool Introduces(const WavePattern& pattern) {
        const auto strangers = StrangersIn(pattern);
        return strangers.size() == 1 &&
               std::ranges::none_of(MonstersIn(pattern), [&](const Template* monster) {
                   return monster != strangers[0] && monster->Find<MonsterAttack>();
               });
    }
    void Meet(const WavePattern& pattern) {
        if (met) met->insert(MonstersIn(pattern).begin(), MonstersIn(pattern).end());
    }

  private:
    // The references stay valid while further patterns are added, since a std::map does not move
    // its elements.
    const std::set<const Template*>& MonstersIn(const WavePattern& pattern) {
        const auto [found, isFirst] = monsters.try_emplace(&pattern);
        if (isFirst)
            ForEachMonster(pattern, [&](TemplateRef monster, int) { found->second.insert(monster.Get()); });
        return found->second;
    }

    std::set<const Template*>* met;  // null: it doesn't matter
    std::map<const WavePattern*, std::set<const Template*>> monsters;
};

Patterns ChooseWave(const Plan& plan, Acquaintances& known, int wave) {
    // Counts this plan's waves from 0: the wave after indexWave has place 0. The rhythm starts
    // over when it runs out, so with 4 entries place 5 uses entry 1.
    const auto place = static_cast<size_t>(wave - plan.indexWave - 1);
    const float share = plan.rhythm.empty() ? 1 : plan.rhythm[place % plan.rhythm.size()];
    float limit = plan.weightLimit(wave) * share;
    Patterns opening;
    if (place < plan.script.size() && plan.script[place])
        for (const WavePatternInfo* pattern :
             plan.script[place]->GetValidPatternInfos(UsesNewLevelDesign())) {
            // Checked before the pattern is taken, so the last opening pattern may overshoot the
            // limit. What the opening weighs is missing from the draw below.
            if (limit < 0) break;
            opening.push_back(pattern);
            limit -= pattern->weight;
        }
    // A share of 0.5 gives 1.5, rounded to 2 patterns; a share that rounds to 0 still gives 1 in
    // the draw.
    const auto most = static_cast<size_t>(std::lround(share * static_cast<float>(mostPatternsInWave)));
    const auto draw = [&](const Patterns& pool) {
        // PickFresh is bound by the number of patterns, Fill by their total weight. For PickFresh
        // the limit counts only through the filter on the pool, pattern by pattern.
        return UsesNewLevelDesign() && !plan.isThemed ? PickFresh(pool, std::max<size_t>(most, 1))
                                                      : Fill(pool, limit);
    };
    const auto isNew = [&](const WavePatternInfo* pattern) { return !known.StrangersIn(*pattern).empty(); };

    Patterns pool;
    // A pattern with strangers is let in only if it presents a single one properly.
    std::ranges::copy_if(plan.candidates, std::back_inserter(pool), [&](const WavePatternInfo* pattern) {
        return pattern->weight <= limit && (!isNew(pattern) || known.Introduces(*pattern));
    });
    if (pool.empty() && opening.empty() &&
        !plan.candidates.empty())  // a little too much is better than nobody
        pool = {*std::ranges::min_element(plan.candidates, {}, &WavePatternInfo::weight)};
    Patterns chosen = draw(pool);
    // If the draw brought somebody new, the pool is cut down to patterns with exactly the same
    // strangers and drawn from again. The pattern that was found matches itself, so the pool
    // cannot become empty.
    if (const auto first = std::ranges::find_if(chosen, isNew); first != chosen.end()) {
        // Who is new has this wave for itself.
        std::erase_if(pool, [&, alone = known.StrangersIn(**first)](const WavePatternInfo* pattern) {
            return known.StrangersIn(*pattern) != alone;
        });
        chosen = draw(pool);
    }
    chosen.insert(chosen.begin(), opening.begin(), opening.end());
    // Done after the choice is final, so that strangers of this wave are known from the next one
    // on.
    for (const WavePatternInfo* pattern : chosen) known.Meet(*pattern);
    return chosen;
}

}  // namespace

bool UsesNewLevelDesign() { return GamePlayManager::Current()->plan.config.useNewWavePatterns; }

Patterns GetAllWavePatterns(std::span<const ListWaveTypeInfo> types, const Wishes& wishes) {
    const auto weightOf = [&wishes](const SecondaryMonsterTypeInfo& kind) {
        const bool isLikelier = wishes.likelier != TypeEnemy::Unknown && kind.monsterTypeInfo &&
                                kind.monsterTypeInfo->TypeOfMonster() == wishes.likelier;
        return isLikelier ? wishes.weight : kind.weight;
    };
    std::vector<const MonsterTypeInfo*> chosen;
    for (const ListWaveTypeInfo& waveType : types) {
        const std::vector<SecondaryMonsterTypeInfo>& kinds = waveType.listMonsterTypeInfo;
        const int count = DrawWhole(waveType.numTypesCanBeCreated);
        std::vector<int> weights;
        for (const SecondaryMonsterTypeInfo& kind : kinds) weights.push_back(weightOf(kind));
        // If the number covers all kinds, each comes once. Otherwise they are drawn with
        // replacement, so one kind may be chosen repeatedly and its patterns are then listed
        // repeatedly.
        if (count >= static_cast<int>(kinds.size()))
            for (const SecondaryMonsterTypeInfo& kind : kinds) chosen.push_back(kind.monsterTypeInfo.Get());
        else
            for (int i = 0; i < count; ++i)
                if (const auto drawn = DrawIndexByWeight(weights))
                    chosen.push_back(kinds[*drawn].monsterTypeInfo.Get());
    }
    // Looked up among all monster types, not just those of the stage, and added only if not drawn
    // already. A type that is not listed is passed over.
    for (const TypeEnemy monster : wishes.featured) {
        const auto& all = MonsterTypeList::All().monsterTypes;
        const auto type = std::ranges::find_if(all, [&](const TableRef<MonsterTypeInfo>& kind) {
            return kind && kind->TypeOfMonster() == monster;
        });
        if (type != all.end() && !std::ranges::count(chosen, type->Get())) chosen.push_back(type->Get());
    }

    Patterns patterns;
    for (const MonsterTypeInfo* type : chosen)
        if (type)
            std::ranges::copy(type->GetValidPatternInfos(UsesNewLevelDesign()), std::back_inserter(patterns));
    return patterns;
}

// The pointers lead into the lists of the given types, which must outlive the result. Both ends of
// the story range count as inside.
Patterns GetAllSequencePatterns(std::span<const ListWaveTypeInfo> types, int currentMap) {
    Patterns patterns;
    for (const ListWaveTypeInfo& type : types)
        if (type.shouldSpawnWaveSequentially && UsesNewLevelDesign())
            for (const WavePatternInfo& info : type.listSequenceWave)
                if (info.minStoryStage <= currentMap && currentMap <= info.maxStoryStage)
                    patterns.push_back(&info);
    return patterns;
}

std::vector<WaveMonsterInfo> Choose(const Plan& plan) {
    // Sorted by startIndex; equal ones keep the order of the plan.
    Patterns ordered;
    for (const WavePatternInfo* info : plan.sequence)
        ordered.insert(std::ranges::upper_bound(ordered, info->startIndex, {}, &WavePatternInfo::startIndex),
                       info);
    Acquaintances known(plan.met);
    std::vector<WaveMonsterInfo> waves;
    auto next = ordered.begin();
    // A sequence pattern has its wave to itself. One with overwriteStartIndex waits for its index,
    // so a startIndex of 4 plays as wave 5; others take the next wave there is. Only the front of
    // the list is looked at, so one that waits holds back those behind it.
    for (int before = plan.indexWave; before < plan.indexWaveToFightBoss; ++before)
        if (next != ordered.end() && (!(*next)->overwriteStartIndex || (*next)->startIndex == before)) {
            known.Meet(**next);
            waves.push_back({before + 1, {*next++}});
        } else {
            waves.push_back({before + 1, ChooseWave(plan, known, before + 1)});
        }
    return waves;
}

}  // namespace game::StageWaves
