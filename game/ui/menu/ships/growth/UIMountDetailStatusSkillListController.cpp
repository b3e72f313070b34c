/*
 * Turns a ship's skills or bonus effects into cards, shows each card as an orb and explains the
 * selected one. StartRefresh runs the steps in a fixed order: Collect fills the cards, ShowOrbs
 * matches the orbs to them, and Select reads both. One index serves cards and orbs alike, and on
 * the skills tab it also finds the skill in the ship's own lists. Upgrades aren't done here: a tap
 * raises an event with the chosen skill.
 */
#include "game/ui/menu/ships/growth/UIMountDetailStatusSkillListController.h"

#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/skills/IActiveSkillInfo.h"
#include "game/catalogue/skills/IBonusEffectInfo.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/save/Squads.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/cards/skills/SkillViews.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/ships/growth/SkillOrb.h"
#include "game/ui/menu/ships/harbour/ShipEffects.h"
#include "game/ui/widgets/ViewTabs.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(UIMountDetailStatusSkillListController) {
    AUTHORED(orb, orbs, words, values, hearts, locked, tabs, stage, effects, textType, textName, textInfo,
             textStat, textNow, textNext, textHearts, textLocked, textButtonUpgrade, arrow, heart,
             buttonUpgrade, cost, otherShips, otherPets);
}

using Status = UpgradeSkillMountResult::Status;

void UIMountDetailStatusSkillListController::OnCreated() {
    tabs->changed.Add(this, [this](const std::string&) {
        // The old index belonged to the other tab's list. Before the first StartRefresh there is
        // no ship, so there is nothing to draw yet.
        selected = 0;
        if (ship) StartRefresh(ship);
    });
    buttonUpgrade->tapped.Add(this, [this] { OnClickButtonUpgrade(); });
}

void UIMountDetailStatusSkillListController::ShowTab(std::string_view tab) { tabs->Show(tab); }
void UIMountDetailStatusSkillListController::StartPlayUpgradeEffect() { effects->Grow(); }

void UIMountDetailStatusSkillListController::StartRefresh(const std::shared_ptr<MountDetail>& shown) {
    // A refresh of the same ship keeps the selection, so a player who has just upgraded a skill
    // stays on it.
    if (ship != shown) selected = 0;
    ship = shown;
    const IMountInfo* info = ship->Info();
    stage->Show(info ? info->Model(ship->levelEvolution) : nullptr);
    ShipEffects::ShowAsShadow(stage->GetObject(), !ship->hasSummoned);
    heart->Show(info ? info->ShardIcon() : nullptr);
    ShowFriends();
    Collect();
    ShowOrbs();
    // Collect leaves at least one card, so the subtraction can't wrap around. The min catches an
    // index past the end of a shorter list.
    Select(std::min(selected, cards.size() - 1));
}

// Those of the player whom its bonus helps: two pets among other ships.
void UIMountDetailStatusSkillListController::ShowFriends() {
    std::vector<const Picture*> ships, pets;
    for (const auto& other : Ships().listMountDetail)
        if (other->hasSummoned && other != ship && other->Info())
            ships.push_back(other->Info()->Model(other->levelEvolution)->Icon());
    // Pets come from squad 0 alone; its first member isn't needed here.
    const auto [flying, left, right] = GetSquad(0);
    for (const auto& pet : {left, right})
        if (pet && pet->Info()) pets.push_back(pet->Info()->Model(pet->levelEvolution)->Icon());
    // Places without a picture are hidden, and pictures without a place are dropped: five ships
    // for three places show the first three.
    const auto show = [](std::vector<Ref<ImageView>>& places, const std::vector<const Picture*>& who) {
        for (size_t i = 0; i < places.size(); ++i) {
            places[i]->GetObject().SetActive(i < who.size());
            if (i < who.size()) places[i]->Show(who[i]);
        }
    };
    show(otherShips, ships);
    show(otherPets, pets);
}

// ---- what there is to say

