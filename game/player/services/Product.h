#pragma once
// What the shop of the device sells for real money. Each feature says in its own file which products it has
// and what is in them:
//
//     static const Product pass({"seasonpass"}, [](const std::string&) -> Parcel {
//         Season().paid = true;
//         return {.rewards = {{ItemID::vipPoint, 50}}};
//     });
//
// IAPManager unpacks it once it was paid for: whatever screen is open, also when the game was started again.

#include <functional>
#include <string>
#include <vector>

#include "game/player/save/Wallet.h"

namespace game {

class Product {
  public:
    using Names = std::vector<std::string>;  // without the package: "pack1"
    using Rewards = std::vector<WSRewardData>;
    // Asked once for each purchase. Whoever can't unpack one throws, before anything is changed: the shop
    // delivers it again.
    using Unpack = std::function<Parcel(const std::string& name)>;
    // The same for what holds other things on other days. `shown` is what the player saw when asking for it,
    // and gets, however late the payment comes.
    using UnpackShown = std::function<Parcel(const std::string& name, const Rewards& shown)>;
    using Show = std::function<Rewards(const std::string& name)>;  // as its page has it now
    // Another one would be paid for in vain: it is sold once, or runs already.
    using IsHad = std::function<bool(const std::string& name)>;

    Product(Names names, Unpack unpack, IsHad isHad = {});
    Product(std::function<Names()> names, Unpack unpack, IsHad isHad = {});  // those of a table
    Product(std::function<Names()> names, Show show, UnpackShown unpack, IsHad isHad = {});
    ~Product();
    Product(const Product&) = delete;

    static std::vector<std::string> All();                     // their full ids
    static const Product* Find(const std::string& productId);  // by its full id; null when nobody sells that

    bool IsOwned(const std::string& productId) const;
    void Promise(const std::string& productId) const;  // the player asks for what is in it now
    Parcel Open(const std::string& productId) const;
    static void Keep(const std::string& productId);  // the promise: what was in it is on the disk

  private:
    const std::function<Names()> names;
    const Show show;
    const UnpackShown unpack;
    const IsHad isHad;
};

}  // namespace game
