// Before a flight in which ships take turns: the team that begins, and up to five ships that take over from
// it, in the order in which the player chooses them. Its template is ui/menu/scoreevents/interchange.

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Squads.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/cards/squads/StarsHelper.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/ui/menu/scoreevents/BaseEventLeaderboardController.h"
#include "game/ui/widgets/motion/HopOver.h"

namespace game {

using Team = std::vector<std::shared_ptr<MountDetail>>;

// Lets the player pick the ships that take over, then begins the flight. A tap moves a ship
// between atHome and chosen, and HaveChosen redraws both. Submitting writes the choice into the
// event, where TakeTurns reads it when the plan is made; the plan doesn't need the page for that.
class InterchangeEventPanelController final : public MenuScreen {
    COMPONENT(InterchangeEventPanelController, MenuScreen)

  public:
    void OnCreated() override {
        submit->tapped.Add(this, [this] { OnClickButtonSubmit(); });
        for (size_t i = 0; i < places.size(); ++i)
            places[i]->GetObject().Get<Button>().tapped.Add(this, [this, i] { OnClickRemoveMount(i); });
    }

  protected:
    void GoTo(const Destination& to) override {
        // Comes out null for an event of another kind as well as for one that is gone.
        eventData =
            std::dynamic_pointer_cast<InterChangeDungeon>(BaseEventLeaderboardController::Find(to.what));
        if (!eventData) return Close();  // it has just ended
        // Each visit begins with nobody chosen, also in the event itself, so an earlier choice
        // can't slip into a new flight.
        eventData->listMountInterChange.clear();
        atHome.clear();
        chosen.clear();
        isRecorded = false;
        const MountData& owned = Ships();
        const auto first = owned.CurrentMountDetail();
        for (const auto& ship : owned.listMountDetail)
            if (ship->hasSummoned && ship != first) atHome.push_back(ship);
        txtEnergyCost->SetText(std::to_string(eventData->staminaCost));
        ComeIn();
    }

    void Refresh() override {
        const auto squad = GetSquad(0);
        formation->Load(squad);
        ShowMember(0, squad.mountDetail.get());
        ShowMember(1, squad.leftPet.get());
        ShowMember(2, squad.rightPet.get());
        ShowShips();
    }

  private:
    template <class Member>
    void ShowMember(size_t place, const Member* who) {
        levels[place]->SetText(who ? Texts::Fill("Run/Level", who->level) : "");
        stars[place]->SetStar(who ? who->levelEvolution : 0, who ? who->levelEvolution : 0);
    }

    // Ten places at least, in whole rows: those without a ship stay empty.
    size_t Places() const {
        constexpr size_t least = 10;
        const auto columns = static_cast<size_t>(ships->columns);
        // Rounds up to whole rows: 11 ships in 5 columns give (11 + 4) / 5 * 5 = 15 places, and 3
        // ships in 4 columns give (10 + 3) / 4 * 4 = 12. There has to be at least one column.
        return (std::max(least, atHome.size()) + columns - 1) / columns * columns;
    }

    void ComeIn() {
        for (size_t i = 0; i < places.size(); ++i) {
            Object& place = places[i]->GetObject();
            place.SetLocalScale({0, 1});
            // The places open one after another, each 0.1 seconds after the one before.
            ScaleTo(place, 1, 0.4f).Delay(0.1f * static_cast<float>(i));
        }
        constexpr float delay = 0.1f;
        ships->Show(Places(), [this](Object& card, size_t i) { ShowShip(card, i); }, delay);
    }

    void ShowShip(Object& card, size_t index) {
        auto& shown = card.Get<TeamCard>();
        const bool isThere = index < atHome.size();
        isThere ? shown.SetData(*atHome[index]) : shown.ShowNobody();
        card.FindChild("face")->Get<Group>().opacity = isThere ? 1 : 0.4f;
        auto& button = card.Get<Button>();
        button.usable = isThere;
        // A card is drawn again whenever the lists change and may then stand for another ship, so
        // its handler is set anew with the index.
        button.tapped.Set(this, [this, index, from = Ref(&card)] { OnClickSelectMount(index, *from); });
    }

    void ShowShips() {
        for (size_t i = 0; i < places.size(); ++i)
            i < chosen.size() ? places[i]->SetData(*chosen[i]) : places[i]->ShowNobody();
        ships->Refresh(Places());
    }

