#pragma once
// The chest that stands where a chapter begins: how many stars the next one of its row asks for, or that it
// can be opened. When all were opened the last one stands there empty. The road of the story has one for each
// chapter in sight; nothing can be seen of a chapter that has none, or that isn't open yet.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Animator;
class Button;
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

struct ChapterRewardUnlockData;
struct RewardUnlockInfo;

enum class ChapterRewardState { None, Locked, Unlocked, Opened };

class UIChapterRewardUnlock final : public Component {
    COMPONENT(UIChapterRewardUnlock, Component)

  public:
    Event<> CallbackOnOpenChest;

    void Show(int chapter);  // as the save has it
    ChapterRewardState State() const { return state; }
    void OnClickClaimReward();

    void OnCreated() override;
    void OnReturned() override { CallbackOnOpenChest.EndLife(); }

  private:
    ChapterRewardUnlockData* Record() const;    // null for none
    const RewardUnlockInfo* NextChest() const;  // the last one when all were opened; null for none
    void Explain() const;                       // what a closed one waits for
    ChapterRewardState PresentState() const;
    Routine Claim();

    Ref<Animator> anim;
    Ref<Button> chest;
    Ref<ImageView> picture, frame;
    Ref<Object> txtStarsHolder;
    Ref<Label> txtStarsReq;
    std::vector<const Picture*>
        listChest;  // for each place in the row; the rest of a longer one has the last
    int chapterID = 0;
    ChapterRewardState state = ChapterRewardState::None;
    Routine claiming;
};

}  // namespace game
