#pragma once
// What the player does on hunts for treasures, through the service. Whatever is refused has a reason, and has
// changed nothing; missions are told here.
//
//     const HuntResult found = co_await Hunts::Claim(land->landId);
//     for (const WSRewardData& reward : found.rewards) co_await ...CreatePopupReward(reward);

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Request.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Kinds.h"
#include "game/player/net/replies/WSError.h"

namespace game {

struct MountDetail;
struct PetDetail;

struct HuntResult {
    enum class Status : int32_t {
        Unknown,  // there is no such land, or nothing like that can be done there now
        Successful,
        ErrorFromServer,
        WrongTeam,  // not one for each place, or one that isn't asked for
        IsBusy,     // who is away already, flies with a ship, or is locked
        StillHunting,
        NotEnoughGold,
        NotEnoughDiamond,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, WrongTeam, IsBusy, StillHunting,
                      NotEnoughGold, NotEnoughDiamond)
    Status status{};
    std::vector<WSRewardData> rewards{};  // that the player has by now, to be shown
    int price = 0;
    WSError error{};
};

// Teams of pets, by the number of the land.
namespace Hunts {

bool MayHunt(const PetDetail& pet);  // at home, with nothing else to do
Request<HuntResult> Start(int landId,
                          const std::vector<std::shared_ptr<PetDetail>>& team);  // by their places
Request<HuntResult> Claim(int landId);  // what a team has brought home
// The same at once, for diamonds: what it costs now, or cost when the player was asked.
Request<HuntResult> FinishNow(int landId, std::optional<int> agreedPrice = {});
bool Stop(int landId);  // the team comes home with nothing

}  // namespace Hunts

// The older one: a ship alone, by the id of the land.
namespace ShipHunts {

Request<HuntResult> Refresh();  // other lands, in place of those where nobody is
Request<HuntResult> Unlock(const std::string& landId);
std::vector<std::shared_ptr<MountDetail>> IdleShips();  // that could go
int MiningPower(const std::string& landId, MountType ship);
int PriceToFinish(const std::string& landId);  // in diamonds; nothing once its time is up
Request<HuntResult> Start(const std::string& landId, MountType ship);
Request<HuntResult> Claim(const std::string& landId);
Request<HuntResult> FinishNow(const std::string& landId, std::optional<int> agreedPrice = {});  // as above

}  // namespace ShipHunts

}  // namespace game
