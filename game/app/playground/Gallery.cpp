// Shows each part of the engine on one screen, alive, so that a change can be judged by eye. Start it with
// --scene gallery.

#include "engine/base/Format.h"
#include "engine/contact/Collider.h"
#include "engine/contact/Contacts.h"
#include "engine/draw/Line.h"
#include "engine/files/Preferences.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/motion/PathFollower.h"
#include "engine/scene/Pool.h"
#include "engine/sound/WorldSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/Slider.h"

namespace game {

using namespace engine;

// Where things may be on the stage of a card.
static constexpr Rect stage{{-1.1f, -0.8f}, {1.1f, 0.75f}};

// Drifts about, and hops when it meets another.
class GalleryDrifter final : public Component {
    COMPONENT(GalleryDrifter, Component)

  public:
    // Bounces off the edges. A place beyond an edge turns that part of the velocity round, and the
    // clamp puts the drifter back on the edge. With velocity.x at 0.5 and next.x at 1.15, it stops
    // at 1.1 and leaves with -0.5, so the next step leads inwards and doesn't turn it again.
    void OnStep() override {
        const Vec2 next = GetObject().LocalPosition() + velocity * World::Current().time.delta;
        if (next.x < stage.min.x || next.x > stage.max.x) velocity.x *= -1;
        if (next.y < stage.min.y || next.y > stage.max.y) velocity.y *= -1;
        GetObject().SetLocalPosition(
            {std::clamp(next.x, stage.min.x, stage.max.x), std::clamp(next.y, stage.min.y, stage.max.y)});
    }
    void OnContactEnter(Collider&, Collider&) override { PunchScale(*this, {0.4f, 0.4f}, 0.5f, 3, 0.5f); }

  private:
    Vec2 velocity;
};
DESCRIBE(GalleryDrifter) { AUTHORED(velocity); }

// A ray that sweeps over the stage and ends at the first thing in its way.
class GalleryBeam final : public Component {
    COMPONENT(GalleryBeam, Component)

  public:
    // The sine swings the beam between -50 and 50 degrees, and one full sweep takes 2π, about
    // 6.28, on the world's clock. Since the angle comes from the time and not from a sum, uneven
    // frames can't make it drift.
    void OnFrame() override {
        const float angle = 50 * std::sin(static_cast<float>(World::Current().time.now));
        const Vec2 from = Position(), to = from + Direction(angle) * 1.6f;
        // Only these two layers can stop the beam. The result is empty when nothing is in the way,
        // and the line then runs its full length of 1.6.
        const auto hit = World::Current().Get<Contacts>().Cast(
            from, to, LayerMask::Only(Layers::Named("Player")) | LayerMask::Only(Layers::Named("Item")));
        line->points = {from, hit ? hit->point : to};
        // The spot is moved even when nothing was hit, and before it is switched on, so it never
        // shows at the place of an earlier hit.
        spot->SetPosition(line->points.back());
        spot->SetActive(hit.has_value());
    }

  private:
    Ref<Line> line;
    Ref<Object> spot;
};
DESCRIBE(GalleryBeam) { AUTHORED(line, spot); }

// One creature after the other comes out of its pool, does what it can, and goes back.
class GalleryNest final : public Component {
    COMPONENT(GalleryNest, Component)

  public:
    void OnStarted() override { StartRoutine(Receive()); }

  private:
    // Runs without end and goes round the list: with three guests, the fifth turn has i = 4 and
    // takes guests[1]. The list must hold at least one, or the remainder divides by zero. Each
    // guest taken is returned before the next is taken, so one is out at a time.
    Routine Receive() {
        for (size_t i = 0;; ++i) {
            Object& guest =
                Pool::Named("Guests").Take(guests[i % guests.size()], Position(), 0, &GetObject());
            const Ref<Animator> animator = &guest.Get<Animator>();
            for (const char* clip : {"appear", "anticipate", "die"}) {
                animator->Play(clip);
                co_await animator->Played(clip);
                // The string_view makes this compare letters; two plain char pointers would
                // compare addresses. A guest rests 1.2 seconds after each of the first two clips
                // and 0.3 after the last, 2.7 in all.
                co_await Seconds(clip == std::string_view("die") ? 0.3 : 1.2);
            }
            guest.Return();
        }
    }