namespace {

std::string ValueOf(const ActiveSkillDetail& skill, int level, const MountDetail& ship) {
    return ActiveSkillView::GetMainValue(skill, level, ship);
}
// The two overloads let CardOf treat both kinds alike, though the passive view wants the attack
// power and the active one the whole ship.
std::string ValueOf(const PassiveSkillDetail& skill, int level, const MountDetail& ship) {
    return PassiveSkillView::GetMainValue(skill, level, ship.CurrentAtkPower());
}

template <class Skill>
using ViewOf =
    std::conditional_t<std::is_same_v<Skill, ActiveSkillDetail>, ActiveSkillView, PassiveSkillView>;

}  // namespace

template <class Skill>
auto UIMountDetailStatusSkillListController::CardOf(const Skill& skill) const -> Card {
    constexpr bool isSpecial = std::is_same_v<Skill, ActiveSkillDetail>;
    const auto* info = skill.Info();
    // The blank card still takes up its place, so the indices of the later cards go on matching
    // the ship's lists.
    if (!info) return {};
    const UpgradeSkillMountResult next = ship->CheckUpgradeSkill(skill);
    // Stars above 0 are what marks a card as locked. A locked skill, or any skill of a ship not
    // yet summoned, therefore gets at least 1, even if levelCanBeUnlocked is 0. The next value
    // stays empty unless the level would rise, which hides the arrow.
    return {.icon = info->avatar,
            .kind = Texts::Of(isSpecial ? "MountPetDetail/Active" : "MountPetDetail/Passive"),
            .name = Texts::Of(info->NameTerm()),
            .description = Texts::Of(info->DescriptionTerm()),
            .stat = ViewOf<Skill>::GetMainStatName(skill),
            .now = ValueOf(skill, skill.level, *ship),
            .next = next.newLevel > skill.level ? ValueOf(skill, next.newLevel, *ship) : "",
            .level = skill.level,
            .stars = skill.unLocked && ship->hasSummoned ? 0 : std::max(skill.levelCanBeUnlocked, 1),
            .status = next.status,
            .gold = ViewOf<Skill>::GetGoldAmountToUpgrade(skill),
            .hearts = ViewOf<Skill>::GetSoulStoneAmountToUpgrade(skill)};
}

// Leaves level and stat at their defaults, so ShowCard gives neither a level nor a value for a
// bonus. It doesn't know the ship; Collect corrects the stars where the ship isn't summoned.
auto UIMountDetailStatusSkillListController::CardOf(const BonusEffectDetail& effect) -> Card {
    const IBonusEffectInfo* info = effect.Info();
    if (!info) return {};
    return {.icon = info->avatar,
            .kind = Texts::Of(info->TagTerm()),
            .name = Texts::Of(info->NameTerm()),
            .description = info->Description(),
            .stars = effect.unLocked ? 0 : effect.levelCanBeUnlocked};
}

void UIMountDetailStatusSkillListController::Collect() {
    cards.clear();
    if (tabs->Present() == "bonus") {
        for (const auto& effect : ship->bonusEffects) {
            cards.push_back(CardOf(effect));
            // An effect may be marked as unlocked although its ship isn't there, so its stars are
            // set anew, with at least 1.
            if (!ship->hasSummoned) cards.back().stars = std::max(effect.levelCanBeUnlocked, 1);
        }
    } else {
        // Active skills go before passive ones; OnClickButtonUpgrade counts on this order.
        for (const auto& skill : ship->activeSkills) cards.push_back(CardOf(skill));
        for (const auto& skill : ship->passiveSkills) cards.push_back(CardOf(skill));
    }
    // A blank card keeps index 0 valid for Select.
    if (cards.empty()) cards.emplace_back();
}

// ---- how it is shown

// Around the ship, on the side of who looks at it.
static Vec2 PlaceOf(size_t index, size_t count) {
    // Spreads the indices evenly from -1 to 1, and the angle from -1.5 to 1.5 radians. Three orbs
    // land at about (-299, -13), (0, -180) and (299, -13). A single one takes the middle, which
    // also avoids dividing by zero.
    const float share = count < 2 ? 0 : 2 * static_cast<float>(index) / static_cast<float>(count - 1) - 1;
    const float angle = share * 1.5f;
    return {300 * std::sin(angle), -180 * std::cos(angle)};
}

