/*
 * Fills one banner from a copy of a player's entry, and fills it anew whenever a list uses the row
 * again. SetData is the way in and stores the entry first, because the name, the team, the change
 * of rank, the trophies and later the taps are all read from that copy. ShowTrophiesInstead comes
 * after it, as SetData writes the score and hides the crest again.
 */
#include "game/ui/menu/league/LeaderboardRowController.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/menu/league/PlayerFace.h"

namespace game {

DESCRIBE(LeaderboardRowController) {
    AUTHORED(tellsGuest, txtRank, txtName, txtPoint, txtRankChanged, txtTrophy, face, background,
             sprDefaultBG, myBackground, imgRankUp, imgRankDown, trophyContainer, rightArrow, tops, ship,
             leftPet, rightPet, iconTrophy, imgLeague, btnSendEnergy, sway);
}

void LeaderboardRowController::OnCreated() {
    if (Button* all = GetObject().Find<Button>()) all->tapped.Add(this, [this] { OnClick(); });
    if (btnSendEnergy)
        btnSendEnergy->tapped.Add(this, [this] {
            if (onSendEnergy) onSendEnergy(item);
        });
}

// No two banners flutter alike.
void LeaderboardRowController::OnStarted() {
    // Neighbours in rank land far apart in the movement: rank 1 gives 0.382, rank 2 gives 0.764,
    // and rank 3 gives 1.146, which wraps to 0.146.
    if (sway) sway->Play("Tow", std::fmod(0.382f * static_cast<float>(item.rank), 1.0f));
}

// The listeners made in OnCreated stay for the row's whole life; only these two belong to the list
// that used it, and they may hold on to its screen.
void LeaderboardRowController::OnReturned() { onClick = onSendEnergy = nullptr; }

void LeaderboardRowController::OnClick() {
    // Called through a copy, since the handler may clear or replace onClick while it still runs.
    if (const auto call = onClick) call(item);
}

std::string LeaderboardRowController::NameOf(const WSLeaderBoardItem& player) {
    return player.IsMe() ? Player().name : player.NameShown();
}

std::string LeaderboardRowController::NameShown() const {
    const std::string name = NameOf(item);
    const bool isGuest = item.IsMe() && name.find("Guest") != std::string::npos;
    return tellsGuest && isGuest ? Texts::Fill("League/ThisIsYou", name) : name;
}

// Any part of a row may be missing.
static void Show(const Ref<Object>& part, bool on) {
    if (part) part->SetActive(on);
}
// No picture hides the part, so callers pass null for whatever a player doesn't have.
static void Show(const Ref<ImageView>& part, const Picture* picture) {
    if (!part) return;
    part->GetObject().SetActive(picture != nullptr);
    if (picture) part->Show(picture);
}

void LeaderboardRowController::SetData(RowType type, const WSLeaderBoardItem& player, bool showTrophyForMe) {
    item = player;
    const bool isMe = item.IsMe();
    constexpr int unranked = std::numeric_limits<int>::max();
    if (txtRank) txtRank->SetText(item.rank == unranked ? "#" : std::to_string(item.rank));
    txtName->SetText(NameShown());
    txtPoint->SetText(Format("{0:N0}", item.score));
    face->Show(item);
    const FrameItemInfo* frame = PlayerFace::FrameOf(item);
    const Picture* cloth = frame && frame->sprBackground ? frame->sprBackground : sprDefaultBG;
    // The common cloth gives way only if the template has a warm one; without it the player's own
    // row keeps the cloth and isn't left bare.
    Show(background, isMe && myBackground ? nullptr : cloth);
    Show(myBackground, isMe);
    for (size_t i = 0; i < tops.size(); ++i) Show(tops[i], item.rank == static_cast<int>(i) + 1);
    ShowTeam();
    ShowRankChange();
    ShowTrophies(showTrophyForMe && isMe);
    if (btnSendEnergy) {
        btnSendEnergy->GetObject().SetActive(type == RowType::Friend && !isMe);
        btnSendEnergy->usable = item.canReceiveStamina;
        Show(rightArrow, item.canReceiveStamina);
    }
}

void LeaderboardRowController::ShowTeam() {
    const auto look = [](const auto* info, int stars) {
        const ModelInfo* model = info ? info->Model(stars) : nullptr;
        return model ? model->Icon() : nullptr;
    };
    // Pets count from 1, so 0 means none, while for the ship 0 is a real type and only a negative
    // one means none.
    const auto pet = [&](int type, int stars) {
        return type < 1 ? nullptr : look(DOListPet::GetPetInfo(static_cast<PetType>(type)), stars);
    };
    Show(ship, item.tambletType < 0 ? nullptr
                                    : look(DOListShip::GetMountInfo(static_cast<MountType>(item.tambletType)),
                                           item.tambletLevelEvolution));
    Show(leftPet, pet(item.leftPetType, item.leftPetLevelEvolution));
    Show(rightPet, pet(item.rightPetType, item.rightPetLevelEvolution));
}

void LeaderboardRowController::ShowRankChange() {
    // Negative is upwards: -3 shows "3" with the mark for up. The value counts only while
    // isRankChanged is set.
    const int places = item.isRankChanged ? item.rankChangedValue : 0;
    if (txtRankChanged) {
        txtRankChanged->GetObject().SetActive(places != 0);
        txtRankChanged->SetText(std::to_string(std::abs(places)));
    }
    Show(imgRankUp, places < 0);
    Show(imgRankDown, places > 0);
}

static const Picture* CrestOf(const WSLeaderBoardItem& player) {
    const auto& leagues = LeagueInfo::Instance().seasonPrizeInfo.prizes;
    const auto own = std::ranges::find(leagues, player.currentSeasonLeague, &LeagueSeasonPrizeItem::id);
    return own == leagues.end() ? nullptr : own->icon;
}

void LeaderboardRowController::ShowTrophies(bool areWanted) {
    Show(trophyContainer, areWanted);
    // A row used before may still carry the crest from ShowTrophiesInstead.
    Show(imgLeague, nullptr);
    if (!areWanted || !trophyContainer) return;
    txtTrophy->SetText(std::to_string(item.trophies));
    Show(iconTrophy, CrestOf(item));
}

void LeaderboardRowController::ShowTrophiesInstead() {
    txtPoint->SetText(std::to_string(item.trophies));
    Show(imgLeague, CrestOf(item));
}

}  // namespace game
