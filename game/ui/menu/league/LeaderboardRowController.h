#pragma once
// One player on a board: their place, their face, their ship with its pets, and on the banner that it tows
// their name and score. The player's own banner is the only warm one. All boards of the league and of events
// show it, in lists that use their rows again; its template is ui/menu/league/leaderboard-row.
//
//     rows->Show(board.size(), [this](Object& row, size_t i) {
//         auto& one = row.Get<LeaderboardRowController>();
//         one.SetData(LeaderboardRowController::RowType::League, board[i]);
//         one.onClick = [this](const WSLeaderBoardItem& player) { ShowProfile(player); };
//     });

#include <functional>
#include <vector>

#include "engine/motion/Animator.h"
#include "engine/scene/Component.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"

namespace game {

class PlayerFace;

class LeaderboardRowController : public Component {
    COMPONENT(LeaderboardRowController, Component)

  public:
    enum class RowType { League, Friend };

    std::function<void(const WSLeaderBoardItem&)> onClick;
    std::function<void(const WSLeaderBoardItem&)> onSendEnergy;  // to a friend

    // The trophies are those of the leagues of a season; only the player's own are shown.
    void SetData(RowType type, const WSLeaderBoardItem& player, bool showTrophyForMe = false);
    void ShowTrophiesInstead();  // of the score, with the crest of the player's league
    void OnClick();

    void OnCreated() override;
    void OnStarted() override;
    void OnReturned() override;

    static std::string NameOf(const WSLeaderBoardItem& player);  // the player's own is that of the profile

  private:
    std::string NameShown() const;
    void ShowTeam();
    void ShowRankChange();
    void ShowTrophies(bool areWanted);

    WSLeaderBoardItem item;
    bool tellsGuest = false;  // who they are: nobody knows the name that they were given

    // Only the name, the score and the face are on every row.
    Ref<Label> txtRank, txtName, txtPoint, txtRankChanged, txtTrophy;
    Ref<PlayerFace> face;
    Ref<ImageView> background;
    const Picture* sprDefaultBG = nullptr;
    Ref<Object> myBackground, imgRankUp, imgRankDown, trophyContainer, rightArrow;
    std::vector<Ref<Object>> tops;  // the marks of the first three
    Ref<ImageView> ship, leftPet, rightPet, iconTrophy, imgLeague;
    Ref<Button> btnSendEnergy;
    Ref<Animator> sway;
};

}  // namespace game
