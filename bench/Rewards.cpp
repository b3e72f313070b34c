// The great moments: a pet of five stars with the whole sky behind it, and a table full of goods.

#include <memory>

#include "bench/Bench.h"
#include "bench/Home.h"
#include "engine/base/Event.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Window.h"
#include "engine/scene/World.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/shell/popups/PopupManager.h"

namespace bench {

using namespace engine;

static game::WSRewardData FiveStars(int kind) {
    // `kind` becomes a pet type as it is, without a check that such a pet exists.
    return game::WSRewardData(game::WSPetDetail{.levelEvolution = 5, .petType = game::PetType{kind}});
}

static std::function<void()> Celebrate(const std::vector<game::WSRewardData>& rewards) {
    struct Screen {
        // The order of these members matters: the renderer needs the window, and the world opens
        // after both. They go in reverse, the world first. The window does not wait for the
        // display, so a frame is not stretched to its rate.
        Window window{{.waitsForDisplay = false}};
        Renderer renderer{window};
        std::shared_ptr<World> world = OpenHome();
    };
    return [screen = std::make_shared<Screen>(), rewards, frame = 0]() mutable {
        auto& popups = game::PopupManager::Instance();
        // Frames 0, 240, 480 and so on close what is open and show the rewards anew, so any 1,200
        // frames in a row hold five openings.
        if (frame++ % 240 == 0) {
            popups.UnActiveAllPopups();
            popups.CreatePopupRewards(rewards);
        }
        screen->world->Frame();
        screen->renderer.Finish();
        screen->window.Show();
    };
}

BENCH(reward, "a reward of five stars", [](std::string&) { return Celebrate({FiveStars(1)}); }, 1200, 2);
BENCH(
    rewardTable, "a table of eleven rewards",
    [](std::string&) {
        // Two goods and the nine pets of the loop make eleven.
        std::vector<game::WSRewardData> all{{game::ItemID::gold, 1500}, {game::ItemID::diamond, 27}};
        for (int i = 1; i < 10; ++i) all.push_back(FiveStars(i));
        return Celebrate(all);
    },
    1200, 2);

}  // namespace bench