    std::vector<TemplateRef> guests;
};
DESCRIBE(GalleryNest) { AUTHORED(guests); }

// Sets up the still parts of the gallery once, at the start: eases, a long list, a path, a text
// and the sound controls. After that the engine moves them, and only the handlers added here run
// again.
class GalleryHost final : public Component {
    COMPONENT(GalleryHost, Component)

  public:
    void OnStarted() override {
        // A star for each of some eases, all on their way for the same time.
        for (const Ease ease : {Ease::Linear, Ease::OutQuad, Ease::InOutSine, Ease::OutBack, Ease::OutElastic,
                                Ease::OutBounce}) {
            Object& lane = easeLane->Create(lanes.Get());
            lane.FindBelow<Label>()->SetText(NamesOf(ease).NameOf(static_cast<int64_t>(ease)));
            // Distance and time are the same for all, so the balls leave and turn together and
            // whatever differs on the way is the ease alone.
            SlideBy(lane.FindDescendant("ball")->Get<Box>(), {134, 0}, 1.6f).Ease(ease).PingPong();
        }

        // The callback writes a row from its index, which counts from zero: index 0 reads as row
        // 1. The total in the text is a second copy of the count and must change with it.
        rows->Show(10'000, [](Object& row, size_t i) {
            row.FindBelow<Label>()->SetText(Format("Row {0:N0} of {1:N0}", i + 1, 10'000));
        });

        constexpr Vec2 loop[] = {{-0.44f, 0}, {0, 0.4f}, {0.44f, 0}, {0, -0.4f}};
        std::vector<Vec2> way;
        // The loop is given relative to where the comet stands at the start. From {1, 2} its first
        // point is {0.56, 2}. The points are all worked out before Follow is called, so they share
        // one centre.
        for (const Vec2 place : loop) way.push_back(comet->Position() + place);
        comet->Follow(way);

        // Stored before it is shown, so the number includes the present visit.
        const int visits = Preferences::Current().Int("gallery visits") + 1;
        Preferences::Current().Set("gallery visits", visits);
        // One text brings together tags, accents, several scripts, line breaks, a date and number
        // patterns, so a fault in any of them can be seen here.
        text->SetText(
            Format("Words <color=#ffd964>in colour</color>, <size=32>larger</size>, or a "
                   "<color=#54dcff>link</color>\nBay lên nào!  ¿Listos?\n空へ飛ぼう  起飞吧  날아오르자\n"
                   "{0:dd/MM/yyyy HH:mm}\nVisit {1:N0}, {2:0.0#}% luck",
                   Clock::Local(), visits, World::Current().random.Between(0, 100)));

        // The handlers capture the sound object itself and not this local name, so they work after
        // OnStarted returns, as long as that object lives.
        WorldSound& sound = WorldSound::Current();
        volume->changed.Add(this, [&sound](float value) { sound.SetVolume("music", value); });
        play->tapped.Add(this, [&sound] { sound.Play("reward"); });
        music->changed.Add(this, [&sound](bool on) { sound.PlayMusic(on ? "menu" : "", 0.3f); });
    }

  private:
    TemplateRef easeLane;
    Ref<Object> lanes;
    Ref<RowList> rows;
    Ref<PathFollower> comet;
    Ref<Label> text;
    Ref<Slider> volume;
    Ref<Button> play;
    Ref<Toggle> music;
};
DESCRIBE(GalleryHost) { AUTHORED(easeLane, lanes, rows, comet, text, volume, play, music); }

}  // namespace game
