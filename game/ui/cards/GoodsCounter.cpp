/*
 * Keeps account of goods that the player owns but has not seen arrive, and animates the counter
 * they fly to. KeepBack notes item and amount in a list shared through the current World and
 * returns a hold; Unseen adds up what is still held. When a hold ends, its amount drops to 0 and
 * the counters are told to refresh.
 */
#include "game/ui/cards/GoodsCounter.h"

#include <algorithm>
#include <memory>
#include <ranges>

#include "engine/base/Format.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(GoodsCounter) { AUTHORED(icon, gain); }

namespace {

// Each KeptBack stays behind a pointer because its callback captures its address, which must not
// move when the list grows.
struct Counters : Module {
    struct KeptBack {
        ItemID item{};
        int amount = 0;
        Holds holds;
        explicit KeptBack(Counters& all)
            : holds([this, &all](bool held) {
                  // Cleared before the event, so that counters refreshing now no longer leave it
                  // out.
                  if (!held) amount = 0;
                  all.onChanged();
              }) {}
    };
    std::vector<std::unique_ptr<KeptBack>> kept;  // used again once they hold nothing
    std::vector<Ref<GoodsCounter>> shown;         // the latest last
    Event<> onChanged;
    explicit Counters(World&) {}
};

Counters& All() { return World::Current().Get<Counters>(); }

}  // namespace

Hold GoodsCounter::KeepBack(ItemID item, int amount) {
    Counters& all = All();
    auto free = std::ranges::find_if(all.kept, [](const auto& one) { return !one->holds; });
    if (free == all.kept.end()) free = all.kept.insert(free, std::make_unique<Counters::KeptBack>(all));
    (*free)->item = item;
    (*free)->amount = amount;
    // Taken last, when item and amount are already in place for whoever counts them.
    return (*free)->holds.Take();
}

int GoodsCounter::Unseen() const {
    int amount = 0;
    // Holds of the same item add up: 1500 and 200 on their way give 1700.
    for (const auto& one : All().kept)
        if (one->item == Counted()) amount += one->amount;
    return amount;
}

// Of a place and the menu below it, that of the place.
GoodsCounter* GoodsCounter::InView(ItemID item) {
    for (const Ref<GoodsCounter>& one : std::views::reverse(All().shown))
        if (one && one->GetObject().IsActive() && one->Counted() == item) return one.Get();
    return nullptr;
}

void GoodsCounter::OnEnabled() {
    Counters& all = All();
    // A counter enabled again moves to the end instead of standing in the list twice; dead
    // references go too.
    std::erase_if(all.shown, [this](const Ref<GoodsCounter>& one) { return !one || one == this; });
    all.shown.emplace_back(this);
    all.onChanged.Set(this, [this] { Refresh(); });
    gain->GetObject().SetActive(false);
}

void GoodsCounter::Swell() {
    // A swell that comes during another starts from the normal size, not from an enlarged one.
    icon->SetLocalScale(1);
    ScaleTo(*icon, 1.2f, 0.08f).PingPong(2).RealTime();
}

void GoodsCounter::Tell(int amount) {
    constexpr float rises = 24;
    gain->SetText(Format("+{0:N0}", amount));
    gain->GetObject().SetActive(true);
    gain->color.a = 1;
    auto& box = gain->GetObject().Get<Box>();
    box.SetOffset({0, -rises});
    SlideTo(box, {0, 0}, 0.6f).RealTime();
    // The fade waits 0.9 seconds and takes 0.3, so the text is gone after 1.2.
    FadeTo(*gain, 0, 0.3f).Delay(0.9f).RealTime().Then(this, [this] { gain->GetObject().SetActive(false); });
}

}  // namespace game
