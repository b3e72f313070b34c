// Piggy banks are opened with money: the diamonds in them are the player's, and they are gone.

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <utility>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/services/Product.h"

namespace game {

static Product::Names BankNames(bool ofNewPlayers) {
    Product::Names names;
    for (const std::string_view name : ProductNames())
        if (ofNewPlayers ? IsPiggyBankStagePackId(name) : IsPiggyBankPackId(name)) names.emplace_back(name);
    return names;
}

static Parcel Broken(float diamonds, int vipPoints) {
    Parcel parcel;
    if (diamonds >= 1) parcel.rewards.emplace_back(ItemID::diamond, static_cast<int>(diamonds));
    if (vipPoints > 0) parcel.rewards.emplace_back(ItemID::vipPoint, vipPoints);
    return parcel;
}

// ---- what was in them when the player asked for it

namespace {

struct AskedBank {
    std::string eventId;
    int level = 0;  // of the bank that spending fills
    int diamonds = 0, vipPoints = 0;
    FIELDS(AskedBank, eventId, level, diamonds, vipPoints)
};

int LevelOf(const IEventData& event) {
    return event.myType == IEventData::Type::MetaEvent_20 ? Player().piggyLevelIndex : 0;
}

// The shop's name of a product, with or without the package.
std::string KeyOf(const std::string& packId) {
    const std::string package = ProductId("");
    return "piggyBankAsked " + (packId.starts_with(package) ? packId : package + packId);
}

std::optional<AskedBank> Asked(const std::string& name) {
    const std::string text = Preferences::Current().Text(KeyOf(name));
    std::optional<AskedBank> asked;
    if (!text.empty())
        Guarded("reading which piggy bank was paid for", [&] { asked = FromJson<AskedBank>(text); });
    return asked;
}

bool IsStillThere(const AskedBank& asked, const IEventData* event) {
    return event && event->eventId == asked.eventId && LevelOf(*event) == asked.level;
}

}  // namespace

void WillOpenPiggyBank(const IEventData& event, const std::string& packId, int diamonds, int vipPoints) {
    Preferences::Current().Set(KeyOf(packId),
                               ToJson(AskedBank{event.eventId, LevelOf(event), diamonds, vipPoints}));
}

// Its event may have begun anew since: then it holds less than the player saw in it. What was seen is
// rounded.
static float WhatItHeld(float now, const std::optional<AskedBank>& asked) {
    const float seen = asked ? static_cast<float>(asked->diamonds) : 0;
    return seen >= now + 1 ? seen : now;
}

// ---- the bank that is fed by what the player spends

static Parcel BreakBank(const std::string& name) {
    PlayerData& player = Player();
    const auto& event = DataManager::Instance().piggyBankEvent;
    const auto asked = Asked(name);
    if (asked && !IsStillThere(*asked, event.get()))
        return Broken(static_cast<float>(asked->diamonds), asked->vipPoints);
    // Nobody pays for an empty one.
    const float diamonds = WhatItHeld(player.InPiggyBank().piggySpent, asked);
    if (diamonds < 1) throw std::runtime_error("the piggy bank " + name + " is empty");
    LogInfo("[PiggyBank] didBuyPiggyBank!");
    const PiggyConfigData* level = event ? event->At(player.piggyLevelIndex) : nullptr;
    player.InPiggyBank().piggySpent = 0;
    const Parcel parcel = Broken(diamonds, level ? level->vipPoint : 0);
    player.OnPurchasePiggyBankSuccess();
    EventSystemServiceStatic::DispatchAll(GameEvent::EndPiggyBank);
    return parcel;
}
static const Product bank([] { return BankNames(false); }, BreakBank);

// ---- those of new players

static Parcel BreakBankOfNewPlayer(const std::string& name) {
    const auto& banks = DataManager::Instance().stagePiggyBanks;
    const auto sold = std::ranges::find_if(banks, [&](const auto& one) {
        return one && !one->bought && (one->iapPackId == ProductId(name) || one->iapPackId == name);
    });
    const auto asked = Asked(name);
    if (asked && (sold == banks.end() || !IsStillThere(*asked, sold->get())))
        return Broken(static_cast<float>(asked->diamonds), asked->vipPoints);
    if (sold == banks.end()) throw std::runtime_error("the piggy bank " + name + " is gone");
    (*sold)->bought = true;
    const Parcel parcel = Broken(WhatItHeld((*sold)->diamondAdded, asked), (*sold)->vipPoint);
    EventSystemServiceStatic::DispatchAll(GameEvent::EndPiggyBankStage);
    return parcel;
}
static const Product bankOfNewPlayers([] { return BankNames(true); }, BreakBankOfNewPlayer);

}  // namespace game
