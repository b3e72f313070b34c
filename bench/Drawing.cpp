// The picture: sprites of the scene, sorted, handed to the graphics driver and drawn. With a software driver
// the pixels are filled by other threads, which do not count here.

#include <memory>

#include "bench/Bench.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/input/Window.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"

namespace bench {

using namespace engine;

namespace {

// Runs whole frames with a real window and renderer, over a field of turning sprites or a scrolled
// page. The members are built in the order they stand in and destroyed in reverse: the renderer
// needs the window, and the world goes first. A frame changes the scene, runs the world, finishes
// the picture and then shows it.
struct Stage {
    Window window{{.waitsForDisplay = false}};
    Renderer renderer{window};
    World world;
};

// Rows of fifty, from the bottom up: figure 123 is in column 23 of row 2, at -0.17, -4.44. Layers
// go by five and orders by seven, so 35 figures pass before a pair of both comes again, and
// neighbours differ in both.
void Scatter(int count, float scale) {
    for (int i = 0; i < count; ++i) {
        Object& figure = Object::Create("figure");
        figure.SetPosition(
            {static_cast<float>(i % 50) * 0.11f - 2.7f, static_cast<float>(i / 50) * 0.18f - 4.8f});
        figure.SetLocalScale(scale);
        Sprite& sprite = figure.Add<Sprite>();
        sprite.picture = &Pictures::Soft();
        sprite.layer = static_cast<DrawLayer>(i % 5 + 1);
        sprite.order = i % 7;
    }
}

void Turn(World& world) {
    for (size_t i = 0; i < world.Scene().ChildCount(); ++i) {
        Object& figure = world.Scene().Child(i);
        figure.SetLocalAngle(figure.LocalAngle() + 3);
    }
}

}  // namespace

BENCH(picture, "2,000 turning sprites, drawn", [](std::string&) {
    const auto stage = std::make_shared<Stage>();
    Scatter(2000, 0.2f);
    return [stage] {
        Turn(stage->world);
        stage->world.Frame();
        stage->renderer.Finish();
        stage->window.Show();
    };
});

BENCH(rows, "1,000 guests, scrolled and drawn", [](std::string&) {
    const auto stage = std::make_shared<Stage>();
    const Object& page = Template::Define("bench/page", R"(
<object name="screen"><Canvas/><Box/><template path="playground/furniture/widgets"/></object>)")
                             .Create();
    // The list is held by reference and belongs to the scene, so the stage has to be captured with
    // it.
    return [stage, &list = *page.FindBelow<ScrollView>()] {
        list.Scroll(list.Scrolled() + Vec2(0, 45));
        stage->world.Frame();
        stage->renderer.Finish();
        stage->window.Show();
    };
});

}  // namespace bench
