/*
 * Draws a face in layers: a frame if one is worn, and either a photo or a pet. Show works from an
 * entry of a board, while ShowOwn takes the player's saved squad and photo with a frame to try on.
 * Both dress the frame through Wear and then call ShowPhoto, where the pet stands in until a photo
 * is there.
 */
#include "game/ui/menu/league/PlayerFace.h"

#include "engine/net/Photos.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/player/progress/shop/FrameData.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetData.h"

namespace game {

DESCRIBE(PlayerFace) { AUTHORED(photo, pet, frame); }

const FrameItemInfo* PlayerFace::FrameOf(const WSLeaderBoardItem& player) {
    const FrameInfo& frames = FrameInfo::Instance();
    if (!player.IsMe())
        return player.IsFrameAvailable() ? frames.GetFrameInfoWithId(player.frameId) : nullptr;
    FrameData& own = Frames();
    own.RefreshAllFramesState();
    return frames.GetFrameInfoWithId(own.selectedFrame);
}

static const Picture* PetOf(const WSLeaderBoardItem& player) {
    // The left pet goes first. The right one is tried when the left has no type above zero, no
    // info, or no model for its stars.
    for (const auto& [type, stars] : {std::pair(player.leftPetType, player.leftPetLevelEvolution),
                                      {player.rightPetType, player.rightPetLevelEvolution}}) {
        const IPetInfo* info = type > 0 ? DOListPet::GetPetInfo(static_cast<PetType>(type)) : nullptr;
        if (const ModelInfo* model = info ? info->Model(stars) : nullptr) return model->Icon();
    }
    return nullptr;
}

void PlayerFace::Show(const WSLeaderBoardItem& player) {
    Wear(FrameOf(player));
    ShowPhoto(player.avatar, PetOf(player));
}

void PlayerFace::ShowOwn(const FrameItemInfo& tried) {
    Wear(&tried);
    const SquadMembers squad = GetSquad(0);
    // The right pet counts here only when there is no left one.
    const auto& beside = squad.leftPet ? squad.leftPet : squad.rightPet;
    const IPetInfo* info = beside ? beside->Info() : nullptr;
    const ModelInfo* model = info ? info->Model(beside->levelEvolution) : nullptr;
    ShowPhoto(Player().avatarUrl, model ? model->Icon() : nullptr);
}

void PlayerFace::Wear(const FrameItemInfo* worn) {
    // A frame without a sprite is treated like no frame, and the layer is switched off.
    frame->GetObject().SetActive(worn && worn->sprFrame);
    if (worn && worn->sprFrame) frame->Show(worn->sprFrame);
}

void PlayerFace::ShowPhoto(const std::string& address, const Picture* otherwise) {
    if (otherwise)
        pet->Show(otherwise);
    else
        pet->Show("icons/paw");
    const auto show = [this](const Picture* face) {
        photo->GetObject().SetActive(face != nullptr);
        pet->GetObject().SetActive(!face);
        if (face) photo->Show(face);
    };
    // The pet is put up before the photo is asked for, so there is a face during the wait; an
    // answer of null leaves it there.
    show(nullptr);
    Photos::Current().Ask(this, address, show);
}

}  // namespace game
