/*
 * Picks the tag picture and the emblem for an element.
 */
#include "game/ui/widgets/signs/PanelNameTagController.h"

#include "engine/ui/ImageView.h"
#include "game/ui/cards/CardLooks.h"

namespace game {

DESCRIBE(PanelNameTagController) { AUTHORED(imageTag, imageElemental); }

void PanelNameTagController::Show(Element element) {
    // Water and wood have a tag of their own; every other element gets the plain one, and is told
    // apart by its emblem.
    imageTag->Show(element == Element::water  ? "ui/tag@water"
                   : element == Element::wood ? "ui/tag@wood"
                                              : "ui/tag");
    imageElemental->Show(EmblemOf(element));
}

}  // namespace game
