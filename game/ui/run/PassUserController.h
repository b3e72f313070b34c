#pragma once
// Who is next on the league's board: a plate with the player whom the score is about to pass. Once it has,
// the plate leaves, and comes back with the next one.

#include <memory>
#include <vector>

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/ui/run/RunPanel.h"

namespace game {

struct WSLeaderBoardItem;

class PassUserController : public RunPanel {
    COMPONENT(PassUserController, RunPanel)
  public:
    using Board = std::vector<std::shared_ptr<WSLeaderBoardItem>>;
    // Those above the player, the best first and everybody once. All of a board that the player isn't on.
    static Board NeedToPass(const Board& board, const std::string& userId);

    Routine Follow(Board needToPass);  // until nobody is left
    void StepAside(bool away);         // while a boss is announced

  private:
    Routine DoFollow(Board needToPass);
    void Want(bool on);
    void ShowFace(const std::string& address);

    Ref<Label> txtName, txtScore;
    Ref<Object> imgAvatar, defaultAvatar;  // one of them is there
    Ref<ImageView> photo;                  // in the first
    bool isWanted = false, isAside = false;
};

}  // namespace game
