/*
 * Two ways in, one for the road of the story and one for the tower, gather what differs between
 * them into a Seen, and one Open fills the whole card from that. Each row reuses the cells it has,
 * adds what is lacking and hides what is left over, and only then is the height fitted. Closing is
 * a routine of its own: isClosing is set when it begins and cleared by the next Open, so a panel
 * can be opened again while it still folds up. Taps leave as events, and the owner decides what
 * follows.
 */
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroups.h"
#include "game/catalogue/maps/LentShips.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/catalogue/maps/MapTowerOfTrialsInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/fight/enemies/monsters/ColoursOfPlace.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/TokenAdjust.h"
#include "game/shell/PressBackKeyController.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/cards/UIItemSimple.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/menu/battle/SkyWindow.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {

DESCRIBE(UIPanelStoryMapDetail) {
    AUTHORED(cell, shade, txtStageTitle, txtEnegyRequired, view, squad, imgShipPedes, imgLeftDronePedes,
             imgRightDronePedes, pnlFirstClearReward, rewards, pnlMonsterInfo, monsters, specials,
             txtSpecials, txtStars, buttonPlay, buttonClose, mainRect, maxMainRectHeight, monsterSize,
             miniBossSize, specialSize);
}

void UIPanelStoryMapDetail::OnCreated() {
    buttonPlay->tapped.Add(this, &UIPanelStoryMapDetail::ButtonStartOnClick);
    buttonClose->tapped.Add(this, &UIPanelStoryMapDetail::ButtonCloseOnClick);
    squad->onShipTapped.Add(this, [this] { LeaveFor(OnClickShip); });
    squad->onPetTapped.Add(this, [this] { LeaveFor(OnClickDrone); });
}

// ---- opening

void UIPanelStoryMapDetail::Show(int stage, int mapInStage, StoryDifficulty dif) {
    const auto maps = StoryModeData::GetListMapInfo(stage, dif);
    // A map outside the chapter leaves the panel as it was, open or not.
    if (mapInStage < 0 || mapInStage >= static_cast<int>(maps.size())) return;
    const UIStageInfo* place = MapIcons::Instance().GetStageInfoByIndex(stage);
    const int index = StoryModeData::GetMapIndexByStageIndexAndSubMapIndex(stage, mapInStage);
    // Stars are compared with the number of the difficulty. With 2 stars Easy (0) and Normal (1)
    // have been received and Hard (2) has not; with 3 nothing is left to be won and txtStars goes.
    const int stars = Story().GetTotalStarAtSubMapAndStage(stage, mapInStage);
    Open({.map = maps[static_cast<size_t>(mapInStage)],
          .title = Texts::Fill("Dungeons/StoryMode_MapName", stage + 1, mapInStage + 1),
          .landmark = place ? place->spriteStageAvatar : nullptr,
          .hasReceived = stars > static_cast<int>(dif),
          .hasStars = stars <= static_cast<int>(StoryDifficulty::Hard),
          .lent = LentShip::On(index)});
}

void UIPanelStoryMapDetail::ShowTowerOfTrial(int mapIndex) {
    const MapInfo* map = MapTowerOfTrialsInfo::Instance().FindMap(mapIndex);
    if (!map) return;
    // What isn't named here keeps the defaults of Seen: no landmark, no stars and the player's own
    // ship.
    Open({.map = map,
          .title = Texts::Fill("Dungeons/TowerOfTrials_MapName", map->number),
          .hasReceived = map->number <= TowerOfTrials::Current()->currentMap});
}

