#pragma once
// The picture of a player on a board, in the frame that they wear: a photo from the net where they have one,
// and else the pet that flies with them. Its template is ui/menu/league/face.

#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class ImageView;
struct Picture;
}  // namespace engine

namespace game {

struct FrameItemInfo;
struct WSLeaderBoardItem;

class PlayerFace final : public Component {
    COMPONENT(PlayerFace, Component)

  public:
    void Show(const WSLeaderBoardItem& player);
    void ShowOwn(const FrameItemInfo& tried);  // as it would look in that frame
    // What they wear now; null for none. The player's own comes from the profile, whatever the board says.
    static const FrameItemInfo* FrameOf(const WSLeaderBoardItem& player);

  private:
    void Wear(const FrameItemInfo* worn);
    void ShowPhoto(const std::string& address, const Picture* otherwise);

    Ref<ImageView> photo, pet, frame;
};

}  // namespace game
