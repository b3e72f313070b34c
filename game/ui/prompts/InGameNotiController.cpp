/*
 * Slides a notice about a mission or the piggy bank in from above while the player is in the
 * menus. ShowOrQueueInGameNoti queues notices during gameplay and otherwise sends them through
 * SpawnView to Show, which starts Present. The queue waits until CheckAndShowQueueNoti is called;
 * arriving in a scene doesn't empty it.
 */
#include "game/ui/prompts/InGameNotiController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/ApplicationManager.h"
#include "game/core/AudioManager.h"
#include "game/core/Lasting.h"
#include "game/core/SceneLoader.h"

namespace game {

DESCRIBE(InGameNotiController) { AUTHORED(view, picture, text, amount, bar); }

InGameNotiController& InGameNotiController::Instance() { return Lasting<InGameNotiController>("ui/notices"); }

void InGameNotiController::OnCreated() {
    view->SetActive(false);
    SceneLoader::Instance().onArrived.Add(this, [this](float) {
        if (ApplicationManager::IsInGameplayScene()) {  // one of the menu that was still there
            presenting.Stop();
            view->SetActive(false);
        }
    });
}

void InGameNotiController::ShowOrQueueInGameNoti(QueueInGameNoti noti) {
    if (ApplicationManager::IsInGameplayScene())
        Instance().queue.push_back(std::move(noti));
    else
        SpawnView(noti);
}

void InGameNotiController::CheckAndShowQueueNoti() {
    // The queue is emptied whatever happens next, and only its first notice is shown: of three
    // that waited, two are dropped.
    if (const auto waiting = std::exchange(queue, {}); !waiting.empty()) SpawnView(waiting.front());
}

void InGameNotiController::SpawnView(const QueueInGameNoti& noti) {
    if (noti.type != IN_GAME_NOTI::NONE && !ApplicationManager::IsInGameplayScene()) Instance().Show(noti);
}

void InGameNotiController::Show(const QueueInGameNoti& noti) {
    const bool isMission = noti.type == IN_GAME_NOTI::BATTLE_PASS, isFull = noti.progress >= noti.target;
    text->SetText(isMission ? noti.text : Texts::Of(isFull ? "Prompt/PiggyBankFull" : "Prompt/PiggyBank"));
    picture->Show(isMission ? "icons/scroll" : "icons/piggy");
    // Only one presentation may move the box, so the running one ends before the next starts.
    presenting.Stop();
    presenting = StartRoutine(Present(noti.progress, noti.target));
}

// It comes from above, fills its bar, and leaves the way it came. One that is there already stays.
Routine InGameNotiController::Present(int progress, int target) {
    auto& box = view->Get<Box>();
    KillTweens(box);
    const float away = 240;
    const auto slide = [&box](float to, Ease how) {
        return Count(&box, box.Offset().y, to, 0.35f,
                     [&box](double y) {
                         box.SetOffset({0, static_cast<float>(y)});
                     })
            .Ease(how)
            .RealTime();
    };
    // At least 1, so that a target of 0 doesn't leave the bar without a range.
    bar->highest = static_cast<float>(std::max(target, 1));
    const auto fill = [this, target](double value) {
        bar->SetSilently(static_cast<float>(value));
        amount->SetText(Format("{0:N0}/{1:N0}", value, target));
    };
    fill(0);
    // Only a hidden box starts from above. A visible one slides on from where the last
    // presentation left it.
    if (!view->IsActive()) box.SetOffset({0, away});
    view->SetActive(true);
    AudioManager::PlaySound("popupToast");
    co_await slide(-12, Ease::OutBack);
    // With 30 of 50, the bar and the text run from 0/50 to 30/50. Real time keeps this going even
    // if game time is slowed or halted.
    co_await Count(&box, 0, progress, 0.35f, fill).Ease(Ease::InOutSine).RealTime();
    co_await RealSeconds(5);
    co_await slide(away, Ease::InQuad);
    view->SetActive(false);
}

}  // namespace game
