/*
 * Fills whichever of the usual parts the template has from plain values, and skips those it lacks.
 */
#include "game/ui/cards/rewards/RewardItemView.h"

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(RewardItemView) {
    AUTHORED(quantityText, descriptionText, backGround, itemIcon, border, backGroundQuantity);
}

void RewardItemView::SetData(const Picture* icon, const std::string& /*name*/, const std::string& description,
                             int quantity) {
    if (quantityText) {
        quantityText->SetText(quantity != 0 ? Format("x{0:N0}", quantity) : "");
        // The label's parent is switched along with it, so nothing around the number stays behind;
        // a quantity of 1 still shows as x1.
        quantityText->GetObject().Parent()->SetActive(quantity != 0);
    }
    if (descriptionText) descriptionText->SetText(description);
    if (itemIcon) itemIcon->Show(icon);
}

}  // namespace game
