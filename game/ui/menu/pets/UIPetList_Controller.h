#pragma once
// The hills below the island, where the player's pets are at home. Above them is the squad in view with the
// two that fly in it. It is the third room of the hangar.
//
//     co_await Go("Pets", {.squad = 1});          that squad's
//     co_await Go("Pets", {.what = pet->id});     this pet; or any kind, "Pet_05"
//     co_await Go("Pets", {.tab = "shards"});
//
// To change who flies, the player says where and who, in either order.

#include <memory>
#include <optional>

#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/pets/PetsAtHome.h"
#include "game/ui/menu/pets/hills/UIPetListUsingList_Controller.h"

namespace engine {
class Group;
class Label;
}  // namespace engine

namespace game {

class PetSearchPanel;
class PetShardListController;
class UIPetDetail_Controller;
class UIPetScrollViewController;

class UIPetList_Controller final : public MenuScreen {
    COMPONENT(UIPetList_Controller, MenuScreen)

  public:
    using Side = UIPetListUsingList_Controller::Side;
    using Pet = std::shared_ptr<PetDetail>;

    void OnClickPet(const Pet& pet);
    void OnClickPetShard(PetType kind);
    void OnClickButtonChangePet(std::optional<Side> side);  // none: the first seat that is free
    void OfferSeat(const Pet& pet);                         // who wants to fly comes back to the ship
    void StartEndChangePet();
    bool IsChanging() const { return isChanging; }

    // ---- for who is led here by the hand
    Button* PlaceOf(const Pet& pet);  // on the hills; null while it isn't in sight
    Button& SeatAt(Side side) const;
    bool IsMeeting(const Pet& pet) const;

    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;
    bool StepBack() override;
    void OnLeaving() override;

  private:
    void OnClickPetUsing(Side side);
    void OnClickButtonExpand();
    void ShowHills();
    void ShowOthers();
    Routine SelectPet(Pet pet, Side side);
    Routine RemovePet(Pet pet);
    Routine ComeHome(Pet pet);
    template <class T>
    T& MakeView(Ref<T>& view, const char* path);

    Ref<UIPetListUsingList_Controller> squad;
    Ref<FormationUiLoader> squad2, squad3;  // the others, in the distance
    Ref<UIPetScrollViewController> hills;
    Ref<Button> change, book, shards, room, find;
    Ref<Label> textChange, textGuide, textRoom, textFind, textNobody;
    Ref<Group> ways;  // what rests while somebody is chosen
    Ref<PetSearchPanel> search;

    Ref<UIPetDetail_Controller> detail;  // views of its own, made when they are first seen
    Ref<PetShardListController> shardList;

    Pets pets;
    bool isChanging = false;
    std::optional<Side> changing;  // the seat that somebody is wanted for
    Pet wanted;                    // who wants a seat
    Routine acting;
};

}  // namespace game
