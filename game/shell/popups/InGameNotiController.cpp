/*
 * Shows one notice at a time above the menu and keeps those that arrive during gameplay for later.
 * Show decides whether a new notice replaces the present one, continues it or is dropped, and then
 * starts Present, which brings it in, fills its bar and sends it off. One routine at a time moves
 * the view: a tap, a push or another notice stops the running one before starting its own.
 */
#include "game/shell/popups/InGameNotiController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/AudioManager.h"
#include "game/core/Lasting.h"
#include "game/shell/SceneLoader.h"

namespace game {

// What fingers do to a notice.
class InGameNotiView final : public Touchable {
    COMPONENT(InGameNotiView, Touchable)

  public:
    Event<> tapped, pushedAway;

    uint8_t TakesTouches() const override { return Taps | Drags; }
    void OnTap(const Touch& touch) override {
        constexpr double quick = 0.15;  // who rests a finger there wants to read
        if (touch.since <= quick) tapped();
    }
    void OnDrag(const Touch& touch) override {
        constexpr float enough = 30;
        // Both points are brought into the notice's own measure, so the distance does not depend
        // on the size of the screen. Only the way up counts: from 10 to 40 is enough, any way
        // sideways is not.
        const Affine toDesign = GetObject().Place().Inverse();
        if ((toDesign * touch.place).y - (toDesign * touch.start).y >= enough) pushedAway();
    }
};
DESCRIBE(InGameNotiView) {}

DESCRIBE(InGameNotiController) { AUTHORED(view, picture, text, amount, bar, glow); }

// ---- who is shown when

InGameNotiController& InGameNotiController::Instance() { return Lasting<InGameNotiController>("ui/notices"); }

void InGameNotiController::OnCreated() {
    view->GetObject().SetActive(false);
    view->tapped.Add(this, [this] { OnTapped(); });
    view->pushedAway.Add(this, [this] {
        presenting.Stop();
        presenting = StartRoutine(Leave());
    });
    SceneLoader::Instance().onArrived.Add(this, [this](float) {
        if (SceneLoader::IsInGameplayScene()) {  // one of the menu that was still there
            presenting.Stop();
            // Stopping the routine leaves the notice where it is, so it has to be hidden here.
            view->GetObject().SetActive(false);
        }
    });
}

void InGameNotiController::ShowOrQueueInGameNoti(QueueInGameNoti noti) {
    if (SceneLoader::IsInGameplayScene())
        Instance().queue.push_back(std::move(noti));
    else
        SpawnView(noti);
}

void InGameNotiController::CheckAndShowQueueNoti() {
    // The whole queue is emptied but only the oldest notice is shown; the others are dropped.
    if (const auto waiting = std::exchange(queue, {}); !waiting.empty()) SpawnView(waiting.front());
}

void InGameNotiController::SpawnView(const QueueInGameNoti& noti) {
    if (noti.type != IN_GAME_NOTI::NONE && !SceneLoader::IsInGameplayScene()) Instance().Show(noti);
}

static int PriorityOf(IN_GAME_NOTI type) { return type == IN_GAME_NOTI::BATTLE_PASS ? 2 : 1; }

void InGameNotiController::Show(const QueueInGameNoti& noti) {
    const bool takesAPlace = view->IsActive() && shown.type != noti.type;
    if (takesAPlace && isComing && PriorityOf(shown.type) >= PriorityOf(noti.type)) return;
    // A piggy bank grows from where it was seen last; a fuller one than that was another one.
    const bool grows = shown.type == noti.type && noti.type != IN_GAME_NOTI::BATTLE_PASS;
    // From 40 to 60 the bar starts at 40; from 40 to 10 it starts at 0.
    const int before = grows && shown.progress <= noti.progress ? shown.progress : 0;
    // Only now, as the comparisons above need the notice before. It is kept after the view has
    // gone, so a later one can grow from it.
    shown = noti;
    isComing = true;
    presenting.Stop();
    presenting = StartRoutine(Present(takesAPlace, before));
}

// ---- how it comes and goes

static constexpr float away = 240;  // design pixels

static Tween Slide(Box& box, float to, Ease how, float seconds = 0.35f) {
    // The counting of the bar hangs on the same box, so it ends here too.
    KillTweens(box);
    return Count(&box, box.Offset().y, to, seconds,
                 [&box](double y) { box.SetOffset({0, static_cast<float>(y)}); })
        .Ease(how)
        .RealTime();
}

// It comes from above, fills its bar, and leaves the way it came. One of its kind that is there already stays
// and tells the news.
Routine InGameNotiController::Present(bool takesAPlace, int before) {
    auto& box = view->GetObject().Get<Box>();
    if (takesAPlace) {
        // The old notice leaves with its own text and picture, which are replaced only after this.
        co_await Slide(box, away, Ease::InQuad, 0.15f);
        view->GetObject().SetActive(false);
    }
    const bool isMission = shown.type == IN_GAME_NOTI::BATTLE_PASS, isFull = shown.progress >= shown.target;
    text->SetText(isMission ? shown.text : Texts::Of(isFull ? "Prompt/PiggyBankFull" : "Prompt/PiggyBank"));
    // Glows from 99 percent on: with a target of 1000, 990 is enough and 989 is not. The products
    // are taken in 64 bits so that large amounts do not overflow.
    glow->SetActive(!isMission && int64_t{shown.progress} * 100 >= int64_t{shown.target} * 99);
    picture->Show(isMission ? "icons/scroll" : "icons/piggy");
    // At least 1, so a target of 0 does not leave the bar without a range.
    bar->highest = static_cast<float>(std::max(shown.target, 1));
    const auto fill = [this](double value) {
        bar->SetSilently(static_cast<float>(value));
        amount->SetText(Format("{0:N0}/{1:N0}", value, shown.target));
    };
    fill(before);
    // One that is already there goes on from where it stands.
    if (!view->IsActive()) box.SetOffset({0, away});
    view->GetObject().SetActive(true);
    AudioManager::PlaySound("popupToast");
    co_await Slide(box, -12, Ease::OutBack);
    co_await Count(&box, before, shown.progress, 0.35f, fill).Ease(Ease::InOutSine).RealTime();
    // From here on, while it rests for five seconds, a notice of any other kind may replace it.
    isComing = false;
    co_await RealSeconds(5);
    co_await Leave();
}

Routine InGameNotiController::Leave() {
    isComing = false;
    co_await Slide(view->GetObject().Get<Box>(), away, Ease::InQuad);
    view->GetObject().SetActive(false);
}

void InGameNotiController::OnTapped() {
    // While blocked, a tap neither opens anything nor sends the notice away.
    if (blocked) return;
    presenting.Stop();
    presenting = StartRoutine(Leave());
    onOpen(shown.type);
}

}  // namespace game
