#pragma once
// What is offered for a while: to a new player, to pilots, for the day and for the week. Each has its tab,
// and its packs lie side by side in the grass. One whose time is over leaves while one looks at it. It opens
// from home, and by itself when there is something that the player has not seen. Its template is
// ui/menu/offers/offers.
//
//     co_await Go("Offers", {.tab = "Weekly Offer"});

#include <memory>

#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/offers/Picnic.h"

namespace engine {
class Label;
}

namespace game {

class ClockTicker;
class ViewTabs;
struct WSSpecialOfferPack;

class SpecialOfferListController final : public MenuScreen {
    COMPONENT(SpecialOfferListController, MenuScreen)

  public:
    static Routine GreetIfDue();

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    using Offer = std::shared_ptr<WSSpecialOfferPack>;
    void Choose(const Offer& offer);
    void Present(const WSSpecialOfferPack& offer) const;  // to those who count
    void ShowNothing();
    void Leave();  // its time is over
    Picnic::Pack Lay(const Offer& offer, size_t pack) const;

    Ref<Picnic> picnic;
    Ref<ViewTabs> tabs;
    Ref<ClockTicker> countdown;
    Ref<Label> title, description, note;
    Offer shown;
    bool opensItself = false;
};

}  // namespace game
