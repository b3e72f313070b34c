#pragma once
// Where more hearts of a ship can be found, when the player has too few: the shop of the day, the dungeons
// and the treasure hunts. Whoever chooses one is led there, and leaves the places of the menu.
//
//     PromptForShipPart(*ship, missing);

#include <functional>
#include <vector>

#include "game/shell/popups/IPopupController.h"
#include "game/ui/menu/frame/Place.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

struct MountDetail;

class PromptForShipPartController final : public IPopupController {
    COMPONENT(PromptForShipPartController, IPopupController)

  public:
    void Init(const MountDetail& ship, int missing);

    void OnCreated() override;

  private:
    // Shows the button, or tells what opens the place to which it leads.
    void ShowWay(Button& button, const char* place, const std::string& closed);
    void Tell(const std::string& line);
    void LeaveFor(const char* place);

    Ref<ImageView> heart;
    Ref<Label> textMissing, hint;
    Ref<Button> dailyShop, dungeon, treasureHunt, back;
};

void PromptForShipPart(const MountDetail& ship, int missing, std::function<void()> onFinished = {});

}  // namespace game
