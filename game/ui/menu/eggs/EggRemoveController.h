#pragma once
// Asks whether an egg shall go for good, to make room for a better one. That costs some diamonds or a video.

#include <functional>

#include "game/progress/EggStoreData.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ShopItemUi;

class EggRemoveController final : public IPopupController {
    COMPONENT(EggRemoveController, IPopupController)

  public:
    std::function<void(EggRemoveType)> onPaid;  // what for diamonds is still to be taken; set for one showing

    void Init(const EggSlotData& egg);

    void OnCreated() override;
    void OnReturned() override;

  private:
    void Refresh();
    Routine CountDown();

    Ref<ImageView> imgEgg;
    Ref<ShopItemUi> diamonds, video;
    Ref<Object> videoCountdown;
    Ref<Label> txtVideoCountdown;
};

}  // namespace game