void UIPanelStoryMapDetail::Open(const Seen& seen) {
    const MapInfo& map = *seen.map;
    // Has to be read before the next two lines change both halves of it. A panel that is folding
    // up counts as closed, so it gets its opening movement again.
    const bool wasOpen = IsActive() && !isClosing;
    isClosing = false;
    GetObject().SetActive(true);
    // Changing the difficulty of an open panel keeps the hold it has; Hide and OnDisabled have
    // dropped theirs, so a new opening takes a new one.
    if (!backKey) backKey = BackKey::Does([this] { ButtonCloseOnClick(); });

    txtStageTitle->SetText(ToUpper(seen.title));
    txtStars->GetObject().SetActive(seen.hasStars);
    currentStaminaCost = map.staminaCost;
    txtEnegyRequired->SetText(std::to_string(currentStaminaCost));
    const LimitedStageInfo* beginning = map.mapDetail.Stage(0);
    const bool hasSky = beginning && beginning->sky;  // otherwise it is drawn when the flight begins
    view->GetObject().SetActive(hasSky);
    if (hasSky) view->Show(*beginning->sky, seen.landmark);
    ShowTeam(seen.lent);
    ShowRewards(seen);
    ShowMonsters(map);
    ShowSpecials(seen);
    // Comes after all the rows, since it measures what they now hold.
    FitHeight();
    if (wasOpen) return;
    // This may be Close, still on its way. Left running, it would switch off the panel that has
    // just been opened again.
    moving.Stop();
    moving = StartRoutine(CommonTweenFunction::Show(Parts()));
}

// As high as what is in it, up to what a screen has room for.
void UIPanelStoryMapDetail::FitHeight() {
    auto& box = mainRect->Get<Box>();
    // With a maximum of 960, contents that ask for 700 get 700, and those that ask for 1200 get
    // 960.
    box.SetSize(Axis::Up, std::min(box.AsksFor(Axis::Up).preferred, maxMainRectHeight));
}

// ---- who flies

void UIPanelStoryMapDetail::ShowTeam(MountType lent) {
    auto team = GetSquad(0);
    const bool isLent = lent != MountType::None;
    // The lent ship is put into the local team only, which is then loaded for display.
    if (isLent) team.mountDetail = Ships().CopyFromCurrentMountDetail(lent);
    squad->Load(team);
    const auto stand = [](ImageView& pedestal, const auto& who) {
        // An empty place, or one without info, gets the pedestal of the unknown element.
        const auto* info = who ? who->Info() : nullptr;
        pedestal.Show(PedestalOf(info ? info->element : Element::unknown));
    };
    stand(*imgShipPedes, team.mountDetail);
    stand(*imgLeftDronePedes, team.leftPet);
    stand(*imgRightDronePedes, team.rightPet);
    const auto& ship = team.mountDetail;
    // Calls the player to feed the ship, so a lent one gets no badge, whatever its level.
    const bool canGrow = !isLent && ship && (ship->CanFeedToUpLevel() || ship->CanFeedToEvolve());
    badges.Set(*imgShipPedes->GetObject().Parent(), {.red = canGrow}, false, {.offset = {-14, -50}});
}

// ---- what there is

UIItemSimple& UIPanelStoryMapDetail::CellIn(Object& row, size_t place) const {
    // Adds one cell at most, so places must be asked for in order from 0. A cell found here may
    // have been hidden for a shorter list, hence SetActive.
    Object& found = place < row.ChildCount() ? row.Child(place) : cell->Create(&row);
    found.SetActive(true);
    return found.Get<UIItemSimple>();
}

// If the map before had five and this one has three, the children 3 and 4 are hidden and wait for
// a longer list.
static void HideFrom(Object& row, size_t place) {
    for (; place < row.ChildCount(); ++place) row.Child(place).SetActive(false);
}

void UIPanelStoryMapDetail::ShowRewards(const Seen& seen) {
    size_t shown = 0;
    for (const WSRewardData& reward : seen.map->rewards) {
        // Skipped without counting, so the cells stay without gaps and a map with nothing but
        // these hides the whole panel.
        if (reward.Kind() == WSRewardData::RewardType::none) continue;
        UIItemSimple& one = CellIn(*rewards, shown++);
        one.SetValue(reward);
        one.SetReceived(seen.hasReceived);
    }
    HideFrom(*rewards, shown);
    pnlFirstClearReward->SetActive(shown > 0);
}

