// A place of the menu to copy from, in one file and one template: playground/place. The player's ship visits
// the pets that stay at home. It has a way from home with a badge, tabs, a long list, a view within it, a
// countdown and one golden button with a price. Start it with --scene place, and tap "Events"; the last tab
// of the menu is a page of its own.

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/app/playground/LeadHome.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/Squads.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/frame/MenuPage.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/popups/ShowRewards.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "game/ui/widgets/ViewTabs.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/motion/Sparks.h"

namespace game {

class SamplePlace final : public MenuScreen {
    COMPONENT(SamplePlace, MenuScreen)

  public:
    static Notices Waiting(const Place::News&) { return {.green = picnics == 0}; }

    void OnCreated() override {
        go->tapped.Add(this, [this] { HaveLunch(); });
        countdown->over.Add(this, [this] { Refresh(); });
        tickle->tapped.Add(this, [this] { PunchScale(*pet, {0.15f, -0.1f}, 0.5f, 4); });
        treat->tapped.Add(this, [this] { GiveTreat(); });
        leave->tapped.Add(this, [this] { GoBack(); });
        rows->Show(0, [this](Object& row, size_t i) {
            const PetDetail& pet = *OwnPets().listPetDetail.at(i);
            row.Get<TeamCard>().SetData(pet);
            row.Get<Button>().tapped.Set(this, [this, i] { Meet(*OwnPets().listPetDetail.at(i)); });
        });
    }

  protected:
    void GoTo(const Destination& to) override {
        squad = static_cast<size_t>(to.squad.value_or(0));
        tabs->Show(to.tab);
    }

    void Refresh() override {
        const auto flying = GetSquad(squad).mountDetail;
        ship->Show(flying ? flying->Info()->Model(flying->levelEvolution) : nullptr);
        name->SetText(flying ? flying->Info()->MountName() : "");
        rows->Refresh(OwnPets().listPetDetail.size());
        price->Load(lunch);
        treatPrice->Load(honey);
        countdown->CountTo(DateTimeHelper::GetTimeNow().Date() + TimeSpan::Days(1));
    }

  private:
    void HaveLunch() {
        if (!ConsumeCash(lunch)) return AskForMore(lunch);
        ++picnics;
        StartRoutine(ShowRewards(ReceiveReward({{ItemID::gold, 25}, {ItemID::diamond, 1}})));
    }

    void GiveTreat() {
        if (!ConsumeCash(honey)) return AskForMore(honey);
        StartRoutine(FlySparks(spark, treat->Position(), &pet->GetObject()));
    }

    void Meet(const PetDetail& who) {
        pet->Show(who.Info()->Model(who.levelEvolution));
        petName->SetText(who.Info()->PetName());
        Enter(*meeting);
    }

    const PriceInfo lunch = Gold(20), honey = Diamonds(1);
    static inline int picnics = 0;

    Ref<ModelLook> ship, pet;
    Ref<Label> name, petName;
    Ref<ViewTabs> tabs;
    Ref<RowList> rows;
    Ref<Button> go, tickle, treat, leave;
    Ref<CurrencyCostItemUI> price, treatPrice;
    TemplateRef spark;
    Ref<ClockTicker> countdown;
    Ref<Object> meeting;  // a view of its own, with one pet
    size_t squad = 0;
};
DESCRIBE(SamplePlace) {
    AUTHORED(ship, pet, name, petName, tabs, rows, go, tickle, treat, leave, price, treatPrice, spark,
             countdown, meeting);
}

// A page behind a tab: playground/tab-page.
class SampleTabPage final : public MenuPage {
    COMPONENT(SampleTabPage, MenuPage)

  public:
    Notices CountNotices() override { return {.red = 1}; }

  protected:
    void Refresh() override {
        words->SetText(Format("There are {0} pets on the hill.", OwnPets().listPetDetail.size()));
    }

  private:
    Ref<Label> words;
};
DESCRIBE(SampleTabPage) { AUTHORED(words); }

namespace {

Routine OpenPlace() {
    // Pages of the game say this at the end of their own file; this one is only there after this scene.
    static const Place place("Events", {.opens = "playground/place",
                                        .isOpen = [](const Place::News&) { return true; },
                                        .waits = SamplePlace::Waiting});
    static const Place page(
        "TreasureHunt",
        {.opens = "playground/tab-page", .icon = "icons/map", .term = "Home/Events", .tab = 2});
    co_return;
}

SCENE(place) { LeadHome(scene, OpenPlace); }

}  // namespace
}  // namespace game
