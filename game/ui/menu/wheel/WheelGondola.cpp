/*
 * Dresses a gondola with its prize and picks the pictures for cabin and cup: gold when lit, else
 * rose for a rare prize, else plain.
 */
#include "game/ui/menu/wheel/WheelGondola.h"

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemData.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(WheelGondola) { AUTHORED(cabin, cup, prize, amount); }

void WheelGondola::SetData(const StackableItemData& what, bool isRare) {
    // Remembered because gold hides it: SetLit needs it to return to the right colour once the
    // light has moved on.
    isRose = isRare;
    prize->SetData(what, false, true);
    prize->DisableFrame();
    amount->SetText(Format("{0:N0}", what.quantity));
    SetLit(false);
}

void WheelGondola::SetLit(bool lit) {
    cabin->Show(lit ? "wheel/gondola@gold" : isRose ? "wheel/gondola@rose" : "wheel/gondola");
    cup->Show(lit ? "wheel/gondola-cup@gold" : isRose ? "wheel/gondola-cup@rose" : "wheel/gondola-cup");
}

}  // namespace game
