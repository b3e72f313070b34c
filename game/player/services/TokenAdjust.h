#pragma once
// How far players get who came through an advertisement: the first endless run, the tenth, level five. The
// attribution service knows each milestone by a token that it gave out for it. Nobody is told of one without.

#include <map>
#include <string>
#include <string_view>

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class TokenAdjust : public Module {
  public:
    explicit TokenAdjust(World&);
    static TokenAdjust& Current() { return World::Current().Get<TokenAdjust>(); }

    // By the names of their milestones, from assets/tables/attribution.json.
    std::map<std::string, std::string> tokens;

    bool Track(const std::string& milestone) const;  // false when it has no token
    // Tells the makers of the game as well: "level_up" and 5 is the milestone "level_up_5".
    void Reach(std::string_view what, int count) const;
};

}  // namespace game
