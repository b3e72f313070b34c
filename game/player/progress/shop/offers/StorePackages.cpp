/*
 * Turns package items into product ids, descriptions and contents, and delivers ships that were
 * paid for. Numbered packages go through the table of runs, whose product id then leads to the
 * store's text or to the rewards in the catalogue. Ships have a table of their own, shared by
 * their delivery and by the list of contents, so that both follow the same rule for a ship that is
 * owned already.
 */
#include "game/player/progress/shop/offers/StorePackages.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/offers/CashShop.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/offers/SpecialOffers.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/LogEvent.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/Product.h"
#include "platform/Store.h"

namespace game {

namespace {

// Packages whose item ids follow one another without a gap, which ProductOfPackage needs to count
// the place from the first.
struct Run {
    ItemID first;
    int count;
    const char* product;  // with a number behind it, from 1, where there are several
};
// A further package of a kind needs a higher count here. Going from 1 to 2 also puts a number
// behind the first one's product.
constexpr Run runs[] = {
    {ItemID::IAP_PACKAGE_DAILY_OFFER_1, 8, "dailyoffer"},
    {ItemID::IAP_PACKAGE_LOGIN_PACK_1, 3, "loginpack"},
    {ItemID::IAP_PACKAGE_DIAMOND_PACK_1, 6, "pack"},
    {ItemID::IAP_PACKAGE_PIGGY_BANK, 1, "piggybank"},
    {ItemID::IAP_PACKAGE_GAME_OFFER_1, 6, "playgameoffer"},
    {ItemID::IAP_PACKAGE_BATTLE_PASS, 1, "seasonpass"},
    {ItemID::IAP_PACKAGE_WEEKLY_OFFER_1, 8, "weeklyoffer"},
};

// A ship, or its soul stones for who has it already. Its product brings it as long as somebody may still pay
// for it, also when no page offers it any more.
struct ShipPackage {
    const char* product;
    ItemID package, ship;
    MountType type;
    int soulStones;
};
constexpr ShipPackage ships[] = {
    {"ship03.3star", ItemID::IAP_PACKAGE_SHIP_03_03STAR, ItemID::SHIP_03_03_STAR, MountType::Tamblet_03, 200},
    {"ship04.2star", ItemID::IAP_PACKAGE_SHIP_04_02STAR, ItemID::SHIP_04_02_STAR, MountType::Tamblet_04, 100},
    {"ship05.2star", ItemID::IAP_PACKAGE_SHIP_05_02STAR, ItemID::SHIP_05_02_STAR, MountType::Tamblet_05, 100},
    {"ship06.1star", ItemID::IAP_PACKAGE_SHIP_06_01STAR, ItemID::SHIP_06_01_STAR, MountType::Tamblet_06, 50},
    {"shipbluetooth.3star", ItemID::none, ItemID::none, MountType::Ship_Bluetooth, 200},
};

// The result of the search is used unchecked, so the name must be in the table, as those that
// soldShips lists are.
const ShipPackage& SoldAs(const std::string& product) {
    return *std::ranges::find(ships, product, &ShipPackage::product);
}

// A ship is flown at once; who has it already gets soul stones.
const Product soldShips(
    [] {
        Product::Names names;
        for (const ShipPackage& sold : ships) names.emplace_back(sold.product);
        return names;
    },
    [](const std::string& name) -> Parcel {
        const MountType type = SoldAs(name).type;
        const auto ship = Ships().GetMountDetail(type);
        // An exception, since an empty parcel already means that the ship itself was given.
        if (!ship) throw std::runtime_error("the save lacks the ship " + NameOf(type));
        // For "ship05.2star" that is 100 of the item that belongs to its type. This way nothing is
        // logged as summoned.
        if (ship->hasSummoned) return {.rewards = {{ItemIdFromMountType(type), SoldAs(name).soulStones}}};
        ship->BeGiven();
        LogEvent("tamblet_summon",
                 {{"summon_type", 1}, {"tamblet_type", NameOf(type)}, {"player_lv", Player().level}});
        // Nothing to hand out: BeGiven has dealt with the ship on the save's own entry.
        return {};
    },
    [](const std::string& name) {
        const auto ship = Ships().GetMountDetail(SoldAs(name).type);
        return ship && ship->hasSummoned;
    });

}  // namespace

std::string ProductOfPackage(ItemID package) {
    for (const Run& run : runs) {
        // The third daily offer has place 2 and becomes "dailyoffer3"; a negative place means an
        // id before this run.
        const int place = static_cast<int>(package) - static_cast<int>(run.first);
        if (place >= 0 && place < run.count)
            return ProductId(run.count == 1 ? run.product : run.product + std::to_string(place + 1));
    }
    return {};
}

std::string GetDescriptionIAPPackage(ItemID package) {
    const auto& products = platform::Store::Current().products;
    const auto found = products.find(ProductOfPackage(package));
    // A general text stands in while the store's list lacks the product.
    return found == products.end() ? Texts::Of("UI/MailPerson") : found->second.description;
}

// Depends on the save for ships: the same package shows the ship before it is owned and soul
// stones afterwards. Other packages are looked up by product, first among the offers, then among
// the diamond packs; what is in neither gives an empty list.
std::vector<WSRewardData> GetListRewardIAPPackage(ItemID package) {
    for (const ShipPackage& sold : ships)
        if (sold.package == package) {
            const auto owned = Ships().GetMountDetail(sold.type);
            if (!owned) return {};
            if (owned->hasSummoned) return {{ItemIdFromMountType(sold.type), sold.soulStones}};
            return {{sold.ship, 1}};
        }
    const std::string product = ProductOfPackage(package);
    if (product.empty()) return {};
    if (const SpecialOfferPackItemInfo* offer = SpecialOfferPackInfos::Instance().GetItem(product))
        return offer->rewards;
    // The catalogue's ids are made full by ProductId before they are compared.
    for (const WSDiamondPack& pack : WSCashShopInfo::Instance().diamondPacks)
        if (ProductId(pack.packageId) == product) return pack.rewards;
    return {};
}

}  // namespace game
