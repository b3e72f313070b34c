#include "game/ui/menu/shop/ShopPanelController.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/day/ServerDay.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/shop/eggs/GachaData.h"
#include "game/ui/menu/MainMenuScreenController.h"

namespace game {

DESCRIBE(ShopPanelController) { AUTHORED(market, islands, signs, sign); }

static const Place page("Shop",
                        {.opens = "ui/menu/shop/shop", .icon = "icons/shop", .term = "Shop/Shop", .tab = -1}),
    daily("DailyShop", {.in = "Shop", .part = "Daily", .number = 5}),
    hearts("HeartShop", {.in = "Shop", .part = "Daily", .number = 30}),
    eggs("EggShop", {.in = "Shop", .part = "Gacha", .number = 6}),
    equipment("EquipmentEggs", {.in = "Shop", .part = "Gacha", .number = 7});

static constexpr float belowRope = 96;  // design pixels, where the top of a section comes to rest

void ShopPanelController::OnCreated() {
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged,
                                          &ShopPanelController::RefreshSoon);
    EventSystemServiceStatic::AddListener(this, GameEvent::OnRvAdLoaded, &ShopPanelController::RefreshSoon);
    GachaData::OnTold().Add(this, [this] { RefreshSoon(); });
    ServerDay::Current().onNewDayArrived.Add(this, [this] { RefreshSoon(); });  // with what is free again
}

// The service may have more than the save. Until it answers, and when it doesn't, that is what there is.
void ShopPanelController::OnEnabled() {
    MenuPage::OnEnabled();
    if (std::exchange(isAsked, true)) return;
    for (const auto& agreement : {WebserviceHelper::GetShopData(), WebserviceHelper::GetCashShopData()})
        agreement.Then(this, [this](const WSReply<>&) { RefreshSoon(); });
}

// ---- what is there now

// Once, however much changes in one frame; a page out of sight does so when it comes back.
void ShopPanelController::RefreshSoon() {
    if (GetObject().IsActive() && !refreshing) refreshing = StartRoutine(RefreshInNextFrame());
}

Routine ShopPanelController::RefreshInNextFrame() {
    co_await NextFrame();
    Refresh();
}

void ShopPanelController::Refresh() {
    for (const Island& island : opened) {
        island.tab->GetObject().SetActive(island.section->IsThere());
        if (island.tab->IsActive())
            Guarded("refreshing a section of the shop", [&] { island.tab->Refresh(); });
    }
    if (sections.empty()) sections = ShopSection::All();
    if (!filling && opened.size() < sections.size()) filling = StartRoutine(Fill());
    ShowSigns();
    if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateBadgeForPanel("Shop");
}

// What is seen first is there at once; the others follow, one in each frame, or when the player comes back.
Routine ShopPanelController::Fill() {
    while (opened.size() < sections.size()) {
        if (opened.size() >= 2) co_await NextFrame();
        Add(*sections[opened.size()]);
    }
    GoToTab(false);
}

void ShopPanelController::Add(const ShopSection& section) {
    Object& object = Template::Load(section.path)->Create(&*islands);
    const Island island{&section, &object.Get<ShopTabController>(), &object.Get<Box>(), &object.Get<Group>()};
    opened.push_back(island);
    island.tab->onFreeStatusChanged.Add(this, [this] { RefreshSoon(); });
    object.SetActive(section.IsThere());
    if (section.IsThere()) Guarded("refreshing a section of the shop", [&] { island.tab->Refresh(); });
    object.SetLocalScale(0.001f);
    ScaleTo(object, 1, 0.15f).Ease(Ease::InOutQuad).RealTime();
}

Notices ShopPanelController::CountNotices() {
    Notices notices;
    for (const ShopSection* section : ShopSection::All()) notices.green += section->Waiting();
    return notices;
}

// ---- the signs

struct SignLook {
    ShopTabId tab;
    const char *picture, *term;
};
static constexpr SignLook looks[] = {
    {ShopTabId::Daily, "items/soulstone", "Shop/Today"}, {ShopTabId::Gacha, "items/egg@rose", "Shop/Eggs"},
    {ShopTabId::ChapterPack, "icons/map", "Shop/Packs"}, {ShopTabId::Diamond, "items/gem", "Shop/Diamonds"},
    {ShopTabId::Gold, "items/coin", "Shop/Gold"},        {ShopTabId::Decoration, "shop/frame", "Shop/Frames"},
};

