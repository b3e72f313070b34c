/*
 * Keeps a registry of the products that exist, finds the one that sells a given id, and remembers
 * what a player was shown when asking for it. Promise writes the shown rewards to the preferences
 * under the product's id, Open reads them back and hands them to the product's own unpack
 * function, and Keep removes them. Keep has to come last: without the stored promise, a later Open
 * falls back to what the page shows at that time.
 */
#include "game/player/services/Product.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"
#include "game/catalogue/offers/Products.h"
#include "game/player/progress/shop/offers/OfferMaker.h"

namespace game {

// A static inside a function, since products are themselves statics of other files and register in
// no fixed order. It is complete before the first product is, so it also outlives them all.
static std::vector<const Product*>& Products() {
    static std::vector<const Product*> products;
    return products;
}

Product::Product(Names itsNames, Unpack itsUnpack, IsHad itIsHad)
    : Product([itsNames] { return itsNames; }, std::move(itsUnpack), std::move(itIsHad)) {}
Product::Product(std::function<Names()> itsNames, Unpack itsUnpack, IsHad itIsHad)
    : Product(
          std::move(itsNames), {},
          [open = std::move(itsUnpack)](const std::string& name, const Rewards&) { return open(name); },
          std::move(itIsHad)) {}
Product::Product(std::function<Names()> itsNames, Show itsShow, UnpackShown itsUnpack, IsHad itIsHad)
    : names(std::move(itsNames)),
      show(std::move(itsShow)),
      unpack(std::move(itsUnpack)),
      isHad(std::move(itIsHad)) {
    Products().push_back(this);
}
Product::~Product() { std::erase(Products(), this); }

std::vector<std::string> Product::All() {
    std::vector<std::string> ids;
    for (const Product* product : Products())
        for (const std::string& name : product->names()) ids.push_back(ProductId(name));
    // Sorted, so that the result doesn't depend on the order in which the products registered.
    std::ranges::sort(ids);
    return ids;
}

static std::string KeyOfPromise(const std::string& productId) { return "promised " + productId; }

// An update may have taken it from the shop since somebody asked for it: it brings what they saw.
static Parcel UnpackFormer(const std::string& name, const Product::Rewards& shown) {
    // Thrown before anything is granted, as Unpack demands.
    if (shown.empty()) throw std::runtime_error("nobody knows any more what was in " + name);
    return UnpackOffer(shown);
}

const Product* Product::Find(const std::string& productId) {
    for (const Product* product : Products())
        for (const std::string& name : product->names())
            if (ProductId(name) == productId) return product;
    // Made only after the loop, because its constructor adds to the list that the loop walks. It
    // has no names, so the loop never finds it, and no show, so Promise leaves the stored one
    // alone.
    static const Product former([] { return Names(); }, {}, UnpackFormer);
    return Preferences::Current().Text(KeyOfPromise(productId)).empty() ? nullptr : &former;
}

// Cuts off as many characters as ProductId puts before an empty name, so it needs a full id.
static std::string NameOf(const std::string& productId) { return productId.substr(ProductId("").size()); }

bool Product::IsOwned(const std::string& productId) const { return isHad && isHad(NameOf(productId)); }

// ---- what the player saw when asking for it

namespace {
struct Promised {
    std::vector<WSRewardData> rewards;
    FIELDS(Promised, rewards)
};
}  // namespace

void Product::Promise(const std::string& productId) const {
    // A second request for the same product overwrites the first promise.
    if (show) Preferences::Current().Set(KeyOfPromise(productId), ToJson(Promised{show(NameOf(productId))}));
}

Parcel Product::Open(const std::string& productId) const {
    const std::string name = NameOf(productId);
    const std::string promised = Preferences::Current().Text(KeyOfPromise(productId));
    Rewards shown;
    if (!promised.empty())
        Guarded("reading what was promised", [&] { shown = FromJson<Promised>(promised).rewards; });
    // Without a readable promise the page's present contents count. A product that has no show
    // gets an empty list.
    if (shown.empty() && show) shown = show(name);
    return unpack(name, shown);
}

void Product::Keep(const std::string& productId) { Preferences::Current().Remove(KeyOfPromise(productId)); }

}  // namespace game
