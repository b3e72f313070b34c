#pragma once
// Shows any described value in the console: records as trees, everything else as a field to be changed.

#include <string>

#include "engine/base/Math.h"
#include "engine/base/Type.h"
#include "game/Game.h"

namespace engine {
struct Picture;
class Texture;
}  // namespace engine

namespace game {

// A list to choose from, with room for a thumb between its lines:
//
//     if (BeginChoice("ship", present)) {
//         for (const std::string& ship : ships) if (ImGui::Selectable(ship.c_str())) present = ship;
//         EndChoice();
//     }
bool BeginChoice(const char* label, const std::string& present);
void EndChoice();
bool Choice(const Picture* icon, const std::string& name, bool isPresent);  // one of them; true: this one

// A picture, as wide as that share of the page; it has to live until the next frame.
void ShowPicture(Texture& picture, Vec2 proportions, float shareOfWidth);

// True in the frame in which it was changed. What has no text form can only be looked at.
bool EditField(const char* label, const Type& type, void* value);

// A record, list or map with all that is in it, folded. True when anything was changed.
bool EditTree(const char* label, const Type& type, void* value);

}  // namespace game
