#pragma once
// One banner: the pet that it is about sits in its nest until the banner ends, and whoever draws in vain sees
// when one with five stars is certain. Its template is ui/menu/shop/banner.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
class Slider;
}  // namespace engine

namespace game {

class ClockTicker;
class CurrencyCostItemUI;
class ModelLook;
class StarsHelper;
struct BannerData;

class RowTimeLimitedDroneBoxController final : public Component {
    COMPONENT(RowTimeLimitedDroneBoxController, Component)

  public:
    void SetData(const BannerData& banner);
    // Whether the player has had a look at it since the game was started.
    static bool IsSeen(const std::string& bannerId);

    void OnCreated() override;
    void OnFrame() override;

  private:
    void Buy(int quantity);
    void ShowHelp();

    std::string droneBoxId;
    Ref<ModelLook> pet;
    Ref<Label> txtTitle, txtPity;
    Ref<StarsHelper> stars;
    Ref<Slider> pity;
    Ref<Button> btnHelp, btnBuyOne, btnBuyTen;
    Ref<CurrencyCostItemUI> priceOne, priceTen;
    Ref<ClockTicker> timeLeft;
    std::vector<Ref<ImageView>> featured;  // besides the first
    float seen = 0;                        // seconds
};

}  // namespace game
