#pragma once
// Small notices that slide in over the menu and tell what happened elsewhere: the piggy bank is filling, a
// mission of the season is done. A tap leads there, a push upwards sends them away. Nobody is disturbed in a
// run: what is told then waits for the menu, which shows the first of it.
//
//     InGameNotiController::ShowOrQueueInGameNoti({IN_GAME_NOTI::BATTLE_PASS, mission.Description(), 20,
//     20});

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class ImageView;
class Label;
class Slider;
}  // namespace engine

namespace game {

class InGameNotiView;

enum class IN_GAME_NOTI : int32_t { NONE, PIGGY, BATTLE_PASS, PIGGY_STAGE };
ENUM_NAMES(IN_GAME_NOTI, NONE, PIGGY, BATTLE_PASS, PIGGY_STAGE)

struct QueueInGameNoti {
    IN_GAME_NOTI type{};
    std::string text;  // of a mission; the others have their own
    int progress = 0, target = 0;
};

class InGameNotiController final : public Component {
    COMPONENT(InGameNotiController, Component)

  public:
    static InGameNotiController& Instance();

    static void ShowOrQueueInGameNoti(QueueInGameNoti noti);
    // At once, in place of one that is shown; in a run not at all. Only while another one comes in, the more
    // important of the two stays.
    static void SpawnView(const QueueInGameNoti& noti);
    // The oldest that waits, and forgets the others. For the menu, once the result of the run was seen.
    void CheckAndShowQueueNoti();
    // Taps on notices lead nowhere: something is under way that the player must not leave.
    static Hold BlockAllClicks() { return Instance().blocked.Take(); }

    Event<IN_GAME_NOTI> onOpen;  // it was tapped; the menu knows where it leads

    void OnCreated() override;

  private:
    void Show(const QueueInGameNoti& noti);
    Routine Present(bool takesAPlace, int before);
    Routine Leave();
    void OnTapped();

    std::vector<QueueInGameNoti> queue;
    QueueInGameNoti shown;
    bool isComing = false;
    Holds blocked;
    Ref<InGameNotiView> view;
    Ref<ImageView> picture;
    Ref<Label> text, amount;
    Ref<Slider> bar;
    Ref<Object> glow;  // around a piggy bank that is as good as full
    Routine presenting;
};

}  // namespace game
