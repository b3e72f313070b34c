/*
 * Runs the forge: one piece lies in the oven, others are put into bowls as the price of a try at
 * its next level. Each change of the bowls goes through ShowBowls, ShowEstimate and StartRefresh,
 * which rebuilds the candidates and lets CheckUpgrade work out the chance, the costs and the state
 * of the button. A tap on the button checks again and starts Upgrade, which plays Burn, waits for
 * the result and goes on with Succeed or Fail. While that runs, IsUpgrading keeps the bowls and
 * the candidates from changing, so the hold must be dropped before the final refresh.
 */
#include "game/ui/menu/equipment/UIMountDetailEquipmentUpgrade_Controller.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Texts.h"
#include "engine/draw/Line.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroups.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/UIButtonController.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/equipment/EquipmentBonuses.h"
#include "game/ui/menu/equipment/EquipmentCell.h"
#include "game/ui/menu/equipment/UIMountDetailEquipmentListController.h"
#include "game/ui/menu/ships/ShipInView.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/motion/HopOver.h"

namespace game {

DESCRIBE(UIMountDetailEquipmentUpgrade_Controller) {
    AUTHORED(oven, bowls, lines, textEquipmentName, textLevel, textNextLevel, textSuccessRate, textPerk,
             textUpgradeGuide, textSubmit, arrow, rate, noRate, cost, stars, front, stats, costGold,
             costDiamond, buttonSubmit, buttonController, heat, heatGlow, heatTip, leftHelper, rightHelper,
             forged, fizzled);
}

static void Toast(const std::string& term) { PopupManager::Instance().CreateToast(Texts::Of(term)); }

void UIMountDetailEquipmentUpgrade_Controller::OnCreated() {
    lines->callbackOnShowEquipment.Add(this, [this](EquipmentCell& cell) {
        // Piece and position are taken first, because StartAddEquipment refills the lines and this
        // cell may then show something else.
        const Piece piece = cell.Shown();
        const Vec2 from = cell.Middle();
        if (!StartAddEquipment(piece)) return;
        // The new piece was added at the end, so its bowl is the one at size - 1. The icon flies
        // there only if the piece was accepted.
        const EquipmentCell& bowl = *bowls[listEquipmentDetail.size() - 1];
        const ItemInfo* info = DOListItem::GetItemInfo(piece->infoId);
        StartRoutine(HopOver(info ? info->icon : nullptr, from, bowl.Middle(), GetObject(), 0.2f));
    });
    for (const auto& bowl : bowls)
        bowl->tapped.Add(this, [this, bowl] { StartRemoveEquipment(bowl->Shown()); });
    buttonSubmit->tapped.Add(this, [this] { OnClickButtonUpgrade(); });
}

// A piece that does much, and shows how all of it grows, still fits on the ledge.
void UIMountDetailEquipmentUpgrade_Controller::OnFrame() {
    constexpr float room = 700;
    // Wide content is laid out at its full width and then shrunk: 875 wanted gives a scale of 700
    // / 875 = 0.8. Anything up to 700 stays at scale 1.
    const float width = std::max(front->AsksFor(Axis::Across).preferred, room);
    auto& box = front->GetObject().Get<Box>();
    box.SetExtra({width, box.Extra().y});
    front->GetObject().SetLocalScale(room / width);
}

// ---- what is seen

void UIMountDetailEquipmentUpgrade_Controller::StartShow(const Piece& piece) {
    equipmentDetail = piece;
    listEquipmentDetail.clear();
    const auto squad = GetSquad(ShipInView::Get());
    for (const auto& [place, pet] :
         {std::pair(leftHelper, squad.leftPet), std::pair(rightHelper, squad.rightPet)}) {
        const IPetInfo* info = pet ? pet->Info() : nullptr;
        place->Show(info ? info->Model(pet->levelEvolution) : nullptr);
    }
    // The chance counts up from 0 for a new piece rather than from the one shown for the last.
    shownRate = 0;
    ShowHeat(0);
    ShowBowls();
    ShowEstimate();
    // The empty start brings the list back to its first line; StartRefresh then fills it through
    // StartChange, which keeps that position.
    lines->StartShow({});
    StartRefresh();
}

void UIMountDetailEquipmentUpgrade_Controller::StartRefresh() {
    // Nothing may be rebuilt in the middle of an upgrade, and CheckUpgrade reads equipmentDetail
    // without asking whether it is there.
    if (IsUpgrading() || !equipmentDetail) return;
    ShowCandidates();
    CheckUpgrade();
}

void UIMountDetailEquipmentUpgrade_Controller::ShowEstimate() {
    const ItemInfo* info = DOListItem::GetItemInfo(equipmentDetail->infoId);
    textEquipmentName->SetText(info ? info->MyName() : "");
    oven->Show(equipmentDetail);
    stats->StartShow(*equipmentDetail);
    ShowGrade();
}

void UIMountDetailEquipmentUpgrade_Controller::ShowGrade() {
    const int level = equipmentDetail->level;
    const bool isBest = equipmentDetail->IsLevelMax();
    // At the highest level the level is its own limit, so a 5 would read 5/5. Below that it reads
    // +5, with +6 beside it.
    textLevel->SetText(isBest ? Format("{0}/{0}", level) : Format("+{0}", level));
    textNextLevel->SetText(Format("+{0}", level + 1));
    for (Object* next : {arrow.Get(), &textNextLevel->GetObject()}) next->SetActive(!isBest);
    stars->StartShow(static_cast<int>(equipmentDetail->rarity) + 1);
}

void UIMountDetailEquipmentUpgrade_Controller::ShowBowls() {
    for (size_t i = 0; i < bowls.size(); ++i) {
        const Piece piece = i < listEquipmentDetail.size() ? listEquipmentDetail[i] : nullptr;
        // Must be asked before Show replaces the old piece. Only bowls with a new piece pop up:
        // when the first of three is taken out, the other two move up and both do, while the third
        // just empties.
        const bool isOther = piece && piece != bowls[i]->Shown();
        bowls[i]->Show(piece);
        if (!isOther) continue;
        bowls[i]->GetObject().SetLocalScale(0.6f);
        ScaleTo(bowls[i]->GetObject(), 1, 0.3f).Delay(0.1f).Ease(Ease::OutBack).RealTime();
    }
}

void UIMountDetailEquipmentUpgrade_Controller::ShowCandidates() {
    // A copy, so that leaving pieces out does not take them from the inventory. What lies in the
    // oven, in a bowl or on any ship cannot be given up.
    Pieces pieces = Inventory().equipments;
    std::erase_if(pieces, [this](const Piece& piece) {
        return piece == equipmentDetail || std::ranges::count(listEquipmentDetail, piece) > 0 ||
               DataManager::Instance().ShipThatWears(piece->id);
    });
    UIMountDetailEquipmentListController::Sort(pieces);
    lines->StartChange(std::move(pieces));
}

// ---- what goes into the fire

bool UIMountDetailEquipmentUpgrade_Controller::StartAddEquipment(const Piece& piece) {
    if (!piece || IsUpgrading() || std::ranges::count(listEquipmentDetail, piece) > 0) return false;
    // upgradeResult comes from the last CheckUpgrade, so a refresh must have run for the piece in
    // the oven. A piece that is already in a bowl is turned down silently, a full set of bowls
    // with a message.
    if (listEquipmentDetail.size() >= bowlsThere || upgradeResult == Status::MaxLevel) {
        Toast("Error/CantAddMoreEquipment");
        return false;
    }
    listEquipmentDetail.push_back(piece);
    ShowBowls();
    ShowEstimate();
    StartRefresh();
    return true;
}

void UIMountDetailEquipmentUpgrade_Controller::StartRemoveEquipment(const Piece& piece) {
    // An empty bowl hands in null when it is tapped. The erase is part of the test: if it removes
    // nothing, there is nothing to show anew.
    if (!piece || IsUpgrading() || std::erase(listEquipmentDetail, piece) == 0) return;
    ShowBowls();
    ShowEstimate();
    StartRefresh();
}

// ---- the chance

void UIMountDetailEquipmentUpgrade_Controller::CheckUpgrade() {
    const float chance = std::max(equipmentDetail->UpgradeSuccessRate(listEquipmentDetail), 0.0f);
    const bool hasPerk = Player().HasPerk(ItemID::IncreaseUpgradeEquipmentSuccessRatePerk);
    upgradeResult = Inventory().CheckUpgrade(*equipmentDetail, listEquipmentDetail);
    const bool isBest = upgradeResult == Status::MaxLevel;

    rate->SetActive(chance > 0);
    noRate->SetActive(chance <= 0);
    textUpgradeGuide->GetObject().SetActive(chance <= 0);
    textUpgradeGuide->SetTerm(isBest ? "Error/MaxLevel" : "Equipment/ForgeGuide");
    textPerk->GetObject().SetActive(hasPerk);
    textPerk->SetText(Format("+{0:0.##}%", GameInformation::Instance().upgradeRateIncreasePercentage));
    // The old count has to stop before the new one starts, or both would write shownRate. The new
    // one sets out from where the old one got to, so quick taps make no jump.
    heating.Kill();
    heating = Count(this, shownRate, chance, 0.4f, [this](double now) {
        shownRate = static_cast<float>(now);
        textSuccessRate->SetText(Format("{0}%", std::lround(now)));
        // shownRate is in percent and ShowHeat wants a share: 45 becomes 0.45.
        ShowHeat(shownRate / 100);
    });
    heating.Ease(Ease::OutCubic).RealTime();

    // Too little gold or diamonds still leaves the button on, because a tap then leads to
    // AskForMore.
    const bool canTry = upgradeResult == Status::Successful || upgradeResult == Status::NotEnoughGold ||
                        upgradeResult == Status::NotEnoughDiamond;
    if (canTry)
        buttonController->SetEnable();
    else
        buttonController->SetDisable();
    cost->SetActive(!isBest);
    textSubmit->SetTerm(isBest ? "Equipment/Perfect" : "Equipment/Forge");
    if (isBest) return;
    costGold->Load(Gold(equipmentDetail->GoldNeedToUpgrade()));
    costDiamond->Load(Diamonds(equipmentDetail->DiamondNeedToUpgrade()));
}

// Along the arch of the oven, from its left foot over the top.
void UIMountDetailEquipmentUpgrade_Controller::ShowHeat(float share) {
    // Two cubic Bezier curves that share the top point {0, 123}: entries 0 to 3 are the left half,
    // 3 to 6 the right.
    constexpr Vec2 arch[] = {{-193, -226}, {-209, -24}, {-128, 123}, {0, 123},
                             {128, 123},   {209, -24},  {193, -226}};
    constexpr int steps = 24;  // of each half
    // way runs from 0 to 1 on the left half and from 1 to 2 on the right. At 1.5, t is 0.5 on the
    // right half, which gives {150.5, 24.25}.
    const auto at = [&](float way) {
        const Vec2* p = way < 1 ? arch : arch + 3;
        const float t = way < 1 ? way : way - 1, s = 1 - t;
        return p[0] * (s * s * s) + p[1] * (3 * s * s * t) + p[2] * (3 * s * t * t) + p[3] * (t * t * t);
    };
    const float end = std::clamp(share, 0.0f, 1.0f) * 2;
    std::vector<Vec2>& points = heat->points;
    points.clear();
    // A share of 0.75 ends at 1.5, so i runs from 0 to 35 and adds 36 points.
    for (int i = 0; static_cast<float>(i) / steps < end; ++i)
        points.push_back(at(static_cast<float>(i) / steps));
    // The exact end makes the tip move smoothly between steps. It also keeps the list from being
    // empty at a share of 0, where points.back() is still read below.
    points.push_back(at(end));
    heatGlow->points = points;
    for (Object* part : {&heat->GetObject(), &heatGlow->GetObject(), heatTip.Get()})
        part->SetActive(share > 0);
    heatTip->SetLocalPosition(points.back());
}

// ---- the forge

void UIMountDetailEquipmentUpgrade_Controller::OnClickButtonUpgrade() {
    if (acting || !equipmentDetail) return;
    // The callback may be called after this view is gone, hence the Ref. It only refreshes what is
    // seen; the player has to tap again to forge.
    const auto check = [self = Ref(this)] {
        if (self) self->StartRefresh();
    };
    // Asked again at the tap, since the wallet or the inventory may have changed since the last
    // refresh.
    switch (upgradeResult = Inventory().CheckUpgrade(*equipmentDetail, listEquipmentDetail)) {
        case Status::Successful:
            acting = StartRoutine(Upgrade());
            return;
        case Status::NotEnoughGold:
            return AskForMore(Gold(equipmentDetail->GoldNeedToUpgrade()), check);
        case Status::NotEnoughDiamond:
            return AskForMore(Diamonds(equipmentDetail->DiamondNeedToUpgrade()), check);
        default:
            return Toast(std::string("Error/") + NameOf(upgradeResult));
    }
}

Routine UIMountDetailEquipmentUpgrade_Controller::Upgrade() {
    const Hold transition = ScreenOverlayCanvasManager::Raise();
    Hold untold = upgrading.Take();  // what is seen stays as it was until the fire has decided
    ShowEstimate();
    // The result is awaited only after Burn, so the fire plays to its end however early the answer
    // is there.
    const auto asked = Inventory().UpgradeEquipment(equipmentDetail, listEquipmentDetail);
    co_await Burn();
    const UpgradeEquipmentResult result = co_await asked;
    // Nothing was forged. The list was left alone, so ShowBowls can put back the pieces that Burn
    // took out of the bowls.
    if (result.status != Status::Successful) {
        // The hold goes first, because StartRefresh does nothing while an upgrade is under way.
        untold = {};
        ShowBowls();
        StartRefresh();
        if (result.status == Status::ErrorFromServer) result.error.Show();
        co_return;
    }
    // A status of Successful means that the try took place; upgradeSuccessfully tells how it
    // ended. The bowls are emptied either way.
    listEquipmentDetail.clear();
    if (result.upgradeSuccessfully)
        co_await Succeed();
    else
        co_await Fail();
    untold = {};
    ShowBowls();
    StartRefresh();
}

// One after the other leaps into the fire, which rises.
Routine UIMountDetailEquipmentUpgrade_Controller::Burn() {
    // The fire lasts one second whatever the number of pieces: three take 0.36 s and leave 0.64 s
    // for the last shake. More than eight would make left negative.
    constexpr float whole = 1, between = 0.12f;
    float left = whole;
    for (const auto& bowl : bowls) {
        const Piece piece = bowl->Shown();
        if (!piece) continue;
        const ItemInfo* info = DOListItem::GetItemInfo(piece->infoId);
        const Vec2 from = bowl->Middle();
        bowl->Show(nullptr);
        AudioManager::PlaySound("petSacrifice");
        // Not awaited: a flight takes 0.3 s and the next piece follows after 0.12 s, so they
        // overlap.
        StartRoutine(HopOver(info ? info->icon : nullptr, from, oven->Middle(), GetObject(), 0.3f));
        ShakeMove(oven->GetObject(), {4, 4}, 0.3f);
        co_await Seconds(between);
        left -= between;
    }
    ShakeMove(oven->GetObject(), {8, 8}, left);
    co_await Seconds(left);
}

Routine UIMountDetailEquipmentUpgrade_Controller::Succeed() {
    // A share of its own keeps the piece alive and the same across the waits below, even if
    // equipmentDetail is set to another.
    const Piece piece = equipmentDetail;
    LogEvent(
        "equipment_upgrade",
        {{"equipment_type", NameOf(piece->infoId)}, {"level", piece->level}, {"player_lv", Player().level}});
    AudioManager::PlaySound("sfxEquipmentUpgradeSuccessfull");
    forged->Create(&oven->GetObject()).SetLocalPosition({});
    oven->Show(piece);
    // Only the grade is renewed here, not the whole estimate, because StartShowUpgradeResult takes
    // care of the stats at the end.
    ShowGrade();
    PunchScale(*oven, {0.35f, 0.35f}, 0.6f, 2);
    PunchScale(*textLevel, {0.4f, 0.4f}, 0.5f, 1, 0);
    Toast("UI/UpgradeSuccessfully");
    co_await Seconds(0.5);
    co_await stats->StartRoutine(stats->StartShowUpgradeResult(*piece));
}

Routine UIMountDetailEquipmentUpgrade_Controller::Fail() {
    AudioManager::PlaySound("sfxEquipmentUpgradeFailed");
    fizzled->Create(&oven->GetObject()).SetLocalPosition({});
    ShakeTurn(oven->GetObject(), 14, 0.6f);
    Toast("UI/UpgradeFailed");
    // A little longer than the shake of 0.6 s, so that Upgrade refreshes the view once the oven is
    // still.
    co_await Seconds(0.7);
}

}  // namespace game
