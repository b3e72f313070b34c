/*
 * Turns two rows of toggles and a name field into one PetSearch, and calls changed after each
 * edit, once the new value is stored.
 */
#include "game/ui/menu/pets/hills/PetSearchPanel.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace game {

DESCRIBE(PetSearchPanel) { AUTHORED(orders, elements, name); }

const char* PetSearchPanel::TermOf(PetOrder order) {
    switch (order) {
        case PetOrder::Newest:
            return "Pets/Newest";
        case PetOrder::Name:
            return "Pets/ByName";
        // Any order without a case of its own reads as strongest.
        default:
            return "Pets/Strongest";
    }
}

void PetSearchPanel::OnCreated() {
    Choose(orders, &PetSearch::order);
    Choose(elements, &PetSearch::element);
    name->hint = Texts::Of("Pets/Find");
    name->changed.Add(this, [this](const std::string& text) {
        search.name = text;
        changed();
    });
}

// A toggle's position is cast to the value it stands for, so the authored lists must follow the
// order of the enums.
template <class Value>
void PetSearchPanel::Choose(const std::vector<Ref<Toggle>>& toggles, Value PetSearch::* value) {
    for (size_t i = 0; i < toggles.size(); ++i) {
        toggles[i]->SetSilently(search.*value == static_cast<Value>(i));
        toggles[i]->changed.Add(this, [this, value, i](bool on) {
            // The toggle going off is ignored; the one going on sets the value.
            if (!on) return;
            search.*value = static_cast<Value>(i);
            changed();
        });
    }
}

}  // namespace game
