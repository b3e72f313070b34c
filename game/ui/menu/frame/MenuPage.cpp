#include "game/ui/menu/frame/MenuPage.h"

#include <algorithm>

#include "engine/scene/Template.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/shell/panels/TabbarPanelController.h"

namespace game {

DESCRIBE(MenuPage) { AUTHORED(tab); }

void MenuPage::OnEnabled() { Refresh(); }

void MenuPage::PanelWillAppear() {
    PanelController::PanelWillAppear();
    Refresh();
}

// ---- those that there are

static auto& Pages() {
    static std::vector<const MenuTabPage*> pages;
    return pages;
}

MenuTabPage::MenuTabPage(MenuTab itsTab, const char* itsPage, const char* itsPicture, const char* itsTerm)
    : tab(itsTab), page(itsPage), picture(itsPicture), term(itsTerm) {
    Pages().push_back(this);
}

MenuTabPage::~MenuTabPage() { std::erase(Pages(), this); }

// In the order of the tabs; home is there already.
void MenuTabPage::CreateAll(TabbarPanelController& tabBar) {
    std::vector<const MenuTabPage*> pages;
    for (const MenuTabPage* one : Pages()) {
        std::erase_if(pages, [one](const MenuTabPage* before) { return before->tab == one->tab; });
        pages.push_back(one);
    }
    std::ranges::sort(pages, {}, &MenuTabPage::tab);
    size_t before = 0;
    for (const MenuTabPage* one : pages) {
        const size_t place = one->tab < MenuTab::Home ? before++ : SIZE_MAX;
        Object& page = Template::Load(one->page)->Create(&tabBar.Row());
        page.Get<MenuPage>().tab = one->tab;
        page.SetSiblingIndex(place);
        Object& button = Template::Load("ui/tabbar-button")->Create(&tabBar.Tabs());
        button.FindDescendant("icon")->Get<ImageView>().Show(one->picture);
        button.FindDescendant("text")->Get<Label>().SetTerm(one->term);
        button.SetSiblingIndex(place);
    }
    tabBar.startTab = static_cast<int>(before);
}

}  // namespace game
