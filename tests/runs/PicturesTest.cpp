// What a player sees while pictures come and go behind the scenes.

#include <SDL2/SDL.h>

#include "engine/app/StillPicture.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/draw/pictures/Texture.h"
#include "game/app/pilot/Trial.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/shell/SceneLoader.h"
#include "tests/runs/RunsTest.h"

namespace game {

class PicturesTest : public RunsTest {
  protected:
    // Sums over the whole picture: how far any two are apart, from 0 to 255.
    static double Difference(const Image& a, const Image& b) {
        double sum = 0;
        for (size_t i = 0; i < a.pixels.size(); ++i) sum += std::abs(a.pixels[i] - b.pixels.at(i));
        return sum / static_cast<double>(a.pixels.size());
    }
};

// The same moment twice: once all that led there was drawn, once nothing, so that each picture has to be read
// for this frame.
TEST_F(PicturesTest, ASceneIsWholeInItsFirstFrame) {
    for (const char* scene : {SceneName::mainMenu, SceneName::gamePlay}) {
        Image shown[2];
        // The drawn pass comes first. The flag is also the index, so its picture lands in shown[1]
        // and the other in shown[0].
        for (const bool isDrawn : {true, false}) {
            // Each pass begins without a save, or the second would start from what the first had
            // left and show another moment.
            std::filesystem::remove_all(data);
            Trial trial({.data = data, .scene = scene, .isDrawn = isDrawn});
            ASSERT_TRUE(trial.GoTo(scene, 30));
            for (int i = 0; i < 240; ++i) trial.Frame();  // until there is more than the sky
            StillPicture::Current().Take();
            trial.Frame();
            shown[isDrawn] = Renderer::Current()->Read();
            // Lets go of the pictures this pass has read. If they stayed, the pass without drawing
            // would find them ready and prove nothing.
            Pictures::Get().Free(Renderer::Current()->Number() + 1);
        }
        EXPECT_LT(Difference(shown[0], shown[1]), 1) << scene;
    }
}

TEST_F(PicturesTest, AFlightGoesOnWhenThePhoneHasTakenTheGraphicsAway) {
    Trial trial({.pilot = "good", .data = data, .scene = SceneName::gamePlay, .isDrawn = true});
    ASSERT_TRUE(trial.GoTo(SceneName::gamePlay, 30));
    // Kept from before the graphics are lost, so that the very same run can be asked for at the
    // end.
    const Ref<GamePlayManager> run = GamePlayManager::Current();
    for (int i = 0; i < 600; ++i) trial.Frame(i % 10 == 0);
    // Pushes the event and has it taken at once, so it has worked before the next frame begins.
    const auto tell = [&](Uint32 type) {
        SDL_Event event{.type = type};
        SDL_PushEvent(&event);
        App::Current().TakeEvents();
    };
    tell(SDL_APP_WILLENTERBACKGROUND);
    for (int i = 0; i < 90; ++i) trial.Frame();  // until the pause is there
    const Image before = Renderer::Current()->Read();
    const Texture::Memory held = Texture::Held();

    // The window is fetched while the old context is still current, as it is needed to make the
    // new one. Everything the old context held is gone after this, so each texture has to be made
    // again.
    SDL_Window* window = SDL_GL_GetCurrentWindow();
    SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
    SDL_GL_CreateContext(window);
    tell(SDL_RENDER_DEVICE_RESET);
    tell(SDL_APP_DIDENTERFOREGROUND);
    trial.Frame();
    EXPECT_LT(Difference(Renderer::Current()->Read(), before), 1);
    // A quarter more than before is allowed. Textures counted twice, once for the lost context and
    // once for the new one, would go beyond that.
    EXPECT_LE(Texture::Held().phone, held.phone + held.phone / 4);
    ASSERT_TRUE(run);
    EXPECT_FALSE(run->IsEnding());
}

TEST_F(PicturesTest, ScenesInARowTakeNoMoreThanTheFirst) {
    Trial trial({.data = data, .scene = SceneName::mainMenu, .isDrawn = true});
    // Setting SCENES_IN_A_ROW gives the number of scenes and prints the memory after each one.
    // Without it there are ten and nothing is printed.
    const char* wanted = std::getenv("SCENES_IN_A_ROW");
    size_t most = 0;
    for (int i = 1; i <= (wanted ? std::atoi(wanted) : 10); ++i) {
        const char* scene = i % 2 ? SceneName::mainMenu : SceneName::gamePlay;
        ASSERT_TRUE(trial.GoTo(scene, 30));
        for (int frame = 0; frame < 300; ++frame) trial.Frame(frame % 10 == 0);
        const size_t held = Texture::Held().phone;
        if (wanted) std::printf("%3d %6.1f MB of textures\n", i, static_cast<double>(held) * 1e-6);
        // The first three scenes set the mark, and each later one may exceed it by a tenth: with
        // 100 MB as the mark, 110 still pass.
        if (i > 3) EXPECT_LE(held, most + most / 10) << i;
        // The mark is frozen after the third scene. If it kept rising, a slow leak would lift its
        // own limit and never be noticed.
        most = i > 3 ? most : std::max(most, held);
        // Asks for the scene that the next pass waits for: after an odd pass the fight, after an
        // even one the menu.
        SceneLoader::Instance().LoadLevel(i % 2 ? SceneName::gamePlay : SceneName::mainMenu);
    }
}

}  // namespace game
