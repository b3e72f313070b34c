#pragma once
// Tabs within a screen: each is a toggle, and shows the object among the views that has its name. Its
// templates are ui/place/tabs and ui/place/tab.
//
//     <template path="ui/place/tabs"><ViewTabs views="/content/views"/>
//       <template path="ui/place/tab" name="ships"> ... </template>
//     </template>

#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Toggle;
}

namespace game {

class ViewTabs final : public Component {
    COMPONENT(ViewTabs, Component)

  public:
    Event<const std::string&> changed;  // by a finger or by Show

    void Show(std::string_view tab);  // one that there isn't changes nothing: a destination may name none
    const std::string& Present() const { return present; }
    Object* Tab(std::string_view name) const { return GetObject().FindChild(name); }  // for its badge

    void OnCreated() override;
    void OnReturned() override { changed.EndLife(); }

  private:
    void Turn(const std::string& to);

    Ref<Object> views;  // none: its screen listens, and shows them itself
    std::string present;
};

}  // namespace game
