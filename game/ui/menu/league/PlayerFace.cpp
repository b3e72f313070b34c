#include "game/ui/menu/league/PlayerFace.h"

#include "engine/net/Photos.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/progress/league/WSLeaderBoardItem.h"
#include "game/progress/shop/FrameData.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"

namespace game {

DESCRIBE(PlayerFace) { AUTHORED(photo, pet, frame); }

const FrameItemInfo* PlayerFace::FrameOf(const WSLeaderBoardItem& player) {
    const FrameInfo& frames = FrameInfo::Instance();
    if (!player.IsMe())
        return player.IsFrameAvailable() ? frames.GetFrameInfoWithId(player.frameId) : nullptr;
    FrameData& own = *DataManager::Instance().frameData;
    own.RefreshAllFramesState();
    return frames.GetFrameInfoWithId(own.selectedFrame);
}

static const Picture* PetBeside(const WSLeaderBoardItem& player) {
    for (const auto& [type, stars] : {std::pair(player.leftPetType, player.leftPetLevelEvolution),
                                      {player.rightPetType, player.rightPetLevelEvolution}}) {
        const IPetInfo* info = type > 0 ? DOListPet::GetPetInfo(static_cast<PetType>(type)) : nullptr;
        if (const ModelInfo* model = info ? info->Model(stars) : nullptr) return model->Icon();
    }
    return nullptr;
}

void PlayerFace::Show(const WSLeaderBoardItem& player) {
    const FrameItemInfo* worn = FrameOf(player);
    frame->GetObject().SetActive(worn && worn->sprFrame);
    if (worn && worn->sprFrame) frame->Show(worn->sprFrame);

    const Picture* beside = PetBeside(player);
    if (beside)
        pet->Show(beside);
    else
        pet->Show("icons/paw");
    const auto show = [this](const Picture* face) {
        photo->GetObject().SetActive(face != nullptr);
        pet->GetObject().SetActive(!face);
        if (face) photo->Show(face);
    };
    show(nullptr);
    Photos::Current().Ask(this, player.avatar, show);
}

}  // namespace game
