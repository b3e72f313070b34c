// Every kind of reward in its cell, also what has no picture, numbers that are far too long, and one that is
// turned over by a tap, above a button that presents them one after the other: --scene rewards.

#include "engine/base/Texts.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/save/DataManager.h"
#include "game/save/GameStart.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/UIItemSimple.h"

namespace game {

namespace {

// Pets and equipment are not an item with a number: the reward carries the detail of a pet, or of
// a piece of equipment, and for pets a count beside it.
WSRewardData Pet(PetType kind, int stars, int count = 1) {
    WSRewardData reward(WSPetDetail{.levelEvolution = stars, .petType = kind});
    reward.petCount = count;
    return reward;
}
WSRewardData Equipment(ItemID kind, Rarity rarity) {
    WSRewardData reward;
    reward.equipment = CreateNewEquipmentDetail(kind, rarity);
    return reward;
}

// The order matters: Fill picks the cells 1, 2 and 3 by their place, which are the diamonds, the
// stamina and the golden egg. A new kind is best added further down. The 2'000'000'000 gold still
// fits into a signed number of 32 bits.
std::vector<WSRewardData> AllKinds() {
    using enum ItemID;
    using enum Rarity;
    return {{gold, 1'500},
            {diamond, 25},
            {stamina, 10},
            {goldEgg, 1},
            {ConsumableSpecialSkill, 0},
            {ItemIdFromMountType(MountType::Tamblet_00), 8},
            {ItemIdFromMountType(MountType::Tamblet_05), 30},
            {ItemIdFromMountType(MountType::Tamblet_06), 120},
            {GenericShipPart, 4},
            {RandomSoultone, 12},
            {ItemIdFromPetType(PetType{1}), 20},
            {ItemIdFromPetType(PetType{2}), 50},
            {ItemIdFromPetType(PetType{3}), 99},
            {Shard_Kinnabel_PetFoodSkill, 3},
            Pet(PetType{1}, 1),
            Pet(PetType{2}, 3, 2),
            Pet(PetType{3}, 5),
            Equipment(Equipment_Weapon_00, Common),
            Equipment(ItemID{101}, Uncommon),
            Equipment(ItemID{102}, Magical),
            Equipment(Equipment_Clothes_00, Rare),
            Equipment(Equipment_Jewelry_00, Legendary),
            {gold, 2'000'000'000},
            {EventItemA, 3}};
}

}  // namespace

class SampleRewards final : public Component {
    COMPONENT(SampleRewards, Component)

  public:
    void OnStarted() override { StartRoutine(Fill()); }

  private:
    Routine Fill() {
        co_await Until(GameStart::IsDone);
        // Kept in a member because Present reads it at each tap, long after this routine has
        // ended.
        kinds = AllKinds();
        for (const WSRewardData& kind : kinds) cell->Create(cells.Get()).Get<UIItemSimple>().SetValue(kind);
        // Places among the children match places in kinds only as long as the authored cells
        // object starts out empty.
        cells->Child(1).Get<UIItemSimple>().SetReceived(true);
        cells->Child(2).Get<UIItemSimple>().SetChosen(true);
        auto& hidden = cells->Child(3).Get<UIItemSimple>();
        hidden.AnimIdleDownward();
        // The capture refers to the component itself, not to a local of this routine, so it holds
        // after Fill has ended. The function is kept by the very cell that it turns over.
        hidden.OverwriteOnClicked = [&hidden] { hidden.AnimTurnOver(); };
        // Added last, so no tap is heard before kinds is filled. The two extra numbers stand for
        // the popups that are no WSRewardData: with 24 kinds, taps 0 to 23 present them, 24 the
        // perk, 25 the points, and 26 begins again with the gold.
        present->tapped.Add(this, [this] { Present(next++ % (kinds.size() + 2)); });
    }

    void Present(size_t which) const {
        auto& popups = PopupManager::Instance();
        if (which < kinds.size())
            popups.CreatePopupReward(kinds[which]);
        else if (which == kinds.size())
            popups.CreatePopupPerkReward(ItemID::GoldPerk);
        else
            popups.CreatePopupSSPointColect(40);
    }

    TemplateRef cell;
    Ref<Object> cells;
    Ref<Button> present;
    std::vector<WSRewardData> kinds;
    size_t next = 0;
};
DESCRIBE(SampleRewards) { AUTHORED(cell, cells, present); }

}  // namespace game
