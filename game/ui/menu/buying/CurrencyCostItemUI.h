#pragma once
// A price: an amount with the picture of its currency, or what a shop for real money asks for. Beside the
// label, an icon may be missing.

#include "engine/scene/Component.h"
#include "game/catalogue/PriceInfo.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI final : public Component {
    COMPONENT(CurrencyCostItemUI, Component)

  public:
    void Load(const PriceInfo& price);
    void Hide() { GetObject().SetActive(false); }

  private:
    Ref<Label> priceText;
    Ref<ImageView> icon;
    std::string prefix;
};

}  // namespace game
