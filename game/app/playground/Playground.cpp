// A little game to try the engine in: a ship follows the finger and shoots at monsters that fly in, and a
// list of all that were caught opens over it. Start it with --scene playground.

#include "engine/base/Format.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/motion/PathFollower.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/scene/Pool.h"
#include "engine/sound/WorldSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"

namespace game {

using namespace engine;

// Follows the finger that went down beside the buttons, a little ahead of it, and shoots while it is held.
class PlaygroundShip : public Component {
    COMPONENT(PlaygroundShip, Component)

  public:
    // Moves the ship by as much as the finger has moved, not to where it is, so the ship keeps its
    // distance from the finger and doesn't jump on touch. Both places go through the same view,
    // which turns pixels into a distance in the world.
    void OnFrame() override {
        const std::vector<Finger>& fingers = World::Current().Get<Input>().Fingers();
        // The test for an empty list must come first, as fingers[0] is read right after it. A
        // finger held by the interface neither steers nor shoots.
        const bool flies = !fingers.empty() && !Interface::Current().IsTaken(fingers[0].index);
        if (flies) {
            const View view = Camera::Present();
            const Vec2 moved = view.FromScreen(fingers[0].place) - view.FromScreen(fingers[0].before);
            SetPosition({std::clamp(Position().x + moved.x, -2.6f, 2.6f),
                         std::clamp(Position().y + moved.y, -4.6f, 4.6f)});
            // Leans against the movement: 0.1 to the right takes an upright ship to -6, which the
            // next step eases to -5.4.
            lean = std::clamp(lean - moved.x * 60, -16.0f, 16.0f);
        }
        // Runs with or without a finger, so a ship let go at 16 rights itself through 14.4 and
        // 12.96 towards zero.
        lean *= 0.9f;
        GetObject().SetLocalAngle(lean);
        flies ? gun->Play() : gun->Stop();
    }

  private:
    Ref<ParticleEmitter> gun;
    float lean = 0;
};
DESCRIBE(PlaygroundShip) { AUTHORED(gun); }

// Flies its path until enough shots have reached it.
class PlaygroundMonster : public Component {
    COMPONENT(PlaygroundMonster, Component)

  public:
    // One event for all monsters, so the host listens once and not anew to each that leaves the
    // pool.
    static inline Event<PlaygroundMonster&> caught;

    // Must be called each time a monster leaves the pool: it may have been shot before, and its
    // hits have to be full again. One that arrives goes back without being counted.
    void Fly(const std::vector<Vec2>& path) {
        hitsLeft = toughness;
        follower->Follow(path);
        follower->Arrived().Add(this, [this] { GetObject().Return(); });
    }

    // With a toughness of 8, seven hits make it flinch and the eighth starts Die. From then on
    // hitsLeft stays 0, so later shots fly on through and Die can't start twice.
    void OnParticleHit(ParticleHit& hit) override {
        if (hitsLeft == 0) return;
        hit.particle.End();
        if (--hitsLeft > 0) return animator->Trigger("flinch");
        StartRoutine(Die());
    }

  private:
    Routine Die() {
        // Stopped first, so that it dies where it was hit and doesn't reach the end of its path,
        // which would return it to the pool in the middle of the clip.
        follower->Stop();
        // Told before the clip is awaited, so the count goes up at the moment of the hit.
        caught(*this);
        WorldSound::Current().Play("monsterDie");
        animator->Play("die");
        co_await animator->Played("die");
        GetObject().Return();
    }

    Ref<Animator> animator;
    Ref<PathFollower> follower;
    int toughness = 8, hitsLeft = 0;
};
DESCRIBE(PlaygroundMonster) { AUTHORED(animator, follower, toughness); }

// Sends the monsters, and keeps the list of those that were caught.
class PlaygroundHost : public Component {
    COMPONENT(PlaygroundHost, Component)

  public:
    void OnStarted() override {
        PlaygroundMonster::caught.Add(
            this, [this](PlaygroundMonster& monster) { Count(monster.GetObject().name); });
        // Newest on top: with five caught, row 0 gets number 5 and reads caught[4]. The list
        // starts with no rows, and Count raises their number.
        rows->Show(0, [this](Object& row, size_t i) {
            const size_t number = caught.size() - i;
            row.FindBelow<Label>()->SetText(Format("{0}. {1}", number, caught[number - 1]));
        });
        open->tapped.Add(this, [this] { ShowList(!list->GetObject().IsSwitchedOn()); });
        StartRoutine(SendMonsters());
    }

  private:
    // Sends one every 0.9 seconds without end. Side flips the sign of each x, so even ones start
    // at the left, {-4, 4}, and odd ones fly the same path mirrored. The place given to the pool
    // equals the path's first point. The list of monsters must not be empty.
    Routine SendMonsters() {
        for (size_t sent = 0;; ++sent) {
            const float side = sent % 2 ? 1.0f : -1.0f;
            Object& monster = Pool::Named("Monsters").Take(monsters[sent % monsters.size()], {side * 4, 4});
            monster.Get<PlaygroundMonster>().Fly({{side * 4, 4},
                                                  {side * 1.6f, 2.8f},
                                                  {-side * 1.4f, 3.4f},
                                                  {-side * 1.2f, 1},
                                                  {side * 1.3f, 0.6f},
                                                  {side * 4.2f, -1}});
            co_await Seconds(0.9);
        }
    }

    void Count(const std::string& name) {
        // Added before the refresh, because the rows read their names from this list.
        caught.push_back(name);
        rows->Refresh(caught.size());
        total->SetText(std::to_string(caught.size()));
        ScaleTo(total->GetObject(), 1.25f, 0.08f).PingPong(2);
    }

    // Opening grows the panel from 0.8 to 1, closing shrinks it back. It is switched on before
    // either, and off only once it has faded out, since switching it off at once would hide the
    // movement. The fade takes 0.2 seconds and the scaling 0.25, so a closing panel is invisible
    // before it has shrunk fully.
    void ShowList(bool shown) {
        Object& panel = list->GetObject();
        panel.SetActive(true);
        panel.SetLocalScale(shown ? 0.8f : 1);
        ScaleTo(panel, shown ? 1 : 0.8f, 0.25f).Ease(shown ? Ease::OutBack : Ease::InCubic);
        FadeTo(*list, shown ? 1 : 0, 0.2f).Then(this, [this, shown] { list->GetObject().SetActive(shown); });
    }

    std::vector<TemplateRef> monsters;
    Ref<Button> open;
    Ref<Group> list;
    Ref<RowList> rows;
    Ref<Label> total;
    std::vector<std::string> caught;
};
DESCRIBE(PlaygroundHost) { AUTHORED(monsters, open, list, rows, total); }

}  // namespace game
