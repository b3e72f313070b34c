/*
 * Stacks the chapters upwards, each chapterHeight above the one before, and keeps on the road only
 * what is near the view. The pictures of a chapter are installed once, while stops, gates and
 * chests are taken from a pool and returned as the road moves. Refresh does this at each movement,
 * and with force it also redraws what stays. Places are reckoned in units of the road, which is
 * scaled to the width of the screen, so InView and CenterStage convert between these and the
 * scrolled content. Sizes must therefore be set before anything is centred or refreshed.
 */
#include "game/ui/menu/story/UIStoryMode_WorldMap_Controller.h"

#include <algorithm>

#include "engine/motion/Looks.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/story/StoryChapter.h"
#include "game/ui/menu/story/UIChapterRewardUnlock.h"
#include "game/ui/menu/story/UIStoryMode_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_MapItem_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_StageLocker_Controller.h"

namespace game {

DESCRIBE(UIStoryMode_WorldMap_Controller) {
    AUTHORED(scrollRect, canvasGroup, content, road, chapters, borders, items, ship, chapter, mapItem,
             stageLocker, chapterReward, stops, gate, chapterHeight);
}

static constexpr float heightOfTarget = 0.38f;             // of the view
static constexpr float beyondView = 0.5f / Canvas::pixel;  // stops exist a little before they can be seen
static constexpr float beyondLand = 260;                   // clouds reach further than their chapter

// ---- where everything is

static float Side(int chapter) { return chapter % 2 ? -1.0f : 1.0f; }

// Every chapter uses the same stops, mirrored in the odd ones. With a chapterHeight of 1000 the
// stop {100, 300} lies at {-100, 1300} in chapter 1 and at {100, 2300} in chapter 2.
Vec2 UIStoryMode_WorldMap_Controller::PlaceOfMap(int map) const {
    const auto [chapterOf, subMap] = StoryModeData::GetStageAndSubMapSelected(map);
    // A chapter with more maps than stops begins again at the first stop. There must be at least
    // one, or the remainder has no meaning.
    const Vec2 stop = stops.at(static_cast<size_t>(subMap) % stops.size());
    return {stop.x * Side(chapterOf), stop.y + static_cast<float>(chapterOf) * chapterHeight};
}

Vec2 UIStoryMode_WorldMap_Controller::PlaceOfBorder(int chapterOf) const {
    return {gate.x * Side(chapterOf), gate.y + static_cast<float>(chapterOf) * chapterHeight};
}

// The part of the road in view, in units of the road and widened by beyond at both ends. For a
// content of 5000, a view of 1000, a scale of 2 and the scroll at 0.5, the view begins at 0.5 *
// 4000 = 2000, which gives 1000 to 1500.
UIStoryMode_WorldMap_Controller::Stretch UIStoryMode_WorldMap_Controller::InView(float beyond) const {
    const float view = scrollRect->GetObject().Get<Box>().Size().y;
    const float from = scrollRect->Normalised().y * (content->Size().y - view);
    const float scale = road->GetObject().LocalScale().y;
    return {from / scale - beyond, (from + view) / scale + beyond};
}

void UIStoryMode_WorldMap_Controller::OnCreated() {
    Build();
    scrollRect->moved.Add(this, [this] { Refresh(false); });
}

void UIStoryMode_WorldMap_Controller::Build() {
    size_t maps = 0;
    for (const auto& of : MapStoryModeInfo::Instance().listStageInfo) {
        Object& land = chapter->Create(chapters.Get());
        // The size before the chapter is added is its index, so the first lies at 0.
        land.Get<Box>().SetOffset({0, static_cast<float>(scenery.size()) * chapterHeight});
        land.SetActive(false);
        scenery.emplace_back(&land.Get<StoryChapter>());
        maps += of->maps.size();
    }
    // One slot for each map and each chapter, empty while it is out of sight. The numbers of maps
    // and chapters are the indices.
    listItemController.resize(maps);
    listStageLocker.resize(scenery.size());
}

// Its pictures are unpacked once the player comes near.
void UIStoryMode_WorldMap_Controller::Furnish(int chapterOf) {
    const float side = Side(chapterOf);
    // In the chapter's own measure: from its lower edge through the gate and the stops in their
    // order to {0, chapterHeight}, which is where the way of the next chapter begins.
    std::vector<Vec2> way{{0, 0}, {gate.x * side, gate.y}};
    for (const Vec2 stop : stops) way.push_back({stop.x * side, stop.y});
    way.push_back({0, chapterHeight});
    scenery[static_cast<size_t>(chapterOf)]->Install(chapterOf, way);
}

// The road fills the width of the screen, also where that is wide.
void UIStoryMode_WorldMap_Controller::ResizeContent() {
    // The first layout makes the width below valid; the one at the end makes the new height valid
    // for CenterStage and InView. Three chapters of 1000 at a scale of 1.5 make 4500.
    Interface::LayOutNow(*content);
    const float width = scrollRect->GetObject().Get<Box>().Size().x, scale = width / Canvas::designSize.x;
    road->GetObject().SetLocalScale(scale);
    content->SetExtra({width, chapterHeight * static_cast<float>(scenery.size()) * scale});
    Interface::LayOutNow(*content);
}

// ---- showing it

Routine UIStoryMode_WorldMap_Controller::ShowRoutine() {
    // Unseen until the road has its size, its place and its stops.
    canvasGroup->opacity = 0;
    co_await NextFrame();
    StoryModeData& story = Story();
    // Before the refresh, which shows the chests as the save has them.
    story.CheckForRewardChestCanUnlock();
    ResizeContent();
    // WhereToBegin reads the selected map, so it has to be asked before SelectMap gets its -1.
    CenterStage(WhereToBegin(), heightOfTarget, 0);
    if (!story.HasClearedAllMapInStage()) story.SelectMap(-1);
    Refresh(true);
    // Not waited for, so the ship may fly while the road fades in.
    StartRoutine(FlyShip());
    co_await FadeTo(*canvasGroup, 1, 0.15f);
}

// Where the last flight was, or comes next. Who waits before a gate sees that, also once there are enough
// stars for it; who has won another one on the way comes to the next map, where there may be more.
float UIStoryMode_WorldMap_Controller::WhereToBegin() const {
    const StoryModeData& story = Story();
    const int last = static_cast<int>(listItemController.size()) - 1, selected = story.currentMapSelected;
    const int after = std::clamp(selected + 1, 0, last);
    if (story.HasClearedAllMapInStage()) {
        // With currentMap 10 and the chapter cleared, a flight on map 4 leads to map 5 as long as
        // the gate can't be opened. One on map 9, the last before the gate, leads to the gate.
        const bool comesFromElsewhere =
            selected >= 0 && selected < story.currentMap - 1 && !story.CanUnlockStage();
        return comesFromElsewhere ? PlaceOfMap(std::min(after, story.currentMap - 1)).y
                                  : PlaceOfBorder(story.currentStage).y;
    }
    // With currentMap 7, a flight on map 3 leads to 4 and one on map 7 stays at 7, as the next
    // isn't open. Without a selection it is the current map, kept within the road.
    return PlaceOfMap(selected >= 0 ? std::min(after, story.currentMap)
                                    : std::clamp(story.currentMap, 0, last))
        .y;
}

void UIStoryMode_WorldMap_Controller::CenterStage(float y, float ratio, float time) {
    const float view = scrollRect->GetObject().Get<Box>().Size().y, whole = content->Size().y;
    const float scale = road->GetObject().LocalScale().y;
    // Puts y at the given part of the view, counted from its lower edge. For y 1500, scale 2,
    // ratio 0.38, a view of 1000 and a whole of 5000 it is (3000 - 380) / 4000 = 0.655. Near the
    // ends of the road the clamp wins and the target stands lower or higher. A road that fits into
    // the view stays at 0, which also avoids dividing by zero.
    const float to = whole > view ? Clamp01((y * scale - ratio * view) / (whole - view)) : 0;
    // An earlier movement would go on pulling towards its own target, also after a jump.
    centring.Kill();
    if (time <= 0) return scrollRect->SetNormalised({0, to});
    centring = Count(this, static_cast<double>(scrollRect->Normalised().y), static_cast<double>(to), time,
                     [this](double at) {
                         if (scrollRect->IsGliding()) return centring.Kill();  // the finger knows better
                         scrollRect->SetNormalised({0, static_cast<float>(at)});
                     })
                   .Ease(Ease::OutQuart);
}

// The ship stands at the stop that comes next, or at the last one before a gate. When the player has come
// further since the road was last seen, it flies there.
Routine UIStoryMode_WorldMap_Controller::FlyShip() {
    static int stoodAt = -1;  // also before the run, when the menu was another one
    const StoryModeData& story = Story();
    const auto present = Ships().CurrentMountDetail();
    ship->Show(present && present->Info() ? present->Info()->Model(present->levelEvolution) : nullptr);
    const int last = static_cast<int>(listItemController.size()) - 1;
    // Before a closed gate currentMap already belongs to the chapter behind it, so the ship stays
    // one stop back: at 9 when currentMap is 10.
    const bool waits = !story.IsStageUnlocked(story.currentStage);
    const int at = std::clamp(story.currentMap - (waits ? 1 : 0), 0, last);
    // Noted before the flight, so one that is cut short isn't flown again the next time.
    const int before = std::exchange(stoodAt, at);
    constexpr Vec2 above{0, 106};
    auto& box = ship->GetObject().Get<Box>();
    // Only a single step is flown. From stop 4 to 5 it flies; from 4 to 6, or when nothing was
    // seen before, it simply stands there.
    const bool hasComeFurther = before >= 0 && before == at - 1;
    box.SetOffset(PlaceOfMap(hasComeFurther ? before : at) + above);
    if (!hasComeFurther) co_return;
    co_await Seconds(0.5);
    co_await SlideTo(box, PlaceOfMap(at) + above, 0.9f).Ease(Ease::InOutQuad);
}

// What the player can't see rests until the road is shown again.
void UIStoryMode_WorldMap_Controller::OnDisabled() {
    centring.Kill();
    // The slots aren't emptied by hand here or in ShowMaps: the code counts on a reference being
    // empty once its object has been returned. Otherwise a stop that comes back into sight would
    // be taken for present.
    for (auto& item : listItemController)
        if (item) item->GetObject().Return();
}

// ---- what is in sight

void UIStoryMode_WorldMap_Controller::Refresh(bool forceRefreshAll) {
    const Stretch seen = InView(beyondView);
    ShowLand(forceRefreshAll);
    ShowMaps(seen, forceRefreshAll);
    ShowBorders(seen, forceRefreshAll);
    CheckForAvailableChapterReward();
}

void UIStoryMode_WorldMap_Controller::ShowLand(bool forceRefreshAll) {
    // Pictures are installed half a chapter ahead, but a chapter is shown only within beyondLand.
    // As long as half a chapter is the longer of the two, it is furnished before it appears.
    const Stretch seen = InView(beyondLand), near = InView(chapterHeight / 2);
    for (int i = 0; i < static_cast<int>(scenery.size()); ++i) {
        StoryChapter& land = *scenery[static_cast<size_t>(i)];
        const float lower = static_cast<float>(i) * chapterHeight;
        const auto overlaps = [&](Stretch part) {
            return lower < part.to && lower + chapterHeight > part.from;
        };
        const bool isNew = !land.IsInstalled() && overlaps(near);
        if (isNew) Furnish(i);
        // Progress counts from the first map of the chapter. In chapters of 10 maps with
        // currentMap 13, chapter 1 gets 3, chapter 0 gets 13 and chapter 2, not yet reached, gets
        // -7.
        if (isNew || (forceRefreshAll && land.IsInstalled()))
            land.ShowProgress(Story().currentMap -
                              StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(i, 0));
        land.GetObject().SetActive(overlaps(seen));
    }
}

UIStoryMode_WorldMap_Controller::MapItem* UIStoryMode_WorldMap_Controller::ItemOf(int map) const {
    // A negative map becomes a huge index and so gives null, like one past the end.
    const auto index = static_cast<size_t>(map);
    return index < listItemController.size() ? listItemController[index].Get() : nullptr;
}

static Object& TakeTo(Object& parent, TemplateRef what, Vec2 place) {
    Object& taken = Pool::Named("StoryRoad").Take(what, {}, 0, &parent);
    taken.Get<Box>().SetOffset(place);
    return taken;
}

void UIStoryMode_WorldMap_Controller::ShowMaps(Stretch seen, bool forceRefreshAll) {
    // Those out of sight go back first, so the pool can hand them out again below.
    for (auto& item : listItemController)
        if (item && !seen.Has(PlaceOfMap(item->Map()).y)) item->GetObject().Return();
    int taken = 0;
    for (int map = 0; map < static_cast<int>(listItemController.size()); ++map) {
        auto& item = listItemController[static_cast<size_t>(map)];
        const Vec2 place = PlaceOfMap(map);
        if (!seen.Has(place.y)) continue;
        if (item) {
            if (forceRefreshAll) item->Refresh();
            continue;
        }
        item = &TakeTo(*items, mapItem, place).Get<MapItem>();
        // Only newly taken stops count for the delay, so they appear one after another, at 0, 0.1
        // and 0.2, however far up the road they are.
        item->Show(map, 0.1f * static_cast<float>(taken++));
    }
}

void UIStoryMode_WorldMap_Controller::CreateBorder(int chapterOf) {
    auto& [lock, chest] = listStageLocker[static_cast<size_t>(chapterOf)];
    const Vec2 place = PlaceOfBorder(chapterOf);
    if (!lock)
        lock = &TakeTo(*borders, stageLocker, place).Get<UIStoryMode_WorldMap_StageLocker_Controller>();
    // The callback is added only when a chest is taken. A chest ends the life of its event when it
    // is returned, so one from the pool doesn't bring an old callback along, and one that is
    // merely redrawn doesn't get a second.
    if (!chest) {
        chest = &TakeTo(*borders, chapterReward, place).Get<UIChapterRewardUnlock>();
        chest->CallbackOnOpenChest.Add(this, [this] {
            Story().CheckForRewardChestCanUnlock();
            // Forgets the chapter that was found, or the check below would keep pointing to it
            // without searching.
            availableChapterRewardIndex = -1;
            CheckForAvailableChapterReward();
        });
    }
    lock->Show(chapterOf);
    chest->Show(chapterOf);
}

void UIStoryMode_WorldMap_Controller::ShowBorders(Stretch seen, bool forceRefreshAll) {
    for (int i = 0; i < static_cast<int>(listStageLocker.size()); ++i) {
        auto& [lock, chest] = listStageLocker[static_cast<size_t>(i)];
        if (seen.Has(PlaceOfBorder(i).y)) {
            if (!lock || !chest || forceRefreshAll) CreateBorder(i);
            continue;
        }
        if (lock) lock->GetObject().Return();
        if (chest) chest->GetObject().Return();
    }
}

// ---- the next chapter opens

Routine UIStoryMode_WorldMap_Controller::UnlockStageRoutine() {
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    // The stage has been unlocked by now, so this is the new chapter and not the one before it.
    const int opened = Story().currentStage;
    // Out of sight there is no gate to play, and the stops follow at once.
    if (const auto lock = listStageLocker.at(static_cast<size_t>(opened)).gate)
        co_await lock->UnlockRoutine();

    std::vector<Routine> away, back;
    for (const auto& item : listItemController) {
        if (!item || StoryModeData::GetStageIndexByMapIndex(item->Map()) != opened) continue;
        // The same delay for going and coming: the third stop has 0.4 both times. No stop comes
        // back before the last one has gone, as the two lists are waited for in turn.
        const float delay = 0.2f * static_cast<float>(away.size());
        away.push_back(item->UnlockRoutine_Hide(delay));
        back.push_back(item->UnlockRoutine_Show(delay));
    }
    co_await All(std::move(away));
    co_await All(std::move(back));
    CreateBorder(opened);
    // Forced, so that the land and the stops that are already there show the new progress too.
    Refresh(true);
    StartRoutine(FlyShip());
}

// ---- a chest that waits

void UIStoryMode_WorldMap_Controller::CheckForAvailableChapterReward() {
    const StoryModeData& story = Story();
    const auto& table = MapStoryModeInfo::Instance().listStageInfo;
    // Searched only while none is known, which spares the search at most movements of the road.
    // The first chapter in the list that is reached, has chests and has one unlocked is taken.
    if (availableChapterRewardIndex < 0)
        for (const ChapterRewardUnlockData& chests : story.listChapterRewardUnlockData) {
            const auto index = static_cast<size_t>(chests.id);
            if (chests.id > story.lastCurrentStage || index >= table.size()) continue;
            if (table[index]->listRewardChest.empty() || chests.CountUnlocked() == 0) continue;
            availableChapterRewardIndex = chests.id;
            break;
        }
    // Shown only for a chest below the stretch in which gates and chests exist; one further up
    // gets no indicator.
    GetObject().FindAbove<UIStoryMode_Controller>()->ToggleChapterRewardIndicator(
        availableChapterRewardIndex >= 0 &&
        PlaceOfBorder(availableChapterRewardIndex).y < InView(beyondView).from);
}

void UIStoryMode_WorldMap_Controller::ScrollDownForChapterReward() {
    // Glides there in one second, with the gate at the same height in the view as when the road is
    // first shown.
    if (availableChapterRewardIndex >= 0)
        CenterStage(PlaceOfBorder(availableChapterRewardIndex).y, heightOfTarget, 1);
}

}  // namespace game
