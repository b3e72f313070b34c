/*
 * Lays the ships out as an endless ring of which at most nine berths are visible. The ring's
 * position is the float turned, while middle is the whole place it rests at or heads for. Show,
 * dragging and the tween in TurnTo move these, and LayOut then seats the berths around turned.
 * Places may be negative or exceed the number of ships; IndexAt brings them back to an index.
 */
#include "game/ui/menu/ships/harbour/UIMountDetailShipListController.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/core/AudioManager.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/menu/ships/harbour/ShipBerth.h"

namespace game {

DESCRIBE(UIMountDetailShipListController) { AUTHORED(berth, berths); }

// The quay bends away from the player: so far from the middle, and as large, berth by berth.
static constexpr struct {
    float x, y, size;
} seats[] = {{0, 0, 1},        {144, 5, 0.95f},  {277, 24, 0.88f}, {400, 54, 0.82f},
             {513, 94, 0.76f}, {616, 143, 0.7f}, {710, 200, 0.64f}};

static void Seat(Object& at, float fromMiddle) {
    // The limit of 5 keeps inner + 1 within the table. For -1.5, inner is 1 and share 0.5, which
    // gives x -210.5, y 14.5 and size 0.915.
    const float away = std::min(std::abs(fromMiddle), static_cast<float>(std::size(seats) - 2));
    const size_t inner = static_cast<size_t>(away);
    const float share = away - static_cast<float>(inner);
    const auto &from = seats[inner], &to = seats[inner + 1];
    at.Get<Box>().SetOffset(
        {std::copysign(Lerp(from.x, to.x, share), fromMiddle), Lerp(from.y, to.y, share)});
    at.SetLocalScale(Lerp(from.size, to.size, share));
}

size_t UIMountDetailShipListController::IndexAt(int place) const {
    // C++ keeps the sign in a remainder, hence the added count: with 5 ships, place -1 gives 4.
    // There must be at least one ship.
    return static_cast<size_t>((place % Ships() + Ships()) % Ships());
}

void UIMountDetailShipListController::Show(std::vector<Ship> all, const Ship& inMiddle) {
    const bool isFirst = ships.empty();
    ships = std::move(all);
    isStale = true;
    if (ships.empty()) return LayOut();
    // A ship that isn't in the list gives the end, which the remainder turns into 0, the first
    // ship.
    const int wanted = static_cast<int>(std::ranges::find(ships, inMiddle) - ships.begin()) % Ships();
    int way = wanted - static_cast<int>(IndexAt(middle));  // by the shorter one
    // With 7 ships, going from index 1 to 6 is 5 steps ahead, so it becomes 2 back.
    if (way > Ships() / 2) way -= Ships();
    if (way < -Ships() / 2) way += Ships();
    // The first list appears in position: TurnTo finds nothing left to turn.
    if (isFirst) turned = static_cast<float>(middle + way);
    TurnTo(middle + way);
    LayOut();
}

auto UIMountDetailShipListController::Neighbour(int steps) const -> Ship {
    return ships.empty() ? nullptr : ships[IndexAt(middle + steps)];
}

bool UIMountDetailShipListController::CanSummonOrEvolve(int direction) const {
    constexpr int seen = 2;  // their own berths say so
    // Half the ring is enough for one side: with 9 ships, steps 3 and 4. With an even number the
    // ship opposite counts for both sides.
    for (int step = seen + 1; step <= Ships() / 2; ++step)
        if (const Ship ship = Neighbour(direction * step); ship->CanSummon() || ship->CanFeedToEvolve())
            return true;
    return false;
}

// ---- turning

void UIMountDetailShipListController::TurnTo(int place) {
    middle = place;
    if (turned == static_cast<float>(place)) return;
    turning.Kill();
    turning = Count(this, turned, place, 0.32f, [this](double now) {
        turned = static_cast<float>(now);
        LayOut();
    });
    turning.Ease(Ease::OutCubic).RealTime();
}

void UIMountDetailShipListController::OnDragStart(const Touch&) { turning.Kill(); }

void UIMountDetailShipListController::OnDrag(const Touch& touch) {
    if (Ships() < 2) return;
    // Dragging by the distance between the first two seats turns the ring by one place. A finger
    // going right lowers turned.
    turned -= touch.moved.x / (Canvas::pixel * seats[1].x);
    LayOut();
}

void UIMountDetailShipListController::OnDragEnd(const Touch&) {
    if (ships.empty()) return;
    const int nearest = static_cast<int>(std::lround(turned));
    // Compared before TurnTo overwrites middle. A full round back to the same ship is no change.
    const bool isOther = IndexAt(nearest) != IndexAt(middle);
    TurnTo(nearest);
    if (!isOther) return;
    AudioManager::PlaySound("buttonClicked");
    // The copy keeps the ship valid if a listener calls Show, which replaces the list.
    callbackOnShowShip(Ship(ships[IndexAt(nearest)]));
}

// Those in sight have a berth each; a few are enough for any number of ships.
void UIMountDetailShipListController::LayOut() {
    const int count = std::min(Ships(), 2 * inSight + 1), nearest = static_cast<int>(std::lround(turned));
    while (static_cast<int>(places.size()) < count) {
        Object& made = berth->Create(berths.Get());
        // It holds the index of the berth, not a ship, since a berth gets other ships as the ring
        // turns.
        made.Get<Button>().tapped.Add(this, [this, index = places.size()] {
            if (const Ship ship = ships[IndexAt(places[index].shown)]; ship != ships[IndexAt(middle)])
                callbackOnShowShip(ship);
        });
        places.push_back({&made.Get<ShipBerth>()});
    }
    for (int i = 0; i < static_cast<int>(places.size()); ++i) {
        Place& each = places[i];
        each.berth->GetObject().SetActive(i < count);
        if (i >= count) continue;
        // The one nearest to the middle among the places that are this berth's turn.
        const int first = nearest - (count - 1) / 2;
        // Berth i keeps the places that leave remainder i, so a turn by one place reloads a single
        // berth. With 9 berths and nearest 10, first is 6 and berth 0 gets place 9.
        const int place = first + (((i - first) % count) + count) % count;
        // After Show the same place may hold another ship or other values, so isStale reloads them
        // all.
        if (isStale || each.shown != place) each.berth->Show(*ships[IndexAt(place)]);
        each.shown = place;
        const float away = static_cast<float>(place) - turned;
        Seat(each.berth->GetObject(), away);
        each.berth->SetDistance(std::abs(away));
    }
    isStale = false;
}

}  // namespace game
