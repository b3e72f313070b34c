#pragma once
// The player's equipment and eggs, and how each item that comes by its id is added to what the player has.
// Whoever gives the player something does so with ReceiveReward (game/player/save/Wallet.h).
//
// What screens ask for is refused with a reason, and nothing has changed then. Missions and achievements are
// told here: no page counts them again.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/catalogue/items/EquipmentItemData.h"
#include "game/player/progress/EggStoreData.h"
#include "game/player/save/inventory/BasicSlotInfo.h"
#include "game/player/save/inventory/ExtendSlot.h"

namespace game {

struct UpgradeEquipmentResult {
    EquipmentItemData::UpgradeStatus status{};
    bool upgradeSuccessfully = false;  // luck was with it; it costs as much without
    WSError error{};
};

// Of wearing, taking off and selling.
struct EquipmentResult {
    enum class Status : int32_t {
        Unknown,  // nobody has such a piece, or such a ship
        Successful,
        ErrorFromServer,
        NotBeSummonedYet,
        NotEquipped,
        FullEquipmentSlot,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, NotBeSummonedYet, NotEquipped,
                      FullEquipmentSlot)
    Status status{};
    WSError error{};
};

struct MountDetail;

struct InventoryData {
    bool didCheckFlatAttack = false;  // repairs that older saves needed once
    bool didCheckFlatAttackInfinity = false;
    bool didCheckZeroBaseValue = false;
    bool didGenerateUnlockedEquipments = false;
    int currentEquipmentId = 0;  // of the next piece
    std::vector<std::shared_ptr<EquipmentItemData>> equipments;
    std::vector<ItemID> unlockedEquipments;  // every kind that was ever owned
    BasicSlotInfo basicSlotEquipmentInfo;
    int countTimeExtendSlotEquipment = 0;
    EggStoreData eggStoreData;
    std::vector<std::shared_ptr<EquipmentItemData>> ofLaterVersions;  // see SetAside
    FIELDS(InventoryData, didCheckFlatAttack, didCheckFlatAttackInfinity, didCheckZeroBaseValue,
           didGenerateUnlockedEquipments, currentEquipmentId, Key(equipments, "_equipments"),
           unlockedEquipments, basicSlotEquipmentInfo, countTimeExtendSlotEquipment,
           Key(eggStoreData, "_eggStoreData"), ofLaterVersions)

    void InitData();      // for a new player
    void ValidateData();  // after loading

    // Gives the player so many of an item, whatever kind it is. Tells what was given: "any ship's soul stone"
    // becomes that of one; none while a ship is only shown.
    struct Card {
        DateTime expires;
        std::string id;
    };
    static ItemID AddStackableItem(ItemID item, int quantity,
                                   const Card& of = {});  // daily diamonds: of a card

    std::shared_ptr<EquipmentItemData> GetEquipmentData(std::string_view id) const;  // null for none
    void AddEquipment(const std::shared_ptr<EquipmentItemData>& piece);              // which gets its id
    void RemoveEquipment(const std::shared_ptr<EquipmentItemData>& piece);
    // In place of what the ship wears there; another ship that wore it has it no more.
    Request<EquipmentResult> EquipEquipment(const std::shared_ptr<MountDetail>& ship,
                                            const std::shared_ptr<EquipmentItemData>& piece);
    Request<EquipmentResult> UnEquipEquipment(const std::shared_ptr<EquipmentItemData>& piece);
    Request<EquipmentResult> SellEquipment(const std::shared_ptr<EquipmentItemData>& piece);  // worn or not
    // The others are gone and the price is paid, whether it succeeds or not.
    EquipmentItemData::UpgradeStatus CheckUpgrade(const EquipmentItemData& piece,
                                                  const EquipmentItemData::Sacrifices& sacrifices) const;
    Request<UpgradeEquipmentResult> UpgradeEquipment(const std::shared_ptr<EquipmentItemData>& piece,
                                                     const EquipmentItemData::Sacrifices& sacrifices);
    int TotalEquipmentSlot() const;
    Request<ExtendSlotResult> ExtendEquipmentSlot();
    int TotalEquipmentSlotsEmpty() const {
        return TotalEquipmentSlot() - static_cast<int>(equipments.size());
    }

  private:
    bool Has(const std::shared_ptr<EquipmentItemData>& piece) const;
    void Upgrade(EquipmentItemData& piece, const EquipmentItemData* upgraded,
                 const EquipmentItemData::Sacrifices& sacrifices);
};
InventoryData& Inventory();

}  // namespace game
