// Every kind of reward in its cell, also what has no picture, numbers that are far too long, and one that is
// turned over by a tap, above buttons that present them one after the other, and several at once: --scene
// rewards.

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/save/GameStart.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/UIItemSimple.h"
#include "game/ui/menu/shop/eggs/OpenEggs.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

namespace {

// Lays out a cell for each sample reward and hooks up three buttons that present rewards in other
// ways. Fill waits for the game to start and stores the list in kinds, which the callbacks read
// later. One button walks through the list a popup at a time, one lays several rewards on a table,
// and one opens eggs with ten pets made on the spot. The first two keep their place in the
// counters next and tables.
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

std::vector<WSRewardData> AllKinds() {
    using enum ItemID;
    using enum Rarity;
    // The order matters. Fill picks out cells by their index, and LayTable takes the first three
    // entries and a stretch that ends before the last two.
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
        kinds = AllKinds();
        for (const WSRewardData& kind : kinds) cell->Create(cells.Get()).Get<UIItemSimple>().SetValue(kind);
        // Counted from 0, so these are diamond, then stamina, then the golden egg, provided that
        // cells was empty before.
        cells->Child(1).Get<UIItemSimple>().SetReceived(true);
        cells->Child(2).Get<UIItemSimple>().SetChosen(true);
        auto& hidden = cells->Child(3).Get<UIItemSimple>();
        hidden.AnimIdleDownward();
        hidden.OverwriteOnClicked = [&hidden] { hidden.AnimTurnOver(); };
        // Two more than there are kinds: with 24 entries, 24 and 25 stand for the two special
        // popups in Present, and 26 wraps round to the first entry.
        present->tapped.Add(this, [this] { Present(next++ % (kinds.size() + 2)); });
        table->tapped.Add(this, [this] { LayTable(); });
        eggs->tapped.Add(this, [] {
            std::vector<WSRewardData> pets;
            // Types run 1, 4, 7 up to 28. Stars run 1, 2, 3, 4, then 5 for the fifth pet, then 2,
            // 3, 4, 1, 2.
            for (int i = 0; i < 10; ++i) pets.push_back(Pet(PetType{1 + i * 3}, i == 4 ? 5 : 1 + i % 4));
            OpenEggs(Pictures::Get().Find("shop/star-egg"), std::move(pets));
        });
    }

    // Four of them, then five with a letter, then all that a table holds.
    void LayTable() {
        constexpr size_t sizes[] = {4, 5, 11};
        const size_t size = sizes[tables++ % std::size(sizes)];
        // Takes size - 3 entries, then the first three are added. Size 4 takes just the jewelry;
        // size 11 takes eight, the three pets and the five pieces of equipment. No size may be
        // below 3, or more than the list can fill.
        std::vector<WSRewardData> laid(kinds.end() - 2 - static_cast<ptrdiff_t>(size - 3), kinds.end() - 2);
        laid.insert(laid.end(), kinds.begin(), kinds.begin() + 3);
        HandedOver by;
        if (size == 5) by.letter = table->Position();
        PopupManager::Instance().StartRoutine(ShowRewards(std::move(laid), std::move(by)));
    }

    // Expects which to be at most kinds.size() + 1; that highest value falls to the last branch.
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
    Ref<Button> present, table, eggs;
    std::vector<WSRewardData> kinds;
    size_t next = 0, tables = 0;
};
DESCRIBE(SampleRewards) { AUTHORED(cell, cells, present, table, eggs); }

}  // namespace game
