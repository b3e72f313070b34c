#include "game/ui/menu/eggs/PanelEggOpener.h"

#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "game/core/AudioManager.h"
#include "game/shell/popups/InGameNotiController.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(PanelEggOpener) {
    AUTHORED(animator, imgEgg, top, bottom, nest, nestBack);
    OPERATIONS(OnJump, OnRattle);
}

PanelEggOpener* PanelEggOpener::Shown() {
    for (const auto& popup : PopupManager::Instance().PopupsActive())
        if (auto* opener = popup ? popup->GetObject().Find<PanelEggOpener>() : nullptr) return opener;
    return nullptr;
}

Hold PanelEggOpener::Show(const Picture* imageEgg) {
    return PopupManager::Instance().Open<PanelEggOpener>("ui/menu/eggs/opener", imageEgg).showing.Take();
}

Routine PanelEggOpener::Open() {
    const Spawned<PanelEggOpener> opener = Shown();
    if (!opener) co_return;
    opener->canOpen = true;
    co_await Until([opener] { return !opener || opener->hasOpened; });
}

// Who can't wait sees it open at once, or as soon as it is known what is inside.
void PanelEggOpener::OnCreated() {
    shade->Get<Button>().tapped.Add(this, [this] {
        isHurried = true;
        if (canOpen || animator->IsPlaying("Come")) animator->SkipToEnd();
    });
}

void PanelEggOpener::Init(const Picture* egg) {
    canOpen = hasOpened = isHurried = false;
    imgEgg->Show(egg);
    const bool isEgg = egg && egg->name.starts_with("items/egg");
    for (const auto& part : {nest, nestBack}) part->color.a = isEgg ? 1 : 0;
    // What has a drawing of its two halves breaks into them.
    const auto half = [egg](const char* part) {
        return egg ? Pictures::Get().Find(egg->name + part) : nullptr;
    };
    top->Show(half("/top"));
    bottom->Show(half("/bottom"));
    AudioManager::PlaySound("soundBeginShowGiftBox");
    StartRoutine(Play());
}

Routine PanelEggOpener::Play() {
    const Hold quiet = InGameNotiController::BlockAllClicks();  // nobody leaves by a notice before it is open
    animator->Play("Come");
    co_await animator->Played("Come");
    while (!isHurried || !canOpen) {
        animator->Play("Shake");
        co_await animator->Played("Shake");
        if (canOpen) break;
    }
    const bool isChest = imgEgg->Shown() && imgEgg->Shown()->name.starts_with("items/chest");
    AudioManager::PlaySound(isChest ? "chestOpen" : "eggHatch");
    animator->Play("Open");
    co_await animator->Played("Open");
    hasOpened = true;
    co_await FadeBeforeRewards();
    Close();
}

// By now its light fills the screen. The first reward opens behind it and comes out of it.
Routine PanelEggOpener::FadeBeforeRewards() {
    const auto& open = PopupManager::Instance().PopupsActive();
    for (int frames = 0; frames < 3 && open.back() == this; ++frames) co_await NextFrame();
    GetObject().SetSiblingIndex(GetObject().Parent()->ChildCount());
    auto& group = GetObject().Get<Group>();
    group.blocksTouches = false;
    co_await RealSeconds(0.1);
    shade->SetActive(false);  // the reward has its own by now
    co_await FadeTo(group, 0, 0.45f).RealTime();
}

void PanelEggOpener::OnJump() { AudioManager::PlaySound("soundGiftBoxJump"); }
void PanelEggOpener::OnRattle() { AudioManager::PlaySound("soundGiftBoxCharge"); }

void PanelEggOpener::OnReturned() {
    IPopupController::OnReturned();
    showing.LetGo();
}

}  // namespace game
