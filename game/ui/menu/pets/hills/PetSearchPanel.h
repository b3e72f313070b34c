#pragma once
// What the player looks for on the hills: an order, an element, a name. It opens over them, and every change
// is seen at once.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/ui/menu/pets/PetsAtHome.h"

namespace engine {
class InputField;
class Toggle;
}  // namespace engine

namespace game {

class PetSearchPanel final : public Component {
    COMPONENT(PetSearchPanel, Component)

  public:
    Event<> changed;

    const PetSearch& Sought() const { return search; }
    static const char* TermOf(PetOrder order);

    void OnCreated() override;

  private:
    template <class Value>
    void Choose(const std::vector<Ref<Toggle>>& toggles, Value PetSearch::* value);

    std::vector<Ref<Toggle>> orders, elements;  // as their enumerations have them
    Ref<InputField> name;
    PetSearch search;
};

}  // namespace game
