/*
 * Shows one event as a row and keeps it up to date. StartShow stores the event, lays the picture
 * and the words on opposite sides and draws the row; while the event is open or still to come, a
 * routine then recounts the keys and redraws every second. The look follows from Now, which is
 * worked out afresh from the event, the player's level and the time, so no state is stored that
 * could grow stale. Now and StartRefresh read the event without a check, so StartShow has to come
 * first.
 */
#include "game/ui/menu/scoreevents/UIDungeonEventListItem_Controller.h"

#include <cmath>

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(UIDungeonEventListItem_Controller) {
    AUTHORED(imageBackground, imgStatus, textName, textDescription, textStatus, textTime, textKey,
             panelContent, isle, words, panelLock, buttonEnter);
}

using Kind = IEventData::Type;

const char* UIDungeonEventListItem_Controller::PictureOf(const DungeonEventData& event) {
    using Land = ElementLandDungeon::ElementLand;
    switch (event.myType) {
        case Kind::DungeonEvent_00:
            return "lands/fireflies";
        case Kind::DungeonEvent_01:
            return "lands/wings";
        case Kind::DungeonEvent_03:
            return "lands/tour";
        case Kind::DungeonEvent_04:
            return "lands/trials";
        default:
            break;
    }
    // The other kinds go by their element: Fire, and an event that is no ElementLandDungeon, give
    // the ember, Wood gives the orchard, and the rest the lagoon.
    const auto* land = dynamic_cast<const ElementLandDungeon*>(&event);
    return !land || land->elementalLand == Land::Fire ? "expeditions/ember"
           : land->elementalLand == Land::Wood        ? "expeditions/orchard"
                                                      : "expeditions/lagoon";
}

void UIDungeonEventListItem_Controller::OnCreated() {
    buttonEnter->tapped.Add(this, [this] {
        // A tap does nothing until both a listener and an event have been set; calling an empty
        // std::function would throw.
        if (onEnter && dungeonEventData) onEnter(*dungeonEventData);
    });
}

void UIDungeonEventListItem_Controller::StartShow(std::shared_ptr<DungeonEventData> event, bool isOnTheRight,
                                                  bool isAnimated) {
    dungeonEventData = std::move(event);
    dungeonEventData->CheckUnLockAgain();
    const float side = isOnTheRight ? 1.0f : -1.0f;
    // Only the sign of the offset is chosen here. Taking the absolute value first lets a row be
    // used again for either side: an isle at -120 goes to 120 on the right, and the words keep
    // their own distance on the left.
    for (const auto& [part, where] : {std::pair(isle, side), std::pair(words, -side)}) {
        auto& box = part->Get<Box>();
        box.SetOffset({where * std::abs(box.Offset().x), box.Offset().y});
    }
    StartRefresh();
    if (isAnimated) {
        panelContent->SetLocalPosition({768, 0});
        LocalMoveXTo(*panelContent, 0, 0.1f).Ease(Ease::OutCubic);
    }
    // The routine from an earlier call is stopped first, or a reused row would be redrawn by two
    // loops. Locked and closed rows start none.
    updating.Stop();
    if (Now() == State::Open || Now() == State::Soon) updating = StartRoutine(StartUpdateTime());
}

// The tower, which the device keeps by itself, has no days: its record only says so by being over.
UIDungeonEventListItem_Controller::State UIDungeonEventListItem_Controller::Now() const {
    const DungeonEventData& event = *dungeonEventData;
    const auto* tower = dynamic_cast<const TowerOfTrials*>(&event);
    // The lock and the level come first, so that an event within its days, and the offline tower
    // too, still shows as locked.
    if (event.isLocked || Player().level < event.LevelUnlocked()) return State::Locked;
    if (tower && tower->offlineMode) return State::Open;
    if (!event.IsStillActive()) return State::Closed;
    return event.HasStarted() ? State::Open : State::Soon;
}

Routine UIDungeonEventListItem_Controller::StartUpdateTime() {
    for (;; co_await RealSeconds(1)) {
        dungeonEventData->RecalculateEventKey();
        StartRefresh();
        // Tested after the redraw, so the row gets its closed look before the routine ends. An
        // event still to come turns open within this same loop.
        if (Now() == State::Closed) co_return;
    }
}

// "Closes in 2d 5h 10min".
static std::string TimeUntil(const char* term, DateTime moment) {
    const TimeSpan left = std::max(moment - DateTimeHelper::UtcNow(), TimeSpan());
    // Whole minutes are split by division: 3190 minutes give 2 days (3190 / 1440), 5 hours (53 %
    // 24) and 10 minutes. Seconds are dropped, and a moment already past gives zeros.
    const int minutes = static_cast<int>(left.TotalSeconds() / 60);
    return Texts::Fill(term, minutes / 1440, minutes / 60 % 24, minutes % 60);
}

void UIDungeonEventListItem_Controller::StartRefresh() {
    const DungeonEventData& event = *dungeonEventData;
    const State now = Now();
    const bool isTower = event.myType == Kind::DungeonEvent_04;
    const int level = Player().level;
    const bool isTooEarly = level < event.LevelUnlocked();

    imageBackground->Show(PictureOf(event));
    imageBackground->color = now == State::Open ? Color() : Color{0.5f, 0.47f, 0.86f, 1};
    textName->SetText(event.myName);
    textDescription->SetText(event.mySlogan);

    // Indexed by State, so the entries must keep the order of the enum: Locked, Open, Soon,
    // Closed.
    static constexpr struct {
        const char *picture, *term;
        Color color;
    } looks[] = {{"icons/lock", "UI/Closed", {0.78f, 0.74f, 1, 1}},
                 {"items/lantern", "UI/Opening", {0.78f, 1, 0.63f, 1}},
                 {"icons/clock", "UI/EventDungeon_ComingSoon", {1, 0.91f, 0.66f, 1}},
                 {"icons/lock", "UI/Closed", {0.78f, 0.74f, 1, 1}}};
    const auto& look = looks[static_cast<size_t>(now)];
    imgStatus->Show(look.picture);
    textStatus->SetText(ToUpper(Texts::Of(look.term)));
    textStatus->color = look.color;

    // Soon counts to the start and Open to the end; a locked row leaves the time empty, and
    // textKey gives the reason instead.
    textTime->SetText(now == State::Locked   ? ""
                      : now == State::Closed ? ToUpper(Texts::Of("UI/EventDungeon_Closed"))
                      : now == State::Soon   ? TimeUntil("UI/OpenIn", event.timeToActive)
                      : isTower              ? ""
                                             : TimeUntil("UI/CloseIn", event.timeToInActive));
    // Locked has two causes with words of their own: too low a level names the level needed,
    // otherwise the event itself is locked.
    textKey->SetText(now != State::Locked ? Texts::Fill(isTower ? "UI/RefreshCount" : "UI/EventTicket",
                                                        event.currentKey, event.maxCurrentKey)
                     : isTooEarly
                         ? Texts::Fill("TreasureHunt/Feature will unlock at level", event.LevelUnlocked())
                         : Texts::Of("Error/Dungeon not available"));

    panelLock->SetActive(isTooEarly);
    // Too low a level takes the button away, while an event that is locked by itself, coming or
    // closed keeps it in an unusable state.
    buttonEnter->GetObject().SetActive(!isTooEarly);
    SetUsable(*buttonEnter, now == State::Open);
}

}  // namespace game
