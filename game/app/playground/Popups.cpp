// Dialogs and messages as the player meets them, one after the other: answer one to see the next.

#include "engine/base/Texts.h"
#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"
#include "game/player/progress/league/LeagueRewards.h"
#include "game/player/save/DataManager.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/settings/RateAppController.h"
#include "game/ui/prompts/PromptForResourceController.h"

namespace game {
namespace {

// Each turn of Next opens one thing and hands it Next again as what to do when it is done. So the
// show moves on by itself only if every way out of a dialog leads back here.
class PopupShow final : public Component {
    COMPONENT(PopupShow, Component)

  public:
    void OnStarted() override {
        // The scene can be started directly, so the save may not be there yet; one that is there
        // must not be set up twice.
        if (!DataManager::IsInited()) DataManager::Init();
        Next();
    }

  private:
    void Next() {
        auto& popups = PopupManager::Instance();
        // A copy goes into each callback and holds a bare pointer to this component, which
        // therefore has to outlive whatever is open.
        const auto next = [this] { Next(); };
        // The count goes up before anything opens, so a callback finds the next case ready. The
        // remainder runs from 0 to 13: 13 falls to the default, and the turn after it begins again
        // at 0. A new case needs a higher divisor.
        switch (shown++ % 14) {
            case 0:
                return popups.CreatePopupDialog({.title = Texts::Of("UI/Notice"),
                                                 .message = Texts::Of("UI/QuitGameWarning"),
                                                 .onSubmit = next,
                                                 .onCancel = next,
                                                 .xCancels = true});
            case 1:
                return popups.CreatePopupMessage(Texts::Of("UI/Warning"),
                                                 Texts::Fill("TreasureHunt/Feature will unlock at level", 7),
                                                 {}, next);
            case 2:
                // There is no cancel button here, so the X needs its own way on.
                return popups.CreatePopupDialog({.message = Texts::Of("UI/RemoveAdsDetails"),
                                                 .submit = Texts::Of("UI/Update"),
                                                 .onSubmit = next,
                                                 .onX = next,
                                                 .hasCancel = false});
            case 3:
                StartRoutine(Talk(this));
                return;
            case 4:
                popups.CreatePopupReward({ItemID::diamond, 1250}, {}, next);
                return;
            case 5:
                popups.CreatePopupReward(
                    WSRewardData(WSPetDetail{.levelEvolution = 3, .petType = PetType::Pet_00}), {}, next);
                return;
            case 6: {
                // The piece of equipment is put together by hand and held by a shared pointer, so
                // it may outlive this block if the popup keeps the reward.
                WSRewardData sabre;
                sabre.equipment = std::make_shared<EquipmentItemData>();
                sabre.equipment->infoId = ItemID::Equipment_Weapon_00;
                sabre.equipment->rarity = Rarity::Rare;
                popups.CreatePopupReward(sabre, {}, next);
                return;
            }
            case 7:
                return popups.CreatePopupMessageNoTitle(Texts::Of("UI/PremiumPerkAdFreeReward"),
                                                        Texts::Of("UI/RemoveAdsDetails"), {}, next);
            case 8:
                return PromptForBuyGold(1'000'000, next);
            case 9:
                // Replaced before the prompt opens, so that asking for the shop doesn't lead out
                // of the show.
                PromptForResourceController::openShop = [](auto) {};
                return PromptForBuyStamina(200, next);
            case 10:
                // Two notices: a full one, 20 of 20, then after three seconds one at 1240 of 2000,
                // which is 62 percent. Nothing is closed by the player here, so the timer calls
                // next, right after the second has appeared.
                InGameNotiController::SpawnView(
                    {IN_GAME_NOTI::BATTLE_PASS, Texts::Of("UI/PremiumPerkPatrolSpdUp"), 20, 20});
                AfterReal(3, [next] {
                    InGameNotiController::SpawnView(
                        {.type = IN_GAME_NOTI::PIGGY, .progress = 1240, .target = 2000});
                    next();
                });
                return;
            case 11:
                // Open returns the controller, and the way on is hung on it afterwards.
                popups.Open<RateAppController>("ui/menu/settings/rate").onClose = next;
                return;
            case 12:
                // Written before Welcome goes to the place, so that the news is there when it
                // opens.
                LeagueRewards::News().inactiveDays = 3;
                StartRoutine(Welcome(this));
                return;
            default:
                // The loading cover is opened while the callback is being made, so before the two
                // seconds and not after them. The callback holds on to what was returned until it
                // has run.
                AfterReal(2, [next, cover = popups.ShowPopupLoading()] {
                    PopupManager::Instance().CreateToast(
                        Texts::Fill("TreasureHunt/Feature will unlock at level", 7));
                    next();
                });
        }
    }
    // Awaits the whole talk and then moves on. It uses self after the wait, so the component must
    // still be there.
    static Routine Talk(PopupShow* self) {
        co_await DialogueManager::StartShowDialogueList(Table<DialogueList>("dialogues/greeting"));
        self->Next();
    }
    static Routine Welcome(PopupShow* self) {
        co_await Go("LeagueReward");
        self->Next();
    }
    int shown = 0;
};
DESCRIBE(PopupShow) {}

SCENE(popups) {
    // The backdrop is optional: if its template can't be loaded, the show runs without it.
    if (const TemplateRef below = Template::Load("ui/backdrop")) below->Create(&scene);
    Object::Create("show", &scene).Add<PopupShow>();
}

}  // namespace
}  // namespace game
