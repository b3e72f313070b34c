#pragma once
// The small sign on a button or tab behind which something waits: red for what is new, green for what can be
// taken, with their number when there is one. Its template is ui/cards/badge.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

enum class NoticeBadgeType { Green, Red };
ENUM_NAMES(NoticeBadgeType, Green, Red)

class NoticeBadgeController final : public Component {
    COMPONENT(NoticeBadgeController, Component)

  public:
    void SetData(NoticeBadgeType type, int number);  // below 1: only a dot
    void EnableNotice() { GetObject().SetActive(true); }
    void DisableNotice() { GetObject().SetActive(false); }

    void OnEnabled() override;  // it springs out
};

}  // namespace game
