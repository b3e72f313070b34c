/*
 * Sends pictures of goods along curves over the popups. FlyHome splits them by whether a counter
 * is in view: those with one go to FlyToCounter, the others together to FlyToHangar. Both start a
 * Fly for each picture, a little apart, and wait for them in that order to play the sound and
 * count. The routines run on the PopupManager, so they outlive the popup the goods came from.
 * Places are turned into the coordinates of Sky before a flight starts.
 */
#include "game/ui/popups/FlyHome.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/motion/Looks.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/GoodsCounter.h"

namespace game {

namespace {

constexpr float eachAfter = 0.04f;

// Above all popups, with the canvas's own coordinates.
Object& Sky() { return PopupManager::Instance().GetObject(); }
Object& Take(std::string_view what) {
    return Pool::Named(PoolName::popup).Take(Template::Load(what), Sky().Position(), 0, &Sky());
}

Color TrailOf(ItemID item) {
    return item == ItemID::gold      ? Color(1, 0.8f, 0.3f)
           : item == ItemID::diamond ? Color(0.45f, 0.85f, 1)
           : item == ItemID::stamina ? Color(0.5f, 1, 0.55f)
                                     : Color(0.85f, 0.6f, 1);
}

// In a bow over a point beside the middle of the screen; its tail points to where it was.
Routine Fly(const Picture* picture, Color trail, Vec2 from, Vec2 to, float delay) {
    if (delay > 0) co_await RealSeconds(delay);
    Object& one = Take("ui/flying-good");
    // A Ref, as the object may be gone by the time the flight ends; it is tested before the
    // return.
    const Ref<Box> box = &one.Get<Box>();
    box->SetOffset(from);
    one.FindChild("picture")->Get<ImageView>().Show(picture);
    Object* const tail = one.FindChild("tail");
    tail->Get<ImageView>().color = trail;
    const float side = from.x < 0 || (from.x == 0 && to.x < 0) ? -1.0f : 1.0f;
    // Pulls the curve outwards on the side where it begins: from x = -100 it is -200 - 50 = -250.
    // From the very middle the target's side decides.
    const Vec2 over{side * 200 + from.x / 2, (from.y + to.y) / 2};
    const auto move = [=](double t) {
        const auto share = static_cast<float>(t);
        // Two steps of the same curve: place is the point on it, ahead the direction of travel
        // there. Flying straight up gives 90 - 90 = 0 for the tail.
        const Vec2 place = Lerp(Lerp(from, over, share), Lerp(over, to, share), share),
                   ahead = Lerp(over, to, share) - Lerp(from, over, share);
        box->SetOffset(place);
        box->GetObject().SetLocalScale(Lerp(1.1f, 0.75f, share));
        tail->SetLocalAngle(std::atan2(ahead.y, ahead.x) * 180 / std::numbers::pi_v<float> - 90);
    };
    co_await Count(box.Get(), 0, 1, 0.45f, move).Ease(Ease::InCubic).RealTime();
    if (box) box->GetObject().Return();
}

// Breaks into several: the pill counts with each that arrives.
Routine FlyToCounter(FlyingGoods goods, Ref<GoodsCounter> counter, Vec2 from, Vec2 to) {
    constexpr int most = 8;
    const int copies = std::clamp(goods.amount, 1, most);
    struct Copy {
        Hold unseen;
        Routine flight;
    };
    std::vector<Copy> flying;
    for (int i = 0; i < copies; ++i) {
        // Differences of rounded-down shares, so the parts add up exactly: 27 in 8 copies gives 3,
        // 3, 4, 3, 3, 4, 3, 4. An amount of 0 still sends one copy, which keeps back 0.
        const int part = goods.amount * (i + 1) / copies - goods.amount * i / copies;
        flying.push_back({GoodsCounter::KeepBack(goods.item, part),
                          PopupManager::Instance().StartRoutine(Fly(goods.picture, TrailOf(goods.item), from,
                                                                    to, eachAfter * static_cast<float>(i)))});
    }
    // Copies start 0.04 seconds apart and fly equally long, so the order of the list is the order
    // of arrival; the eighth starts after 0.28.
    for (Copy& copy : flying) {
        if (copy.flight) co_await copy.flight;
        // Let go before the counter is tested: the balance must come out even when the counter has
        // gone.
        copy.unseen = {};
        if (!counter) continue;
        AudioManager::PlaySound("pill");
        counter->Swell();
        // The first arrival tells the whole amount, once; the others just let the number grow.
        if (&copy == &flying.front()) counter->Tell(goods.amount);
    }
}

// The way to the hangar comes for them, and tells how many it took.
Routine FlyToHangar(std::vector<FlyingGoods> goods) {
    const Spawned<Object> way = &Take("ui/way-to-hangar");
    auto& group = way->Get<Group>();
    group.opacity = 0;
    FadeTo(group, 1, 0.15f).RealTime();
    Object& badge = *way->FindChild("badge");
    badge.SetActive(false);
    const Affine toSky = Sky().Place().Inverse();
    // The position read next is right only after the layout.
    Interface::LayOutNow(way->Get<Box>());
    const Vec2 to = toSky * way->Position();
    std::vector<Routine> flights;
    for (const FlyingGoods& one : goods)
        flights.push_back(
            PopupManager::Instance().StartRoutine(Fly(one.picture, TrailOf(one.item), toSky * one.from, to,
                                                      eachAfter * static_cast<float>(flights.size()))));
    int arrived = 0;
    for (const Routine& flight : flights) {
        if (flight) co_await flight;
        // Without the badge there is nothing to count on; flights still under way go on by
        // themselves.
        if (!way) co_return;
        AudioManager::PlaySound("pill");
        badge.SetActive(true);
        badge.FindBelow<Label>()->SetText(std::to_string(++arrived));
        // The next may land 0.04 seconds later, amid the last swelling; from 1 the swellings can't
        // add up.
        way->SetLocalScale(1);
        ScaleTo(*way, 1.2f, 0.08f).PingPong(2).RealTime();
    }
    co_await RealSeconds(0.7);
    co_await FadeTo(group, 0, 0.2f).RealTime();
    if (way) way->Return();
}

}  // namespace

void FlyHome(const std::vector<FlyingGoods>& goods) {
    PopupManager& popups = PopupManager::Instance();
    const Affine toSky = Sky().Place().Inverse();
    std::vector<FlyingGoods> others;
    for (const FlyingGoods& one : goods)
        if (GoodsCounter* counter = GoodsCounter::InView(one.item))
            popups.StartRoutine(FlyToCounter(one, counter, toSky * one.from, toSky * counter->IconPlace()));
        else
            others.push_back(one);
    if (!others.empty()) popups.StartRoutine(FlyToHangar(std::move(others)));
}

}  // namespace game
