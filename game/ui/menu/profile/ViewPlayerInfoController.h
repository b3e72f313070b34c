#pragma once
// A player of a board, introduced: the team that flew with its gear, how far they have come, and the league
// that the score belongs to. Who taps a row of a league sees it; the player's own row shows the present team.
// Its template is ui/menu/profile/player.
//
//     ViewPlayerInfoController::Show(row);

#include <array>
#include <memory>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class ImageView;
class Label;
class LayoutItem;
}  // namespace engine

namespace game {

class EquipmentCell;
class FormationUiLoader;
class PanelNameTagController;
class PlayerFace;
class TeamCard;
class UIStarList;
struct EquipmentItemData;
struct IMountInfo;
struct PetDetail;
struct WSLeaderBoardItem;

class ViewPlayerInfoController final : public IPopupController {
    COMPONENT(ViewPlayerInfoController, IPopupController)

  public:
    static void Show(const WSLeaderBoardItem& player, bool showCurrentLeague = true);

    void Init(const WSLeaderBoardItem& player, bool showCurrentLeague);

  private:
    void ShowOwnTeam();
    void ShowTeamOf(const WSLeaderBoardItem& player);
    void ShowGear(const std::array<std::shared_ptr<EquipmentItemData>, 3>& worn);
    void ShowShip(const IMountInfo* ship, int level, int stars);

    Ref<Label> titleText, txtLevel, txtScore, txtShipLevel, txtId, txtVip, leagueName;
    Ref<PlayerFace> face;
    Ref<ImageView> leagueIcon;
    Ref<Object> currentSeason, vip, gear;
    Ref<LayoutItem> body;
    Ref<FormationUiLoader> squad;
    Ref<UIStarList> starsTamblet;
    Ref<PanelNameTagController> tag;
    Ref<TeamCard> leftPetCard, rightPetCard;
    Ref<EquipmentCell> weapon, hat, jewel;
};

}  // namespace game
