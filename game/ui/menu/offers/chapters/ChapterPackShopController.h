#pragma once
// The shop's island with the packs of the chapters, one after the other. Its sign leads to their own place.
// Its template is ui/menu/offers/chapter-island.

#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/ui/menu/shop/ShopTabController.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class Picnic;

class ChapterPackShopController final : public ShopTabController {
    COMPONENT(ChapterPackShopController, ShopTabController)

  public:
    void Refresh() override;
    void OnCreated() override;
    void OnFrame() override;

  private:
    void Look(size_t pack);

    Ref<Picnic> picnic;
    Ref<Button> plaque;
    Ref<Label> title, guarantee;
    std::vector<ChapterPackInfo> packs;
};

}  // namespace game
