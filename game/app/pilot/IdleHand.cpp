// Lifts the ship into the sky and lets it stay where it is: no map should let that pass for long. Around the
// fight it finds its way as a clumsy pilot does.

#include "engine/input/Hand.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

namespace {

class IdleHand final : public Hand {
    void Play(Input& input, const Moment& moment) override {
        const GamePlayManager* run = GamePlayManager::Current();
        const bool flies = run && run->currentState == GamePlayManager::State::play && run->Ship() &&
                           run->Ship()->canTouch && World::Current().time.scale > 0;
        if (!flies) other->Play(input, moment);
    }
    const std::unique_ptr<Hand> other = NamedHand::Make("clumsy");
};

const NamedHand idle{"idle", [] { return std::make_unique<IdleHand>(); }};

}  // namespace

}  // namespace game
