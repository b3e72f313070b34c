/*
 * Shows what each VIP level brings, one level at a time, and tells the menu when a new level
 * hasn't been looked at. Opening goes through the Open routine, which waits until the panel is
 * closed and then marks the level as known. Inside, OnEnabled and Turn choose a level and
 * RefreshCurrentVipBenefit draws it. PresentVipLevel stands apart: it announces a level that was
 * reached, with the same list of benefits.
 */
#include "game/ui/menu/shop/VipPanelController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/popups/RewardDetailPanelController.h"

namespace game {

DESCRIBE(VipPanelController) {
    AUTHORED(currentVipLevel, txtVipPointToUpLevel, txtDisplayingVipLevel, benefits, expProgressBar,
             rewardCells, left, right, get, buttonBack);
}

// A level that was reached since the game was started is news until the player has looked.
struct KnownVipLevel final : Module {
    explicit KnownVipLevel(World&) {}
    // Starts at the level held when the module is made, so that one is no news.
    int level = Vip().Level();
};

static Notices AtVip(const Place::News&) {
    int& known = World::Current().Get<KnownVipLevel>().level;
    // Follows the level down as well: known at 3, fallen to 2 and back at 3, the level is news
    // again.
    known = std::min(known, Vip().Level());
    return {.red = Vip().Level() > known};
}

static Routine Open() {
    auto& panel = PopupManager::Instance().Open<VipPanelController>("ui/menu/shop/vip");
    co_await panel.UntilClosed();
    // Only now, after closing, and read afresh, so a level gained while the panel was open counts
    // as seen. The badge is counted after that, or it would stay.
    World::Current().Get<KnownVipLevel>().level = Vip().Level();
    if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateNotificationBadge();
}
static const Place panel("Vip", {.opens = Open, .waits = AtVip});

void VipPanelController::OnCreated() {
    left->tapped.Add(this, [this] { Turn(-1); });
    right->tapped.Add(this, [this] { Turn(1); });
    get->tapped.Add(this, &VipPanelController::OnButtonGetClicked);
    buttonBack->tapped.Add(this, [this] { Close(); });
}

void VipPanelController::OnEnabled() {
    IPopupController::OnEnabled();
    const int level = Vip().Level();
    currentVipLevel->SetText(Texts::Fill("Vip/Level", level));
    // Opens on the next level, what the player could have, or on their own when there is none
    // above.
    RefreshCurrentVipBenefit(VipInfo::Instance().IsVipLevelMaxed(level) ? level : level + 1);
}

// Round and round, without the level of those who have none.
void VipPanelController::Turn(int by) {
    // Entry 0 is the level of those who have none, so 13 entries make 12 the last.
    const int last = static_cast<int>(VipInfo::Instance().levels.size()) - 1;
    const int next = displayingVipLevel + by;
    // With 12 as the last, going back from 1 leads to 12, and on from 12 to 1.
    RefreshCurrentVipBenefit(next < 1 ? last : next > last ? 1 : next);
}

// Only what it has more of than the level before.
static std::string BenefitsOf(const VipLevelInfo& level, const VipLevelInfo& before) {
    // Pairs each text with the field it speaks of; a further bonus that is a number needs only a
    // row here.
    static constexpr struct {
        const char* term;
        int VipLevelInfo::* bonus;
    } rows[] = {
        {"Vip/Stamina", &VipLevelInfo::staminaLimitBonus},
        {"Vip/Nests", &VipLevelInfo::hatchEggSlotBonus},
        {"Vip/Revives", &VipLevelInfo::freeReviveBonus},
        {"Vip/Dungeon", &VipLevelInfo::shipDungeonV2LimitBonus},
        {"Vip/Room", &VipLevelInfo::inventoryLimitBonus},
    };
    std::string lines;
    if (level.isAutoOpenVideoReward && !before.isAutoOpenVideoReward)
        lines += Texts::Of("Vip/OpensBoxes") + "\n";
    // Bonuses are totals: 30 after 20 gives a line with 10, and an equal or smaller one gives no
    // line.
    for (const auto& [term, bonus] : rows)
        if (const int more = level.*bonus - before.*bonus; more > 0) lines += Texts::Fill(term, more) + "\n";
    return lines;
}

// The levels needn't be neighbours: from 2 to 5 the card lists all that was gained between them in
// one sum.
Routine PresentVipLevel(int before, int level) {
    const VipInfo& info = VipInfo::Instance();
    PopupManager& popups = PopupManager::Instance();
    // Waits for its turn, so the card doesn't come up among other popups.
    co_await popups.UntilCalm();
    const PresentedReward crown{
        .picture = Pictures::Get().Find("cards/crown"),
        .name = Texts::Fill("Vip/Level", level),
        .description = BenefitsOf(*info.GetVipInfoForLevel(level), *info.GetVipInfoForLevel(before)),
        .staysHere = true};
    co_await popups.Open<RewardDetailPanelController>("ui/reward", crown).UntilClosed();
}

void VipPanelController::RefreshCurrentVipBenefit(int vipLevel) {
    displayingVipLevel = vipLevel;
    const VipInfo& info = VipInfo::Instance();
    const VipLevelInfo& shown = *info.GetVipInfoForLevel(vipLevel);
    const int reached = Vip().Level();
    // Asks for the level the player has, not the one on show: at the top every page has a full
    // bar.
    if (info.IsVipLevelMaxed(reached)) {
        txtVipPointToUpLevel->SetText(Texts::Of("Vip/maxVip"));
        expProgressBar->Set(1);
    } else {
        // The goal is the level on show, but never one already reached: at level 2, page 5 counts
        // towards 5 and page 1 towards 3.
        const int next = std::max(vipLevel, reached + 1), needed = info.GetVipInfoForLevel(next)->vipPoint;
        txtVipPointToUpLevel->SetText(Texts::Fill("Vip/vipPointLeft", needed - Vip().vipPoint, next));
        // Measured from 0 points, not from the last level: 150 of 500 fills 0.3. At least 1 as
        // divisor keeps a level that needs no points from dividing by zero.
        expProgressBar->Set(static_cast<float>(Vip().vipPoint) / static_cast<float>(std::max(needed, 1)));
    }
    txtDisplayingVipLevel->SetText(Texts::Fill("Vip/Level", vipLevel));
    // Needs a level of 1 or more, as it looks at the one before.
    std::string lines = BenefitsOf(shown, *info.GetVipInfoForLevel(vipLevel - 1));
    if (vipLevel > 1)
        lines = "<color=#ffe9a8>" + Texts::Fill("Vip/previousBenefits", vipLevel - 1) + "</color>\n" + lines;
    // Each line brings its own line break; the last one would leave an empty line.
    if (!lines.empty()) lines.pop_back();
    benefits->SetText(lines);
    // The cells are a fixed number: spare ones are hidden, and gifts beyond them aren't shown.
    for (size_t i = 0; i < rewardCells.size(); ++i) {
        rewardCells[i]->GetObject().SetActive(i < shown.gift.size());
        if (i < shown.gift.size()) rewardCells[i]->SetData(shown.gift[i]);
    }
}

void VipPanelController::OnButtonGetClicked() {
    Close();
    MainMenuScreenController::OpenCashShop(ResourceType::Diamond);
}

}  // namespace game
