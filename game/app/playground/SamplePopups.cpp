// One button for each kind of popup, and cards of everything: to look at, and to try.

#include "engine/base/Texts.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/player/progress/missions/SeasonPassData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/EggController.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/cards/skills/SkillCard.h"
#include "game/ui/cards/squads/TeamCard.h"

namespace game {

// Two components share the sample pet and weapon made here. SamplePopups opens one popup for each
// of its operations, with fixed contents, through the PopupManager. SampleCards waits until the
// player's data is there and then fills its containers with reward cells, team cards and egg
// slots, and shows one skill. The samples are built anew on each call, so changing one leaves the
// others as they were.
static WSPetDetail SamplePet() {
    WSPetDetail pet;
    pet.petType = PetType{3};
    pet.level = 24;
    pet.levelEvolution = 3;
    return pet;
}
static WSRewardData SampleWeapon(ItemID kind, Rarity rarity) {
    WSRewardData reward;
    reward.equipment = CreateNewEquipmentDetail(kind, rarity);
    return reward;
}

class SamplePopups final : public Component {
    COMPONENT(SamplePopups, Component)

  public:
    void Toast() { Popups().CreateToast("Pick a pet first: nobody should fly alone."); }
    void Message() {
        Popups().CreatePopupMessage("News", "A whale was seen above the lighthouse. It waved.");
    }
    void Question() {
        Popups().CreatePopupDialog({.title = "Night", .message = "Fly on in the dark?", .hasX = true});
    }
    void Item() {
        Popups().CreatePopupInfo(StackableItemData(ItemIdFromMountType(MountType::Tamblet_05), 5));
    }
    void Perk() { Popups().CreatePopupInfo(StackableItemData(ItemID::EggHatchPerk, 1)); }
    void Equipment() {
        // The reward is a temporary that lasts until the end of this statement, so the equipment
        // inside it is still there during the call.
        Popups().CreatePopupInfo(*SampleWeapon(ItemID::Equipment_Weapon_00, Rarity::Rare).equipment);
    }
    void Pet() { Popups().CreatePopupPetInfo(PetDetail(SamplePet())); }
    void Reward() { Popups().CreatePopupReward({ItemID::diamond, 250}); }
    // The same pet as in Pet, but wrapped as a reward, which leads to the reward popup instead of
    // the one with pet details.
    void NewPet() { Popups().CreatePopupReward(WSRewardData(SamplePet())); }
    void Hearts() {
        Popups().CreatePopupSelectSoulstone(
            {.reward = ItemID::RandomSoultone, .quantity = 10, .extentData = "15:5"}, {});
    }

  private:
    static PopupManager& Popups() { return PopupManager::Instance(); }
};
DESCRIBE(SamplePopups) {
    OPERATIONS(Toast, Message, Question, Item, Perk, Equipment, Pet, Reward, NewPet, Hearts);
}

// Cards are added once and stay: the container of rewards serves as the mark that they are there.
class SampleCards final : public Component {
    COMPONENT(SampleCards, Component)

  public:
    void OnEnabled() override {
        // OnEnabled can come again when the page is shown again; with cells already in place, Fill
        // isn't started a second time.
        if (rewards->ChildCount() == 0) StartRoutine(Fill());
    }

  private:
    Routine Fill() {
        // Both have to be true before going on, as the cards below read the player's own ships.
        co_await Until([] { return GameStart::IsDone() && DataManager::IsInited(); });
        balances->SetActive(true);

        const WSRewardData samples[] = {{ItemID::gold, 1500},
                                        {ItemIdFromMountType(MountType::Tamblet_06), 8},
                                        {ItemID{2002}, 20},
                                        {ItemID::MagicalEgg, 1},
                                        WSRewardData(SamplePet()),
                                        SampleWeapon(ItemID{101}, Rarity::Legendary),
                                        SampleWeapon(ItemID{201}, Rarity::Uncommon)};
        for (const WSRewardData& sample : samples)
            Add<RewardCellController>(rewardCell, rewards).SetData(sample);

        // Counts the cards already in team, so at most two ships are shown, and fewer if the
        // player has fewer. The two pets come after them.
        for (const auto& ship : Ships().listMountDetail)
            if (team->ChildCount() < 2) Add<TeamCard>(teamCard, team).SetData(*ship);
        PetDetail pet(SamplePet());
        Add<TeamCard>(teamCard, team).SetData(pet);
        // The same detail is changed for a second card: another type, no longer new, and locked.
        // Level 24 and three stars stay.
        pet.isNew = false;
        pet.isLocked = true;
        pet.petType = PetType{1};
        Add<TeamCard>(teamCard, team).SetData(pet);

        constexpr EggStatus states[] = {EggStatus::Hatched, EggStatus::Hatching, EggStatus::NewEgg,
                                        EggStatus::Empty};
        // Goes with states by index: a hatched magical egg, a golden one hatching, a new silver
        // one, and an empty slot without an egg. The loop runs over states, so both arrays must
        // keep the same length.
        constexpr ItemID sorts[] = {ItemID::MagicalEgg, ItemID::goldEgg, ItemID::silverEgg, ItemID::none};
        for (size_t i = 0; i < std::size(states); ++i) {
            EggSlotData slot{.status = states[i], .egg = sorts[i]};
            slot.SetTimeLeft(8040);
            Add<EggController>(eggSlot, eggs).SetData(slot);
        }

        const IPassiveSkillInfo* known = IPassiveSkillInfo::Of(PassiveSkillType::SwiftHands);
        skill->SetData(known->avatar, Texts::Of("PassiveSkillInfo/PassiveSkill_SwiftHands_Name"),
                       Texts::Of("PassiveSkillInfo/PassiveSkill_SwiftHands_Description"), 3);
    }
    // Creates the template under the given object and returns its component of type T by
    // reference, so that SetData can be called on it at once. The template must carry that
    // component.
    template <class T>
    static T& Add(const TemplateRef& what, const Ref<Object>& to) {
        return what->Create(to.Get()).Get<T>();
    }

    TemplateRef rewardCell, teamCard, eggSlot;
    Ref<Object> balances, rewards, team, eggs;
    Ref<SkillCard> skill;
};
DESCRIBE(SampleCards) { AUTHORED(rewardCell, teamCard, eggSlot, balances, rewards, team, eggs, skill); }

}  // namespace game