void UIMountDetailStatusSkillListController::ShowOrbs() {
    // Orbs are kept and reused, so just the missing ones are created. Each handler captures its
    // index by value, and that stays right because made only grows at its end.
    while (made.size() < cards.size()) {
        Object& object = orb->Create(orbs.Get());
        object.Get<Button>().tapped.Add(this, [this, index = made.size()] { Select(index); });
        made.emplace_back(&object.Get<SkillOrb>());
    }
    for (size_t i = 0; i < made.size(); ++i) {
        made[i]->GetObject().SetActive(i < cards.size());
        if (i >= cards.size()) continue;
        const Card& card = cards[i];
        made[i]->GetObject().Get<Box>().SetOffset(PlaceOf(i, cards.size()));
        card.stars > 0 ? made[i]->ShowLocked(card.icon, card.stars)
                       : made[i]->Show(card.icon, card.level > 0 ? Texts::Fill("Run/Level", card.level) : "");
        made[i]->SetGrows(card.status == Status::Successful);
    }
}

void UIMountDetailStatusSkillListController::Select(size_t index) {
    selected = index;
    // Goes over the hidden orbs too, so that none is still marked when a longer list brings it
    // back.
    for (size_t i = 0; i < made.size(); ++i) made[i]->SetSelected(i == index);
    ShowCard(cards[index]);
}

void UIMountDetailStatusSkillListController::ShowCard(const Card& card) {
    textType->SetText(card.level > 0 && card.stars == 0
                          ? card.kind + "  ·  " + Texts::Fill("MountPetDetail/LevelSkill", card.level)
                          : card.kind);
    textName->SetText(card.name);
    textInfo->SetText(card.description);

    values->SetActive(!card.stat.empty());
    textStat->SetText(card.stat);
    textNow->SetText(card.now);
    textNext->SetText(card.next);
    arrow->SetActive(!card.next.empty());
    textNext->GetObject().SetActive(!card.next.empty());

    // True while a further level exists, even if gold or hearts are short. The price then stays
    // visible and the button usable, and whoever listens to the event deals with the shortage.
    const bool canGrow = card.status == Status::Successful || card.status == Status::NotEnoughGold ||
                         card.status == Status::NotEnoughSoulStone;
    hearts->SetActive(canGrow);
    textHearts->SetText(Format("{0}/{1}", int{ship->soulStone}, card.hearts));
    textHearts->color = card.status == Status::NotEnoughSoulStone ? Color{1, 0.55f, 0.62f, 1} : Color();
    locked->SetActive(card.stars > 0);
    textLocked->SetText(Texts::Fill("MountPetDetail/AtStars", card.stars));

    // At the highest level the button stays in view as a sign, but can't be used.
    const bool isLearned = card.status == Status::IndexSkillIsMax;
    buttonUpgrade->GetObject().SetActive(canGrow || isLearned);
    const bool isForAll = tabs->Present() == "bonus";  // there friends stand below the words
    words->SetOffset({0, canGrow || isLearned || isForAll ? 190.0f : 100.0f});
    SetUsable(*buttonUpgrade, canGrow);
    textButtonUpgrade->SetTerm(isLearned ? "MountPetDetail/MAX" : "MountPetDetail/Upgrade");
    cost->GetObject().SetActive(canGrow);
    if (canGrow) cost->Load(Gold(card.gold));
}

void UIMountDetailStatusSkillListController::OnClickButtonUpgrade() {
    const size_t specials = ship->activeSkills.size();
    // With 2 active skills, index 3 means passive skill 1. The event gets a copy, which stays
    // whole even if a listener changes the ship's lists. For the blank card of a ship without
    // skills neither branch applies.
    if (selected < specials)
        callbackOnClickUpgradeActiveSkill(ActiveSkillDetail(ship->activeSkills[selected]));
    else if (selected - specials < ship->passiveSkills.size())
        callbackOnClickUpgradePassiveSkill(PassiveSkillDetail(ship->passiveSkills[selected - specials]));
}

}  // namespace game
