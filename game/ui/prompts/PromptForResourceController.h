#pragma once
// Opens when the player lacks gold, diamonds or stamina for something: it says how much is missing and where
// more comes from. Screens call one of the three functions where a price can't be paid.
//
//     if (!ConsumeCash(Gold(price))) return PromptForBuyGold(price);

#include <functional>

#include "game/ui/framework/IPopupController.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

// The whole price, of which the player has a part; `onFinished` is told when the prompt is left.
void PromptForBuyGold(int cost, std::function<void()> onFinished = {});
void PromptForBuyDiamond(int cost, std::function<void()> onFinished = {});
void PromptForBuyStamina(int cost, std::function<void()> onFinished = {});

class PromptForResourceController final : public IPopupController {
    COMPONENT(PromptForResourceController, IPopupController)

  public:
    enum class ResourceType : int32_t { Gold, Diamond, Wing };  // wings are stamina

    // The way to the shop, for whoever brings one; as long as nobody does there is no button for it.
    static inline std::function<void(ResourceType)> openShop;

    void Show(ResourceType shown, int expectedResourceValue);
    void OnCreated() override;

  private:
    ResourceType type{};
    Ref<ImageView> picture;
    Ref<Label> titleText, missing, hint;
    Ref<Button> submit, shop;
};

}  // namespace game
