#pragma once
// The shop: an evening market on one long page. Its sections are islands below each other; signs on a rope
// lead to them. Each section makes itself known: see ShopTabController. Its template is ui/menu/shop/shop.

#include "engine/scene/Template.h"
#include "game/ui/menu/frame/MenuPage.h"
#include "game/ui/menu/shop/ShopTabController.h"

namespace engine {
class Box;
class Group;
class ScrollView;
}  // namespace engine

namespace game {

class ShopPanelController final : public MenuPage {
    COMPONENT(ShopPanelController, MenuPage)

  public:
    Notices CountNotices() override;
    void GoTo(const Destination& to) override;  // to the section whose ShopTabId is called so

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

  protected:
    void Refresh() override;

  private:
    struct Island {
        const ShopSection* section = nullptr;
        Ref<ShopTabController> tab;
        Ref<Box> box;
        Ref<Group> group;
    };

    Routine Fill();
    void Add(const ShopSection& section);
    void RefreshSoon();
    Routine RefreshInNextFrame();
    void ShowSigns();
    void GoToTab(bool glides);
    void ShowWhatIsInSight();

    Ref<ScrollView> market;
    Ref<Object> islands, signs;
    TemplateRef sign;
    std::vector<const ShopSection*> sections;  // from top to bottom
    std::vector<Island> opened;                // those that are there by now
    std::vector<std::pair<ShopTabId, Ref<Object>>> hanging;
    ShopTabId target = ShopTabId::None;  // to be scrolled to as soon as it is there
    Routine filling, refreshing;
    bool isAsked = false;  // the service, once, what the shop has
};

}  // namespace game
