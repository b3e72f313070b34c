#pragma once
// After so many chests without them, a chest of ships' hearts has some of these ships. The table is
// assets/tables/offers/shipShardGuarantee.json; what was set from outside comes first.

#include <string>
#include <vector>

#include "game/core/ItemID.h"

namespace game {

struct ChestShipShardGuaranteeData {
    std::vector<std::string> shardShipIds;  // names of MountType
    int guaranteeNum = 0;
    FIELDS(ChestShipShardGuaranteeData, shardShipIds, guaranteeNum)

    static const ChestShipShardGuaranteeData& Current();
    std::vector<ItemID> GetShipShardList() const;  // their soul stones
};

}  // namespace game
