/*
 * Lays out rewards, pours them one after another and lets their amounts count up. Init creates a
 * hidden child for each reward, then ShowBringer moves the letter or box while Serve, timed by
 * Pause, calls Pour for each. The tweens gather in falling, so that Hurry can end them at once.
 * Goods are later found by their child's place, which is why the order that Init sets must stay.
 * Init needs at least one reward and at most as many as the table holds.
 */
#include "game/ui/popups/FeastController.h"

#include <algorithm>

#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/ui/cards/GradeLight.h"
#include "game/ui/widgets/bars/CountingLabel.h"

namespace game {

DESCRIBE(FeastController) { AUTHORED(thing, goods, letterWay, letter, box, lights, title); }

static constexpr float bestWidth = 300;
static constexpr Vec2 spout{0, 300};  // where they fall from

void FeastController::Init(const std::vector<PresentedReward>& rewards, const HandedOver& by) {
    served = rewards;
    for (const PresentedReward& one : served) {
        KeepBack(one.From({}));
        Object& laid = thing->Create(goods.Get());
        laid.SetActive(false);
        laid.FindChild("picture")->Get<ImageView>().Show(one.picture);
        laid.FindChild("shard")->SetActive(one.type >= RewardCellController::IconType::PetShardFire);
    }
    // The best moves from first child to last: from here on served[0] is the last child and
    // served[i] is child i - 1. Serve and Goods count on it.
    goods->Child(0).SetSiblingIndex(goods->ChildCount());  // the best one stands before the others
    lights->Show(served.front().stars);
    title->SetText(served.front().name);
    ShowBringer(by);
    auto& dusk = shade->Get<ImageView>();  // the letter is seen to come
    dusk.color.a = 0;
    FadeTo(dusk, 0.88f, 0.3f).Delay(0.15f).RealTime();
    constexpr float wayOfLetter = 0.35f, whole = 1.9f;  // seconds: nobody waits for a letter that isn't there
    // Starts 0.35 / 1.9, about 0.18, into the animation, past the letter's way.
    if (by.isHatched) panelAnimator->Play("Show", wayOfLetter / whole);
    // The 0.35 seconds skipped above come off this wait too: 0.6 - 0.35 = 0.25.
    StartRoutine(Serve(by.isHatched ? 0.25f : 0.6f));
}

// A letter comes from where it hung, a box from above; what was in an egg or a chest comes out of its light.
void FeastController::ShowBringer(const HandedOver& by) {
    letter->SetActive(by.letter.has_value());
    box->SetActive(!by.letter && !by.isHatched);
    auto& way = letterWay->Get<Box>();
    const Vec2 rest{0, 330};
    Interface::LayOutNow(way);
    const Vec2 from = by.letter ? letterWay->Parent()->Place().Inverse() * *by.letter : Vec2(0, 950);
    // The middle point of a curve. For a letter it is pushed 320 to the right, which bends the
    // path by 160 halfway; a box gets no push and drops straight from 950 to 330.
    const Vec2 over = (from + rest) / 2 + Vec2(by.letter ? 320 : 0, 0);
    const auto move = [&way, from, over, rest](double t) {
        const auto share = static_cast<float>(t);
        way.SetOffset(Lerp(Lerp(from, over, share), Lerp(over, rest, share), share));
    };
    move(0);
    falling.push_back(Count(&way, 0, 1, 0.45f, move).Ease(Ease::InOutCubic).RealTime());
}

// ---- laying the table

Vec2 FeastController::PlaceOf(size_t which) const {
    static constexpr Vec2 few[] = {{0, -26}, {-124, -176}, {124, -176}, {-276, -112}, {276, -112}};
    static constexpr Vec2 many[] = {{0, -26},    {-60, -196},  {60, -196},  {-180, -188},
                                    {180, -188}, {-296, -166}, {296, -166}, {-200, -70},
                                    {200, -70},  {-306, -56},  {306, -56}};
    // Up to five use the wide layout, more the dense one, which has 11 places; index 0 is the
    // middle in both.
    return served.size() <= std::size(few) ? few[which] : many[which];
}

void FeastController::Pour(Object& falls, Vec2 to, float width) {
    constexpr float drawn = 142, up = 0.35f;  // the share of its way that it jumps
    const float scale = width / drawn;
    const auto move = [&falls, to, scale](double t) {
        const auto share = static_cast<float>(t);
        // At a share of 0.35 the jump is full and the drop still 0, so y is 300 + 60 = 360; at 1
        // it is to.y.
        const float jump = Eased(Ease::OutQuad, share / up),
                    drop = Eased(Ease::InQuad, (share - up) / (1 - up));
        falls.Get<Box>().SetOffset({Lerp(spout.x, to.x, share), Lerp(spout.y + 60 * jump, to.y, drop)});
        falls.SetLocalScale(scale * Lerp(0.4f, 1.0f, share));
    };
    falls.SetActive(true);
    // Puts it at the spout before the tween's first step, or it could be seen for a frame where
    // the layout had it.
    move(0);
    falling.push_back(
        Count(&falls, 0, 1, 0.34f, move).Ease(Ease::Linear).RealTime().Then(&falls, [&falls, scale] {
            AudioManager::PlaySound("pill", 0.6f);
            falls.SetLocalScale({scale * 1.18f, scale * 0.82f});
            ScaleTo(falls, scale, 0.14f).RealTime();
        }));
    // Hurry has already emptied falling by now, so what is poured later must land by itself.
    if (IsHurried()) falling.back().Finish();
}

Routine FeastController::Serve(float after) {
    const size_t last = served.size() - 1;  // child of the best one
    const float others = served.size() <= 5 ? 142 : 100;
    co_await Pause(after);
    AudioManager::PlaySound("pour");
    for (size_t i = 1; i < served.size(); ++i) {
        Pour(goods->Child(i - 1), PlaceOf(i), others);
        // Keeps the whole pouring within 0.42 seconds: with 11 rewards last is 10 and each waits
        // 0.042. With a single reward the loop isn't entered, so last is never 0 here.
        co_await Pause(std::min(0.07f, 0.42f / static_cast<float>(last)));
    }
    Pour(goods->Child(last), PlaceOf(0), bestWidth);
    co_await Pause(0.3f);
    for (size_t i = 0; i < served.size(); ++i) {
        const int quantity = served[i].quantity;
        if (quantity < 1) continue;
        Object& amount = *goods->Child(i == 0 ? last : i - 1).FindChild("amount");
        amount.SetActive(true);
        amount.SetLocalScale(0.4f);
        // Undoes the larger scale that Pour gives the best one: 300 / 142 times 142 / 300 is 1,
        // the scale of the others.
        const float size = i == 0 ? others / bestWidth : 1;  // no larger than the others'
        ScaleTo(amount, size, 0.2f).Ease(Ease::OutBack).RealTime();
        auto& number = *amount.FindBelow<CountingLabel>();
        // In a hurry it starts at the full number, so there is nothing left to count.
        number.SetNow(IsHurried() ? quantity : 0);
        number.CountTo(quantity);
        co_await Pause(std::min(0.08f, 0.5f / static_cast<float>(served.size())));
    }
}

void FeastController::Hurry() {
    // The list is emptied first, so nothing that Finish sets off can change it while it is walked.
    for (const Tween& one : std::exchange(falling, {})) one.Finish();
    Celebration::Hurry();
}

// ---- and clearing it

std::vector<FlyingGoods> FeastController::Goods() const {
    std::vector<FlyingGoods> all;
    for (size_t i = 0; i < served.size(); ++i)
        all.push_back(served[i].From(goods->Child(i == 0 ? served.size() - 1 : i - 1).Position()));
    return all;
}

void FeastController::FadeAway() {
    // The flying copies take over from here; otherwise the goods would be seen twice during the
    // fade.
    goods->SetActive(false);
    Celebration::FadeAway();
}

void FeastController::OnReturned() {
    Celebration::OnReturned();
    for (size_t i = 0; i < goods->ChildCount(); ++i) goods->Child(i).Destroy();
    // Takes back what FadeAway switched off, for the next time this object is used.
    goods->SetActive(true);
    falling.clear();
}

}  // namespace game
