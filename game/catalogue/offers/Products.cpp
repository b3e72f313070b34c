/*
 * Holds the names of what is sold for real money and builds and sorts the ids made from them. The
 * tables of offers check their short names against ProductNames, while ProductId makes the full id
 * with the package. The piggy bank tests look for parts of a name, so they take either form.
 */
#include "game/catalogue/offers/Products.h"

#include "engine/base/Strings.h"
#include "game/core/Names.h"

namespace game {

std::span<const std::string_view> ProductNames() {
    // Static, so that the returned span stays valid after the call.
    static constexpr std::string_view names[] = {
        "pack1",
        "pack2",
        "pack3",
        "pack4",
        "pack5",
        "pack6",
        "weeklypack1",
        "weeklypack2",
        "monthlypack1",
        "quarterlypack1",
        "weeklysub1",
        "weeklysub2",
        "monthlysub1",
        "quarterlysub1",
        "loginpack1",
        "loginpack2",
        "loginpack3",
        "playgameoffer1",
        "playgameoffer2",
        "playgameoffer3",
        "playgameoffer4",
        "playgameoffer5",
        "playgameoffer6",
        "weeklyoffer1",
        "weeklyoffer2",
        "weeklyoffer3",
        "weeklyoffer4",
        "weeklyoffer5",
        "weeklyoffer6",
        "weeklyoffer7",
        "weeklyoffer8",
        "dailyoffer1",
        "dailyoffer2",
        "dailyoffer3",
        "dailyoffer4",
        "dailyoffer5",
        "dailyoffer6",
        "dailyoffer7",
        "dailyoffer8",
        "ship1star",
        "ship2star",
        "ship3star",
        "ship03.3star",
        "ship04.2star",
        "ship05.2star",
        "ship06.1star",
        "shipbluetooth.3star",
        "seasonpass",
        "seasonpass2",
        "premium",
        "premium.super",
        "piggybank",
        "piggy.lv1a",
        "piggy.lv1b",
        "piggy.lv1c",
        "piggy.lv2a",
        "piggy.lv2b",
        "piggy.lv2c",
        "piggy.lv3a",
        "piggy.lv3b",
        "piggy.lv3c",
        "piggy.welcome.lv1",
        "piggy.welcome.lv2",
        "piggy.welcome.lv3",
    };
    return names;
}

// Takes the short name; an id that already has the package would get it twice.
std::string ProductId(std::string_view name) { return std::string(packageId) + '.' + std::string(name); }

// Only packId is put into lower case, so part must be given in lower case to be found.
static bool Has(std::string_view packId, std::string_view part) {
    return ToLower(packId).find(part) != std::string::npos;
}

// "piggy.welcome.lv1" belongs here, "piggy.lv1a" and "piggybank" do not.
bool IsPiggyBankStagePackId(std::string_view packId) {
    return Has(packId, "piggy") && (Has(packId, "stage") || Has(packId, "welcome"));
}
// Defined by leaving out the stage kind, so no id can be of both kinds.
bool IsPiggyBankPackId(std::string_view packId) {
    return Has(packId, "piggy") && !IsPiggyBankStagePackId(packId);
}

std::string_view PremiumPerkTerm(ItemID perk) {
    switch (perk) {
        case ItemID::RemoveAds:
            return "UI/PremiumPerkRemoveAd";
        case ItemID::REMOVE_RV_ADS:
            return "UI/PremiumPerkAdFreeReward";
        case ItemID::SPEED_UP_PATROL_LIMIT:
            return "UI/PremiumPerkPatrolSpdUp";
        case ItemID::diamond:
            return "UI/PremiumPerkInstantDiamond";
        case ItemID::DailyDiamond:
            return "UI/PremiumPerkDailyDiamond";
        // Empty tells the caller that the item is no perk, so a new perk needs its own case above.
        default:
            return {};
    }
}

}  // namespace game
