/*
 * Turns a chapter's theme and its list of special maps into finished maps, once for each chapter
 * and difficulty. ListMapInfo looks in its cache and calls MakeMaps if nothing is there yet.
 * MakeMaps lets MapTheme make each map, then puts number, trials, rewards, dialogue and boss on
 * it. The rules of the difficulties come from the one story table.
 */
#include "game/catalogue/maps/MapStoryModeInfo.h"

#include <cmath>
#include <map>

#include "game/catalogue/maps/MapBoss.h"

namespace game {

static const TablesAt<StageMapStoryModeInfo> chapters("maps/");
static const TablesAt<LimitedStageInfo> writtenStages("stages/written/");
// The lists that come back are dropped: what counts is that ListMapInfo keeps the maps in its
// cache.
static const TablesAt<MapStoryModeInfo> story("story", [](const MapStoryModeInfo& all) {
    for (const auto& chapter : all.listStageInfo)
        for (const auto difficulty : {StoryDifficulty::Easy, StoryDifficulty::Normal, StoryDifficulty::Hard})
            if (chapter) chapter->ListMapInfo(difficulty);
});
const MapStoryModeInfo& MapStoryModeInfo::Instance() { return Table<MapStoryModeInfo>("story"); }

// All maps of the story have a number, through all chapters.
static int MapsBefore(const StageMapStoryModeInfo& chapter) {
    int maps = 0;
    // Compares addresses, so a copy of a chapter isn't found and gets 0. After two chapters of ten
    // maps the third gets 20, and its first map is number 21.
    for (const auto& before : MapStoryModeInfo::Instance().listStageInfo) {
        if (before.Get() == &chapter) return maps;
        if (before) maps += static_cast<int>(before->maps.size());
    }
    return 0;
}

std::vector<MapInfo> StageMapStoryModeInfo::MakeMaps(StoryDifficulty difficulty) const {
    constexpr int mapsToBoss = 5;
    // Binds the members by position: a field added to MapStoryModeInfo needs a name here too.
    const auto& [difficulties, dancesOfBurningLife, chapters, dialogue] = MapStoryModeInfo::Instance();
    const auto index = static_cast<size_t>(difficulty);
    const StoryDifficultyInfo rule =
        index < difficulties.size() ? difficulties[index] : StoryDifficultyInfo();
    const int count = static_cast<int>(maps.size()), before = MapsBefore(*this);
    const MapTheme burning = theme.ForBurningLife(dancesOfBurningLife);
    Kinds known = guests;
    std::vector<MapInfo> made;
    for (int place = 0; place < count; ++place) {
        const StoryMap& special = maps[static_cast<size_t>(place)];
        const bool isBurning = special.styleMap == MapInfo::StyleMap::BurningLife;
        std::vector<MapTheme::Group> groups{{"new", special.meets, static_cast<int>(special.meets.size())}};
        if (!isBurning && !known.empty()) groups.push_back({"known", known, 2});

        MapInfo& map = made.emplace_back(
            (isBurning ? burning : theme).MakeMap(place, count, std::move(groups), rule.hardship));
        static_cast<MapTrials&>(map) = rule.hasTrials ? special.trials | trials : special.trials;
        map.number = before + place + 1;
        map.styleMap = special.styleMap;
        map.staminaCost = staminaCost;
        map.rewards = rule.rewards;
        // The difficulty's rewards replace the map's own, gold included. Otherwise gold goes in
        // front: from 100 to 1000 over ten maps, place 3 gives 400.
        if (map.rewards.empty()) {
            const float way = static_cast<float>(place) / static_cast<float>(std::max(count - 1, 1));
            map.rewards = special.rewards;
            map.rewards.emplace(map.rewards.begin(), ItemID::gold,
                                static_cast<int>(std::lround(std::lerp(gold.min, gold.max, way))));
        }
        if (!special.dialogue.empty())
            map.dialogueFirstTimePlayGeme = TableRef<DialogueList>("dialogues/" + special.dialogue);
        // MakeMap leaves exactly one stage, so index 0 exists. The levels and the list of enemies
        // stay as the theme made them.
        if (!special.stage.empty())
            map.mapDetail.listStagesInfo[0] = Table<LimitedStageInfo>("stages/written/" + special.stage);
        // Of ten maps, place 4 asks for boss turn 0 and place 9 for turn 1.
        if (!isBurning && (place + 1) % mapsToBoss == 0) SendBoss(map, bosses, place / mapsToBoss);
        // Comes after the map is made, so that newcomers count as known only from the next map on.
        for (const std::string& kind : special.meets)
            if (!isBurning && !std::ranges::count(known, kind)) known.push_back(kind);
    }
    return made;
}

std::vector<const MapInfo*> StageMapStoryModeInfo::ListMapInfo(StoryDifficulty difficulty) const {
    if (difficulty == StoryDifficulty::None) return {};
    static std::map<std::pair<const StageMapStoryModeInfo*, StoryDifficulty>, std::vector<MapInfo>> made;
    auto found = made.find({this, difficulty});
    // The pointers handed out stay good because entries are never removed or changed, and a
    // std::map doesn't move them.
    if (found == made.end()) found = made.emplace(std::pair(this, difficulty), MakeMaps(difficulty)).first;
    std::vector<const MapInfo*> list;
    for (const MapInfo& map : found->second) list.push_back(&map);
    return list;
}

}  // namespace game
