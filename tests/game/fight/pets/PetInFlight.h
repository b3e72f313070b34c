#pragma once
// A ship in a fight with one pet on its left, as the game makes them, and a finger that can touch the sky.

#include "engine/input/Input.h"
#include "game/fight/pets/IPetController.h"
#include "game/player/save/pets/PetDetail.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

class PetInFlight : public Flight {
  protected:
    IPetController& Fly(int kind, int level = 1, PassiveSkillType skill = {}) {  // Pet_36 is 36
        auto detail = std::make_shared<PetDetail>();
        detail->petType = static_cast<PetType>(static_cast<int>(PetType::Pet_00) + kind);
        detail->level = level;
        if (skill != PassiveSkillType{}) detail->AddNewPassiveSkill(skill, 5);
        run.plan.formation.push_back({Ship(), {detail}, {}});
        TakeOff(0);
        Flying().GetObject().JumpTo({0, -2});
        Pass(0.5);
        return Pet();
    }
    IPetController& Pet() { return *team.petControllers.at(0); }
    template <class Gun>
    Gun& GunOf() {
        return *Pet().GetObject().FindBelow<Gun>();
    }

    // The ship flies there in so many seconds, and its pet with it.
    void Move(Vec2 by, double seconds) {
        const int frames = static_cast<int>(seconds * 60);
        for (int i = 0; i < frames; ++i) {
            Flying().SetPosition(Flying().Position() + by / static_cast<float>(frames));
            world.Frame(false);
        }
    }
    void Touch(int64_t finger = 0) {
        touching = finger;
        Pass(0.04);
    }
    bool holds = false;  // the first finger stays where it is
    void Hide() { Flying().myCallbackManager.onHideAndWaitToRevive(); }
    void Revive() { Flying().myCallbackManager.onRevive(); }

    PetInFlight() {
        world.Join(Moment::Input, [this, &input = world.Get<Input>()] {
            const int64_t finger = std::exchange(touching, -1);
            for (int64_t i = 0; i < 2; ++i)
                if (i == finger)
                    input.Down(i, {200, 200});
                else if (i > 0 || !holds)
                    input.Up(i, {200, 200});
        });
    }

  private:
    int64_t touching = -1;
};

}  // namespace game
