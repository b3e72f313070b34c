/*
 * Shows a league's name, crest and trophy count; whether it is the current one is set separately.
 */
#include "game/waiting/league/LeagueIconController.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(LeagueIconController) { AUTHORED(txtName, txtTrophy, imgLeague); }

void LeagueIconController::SetData(const std::string& name, const Picture* icon, int trophy) {
    txtName->SetText(name);
    imgLeague->Show(icon);
    txtTrophy->SetText(std::to_string(trophy));
}

void LeagueIconController::SetEnabled(bool isCurrentLeague) {
    // Halving red, green and blue darkens the crest, while alpha stays at 1 and keeps it opaque.
    imgLeague->color = isCurrentLeague ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.5f, 1};
}

}  // namespace game