void UIPanelStoryMapDetail::ShowMonsters(const MapInfo& map) {
    constexpr int firstMiniBoss = 3001;
    const float room = monsters->Get<LayoutItem>().preferred.x, gap = monsters->Get<Row>().spacing;
    const auto known = std::ranges::count_if(
        map.listEnemyInfo, [](const MapInfo::EnemyInfo& enemy) { return enemy.avatar != nullptr; });
    // The widest cell with which all fit: n cells and n - 1 gaps fill the room. For a room of 590,
    // a gap of 10 and 6 enemies it is 600 / 6 - 10 = 90, and 6 * 90 + 5 * 10 = 590. Counting at
    // least 1 avoids a division by zero.
    const float most = (room + gap) / static_cast<float>(std::max<ptrdiff_t>(known, 1)) - gap;
    size_t shown = 0;
    for (const MapInfo::EnemyInfo& enemy : map.listEnemyInfo) {
        if (!enemy.avatar) continue;
        const Element element = ElementOf(map, enemy);
        // Types from 3001 on get the larger size, but both give way in a crowded row: where only
        // 90 fits, 110 and 132 both become 90.
        const float size =
            std::min(static_cast<int>(enemy.monsterType) < firstMiniBoss ? monsterSize : miniBossSize, most);
        UIItemSimple& one = CellIn(*monsters, shown++);
        // An enemy of unknown element gets the frame of fire.
        one.SetValue(enemy.avatar, 0, {size, size},
                     FrameOf(element == Element::unknown ? Element::fire : element));
        one.SetInfomationToPopup({}, {});
    }
    HideFrom(*monsters, shown);
    pnlMonsterInfo->SetActive(shown > 0);
}

void UIPanelStoryMapDetail::ShowSpecials(const Seen& seen) {
    size_t shown = 0;
    const auto show = [&](const Picture* picture, const std::string& description) {
        UIItemSimple& one = CellIn(*specials, shown++);
        one.SetValue(picture, 0, {specialSize, specialSize}, "ui/slot");
        one.SetInfomationToPopup({}, description);
    };
    std::string lines = MapIcons::Instance().DescribeSpecials(*seen.map);
    // The lent ship comes first, in the cells and in the text alike. The line break is added only
    // when other lines follow.
    if (const IMountInfo* lent = DOListShip::GetMountInfo(seen.lent)) {
        const std::string words = Texts::Fill("Dungeons/LentShip", lent->MountName());
        show(lent->Model(1)->Icon(), words);
        lines = words + (lines.empty() ? "" : "\n") + lines;
    }
    for (const auto& [picture, description] : MapIcons::Instance().SpecialsOf(*seen.map))
        show(picture, description);
    HideFrom(*specials, shown);
    specials->SetActive(shown > 0);
    txtSpecials->GetObject().SetActive(shown > 0);
    txtSpecials->SetText(lines);
}

// ---- closing

void UIPanelStoryMapDetail::Hide() {
    // A second call while it folds would start the movement anew.
    if (!IsActive() || isClosing) return;
    isClosing = true;
    // Let go at once, not at the end of the movement, so that the back key no longer means a panel
    // that is leaving.
    backKey = {};
    moving.Stop();
    moving = StartRoutine(Close());
}

Routine UIPanelStoryMapDetail::Close() {
    co_await CommonTweenFunction::Hide(Parts());
    GetObject().SetActive(false);
}

// Its page may go before it has folded up.
void UIPanelStoryMapDetail::OnDisabled() {
    backKey = {};
    // Switches off the panel itself as well, as Close may not get to do it; otherwise it would be
    // there again when its page returns.
    GetObject().SetActive(false);
}

// ---- taps

void UIPanelStoryMapDetail::ButtonStartOnClick() {
    // Exactly the cost is enough. With less, the prompt takes the place of the event and nothing
    // is tracked.
    if (Player().staminaInfo.stamina < currentStaminaCost) return PromptForBuyStamina(currentStaminaCost);
    OnClickStart();
    TokenAdjust::Current().Track("story_level_start");
}

void UIPanelStoryMapDetail::LeaveFor(Event<>& where) {
    Hide();
    where();
}

}  // namespace game
