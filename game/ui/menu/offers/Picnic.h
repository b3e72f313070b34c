#pragma once
// Packs that are offered, each on a blanket of its own: a finger turns from one to the next, and the button
// below sells the one that is seen, for money or for a video. Its template is ui/menu/offers/picnic; whoever
// shows it says what is in the packs, and gives what a video has paid for.
//
//     picnic->Show({{.rewards = pack.rewards, .price = price}});
//     picnic->bought.Set(this, [this](size_t pack) { ... });

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Template.h"
#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace engine {
class Button;
class PageView;
}  // namespace engine

namespace game {

class PicnicBlanket;
class ShopItemUi;

class Picnic final : public Component {
    COMPONENT(Picnic, Component)

  public:
    struct Pack {
        std::vector<WSRewardData> rewards;  // as the player gets them
        PriceInfo price;                    // with its product, also where a video pays
        int salePercent = 0;
        bool isSold = false;
        std::string prompt{};          // which one sells it, for those who count
        std::function<bool()> isOn{};  // asked before it is sold; null: always
        std::function<void()> give{};  // what a video has paid for
    };
    // In place of what was shown; the same page stays in view.
    void Show(std::vector<Pack> itsPacks);
    void TurnTo(size_t pack, bool glides = true);
    size_t Page() const { return page; }
    void MarkNext(bool isNew);  // something new waits further on

    Event<size_t> turned;  // this one is seen now
    Event<size_t> bought;  // it was paid for; what money bought the player has already

    void OnCreated() override;
    void OnEnabled() override;
    void OnReturned() override;

  private:
    void ShowPage();

    std::vector<Pack> packs;
    size_t page = 0;
    TemplateRef blanket;
    Ref<PageView> pages;
    std::vector<Ref<PicnicBlanket>> blankets;  // one for each pack
    Ref<Object> row, dots;
    Ref<Button> packBefore, packAfter;
    Ref<ShopItemUi> buy;
};

}  // namespace game
