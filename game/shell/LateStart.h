#pragma once
// Services that no player waits for: they begin one after the other once the login can be seen, and never
// while a scene changes. Each says so itself, in its own file; ApplicationManager begins them.
//
//     static const LateStart store(LateStart::Store, [] { IAPManager::Instance().InitializePurchasing(); });

#include <functional>

#include "engine/scene/Routine.h"
#include "game/Game.h"

namespace game {

struct LateStart {
    enum Place { Attribution, Analytics, Store, Ads };  // in this order
    LateStart(Place place, std::function<void()> begin);

    static Routine BeginAll();
};

}  // namespace game
