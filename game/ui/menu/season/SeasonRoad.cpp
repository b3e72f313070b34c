/*
 * Shows a season of any length with nine stops that are used over and over. The scroll position
 * gives the number of stops walked, 190 pixels for each. OnLateFrame sets the length of the way,
 * then carries out a waiting jump, and calls Arrange if the position or the height has changed.
 * Arrange gives each level in sight its stop and places it on a curve that shrinks into the
 * distance.
 */
#include "game/ui/menu/season/SeasonRoad.h"

#include <array>
#include <cmath>

#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/menu/season/RewardItemContainerUI.h"
#include "game/ui/menu/season/RewardItemUI.h"

namespace game {

DESCRIBE(SeasonRoad) { AUTHORED(scroll, way, place, goal, prize, stop); }

namespace {

constexpr float pitch = 190;         // design pixels that a finger pulls for one stop
constexpr size_t inSight = 9;        // one that goes by, and those ahead
constexpr float usualHeight = 1241;  // of the page, for which the road was drawn

struct Bend {
    Vec2 place;  // of a stop, from the middle
    float size = 0;
};

// From the stop that has just gone by to the last one in the mist.
constexpr std::array<Bend, inSight + 2> road{{{{-120, -940}, 1.62f},
                                              {{-70, -640}, 1.3f},
                                              {{-15, -411}, 1.04f},
                                              {{38, -235}, 0.84f},
                                              {{-15, -94}, 0.69f},
                                              {{-98, 22}, 0.55f},
                                              {{-175, 107}, 0.34f},
                                              {{-105, 145}, 0.23f},
                                              {{-45, 169}, 0.16f},
                                              {{-8, 182}, 0.11f},
                                              {{16, 190}, 0.07f}}};

// So many stops ahead; between two of them the road goes smoothly.
Bend At(float ahead) {
    // Index 2 is the stop in front, so ahead 0 gives 2 and ahead -1 gives 1. The upper limit is
    // 8.999, which keeps before + 2 within the 11 bends. Stops beyond either limit have no opacity
    // in Arrange.
    const float along = std::clamp(ahead + 2, 1.0f, static_cast<float>(road.size()) - 2.001f);
    const auto before = static_cast<size_t>(along);
    const float t = along - static_cast<float>(before);
    // A Catmull-Rom curve: at t = 0 it is in b, at t = 1 in c, while a and d shape the bend, so
    // the pieces join without a kink.
    const auto smooth = [t](const auto& a, const auto& b, const auto& c, const auto& d) {
        return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                (b * 3 - a - c * 3 + d) * (t * t * t)) *
               0.5f;
    };
    const Bend &a = road[before - 1], &b = road[before], &c = road[before + 1], &d = road[before + 2];
    return {smooth(a.place, b.place, c.place, d.place), smooth(a.size, b.size, c.size, d.size)};
}

}  // namespace

void SeasonRoad::OnCreated() {
    for (size_t i = 0; i < inSight; ++i) {
        stops.emplace_back(&stop->Create(place.Get()).Get<RewardItemContainerUI>());
        stops.back()->onCollect.Add(this, [this](RewardItemUI& gift) { onCollect(gift); });
    }
}

// ---- what lies there

void SeasonRoad::Refresh() {
    levels = Season().rewards.size();
    for (const auto& one : stops)
        if (one->Level() < levels) one->SetReward(one->Level());
    // Without levels, levels - 1 would wrap round to a huge number.
    if (levels > 0) prize->SetData(SeasonReward::At(levels - 1, SEASON_PASS_TYPE::PREMIUM));
    // Makes the next OnLateFrame arrange the stops even if nobody has scrolled.
    walked = -1;
}

void SeasonRoad::PlayUnlockEffect() {
    for (const auto& one : stops) one->PlayUnlockEffect();
}

// ---- walking

float SeasonRoad::Longest() const { return pitch * static_cast<float>(std::max<size_t>(levels, 2) - 2); }

// Scrolling runs backwards. With 30 levels Longest is 28 * 190 = 5320: at 5320 nothing is walked,
// at 4940 two stops, at 0 all 28, with the last level one ahead.
float SeasonRoad::Walked() const { return (Longest() - scroll->Scrolled().y) / pitch; }

