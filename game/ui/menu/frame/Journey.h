#pragma once
// How one view of the menu gives way to another, as if the player travelled: what was seen fades, what is at
// the new place comes in from where it hangs or stands, and a ship or pet that both have stays in view and
// glides over. Nothing can be touched meanwhile, and what was left not before the player is back. One that
// still runs is over when the next begins.

#include <functional>
#include <optional>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class Journey : public Module {
  public:
    explicit Journey(World&) {}

    // Both have a group. The parts of `place`, which may be the new one itself, come in one by one; without
    // it the new one fades in as a whole.
    static void Begin(Object& from, Object& to, Object* place, std::function<void()> then = {});

    // Somebody who was tapped where only a picture stands comes along, and is whom the next view shows alive.
    // Where that was in the world, and how large beside the new place.
    static void Invite(Vec2 from, float size);

    // Only who is seen in both glides over: for views that come and go in a way of their own.
    static void Carry(const Object& from, const Object& to);

  private:
    void FinishLast();
    void Glide(const Object& from, const Object& to);
    void BringIn(Object& part);
    bool Glides(const Object& part) const;

    std::vector<Tween> moves;
    std::vector<Ref<Object>> gliding;
    struct Guest {
        Vec2 from;
        float size;
    };
    std::optional<Guest> guest;
};

}  // namespace game
