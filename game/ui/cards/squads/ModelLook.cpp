/*
 * Keeps one model's looks in a place and builds new ones only when a different model comes.
 */
#include "game/ui/cards/squads/ModelLook.h"

#include "game/catalogue/ModelInfo.h"

namespace game {

DESCRIBE(ModelLook) { AUTHORED(look, nobody); }

void ModelLook::Show(const ModelInfo* model) {
    // A model without a prefab counts as nobody, so IsEmpty is then true.
    if (model && !model->prefab) model = nullptr;
    if (model == shown) return;
    Object& place = Place();
    for (size_t i = 0; i < place.ChildCount(); ++i) place.Child(i).Destroy();
    shown = model;
    if (model) model->CreateLooks(&place).SetLocalPosition({});
}

void ModelLook::ShowChoice(bool canChoose) {
    if (nobody) nobody->SetActive(canChoose && IsEmpty());
}

}  // namespace game
