/*
 * Shows one nest from its slot data: the status decides the picture, the animation and whether the
 * label holds a term or a time. SetData keeps the data and draws it at once only on an active
 * object; otherwise enabling draws it later. A hatching egg starts a routine that rewrites the
 * label until the time is up and then reports it. Taps are sorted by the same status.
 */
#include "game/ui/cards/EggController.h"

#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/core/TimeInWords.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(EggController) { AUTHORED(anim, imageEgg, textState, pointer); }

void EggController::OnCreated() { GetObject().Get<Button>().tapped.Add(this, &EggController::OnClick); }

void EggController::SetData(const EggSlotData& slot) {
    data = slot;
    if (IsActive()) Refresh();
}

// An egg hops for attention as long as there is room to keep it warm.
Symbol EggController::Look() const {
    // Idle is for a new egg that no nest can take; otherwise the clip bears the name of the
    // status.
    const bool waits = data.status == EggStatus::NewEgg && !Nests().CanHatchEgg();
    return waits ? "Idle" : NameOf(data.status);
}

void EggController::Refresh() {
    // A countdown of the data before would go on writing into the same label.
    StopRoutines();
    const ItemInfo* egg = data.status == EggStatus::Empty ? nullptr : DOListItem::GetItemInfo(data.egg);
    imageEgg->Show(egg ? egg->icon : nullptr);
    if (const Symbol look = Look(); !anim->IsPlaying(look)) anim->Play(look);
    switch (data.status) {
        case EggStatus::Empty:
            return textState->SetTerm("UI/EmptyNest");
        case EggStatus::NewEgg:
            // The whole time it takes, since hatching has not begun; 0 if the catalogue does not
            // know the egg.
            return textState->SetText(SpanInWords(TimeSpan::Seconds(egg ? egg->hatchTime : 0)));
        case EggStatus::Hatching:
            StartRoutine(CountDown());
            return;
        case EggStatus::Hatched:
            return textState->SetTerm("UI/Hatch");
    }
}

Routine EggController::CountDown() {
    while (true) {
        const int left = data.SecondsLeft();
        // 3725 seconds give 1, 62 % 60 = 2 and 5, so 01:02:05.
        textState->SetText(Format("{0:00}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60));
        if (left == 0) break;
        co_await Seconds(1);
    }
    co_await NextFrame();  // whoever is told may show the same egg again
    // Called through a copy, so the callee may replace onFinishCountdown meanwhile.
    if (const auto told = onFinishCountdown) told(*this);
}

void EggController::OnClick() {
    switch (data.status) {
        case EggStatus::Empty:
            PopupManager::Instance().CreatePopupInfo(
                {.name = Texts::Of("UI/Egg Nest"), .description = Texts::Of("UI/Egg Nest Description")});
            break;
        case EggStatus::Hatched:
            if (onClickOpen) onClickOpen(data);
            break;
        default:
            if (onClick) onClick(*this);
    }
}

}  // namespace game
