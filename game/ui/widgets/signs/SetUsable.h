#pragma once
// A button that can't be used now is grey, with all that its group holds. It still says when it is tapped
// (tappedUnusable), to whoever explains what is missing.

namespace engine {
class Button;
}

namespace game {

void SetUsable(engine::Button& button, bool usable);

}  // namespace game