    void OnClickSelectMount(size_t index, const Object& from) {
        // Tests the index again, as the list may have become shorter since the card was drawn.
        // With all places taken, a tap does nothing.
        if (index >= atHome.size() || chosen.size() == places.size()) return;
        // A share of its own, not a reference into the list: the ship is erased from there below
        // and still needed afterwards.
        const auto ship = atHome[index];
        const Object& place = places[chosen.size()]->GetObject();
        const ModelInfo* model = ship->Info()->Model(ship->levelEvolution);
        // Both positions are taken before the lists change; the ship hops to the first free place.
        StartRoutine(
            HopOver(model ? model->Icon() : nullptr, from.Position(), place.Position(), GetObject(), 0.2f));
        std::erase(atHome, ship);
        chosen.push_back(ship);
        HaveChosen(chosen.size() - 1);
    }

    void OnClickRemoveMount(size_t place) {
        if (place >= chosen.size()) return;
        LogInfo("Selected " + chosen[place]->Info()->MountName());
        // The ship returns to the end of the list, not to where it stood before.
        atHome.push_back(chosen[place]);
        chosen.erase(chosen.begin() + static_cast<std::ptrdiff_t>(place));
        // Those behind it move up: of A, B and C, taking away B leaves A and C, with C now in
        // place 1. Hence the change begins at the place that was emptied.
        HaveChosen(place);
    }

    // Once they were recorded, whatever changes is recorded as well.
    void HaveChosen(size_t changed) {
        AudioManager::PlaySound("switchTab");
        ShowShips();
        // The places before the changed one keep their ships and stay still.
        for (size_t i = changed; i < places.size(); ++i) {
            Object& place = places[i]->GetObject();
            place.SetLocalScale({1, 0.1f});
            ScaleTo(place, 1, 0.1f);
        }
        // After a first submit the player may still change the choice. The plan reads the event's
        // list, so that has to follow.
        if (isRecorded) eventData->listMountInterChange = chosen;
    }

    void OnClickButtonSubmit() {
        if (flying) return;
        if (!eventData->IsStillActive())
            return PopupManager::Instance().CreatePopupMessage(
                Texts::Of("UI/Error"), Texts::Of("Error/EventExpired"), {}, [page = Ref(this)] {
                    if (page) page->Close();
                });
        // Recorded before the flight is asked for, since TakeTurns takes the ships from the event
        // and not from this page.
        isRecorded = true;
        eventData->listMountInterChange = chosen;
        flying = StartRoutine(BaseEventLeaderboardController::LoadGamePlay(eventData, TakeTurns));
    }

    // The first team begins. The pets of the usual squads fly along with those that follow, as long as there
    // are any. Who has chosen nobody flies with the usual squads.
    static void TakeTurns(RunPlan& plan) {
        // LoadGamePlay sets the current event just before it calls this.
        const auto event =
            std::dynamic_pointer_cast<InterChangeDungeon>(DataManager::Instance().currentDungeonEventData);
        if (!event || event->listMountInterChange.empty() || plan.formation.empty()) return;
        // The plan keeps a copy of the first squad, and squads gets the whole former list. Usual
        // squads that no chosen ship fills don't fly.
        std::vector<SquadData> squads = std::exchange(plan.formation, {plan.formation[0]});
        for (const auto& ship : event->listMountInterChange) {
            // Starts at 1, as the first squad is already in. With 3 usual squads and 5 ships, the
            // first two ships take over squads 1 and 2 with their pets, and the other three fly
            // without.
            const size_t place = plan.formation.size();
            SquadData next = place < squads.size() ? std::move(squads[place]) : SquadData();
            next.mountDetail = ship;
            // The squad still has the equipment of its usual ship, so it is replaced along with
            // the ship.
            next.equipment = ship->GetListStatFromEquipment();
            plan.formation.push_back(std::move(next));
        }
    }

    std::shared_ptr<InterChangeDungeon> eventData;
    // A ship is in one of the two at a time. The order of chosen is the order in which they take
    // over.
    Team atHome, chosen;
    bool isRecorded = false;
    Ref<FormationUiLoader> formation;
    std::vector<Ref<StarsHelper>> stars;  // of the ship, of its left pet and of its right one
    std::vector<Ref<Label>> levels;
    std::vector<Ref<TeamCard>> places;
    Ref<RowList> ships;
    Ref<Button> submit;
    Ref<Label> txtEnergyCost;
    Routine flying;
};
DESCRIBE(InterchangeEventPanelController) {
    AUTHORED(formation, stars, levels, places, ships, submit, txtEnergyCost);
}

}  // namespace game
