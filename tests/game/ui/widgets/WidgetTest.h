/*
 * Gives each widget test its own world, an empty screen as parent for what it hangs up, and a way
 * to let time pass.
 */
#pragma once
// An empty screen to put widgets on, and time to let them work.

#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/ui/Interface.h"

namespace game {

using namespace engine;

class WidgetTest : public testing::Test {
  protected:
    World world;
    // Declared after the world, so the world exists before the screen is created and outlives this
    // reference.
    Object& screen =
        Template::Define("tests/screen", R"(<object name="screen"><Canvas/><Box/></object>)").Create();

    Object& Make(const char* path) { return Template::Load(path)->Create(&screen); }
    template <class T>
    T& Make(const char* path) {
        return Make(path).Get<T>();
    }
    Object& MakeFrom(const char* xml) { return Template::Define("tests/widget", xml).Create(&screen); }
    // Goes by real time, so it also ends when a test slows the game down.
    void Play(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
};

}  // namespace game
