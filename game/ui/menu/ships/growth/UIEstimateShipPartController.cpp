/*
 * Draws a ship's progress to its next star as a bar with two fills, the ship's own parts first and
 * generic ones after them. FillInProgressBar works out both ends from plain numbers, and
 * SetIndicatorForShipPartRequirement applies them and remembers the ship type for the info popup.
 */
#include "game/ui/menu/ships/growth/UIEstimateShipPartController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemData.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(UIEstimateShipPartController) {
    AUTHORED(fillSpecific, fillGeneric, iconSpecific, textFillBar, textSpecific, textGeneric, specific,
             generic);
}

void UIEstimateShipPartController::OnCreated() {
    const auto tell = [this](Button& button, auto item) {
        button.tapped.Add(this,
                          [item] { PopupManager::Instance().CreatePopupInfo(StackableItemData(item(), 0)); });
    };
    tell(*generic, [] { return ItemID::GenericShipPart; });
    // The type is read at the tap, so the popup follows the ship that was set last.
    tell(*specific, [this] { return ItemIdFromMountType(shown); });
}

auto UIEstimateShipPartController::FillInProgressBar(int specific, int generic, int required)
    -> PercentUIModifierValue {
    if (required <= 0) return {};
    constexpr float least = 0.01f;
    // Generic parts count just for what the own ones leave open. With 30 own, 50 generic and 100
    // required, the ends are 0.3 and 0.8.
    const int own = std::clamp(specific, 0, required), others = std::clamp(generic, 0, required - own);
    const auto share = [&](int part) {
        const float exact = static_cast<float>(part) / static_cast<float>(required);
        // A part that exists gets at least 1% of the bar: 1 of 500 would be 0.002 and becomes
        // 0.01.
        return part > 0 ? std::clamp(exact, least, 1.0f) : 0;
    };
    // Leaves room for the generic sliver. With 199 own and 5 generic of 200, the first end drops
    // from 0.995 to 0.99 and the second reaches 1.
    const float first = std::min(share(own), others > 0 ? 1 - least : 1);
    return {first, std::min(first + share(others), 1.0f)};
}

static Color LightOf(Element element) {
    switch (element) {
        case Element::water:
            return {0.34f, 0.8f, 1, 1};
        case Element::wood:
            return {0.5f, 0.9f, 0.42f, 1};
        default:
            return {1, 0.6f, 0.3f, 1};
    }
}

void UIEstimateShipPartController::SetIndicatorForShipPartRequirement(const MountDetail& ship,
                                                                      int genericValue) {
    shown = ship.mountType;
    const IMountInfo* info = ship.Info();
    const int own = ship.soulStone, required = ship.NumSoulStoneNeedToEvolve();
    const auto [first, second] = FillInProgressBar(own, genericValue, required);
    fillSpecific->amount = first;
    fillGeneric->amount = second;
    fillSpecific->color = LightOf(info ? info->element : Element::unknown);
    iconSpecific->Show(info ? info->ShardIcon() : nullptr);
    // The sum isn't capped as the bar is: 80 and 40 of 100 read 120/100.
    textFillBar->SetText(Format("{0}/{1}", own + genericValue, required));
    textSpecific->SetText(std::to_string(own));
    textGeneric->SetText(std::to_string(genericValue));
}

}  // namespace game
