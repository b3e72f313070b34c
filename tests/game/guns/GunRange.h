#pragma once
// A run with nobody in it yet, for tests of guns: shooters, targets and bullets that are made of text.

#include <gtest/gtest.h>

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/run/GamePlayManager.h"

namespace game {

class GunRange : public testing::Test {
  protected:
    World world;
    GamePlayManager& run = Object::Create("run").Add<GamePlayManager>();

    template <class T>
    static T& Make(std::string_view xml, Vec2 position = {}) {
        static int count = 0;
        return Template::Define("test " + std::to_string(++count), xml)
            .Create(nullptr, position)
            .template Get<T>();
    }
    void Pass(double seconds) {
        for (const double end = world.time.now + seconds - 1e-6; world.time.now < end;) world.Frame(false);
    }
};

}  // namespace game