// One for each kind of section that there is now.
void ShopPanelController::ShowSigns() {
    std::vector<std::pair<ShopTabId, int>> wanted;
    for (const ShopSection* section : ShopSection::All()) {
        if (!section->IsThere()) continue;
        if (wanted.empty() || wanted.back().first != section->tab) wanted.emplace_back(section->tab, 0);
        wanted.back().second += section->Waiting();
    }
    if (!std::ranges::equal(wanted, hanging, {}, &std::pair<ShopTabId, int>::first,
                            &std::pair<ShopTabId, Ref<Object>>::first)) {
        for (const auto& [tab, object] : std::exchange(hanging, {})) object->Destroy();
        for (const auto& [tab, waits] : wanted) {
            const auto& look = *std::ranges::find(looks, tab, &SignLook::tab);
            Object& object = sign->Create(&*signs);
            object.FindDescendant("icon")->Get<ImageView>().Show(look.picture);
            object.FindDescendant("text")->Get<Label>().SetTerm(look.term);
            object.Get<Button>().tapped.Add(this, [this, to = tab] {
                target = to;
                GoToTab(true);
            });
            hanging.emplace_back(tab, &object);
        }
    }
    if (auto* menu = MainMenuScreenController::Instance())
        for (size_t i = 0; i < wanted.size(); ++i)
            menu->noticeBadges.Set(*hanging[i].second, {.green = wanted[i].second}, false,
                                   {.offset = {-18, -14}, .isSmall = true});
}

// ---- where the player looks

void ShopPanelController::GoTo(const Destination& to) {
    const auto wanted = NamesOf(ShopTabId{}).ValueOf(to.tab);
    if (!wanted) return;
    target = ShopTabId(*wanted);
    GoToTab(false);
}

// A section that isn't there yet is still wanted when it comes.
void ShopPanelController::GoToTab(bool glides) {
    const auto found = std::ranges::find_if(opened, [this](const Island& island) {
        return island.section->tab == target && island.tab->IsActive();
    });
    if (target == ShopTabId::None || found == opened.end() || opened.size() < sections.size()) return;
    target = ShopTabId::None;
    // Where it lies, however small it still is.
    Box& all = islands->Get<Box>();
    Interface::LayOutNow(all);
    const float top = found->tab->GetObject().LocalPosition().y + found->box->Area().max.y,
                end = std::max(all.Size().y - market->GetObject().Get<Box>().Size().y, 0.0f),
                to = std::clamp(all.Area().max.y - top - belowRope, 0.0f, end);
    if (!glides) return market->Scroll({0, to});
    Count(this, market->Scrolled().y, to, 0.35f,
          [this](double at) { market->Scroll({0, static_cast<float>(at)}); })
        .Ease(Ease::InOutQuad)
        .RealTime();
}

void ShopPanelController::OnLateFrame() { ShowWhatIsInSight(); }

// Islands far above and below cost nothing. The sign of the one below the rope glows.
void ShopPanelController::ShowWhatIsInSight() {
    constexpr float overhang = 220;  // what hangs below an island
    const Rect window = market->GetObject().Get<Box>().Area();
    // Towards its end the page can't bring a section up to the rope any more: the line comes down to them.
    const float left = islands->Get<Box>().Size().y - window.Size().y - market->Scrolled().y;
    const float line =
        window.max.y - 2.5f * belowRope - std::max(0.5f * window.Size().y - std::max(left, 0.0f), 0.0f);
    ShopTabId present = ShopTabId::None;
    for (const Island& island : opened) {
        if (!island.tab->IsActive()) continue;
        const Rect area = island.box->AreaIn(market->GetObject());
        const bool isInSight = area.max.y > window.min.y - overhang && area.min.y - overhang < window.max.y;
        island.group->opacity = isInSight ? 1 : 0;
        if (present == ShopTabId::None || area.max.y > line) present = island.section->tab;
    }
    for (const auto& [tab, object] : hanging) object->FindDescendant("on")->SetActive(tab == present);
}

}  // namespace game
