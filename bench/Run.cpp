// A whole endless run, played again with the finger that the pilot had in it: what a player's phone has to
// do, without what it takes to play so well.

#include <filesystem>
#include <memory>
#include <vector>

#include "bench/Bench.h"
#include "engine/files/DataFolder.h"
#include "engine/input/Hand.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"

namespace bench {

using namespace game;

static constexpr int frames = 7200;  // two minutes to get warm, two that count

// Gives the recording and the replay the same start: an empty data folder, the same seed and the
// same scene. If one of them differed, the recorded touches would meet another run. The seed is
// set before the scene loads, so whatever loading draws is the same too.
static std::shared_ptr<World> Begin(std::unique_ptr<Hand> hand) {
    std::filesystem::remove_all("out/bench");
    DataFolder::Use("out/bench");
    const auto world = std::make_shared<World>();
    world->random = Random(5);
    world->Get<Input>().Follow(std::move(hand));
    Scenes::Current().Load(SceneName::gamePlay);
    return world;
}

// One event of a finger, with the number of the world's frame in which it came.
struct Touch {
    enum class What { Down, Move, Up } what;
    uint64_t frame;
    int finger;
    Vec2 place;
};

class SameFinger : public Hand {
  public:
    explicit SameFinger(std::vector<Touch> all) : touches(std::move(all)) {}
    void Play(Input& input, const Moment&) override {
        const uint64_t now = World::Current().time.frame;
        // `next` only moves forward, so the touches must be in order of their frames, as recording
        // leaves them. Several in one frame are played in the order they came, and one whose frame
        // has passed is still played, not dropped.
        for (; next < touches.size() && touches[next].frame <= now; ++next) {
            const auto& [what, frame, finger, place] = touches[next];
            if (what == Touch::What::Down) input.Down(finger, place);
            if (what == Touch::What::Move) input.Move(finger, place);
            if (what == Touch::What::Up) input.Up(finger, place);
        }
    }

  private:
    const std::vector<Touch> touches;
    size_t next = 0;
};

BENCH(
    run, "run",
    [](std::string& note) {
        std::vector<Touch> touches;
        {
            // This world lives only in the inner block. It is gone before the second Begin empties
            // the folder that both use, and its handlers, which refer to `touches`, are gone
            // before the list is moved.
            const auto world = Begin(NamedHand::Make("good"));
            Input& input = world->Get<Input>();
            const auto keep = [&](Touch::What what) {
                // `what` is copied because it ends with the call to `keep`. `time` is a reference,
                // so each touch gets the frame in which it happens.
                return [=, &touches, &time = world->time](const Finger& finger) {
                    touches.push_back({what, time.frame, finger.index, finger.place});
                };
            };
            input.fingerDown.Add(keep(Touch::What::Down));
            input.fingerMoved.Add(keep(Touch::What::Move));
            input.fingerUp.Add(keep(Touch::What::Up));
            // Twice 7,200 frames are recorded, enough for the warm half and the half that counts.
            for (int i = 0; i < 2 * frames; ++i) world->Frame(false);
            // Half of the last wave's index is an estimate of the wave at the middle: 25 gives 12.
            // Without a current run the note stays as it was.
            if (const GamePlayManager* run = GamePlayManager::Current())
                note = "two minutes from wave " + std::to_string(run->waveManager->indexWave / 2) + " on";
        }
        const auto world = Begin(std::make_unique<SameFinger>(std::move(touches)));
        return [world] { world->Frame(false); };
    },
    frames);

}  // namespace bench