void SeasonRoad::GoTo(size_t level, bool animated) {
    const float at = std::min(static_cast<float>(level) * pitch, Longest());
    // A height of 0 means that nothing has been arranged yet, so even an animated walk becomes a
    // jump that waits for OnLateFrame.
    if (!animated || height == 0) {
        wanted = level;
        return;
    }
    Count(this, scroll->Scrolled().y, Longest() - at, 0.7f,
          [this](double to) { scroll->Scroll({0, static_cast<float>(to)}); });
}

// Before the picture, so that all stops stand where they belong in it.
void SeasonRoad::OnLateFrame() {
    Interface::LayOutNow(*way);
    const float present = GetObject().Get<Box>().Size().y;
    // One page longer than Longest(), which leaves just that much to scroll: 1241 + 5320 = 6561.
    // It is laid out again before the jump below, which needs the new length.
    if (way->Size().y != present + Longest()) {
        way->SetSize(Axis::Up, present + Longest());
        Interface::LayOutNow(*way);
    }
    if (wanted) scroll->Scroll({0, Longest() - std::min(static_cast<float>(*wanted) * pitch, Longest())});
    wanted.reset();
    if (Walked() == walked && height == present) return;
    walked = Walked();
    height = present;
    Arrange();
}

RewardItemContainerUI& SeasonRoad::StopOf(int level) const {
    // Nine levels in a row get nine different stops, and a level keeps its own: 1 and 10 both have
    // stop 1. Adding inSight keeps level -1 from a negative index; it gets stop 8.
    return *stops[static_cast<size_t>(level + static_cast<int>(inSight)) % inSight];
}

// Those that are far lie below those that are near.
void SeasonRoad::Arrange() {
    bool isAnyNew = false;
    // One stop behind the player is kept while it fades: at 3.4 walked, levels 2 to 10 are looked
    // at.
    const int nearest = static_cast<int>(std::floor(walked)) - 1;
    // On tall screens the stops lie further from each other.
    const float stretch = height / usualHeight;
    const auto seen = [&](float ahead) {
        Bend bend = At(ahead);
        bend.place.y *= stretch;
        return bend;
    };
    for (int i = static_cast<int>(inSight) - 1; i >= 0; --i) {
        const int level = nearest + i;
        RewardItemContainerUI& one = StopOf(level);
        Object& object = one.GetObject();
        const bool isThere = level >= 0 && std::cmp_less(level, levels);
        object.SetActive(isThere);
        if (!isThere) continue;
        if (std::cmp_not_equal(one.Level(), level)) {
            one.SetReward(static_cast<size_t>(level));
            isAnyNew = true;
        }
        const float ahead = static_cast<float>(level) - walked;
        const Bend bend = seen(ahead);
        object.Get<Box>().SetOffset(bend.place);
        object.SetLocalScale(bend.size);
        // Fades out behind from -0.5 to -1 and comes in from 7 to 6 ahead, so a stop changes its
        // level unseen.
        object.Get<Group>().opacity =
            std::clamp(std::min(2 + 2 * ahead, static_cast<float>(inSight) - 2 - ahead), 0.0f, 1.0f);
        one.SetHaze(std::clamp(ahead / 6, 0.0f, 1.0f));
        // Rewards are full up to 3 ahead, about half at 3.5 and gone at 4.
        one.ShowRewards(std::clamp(4.4f - ahead * 1.1f, 0.0f, 1.0f));
        std::vector<Vec2> lights;
        constexpr Vec2 lantern{-290, 130};
        if (std::cmp_less(level + 1, levels) && ahead < 4)
            for (float on = 0.2f; on < 0.9f; on += 0.15f) {
                // Five lights, from 0.2 to 0.8 of the way to the next stop. Their places are
                // turned into the stop's own measure, since the stop is itself moved and scaled.
                const Bend there = seen(ahead + on);
                lights.push_back((there.place + lantern * there.size - bend.place) / bend.size);
            }
        one.LeadOn(lights);
    }
    ShowGoal(static_cast<float>(levels) - 1 - walked);
    // From far to near, each is put last among its siblings, so the nearest ends on top. This is
    // needed just when a stop has changed its level.
    for (int i = static_cast<int>(inSight) - 1; isAnyNew && i >= 0; --i)
        StopOf(nearest + i).GetObject().SetSiblingIndex(SIZE_MAX);
}

// Gone before the stop itself comes into sight.
void SeasonRoad::ShowGoal(float away) {
    // Full from 7 stops away, half at 6 and gone at 5.
    goal->opacity = std::clamp((away - 5) / 2, 0.0f, 1.0f);
    goal->GetObject().SetActive(goal->opacity > 0);
}

}  // namespace game
