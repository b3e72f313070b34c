#pragma once
// Tells what is in an egg or a banner, and how likely each is, before anybody pays. Its template is
// ui/menu/shop/chances.

#include "game/player/progress/rewards/Chances.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
class RowList;
}  // namespace engine

namespace game {

class PopupChances final : public IPopupController {
    COMPONENT(PopupChances, IPopupController)

  public:
    static void Show(const std::string& title, const std::string& description,
                     const std::vector<ChancesOfStars>& chances);
    void Init(const std::string& title, const std::string& description,
              const std::vector<ChancesOfStars>& chances);

  private:
    Ref<Label> titleText, message;
    Ref<RowList> rows;
};

}  // namespace game
