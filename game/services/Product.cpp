/*
 * Keeps a list of the Product objects that exist and finds the one that belongs to a product id,
 * so that a purchase can be unpacked into rewards. A Product enters the list when it is
 * constructed and leaves it when it is destroyed. Names are asked for anew at each search, so they
 * may change while the game runs. WithVipBonus stands apart: it raises the VIP points among
 * rewards while an event says so.
 */
#include "game/services/Product.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/catalogue/offers/Products.h"
#include "game/progress/events/EventDetails.h"
#include "game/progress/events/LiveEvents.h"

namespace game {

// A static inside a function exists as soon as the first Product registers, whatever order the
// files are initialised in, and it outlives static Products.
static std::vector<const Product*>& Products() {
    static std::vector<const Product*> products;
    return products;
}

Product::Product(Names itsNames, Unpack itsUnpack)
    : Product([itsNames] { return itsNames; }, std::move(itsUnpack)) {}
Product::Product(std::function<Names()> itsNames, Unpack itsUnpack)
    : names(std::move(itsNames)), unpack(std::move(itsUnpack)) {
    Products().push_back(this);
}
Product::~Product() { std::erase(Products(), this); }

std::vector<std::string> Product::All() {
    std::vector<std::string> ids;
    for (const Product* product : Products())
        for (const std::string& name : product->names()) ids.push_back(ProductId(name));
    std::ranges::sort(ids);
    return ids;
}

const Product* Product::Find(const std::string& productId) {
    for (const Product* product : Products())
        for (const std::string& name : product->names())
            if (ProductId(name) == productId) return product;
    return nullptr;
}

// Cuts off as many characters as ProductId puts around an empty name; a shorter id makes substr
// throw.
Parcel Product::Open(const std::string& productId) const {
    return unpack(productId.substr(ProductId("").size()));
}

static float VipBonus() {
    const auto event = LiveEvents::GetAvailableMetaEventWithType(IEventData::Type::MetaEvent_00);
    WSEventMeta_00_Data told;
    if (event && event->HasStarted())
        Guarded("reading an event that brings more VIP points",
                [&] { told = FromJson<WSEventMeta_00_Data>(event->jsonData); });
    // Without a started event the bonus is the record's default, and a negative one counts as
    // zero, so points are never reduced.
    return std::max(told.percentVipPointBonus, 0.0f);
}

std::vector<WSRewardData> WithVipBonus(std::vector<WSRewardData> rewards) {
    const float percent = 100 + VipBonus();
    for (WSRewardData& reward : rewards)
        if (reward.item && reward.item->infoId == ItemID::vipPoint)
            reward.item->quantity =
                static_cast<int>(std::ceil(percent * static_cast<float>(reward.item->quantity) / 100));
    return rewards;
}

}  // namespace game
