/*
 * Turns the running number of a map into its chapter and place and back, and keeps how far the
 * player is: the next map, the selected one, stars, scores, chapters and their chests. Reaching a
 * chapter and unlocking it are two steps: currentStage moves on with the map, while
 * lastCurrentStage follows in UnlockStage once there are enough stars. What comes from the service
 * enters through Init, and ValidateData then brings sizes, values and places in line with the
 * table of chapters.
 */
#include "game/player/progress/StoryModeData.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Log.h"
#include "game/core/LogEvent.h"
#include "game/player/net/replies/WSStoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/services/TokenAdjust.h"

namespace game {

// ---- the table

static const auto& Chapters() { return MapStoryModeInfo::Instance().listStageInfo; }
static int CountChapters() { return static_cast<int>(Chapters().size()); }
static bool IsChapter(int stage) { return stage >= 0 && stage < CountChapters(); }
// It does not check the range, so callers ask IsChapter first or clamp the number.
static const StageMapStoryModeInfo& Chapter(int stage) { return *Chapters()[static_cast<size_t>(stage)]; }
static int CountMaps(int stage) { return static_cast<int>(Chapter(stage).maps.size()); }
static size_t CountMaps() {
    size_t maps = 0;
    for (const auto& chapter : Chapters()) maps += chapter->maps.size();
    return maps;
}

// The maps of each chapter are taken off until the rest fits: with 15 in each, map 17 leaves 2
// after the first chapter and is stage 1, place 2.
StoryModeData::Place StoryModeData::GetStageAndSubMapSelected(int map) {
    if (map < 0) {
        LogError("SETUP tào lao!");
        return {};
    }
    int stage = 0;
    for (const auto& chapter : Chapters()) {  // looked up once: the road asks for all its stops in each frame
        const int maps = static_cast<int>(chapter->maps.size());
        if (map < maps) return {stage, map};
        map -= maps;
        ++stage;
    }
    // Behind the last map the stage is the number of chapters, which IsChapter refuses. That is
    // how the other methods notice that the story is through.
    return {stage, 0};
}

int StoryModeData::GetStageIndexByMapIndex(int map) {
    // A negative map counts as the first one here, without the error in the log; -1 is the answer
    // for maps behind the last.
    const int stage = GetStageAndSubMapSelected(std::max(map, 0)).stage;
    return IsChapter(stage) ? stage : -1;
}

int StoryModeData::GetSubMapIndexByMapIndex(int map) {
    // Negative maps are sorted out first, because the look at the chapter would take them for map
    // 0.
    return map < 0 || GetStageIndexByMapIndex(map) < 0 ? -1 : GetStageAndSubMapSelected(map).subMap;
}

int StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(int stage, int subMap) {
    if (!IsChapter(stage) || subMap < 0 || subMap >= CountMaps(stage)) return -1;
    // The way back: stage 1, place 2 is map 17 when the first chapter has 15.
    for (int before = 0; before < stage; ++before) subMap += CountMaps(before);
    return subMap;
}

std::vector<const MapInfo*> StoryModeData::GetListMapInfo(int stage, StoryDifficulty difficulty) {
    return IsChapter(stage) ? Chapter(stage).ListMapInfo(difficulty) : std::vector<const MapInfo*>();
}

const MapInfo* StoryModeData::MapInfoOf(int map, StoryDifficulty difficulty) {
    const auto maps = GetListMapInfo(GetStageIndexByMapIndex(map), difficulty);
    const int subMap = GetSubMapIndexByMapIndex(map);
    // A map that is not in the table gives place -1 and so null. The list of a difficulty is
    // measured by itself, as it may be shorter than the chapter.
    return subMap >= 0 && subMap < static_cast<int>(maps.size()) ? maps[static_cast<size_t>(subMap)]
                                                                 : nullptr;
}

// ---- the next map, and the one that is played

constexpr int furthest = 9999;  // a later version may know more maps than this one

void StoryModeData::SetCurrentMap(int map) {
    // The number is not cut to the maps of the table: beyond them it is kept, and the stage says
    // that the story is through.
    currentMap = std::clamp(map, 0, furthest);
    const Place place = GetStageAndSubMapSelected(currentMap);
    currentStage = place.stage;
    subCurrentMap = place.subMap;
}

void StoryModeData::SelectMap(int map) {
    currentMapSelected = std::clamp(map, -1, furthest);
    // With nothing selected, chapter and place stay those of the selection before.
    if (map < 0) return;
    const Place place = GetStageAndSubMapSelected(map);
    currentStageSelected = place.stage;
    subCurrentMapSelected = place.subMap;
}

StoryModeData::Flight StoryModeData::NextFlight() const {
    // While the chapter is open or could be opened, the next map is flown. Otherwise stars are
    // lacking or the story is through, and a cleared map is chosen to gain more.
    if (IsStageUnlocked(currentStage) || CanUnlockStage()) return {currentMap};
    // The maps before the current one are the cleared ones; the list may be shorter than that
    // number.
    const auto cleared = stars.begin() + std::min(currentMap, static_cast<int>(stars.size()));
    const auto fewest = std::min_element(stars.begin(), cleared);
    if (fewest == cleared) return {};
    // The first of those with the fewest stars, at the difficulty of the same number: stars of 3,
    // 1, 2, 1 lead to map 1 with difficulty 1. With 3 stars it stays at 2.
    return {static_cast<int>(fewest - stars.begin()),
            static_cast<StoryDifficulty>(std::clamp(*fewest, 0, 2))};
}

const MapInfo* StoryModeData::MapInfoSelected() const {
    // Without chapters the clamp below would have an upper end of -1.
    if (Chapters().empty()) return nullptr;
    const bool isThrough = currentStageSelected >= CountChapters();
    const auto maps =
        GetListMapInfo(std::clamp(currentStageSelected, 0, CountChapters() - 1), currentDifficulty);
    if (maps.empty()) return nullptr;
    const auto map = static_cast<size_t>(std::max(subCurrentMapSelected, 0));
    // When the story is through, or the place lies behind the list, the last map of that chapter
    // stands in.
    return !isThrough && map < maps.size() ? maps[map] : maps.back();
}

// ---- stars, and the best score

void StoryModeStarData::SetStar(int star) {
    // Stars are never taken away. This also stops negative numbers before they are cast.
    if (star <= CountTotalStar()) return;
    // They are filled from the front: 2 of 3 gives true, true, false.
    std::fill_n(stars.begin(), std::min(static_cast<size_t>(star), stars.size()), true);
}

int StoryModeStarData::CountTotalStar() const { return static_cast<int>(std::ranges::count(stars, true)); }

int StoryModeData::GetTotalStars() const { return std::accumulate(stars.begin(), stars.end(), 0); }

int StoryModeData::StarsOf(int map) const {
    // 0 for maps outside the list, also for the -1 that stands for an unknown chapter or place.
    return map >= 0 && map < static_cast<int>(stars.size()) ? stars[static_cast<size_t>(map)] : 0;
}

int StoryModeData::GetTotalStarAtSubMapAndStage(int stage, int subMap) const {
    return StarsOf(GetMapIndexByStageIndexAndSubMapIndex(stage, subMap));
}

int* StoryModeData::HighScoreOf(int map, StoryDifficulty difficulty) {
    const auto row = static_cast<size_t>(difficulty), index = static_cast<size_t>(map);
    if (row >= highScoreDifficulty.size()) return nullptr;
    std::vector<int>& scores = highScoreDifficulty[row];
    // It points into the list itself, so it must not be kept over a call that may resize the
    // scores, such as ValidateData.
    return index < scores.size() ? &scores[index] : nullptr;
}

// ---- chapters

int StoryModeData::GetStarRequiredToUnlockStage(int stage) {
    return Chapters().empty() ? 0 : Chapter(std::clamp(stage, 0, CountChapters() - 1)).starNeedUnlockStage;
}

bool StoryModeData::CanUnlockStage(int stage, int totalStars) {
    return IsChapter(stage) && totalStars >= Chapter(stage).starNeedUnlockStage;
}

bool StoryModeData::CanUnlockStage() const {
    // False as well when the chapter is already unlocked, so UnlockStage does its work once for
    // each chapter.
    return lastCurrentStage != currentStage && CanUnlockStage(currentStage, GetTotalStars());
}

bool StoryModeData::IsIndexStageUnlock(int stage) const {
    return IsChapter(stage) &&
           (stage < currentStage || (stage == currentStage && CanUnlockStage(stage, GetTotalStars())));
}

bool StoryModeData::IsStageUnlocked(int stage) const {
    return IsChapter(stage) &&
           (stage < currentStage || (stage == currentStage && currentStage == lastCurrentStage));
}

bool StoryModeData::HasClearedAllMapInStage() const {
    // The next chapter is reached but not unlocked yet. After the last one there is none to wait
    // for, so this is false.
    return lastCurrentStage < currentStage && IsChapter(currentStage);
}

void StoryModeData::UnlockStage() {
    if (!CanUnlockStage()) return;
    // It has to be set before the chests are checked, as they are looked at up to this chapter.
    lastCurrentStage = currentStage;
    DataManager::MarkChanged();
    constexpr int milestones[] = {2, 3, 4, 5, 10};
    // The milestones count from 1 like the names sent: stage 4 is reported as unlock_chapter_5.
    if (std::ranges::count(milestones, currentStage + 1)) {
        const std::string milestone = "unlock_chapter_" + std::to_string(currentStage + 1);
        LogEvent(milestone);
        TokenAdjust::Current().Track(milestone);
    }
    CheckForRewardChestCanUnlock();  // those of the new chapter
}

// ---- the chests of a chapter

static void LogChest(const char* event, int chapter, int chest) {
    LogEvent(event, {{"chapter", chapter}, {"chest_lvl", chest}, {"current_lvl", Story().currentMap}});
}

int ChapterRewardUnlockData::CountClaimed() const {
    return static_cast<int>(std::ranges::count(isOpened, true));
}

int ChapterRewardUnlockData::CountUnlocked() const {
    // There is one entry for each chest that was reached: false while it waits, true once it was
    // claimed.
    return static_cast<int>(std::ranges::count(isOpened, false));
}

int ChapterRewardUnlockData::CurrentUnlocked() const {
    // The first that waits: 1 for true, false, false. 0 is also the answer when none does, so
    // CountUnlocked has to be asked first.
    return CountUnlocked() == 0 ? 0 : static_cast<int>(std::ranges::find(isOpened, false) - isOpened.begin());
}

void ChapterRewardUnlockData::Unlock() {
    isOpened.push_back(false);
    LogChest("treasure_chest_complete", id, static_cast<int>(isOpened.size()));
}

bool ChapterRewardUnlockData::Claim() {
    if (CountUnlocked() == 0) return false;
    isOpened[static_cast<size_t>(CurrentUnlocked())] = true;
    LogChest("treasure_chest_unlock", id, CountClaimed());
    return true;
}

void StoryModeData::CheckForRewardChestCanUnlock() {
    const int totalStars = GetTotalStars();
    bool isNew = false;  // or each look at the road would be saved
    // The first chapter is looked at even when lastCurrentStage is -1, which Init sets when that
    // chapter itself lacks stars.
    for (int stage = 0; IsChapter(stage) && stage <= std::max(lastCurrentStage, 0); ++stage) {
        auto& all = listChapterRewardUnlockData;
        auto chests = std::ranges::find(all, stage, &ChapterRewardUnlockData::id);
        if (chests == all.end()) {
            // Inserting may move the whole list, so the iterator that comes back is used from here
            // on.
            chests = all.insert(chests, {.id = stage});
            isNew = true;
        }
        const auto& table = Chapter(stage).listRewardChest;
        // The number of entries is also the index of the next chest. It stops at the first that is
        // out of reach, so the table needs rising numbers: 25 stars open two of 10, 20 and 30.
        while (chests->isOpened.size() < table.size() &&
               totalStars >= table[chests->isOpened.size()].starNeedUnlockReward) {
            chests->Unlock();
            isNew = true;
        }
    }
    if (isNew) DataManager::MarkChanged();
}

// ---- from elsewhere

void StoryModeData::Init(const WSStoryModeData& account) {
    stars = account.stars;
    highScore = account.highScore;
    // Here the lists are cut to the table as well as filled up, while ValidateData never shortens
    // them.
    stars.resize(CountMaps());
    highScore.resize(CountMaps());
    SetCurrentMap(account.currentMap);
    ValidateData();
    const bool isOpen = !IsChapter(currentStage) || CanUnlockStage(currentStage, GetTotalStars());
    // The service does not tell which chapter was unlocked, so it is worked out from the stars
    // after ValidateData has put them in range: without enough of them at stage 3, it is 2.
    lastCurrentStage = isOpen ? currentStage : currentStage - 1;
}

void StoryModeData::ValidateData() {
    const auto extend = [maps = CountMaps()](auto& list) { list.resize(std::max(list.size(), maps)); };

    // Saves from before there were difficulties have the scores of the easy one.
    if (highScoreDifficulty.empty()) highScoreDifficulty.push_back(highScore);
    highScoreDifficulty.resize(3);
    for (auto& scores : highScoreDifficulty) extend(scores);
    extend(highScore);
    extend(stars);
    // SetStar can only add stars, so each map starts without any before they are filled in.
    listStarData.assign(stars.size(), {});  // none are left of another account
    for (size_t map = 0; map < stars.size(); ++map) {
        stars[map] = std::clamp(stars[map], 0, 3);
        listStarData[map].SetStar(stars[map]);
    }

    // Chapter and place are worked out anew from the map's number, since the table may have other
    // chapters than when they were saved.
    SetCurrentMap(currentMap);
    SelectMap(currentMap);
    if (currentDifficulty < StoryDifficulty::Easy || currentDifficulty > StoryDifficulty::Hard)
        currentDifficulty = StoryDifficulty::Easy;  // without one there is no map to fly
}

}  // namespace game
