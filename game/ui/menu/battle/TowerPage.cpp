// The next floor of the tower of trials. Who has reached the top may climb again, through other floors.

#include "engine/base/Texts.h"
#include "game/catalogue/maps/MapInfo.h"
#include "game/progress/events/DungeonEventData.h"
#include "game/save/Wallet.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/battle/BattlePage.h"
#include "game/ui/menu/buying/ShopBuyButton.h"

namespace game {

// The page has two states, told apart by whether the tower has a floor selected. With one, it
// shows that floor and can fly; without one, it is at the top and may offer a new climb for a
// price.
class TowerPage final : public BattlePage {
    COMPONENT(TowerPage, BattlePage)

  public:
    void OnCreated() override {
        BattlePage::OnCreated();
        // The price that the button hands over is ignored, as ClimbAgain asks the tower for the
        // current one.
        again->onBuy.Add(this, [this](const PriceInfo&) { ClimbAgain(); });
    }
    void OnEnabled() override {
        // The exchange returns the old value, so the data is marked as changed only at the first
        // visit, not each time the page opens.
        if (!std::exchange(DataManager::Instance().didOpenDungeon, true)) DataManager::MarkChanged();
        BattlePage::OnEnabled();
    }

  protected:
    View Look() override {
        const auto tower = DungeonEvent_04_Data::Current();
        View view{.sky = sky, .landmark = landmark, .place = Texts::Of("Dungeons/Tower_Name")};
        const MapInfo* floor = tower->MapInfoSelected();
        view.canFly = floor != nullptr;
        const bool canReset = !floor && tower->CanReset();
        // Set on each look, before the two states part, so that the button also goes away once
        // there is a floor again.
        again->GetObject().SetActive(canReset);
        if (!floor) {
            view.next = Texts::Of("Home/TowerTop");
            if (canReset) view.best = Texts::Of("Home/TowerAgain");
            const int price = tower->PriceOfReset();
            // A price of 0 is loaded as free, which gives the button its free look in place of an
            // amount of 0 diamonds.
            again->Load(price > 0 ? Diamonds(price) : PriceInfo{.currency = PriceInfo::Currency::free});
            return view;
        }
        // Floors are counted from 0 but shown from 1: currentMap 4 reads as floor 5.
        view.next = Texts::Fill("Home/Floor", tower->currentMap + 1);
        if (tower->highScore > 0) view.best = Texts::Fill("Run/Best", tower->highScore);
        view.sights = SightsOf(*floor);
        view.stamina = floor->staminaCost;
        return view;
    }
    Request<WSReply<WSStartGameResponse>> Ask() override {
        const auto tower = DungeonEvent_04_Data::Current();
        return WebserviceHelper::StartEventTowerOfTrials(tower->eventId, tower->currentMap);
    }

  private:
    void ClimbAgain() {
        const auto tower = DungeonEvent_04_Data::Current();
        // Asked again at the tap, since the button shows what was true at the last look.
        if (!tower->CanReset()) return;
        // Payment comes before the reset: when it fails, the tower stays as it is and a toast says
        // why.
        if (!ConsumeCash(Diamonds(tower->PriceOfReset())))
            return PopupManager::Instance().CreateToast(Texts::Of("UI/NotEnoughDiamond"));
        tower->Reset();
        // Saved after both steps, so that the save holds the payment together with the new climb.
        DataManager::Save();
        Refresh();
    }

    std::string sky;
    const Picture* landmark = nullptr;
    Ref<ShopBuyButton> again;
};
DESCRIBE(TowerPage) { AUTHORED(sky, landmark, again); }

}  // namespace game
