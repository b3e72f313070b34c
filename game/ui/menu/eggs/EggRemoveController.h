#pragma once
// Asks whether an egg shall go for good, to make room for a better one. That costs some diamonds or a video.

#include <functional>

#include "game/player/progress/EggStoreData.h"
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
    // What for diamonds is still to be taken. A video may pay when the question is gone.
    void Init(const EggSlotData& egg, std::function<void(EggRemoveType)> whenPaid);

    void OnCreated() override;
    void OnReturned() override;

  private:
    void Refresh();
    Routine CountDown();

    std::function<void(EggRemoveType)> onPaid;
    Ref<ImageView> imgEgg;
    Ref<ShopItemUi> diamonds, video;
    Ref<Object> videoCountdown;
    Ref<Label> txtVideoCountdown;
};

}  // namespace game
