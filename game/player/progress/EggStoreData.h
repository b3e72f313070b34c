#pragma once
// Four nests on the home screen: an egg waits in one, hatches for hours, and is opened. The inventory keeps
// them.
//
//     const EggResult opened = co_await Nests().Open(nest);
//     for (const WSRewardData& reward : opened.rewards) co_await ...CreatePopupReward(reward);

#include <array>

#include "engine/base/Date.h"
#include "engine/base/Request.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/ItemID.h"
#include "game/player/net/replies/WSError.h"

namespace game {

enum class EggStatus : int32_t { Empty, NewEgg, Hatching, Hatched };
ENUM_NAMES(EggStatus, Empty, NewEgg, Hatching, Hatched)

struct EggSlotData {
    EggStatus status = EggStatus::Empty;
    ItemID egg{};
    MountType mountType{};  // the ship that found it, whose soul stones it may hold
    DateTime endTime;       // of hatching
    FIELDS(EggSlotData, status, egg, mountType, endTime)

    void SetTimeLeft(float seconds);
    int SecondsLeft() const;  // of hatching
    void ResetData();
};

struct EggResult {
    enum class Status : int32_t {
        Unknown,  // there is no such egg in this nest
        Successful,
        ErrorFromServer,
        OthersAreHatching,
        NotHatchedYet,
        NotEnoughDiamond,
        PerkRests,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, OthersAreHatching, NotHatchedYet,
                      NotEnoughDiamond, PerkRests)
    Status status{};
    std::vector<WSRewardData> rewards{};  // that the player has by now, to be shown
    int price = 0;                        // in diamonds
    WSError error{};
};

enum class EggRemoveType : int32_t { Diamond, Video };

struct EggStoreData {
    EggSlotData slot1, slot2, slot3, slot4;
    bool hasHatchedPet = false;  // until then every egg holds one
    FIELDS(EggStoreData, slot1, slot2, slot3, slot4, hasHatchedPet)

    std::array<EggSlotData*, 4> Slots() { return {&slot1, &slot2, &slot3, &slot4}; }
    EggSlotData& Nest(int index) { return *Slots().at(static_cast<size_t>(index)); }
    int Count(EggStatus status) const;
    int NumberOfEggs() const { return 4 - Count(EggStatus::Empty); }

    bool CanAddEgg(int quantity = 1) const { return Count(EggStatus::Empty) >= quantity; }
    void AddEgg(ItemID egg, MountType ship);  // nothing happens when all are full

    static int MaxNumberOfHatchingEgg();  // at once
    bool CanHatchEgg() const;
    void HatchEgg(int index);
    void RecalculateHatchTime();  // those whose time is over have hatched
    void CheckAndFixDateTimeBug();

    static int PriceToOpenNow(int secondsLeft);  // in diamonds
    int PriceOfEgg(int nest);                    // the same; nothing once it has hatched

    // ---- through the service, for screens. Missions are told here, too.
    Request<EggResult> Hatch(int nest);
    Request<EggResult> Open(int nest);          // one that has hatched
    Request<EggResult> OpenNow(int nest);       // any other, for diamonds
    Request<EggResult> OpenWithPerk(int nest);  // or for nothing, a few times, thanks to the season
    Request<EggResult> Remove(int nest, EggRemoveType by);  // a video was watched by then

  private:
    void Empty(int nest, EggResult& opened, const std::vector<WSRewardData>& rewards);
};
EggStoreData& Nests();

}  // namespace game
