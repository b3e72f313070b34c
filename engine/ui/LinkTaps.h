#pragma once
// Tells which link of the label on the same object was tapped: <link=rules>the rules</link>.

#include "engine/base/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touchable.h"

namespace engine {

class LinkTaps final : public Touchable {
    COMPONENT(LinkTaps, Touchable)

  public:
    Event<const std::string&> tapped;
    void OnReturned() override { tapped.EndLife(); }
    void OnTap(const Touch& touch) override {
        const TextLayout::Link* link = IsUsable() ? GetObject().Get<Label>().LinkAt(touch.place) : nullptr;
        if (link) tapped(std::string(link->name));
    }
};

}  // namespace engine
