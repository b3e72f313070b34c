/*
 * Keeps one event landed and the others as balloons in a list. Refresh is the centre: it gathers
 * the running events, lands one if the current one has dropped out, and hands the rest to the
 * balloons. Taps and the end of a countdown lead back to it. Land swaps the detail view, with the
 * old one flying off while the new one comes down.
 */
#include "game/ui/menu/events/EventListController.h"

#include <algorithm>
#include <iterator>

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/RowList.h"
#include "game/catalogue/Terms.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/IEventInfo.h"
#include "game/player/save/DataManager.h"
#include "game/ui/menu/events/EventDetailController.h"
#include "game/ui/menu/events/EventListRowController.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

DESCRIBE(EventListController) { AUTHORED(balloons, landing); }

static std::vector<std::shared_ptr<IEventData>> EventsThatAreOn() {
    const DataManager& save = DataManager::Instance();
    std::vector<std::shared_ptr<IEventData>> events = save.listGlobalEventData;
    std::ranges::copy(save.listDungeonEventData, std::back_inserter(events));
    // Events without information or a detail template are dropped too, so Land can use both
    // unchecked.
    std::erase_if(events, [](const auto& event) {
        const IEventInfo* info = IEventInfo::Of(*event);
        return !event->IsOn() || !info || !info->eventDetailPrefab;
    });
    return events;
}

// ---- what leads here: it is there while any event is

static bool HasEvents(const Place::News&) { return !EventsThatAreOn().empty(); }

static Notices AtEvents(const Place::News& news) {
    return {.red = news.unSeenEventCount, .green = news.eventCount > 0};
}

static const Place events("Events",
                          {.opens = "ui/menu/events/events", .isOpen = HasEvents, .counts = AtEvents});

// ---- the place

void EventListController::OnCreated() {
    // Rows look up their event by index, so inTheAir must be filled before the list is refreshed.
    balloons->Show(0, [this](Object& row, size_t i) {
        row.Get<EventListRowController>().SetData(*inTheAir.at(i));
        row.Get<Button>().tapped.Set(this, [this, i] { OnRowClicked(i); });
    });
}

void EventListController::GoTo(const Destination& to) {
    // If no running event has that name, nothing lands here and the choice is left to Refresh.
    for (const Live& event : EventsThatAreOn())
        if (NameOf(event->myType) == to.what) return Land(event);
}

// One whose time is over flies on while one looks at it, and the next comes down.
void EventListController::Refresh() {
    const std::vector<Live> all = EventsThatAreOn();
    if (all.empty()) return Close();
    // Also covers the first call, when nothing has landed yet. An event that GoTo has already
    // landed stays.
    if (!std::ranges::count(all, landed)) Land(all.front());
    detail->Refresh();
    inTheAir = all;
    std::erase(inTheAir, landed);
    ShowBalloons();
}

// In the middle while they all fit.
void EventListController::ShowBalloons() {
    constexpr float pitch = 190;
    Box& place = GetObject().Get<Box>();
    // The width read below has to be up to date. At 800 wide, three balloons take 570 and leave a
    // margin of 115; five need 950, so the margin is 0.
    Interface::LayOutNow(place);
    balloons->margin = std::max(0.0f, (place.Size().x - pitch * static_cast<float>(inTheAir.size())) / 2);
    balloons->Refresh(inTheAir.size());
}

void EventListController::OnRowClicked(size_t balloon) {
    if (balloon >= inTheAir.size()) return;
    Land(inTheAir[balloon]);
    Refresh();
}

// Its balloon comes down from the sky; what stands in the grass is there once it is.
static void ComeDown(Object& detail) {
    constexpr float high = 900;  // units of the drawing
    Object& balloon = *detail.FindChild("balloon");
    Box& box = balloon.Get<Box>();
    // The template's own position is the goal, so it is read before the balloon is lifted out of
    // view.
    const Vec2 rest = box.Offset();
    box.SetOffset(rest + Vec2(0, high));
    SlideTo(box, rest, 0.6f).Ease(Ease::OutCubic).Delay(0.2f).RealTime().Then(&balloon, [&balloon] {
        PunchScale(balloon, {0.015f, -0.02f}, 0.4f, 3).RealTime();
    });
    Group& group = detail.Get<Group>();
    group.opacity = 0;
    FadeTo(group, 1, 0.4f).Delay(0.3f).RealTime();
}

// Also before it has quite come down.
static void FlyOff(Object& detail) {
    constexpr float high = 1100;
    Group& group = detail.Get<Group>();
    Box& balloon = detail.FindChild("balloon")->Get<Box>();
    // Tweens of ComeDown may still be running and would pull opacity and position the other way.
    KillTweens(group);
    KillTweens(balloon);
    // The old view lives on until its balloon is gone, but must not catch touches meant for the
    // new one.
    group.usable = group.blocksTouches = false;
    FadeTo(group, 0, 0.35f).RealTime();
    SlideBy(balloon, {0, high}, 0.45f).Ease(Ease::InQuad).RealTime().Then(&detail, [&detail] {
        detail.Destroy();
    });
}

void EventListController::Land(const Live& event) {
    // Landing the same event again would rebuild its view and replay the animation for nothing.
    if (event == landed) return;
    const bool isFirst = !detail;
    if (detail) FlyOff(detail->GetObject());
    landed = event;
    Object& next = IEventInfo::Of(*event)->eventDetailPrefab->Create(landing.Get());
    detail = &next.Get<EventDetailController>();
    detail->InitData(event);
    // Refresh then finds the ended event missing from the list and lands the next, or closes the
    // place if none is left.
    detail->over.Add(this, [this] { Refresh(); });
    if (!isFirst) ComeDown(next);  // that one comes with the place
}

}  // namespace game
