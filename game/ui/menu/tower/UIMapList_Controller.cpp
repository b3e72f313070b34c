/*
 * Draws a tower of any height with nine storey objects that are used again and again. The passing
 * widget owns the position: it reports each move, and Arrange places, scales and fades the storeys
 * around that position, calling Furnish only for those that have taken on another floor. StartShow
 * has to supply the maps before anything can be arranged, and taps on a storey go back to the
 * widget as a wish to scroll there.
 */
#include "game/ui/menu/tower/UIMapList_Controller.h"

#include <array>
#include <cmath>

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/maps/MapBoss.h"
#include "game/ui/widgets/motion/Passing.h"

namespace game {

DESCRIBE(UIMapList_Controller) { AUTHORED(passing, place, roof, hall, storey); }

namespace {

constexpr int below = 2, above = 6;  // floors in sight besides the one that is near

// Where a storey stands and how wide it looks at a whole number of floors from the near one. The
// table has one entry more than there are storeys, because between two floors the highest is up to
// 6.5 ahead and At needs an entry on both sides.
struct Look {
    float height = 0, width = 0;
};

// From two floors below to those in the clouds.
constexpr std::array<Look, below + above + 2> looks{{{-600, 660},
                                                     {-326, 549},
                                                     {-50, 450},
                                                     {144, 374},
                                                     {231, 299},
                                                     {300, 240},
                                                     {356, 192},
                                                     {400, 153},
                                                     {436, 122},
                                                     {464, 98}}};

Look At(float ahead) {
    // Kept just below the last index, so that before + 1 stays inside the table. For 0.25 ahead,
    // along is 2.25, which lies a quarter of the way from entry 2 to entry 3: height -1.5, width
    // 431.
    const float along = std::clamp(ahead + below, 0.0f, static_cast<float>(looks.size()) - 1.001f);
    const auto before = static_cast<size_t>(along);
    const float t = along - static_cast<float>(before);
    const Look &a = looks[before], &b = looks[before + 1];
    return {a.height + (b.height - a.height) * t, a.width + (b.width - a.width) * t};
}

}  // namespace

void UIMapList_Controller::OnCreated() {
    passing->moved.Add(this, [this](float at) { Arrange(at); });
    passing->chosen.Add(this, [this](int floor) { onFloor(floor); });
    for (int i = 0; i <= below + above; ++i) {
        storeys.push_back({&storey->Create(place.Get())});
        // Captures the index, not the storey: the vector may move its elements as it grows, and
        // the floor has to be the one shown at the time of the tap. A floor of -1 means that
        // nothing has been furnished yet.
        storeys.back().object->Get<Button>().tapped.Add(this, [this, i = storeys.size() - 1] {
            if (storeys[i].floor >= 0) StartScrollToItem(storeys[i].floor);
        });
    }
}

void UIMapList_Controller::StartShow(std::vector<const MapInfo*> newListMapInfo, int newIndexCurrentMap) {
    maps = std::move(newListMapInfo);
    current = newIndexCurrentMap;
    // Forgets which floors are furnished, or a new list would keep the old pictures wherever the
    // floor numbers agree. Done before the widget starts to show the new list.
    for (Storey& one : storeys) one.floor = -1;
    passing->Show(static_cast<int>(maps.size()), current);
}

void UIMapList_Controller::StartScrollToItem(int floor) { passing->GoTo(floor); }
int UIMapList_Controller::Floor() const { return passing->Chosen(); }

// Who waits there is a shadow in the window, unless there is something to win besides gold. A boss stays, and
// the prize hangs beside it.
void UIMapList_Controller::Furnish(Storey& one, int floor) {
    one.floor = floor;
    // An entry may be null; its floor then has neither a prize nor anybody in the window.
    const MapInfo* map = maps[static_cast<size_t>(floor)];
    const bool isWon = floor < current;
    Object& object = *one.object;
    object.FindChild("wall")->Get<ImageView>().Show(isWon ? "tower/storey-won" : "tower/storey");
    object.FindChild("won")->SetActive(isWon);
    Object& number = *object.FindChild("number");
    number.Get<ImageView>().Show(isWon ? "tower/number" : "tower/number@stone");
    number.Get<Box>().SetOffset({0, isWon ? -2.0f : 47.0f});
    number.FindChild("text")->Get<Label>().SetText(std::to_string(floor + 1));
    static const std::vector<WSRewardData> nothing;
    const StackableItemData* prize = nullptr;
    for (const WSRewardData& reward : map ? map->rewards : nothing)
        if (reward.item && reward.item->infoId != ItemID::gold && !prize) prize = &*reward.item;
    const ItemInfo* info = prize ? DOListItem::GetItemInfo(prize->infoId) : nullptr;
    object.FindChild("prize")->SetActive(!isWon && info);
    if (info) {
        object.FindDescendant("prize icon")->Get<ImageView>().Show(info->icon);
        object.FindDescendant("prize amount")->Get<Label>().SetText(std::to_string(prize->quantity));
    }
    const bool isAnyone = !isWon && map && !map->listEnemyInfo.empty();
    // IsBoss is asked only after isAnyone, which guarantees a map with at least one enemy. A boss
    // is shown with or without a prize, others only without one.
    const bool isBoss = isAnyone && IsBoss(map->listEnemyInfo.front()),
               isSomebody = isBoss || (isAnyone && !info);
    object.FindChild("prize")->Get<Box>().SetOffset({isBoss ? 108.0f : 0, 4});
    object.FindChild("somebody")->SetActive(isSomebody);
    if (isSomebody) object.FindChild("somebody")->Get<ImageView>().Show(map->listEnemyInfo.front().avatar);
}

void UIMapList_Controller::Arrange(float at) {
    const int near = static_cast<int>(std::lround(at));
    const auto count = static_cast<int>(maps.size());
    const auto slots = static_cast<int>(storeys.size());
    // The drawing order has to change only when a storey takes on another floor. Each is then
    // moved to the end in turn, from the lowest up, so the highest is drawn last.
    bool isAnyNew = false;
    const auto of = [&](int floor) -> Storey& {
        // The storeys form a ring. Going from floor 4 to 5, the window moves from 2..10 to 3..11,
        // and floor 11 takes slot 2, which floor 2 has just left. Adding slots keeps negative
        // floors in range: -2 gives 7.
        return storeys[static_cast<size_t>((floor % slots + slots) % slots)];
    };
    for (int floor = near - below; floor <= near + above; ++floor) {
        Storey& one = of(floor);
        const bool isThere = floor >= 0 && floor < count;
        one.object->SetActive(isThere);
        // A hidden storey keeps its floor number, so it needn't be furnished again if that floor
        // comes back.
        if (!isThere) continue;
        if (one.floor != floor) {
            Furnish(one, floor);
            isAnyNew = true;
        }
        const float ahead = static_cast<float>(floor) - at;
        const Look look = At(ahead);
        constexpr float drawn = 374;
        one.object->Get<Box>().SetOffset({0, look.height});
        // The near floor is drawn at 450/374, about 1.2, and the one above it at exactly 1.
        one.object->SetLocalScale(look.width / drawn);
        // Full up to 5 floors ahead, half at 5.5 and gone at 6, so a storey can change its floor
        // at the top without being seen to.
        one.object->Get<Group>().opacity = std::clamp(static_cast<float>(above) - ahead, 0.0f, 1.0f);
        // Grows with distance to its limit of 0.5 at 4 floors ahead; the near floor and those
        // below have none.
        const float haze = std::clamp(ahead / 8, 0.0f, 0.5f);
        one.object->FindChild("wall")->Get<ImageView>().flash = {0.435f, 0.4f, 0.94f, haze};
    }
    // Those above stand before those below, as far as they are seen from here.
    for (int floor = near - below; isAnyNew && floor <= near + above; ++floor)
        of(floor).object->SetSiblingIndex(SIZE_MAX);

    const float toRoof = static_cast<float>(count) - 1 - at;
    // The roof sits on the top floor, but never further than 5 ahead, where storeys begin to fade.
    // With 10 floors seen from floor 2, the distance 7 becomes 5, which gives a height of 476.5
    // and scale 1.
    const Look last = At(std::min(toRoof, static_cast<float>(above) - 1));
    roof->Get<Box>().SetOffset({0, last.height + last.width * 0.5f});
    roof->SetLocalScale(last.width / 153);
    // Fully there within 0.12 of a floor and gone from 0.32 on, so the hall can be used only when
    // the tower has all but come to rest at a floor.
    hall->opacity = std::clamp(1.6f - std::abs(at - static_cast<float>(near)) * 5, 0.0f, 1.0f);
    hall->usable = hall->opacity == 1;
}

}  // namespace game
