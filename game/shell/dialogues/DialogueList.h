#pragma once
// A conversation, as a table under assets/tables/dialogues: who says what, where on the screen, and what the
// player gets for having listened.

#include <string>
#include <vector>

#include "engine/base/Texts.h"
#include "game/core/ItemID.h"

namespace game {

struct Dialogue {
    enum class AvatarPosition { Left, Right };
    MEMBER_ENUM_NAMES(AvatarPosition, Left, Right)
    enum class DialogPosition { Top, Bottom };
    MEMBER_ENUM_NAMES(DialogPosition, Top, Bottom)

    std::string avatar;  // the figure that speaks, such as pets/emberfox
    Term name, message;
    AvatarPosition avatarPosition = AvatarPosition::Left;
    DialogPosition dialogPosition = DialogPosition::Bottom;
    bool isDestroyLastDialogue =
        false;  // who spoke at the other height goes, instead of listening in the dark
    FIELDS(Dialogue, avatar, name, message, avatarPosition, dialogPosition, isDestroyLastDialogue)
};

struct DialogueReward {
    ItemID rewardItem = ItemID::none;
    int numberOfRewardItem = 1;
    FIELDS(DialogueReward, rewardItem, numberOfRewardItem)
};

struct DialogueList {
    std::vector<Dialogue> listDialogue;
    std::vector<DialogueReward> rewards;
    FIELDS(DialogueList, listDialogue, rewards)
};

}  // namespace game
