/*
 * Lays the story's stages side by side in a scrolling strip, with one selected and a lock on the
 * next closed one. StartShow derives both indices from the saved progress and starts either Select
 * or Unlock. A click only reports the wanted stage through callbackOnChange; the selection moves
 * when StartChange is called. The routine in doing moves the strip, and is stopped before another
 * replaces it.
 */
#include "game/waiting/story/UIStageList_Controller.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/catalogue/maps/MapIcons.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/battle/SkyWindow.h"

namespace game {

DESCRIBE(UIStageList_Controller) {
    AUTHORED(item, scroll, strip, textStageName, textStarAmount, buttonLeft, buttonRight, lock, indicator,
             avatar, shadow, imageLock);
}

static constexpr float pitch = 250, edge = 50, glide = 0.2f;  // names are wider than what they name

void UIStageList_Controller::OnCreated() {
    const auto count = static_cast<int>(MapStoryModeInfo::Instance().listStageInfo.size());
    // Three stages make a strip of 3 * 250 + 2 * 50 = 850, with their centres at 175, 425 and 675.
    strip->SetSize(Axis::Across, pitch * static_cast<float>(count) + 2 * edge);
    for (int i = 0; i < count; ++i) {
        Object& made = item->Create(strip->GetObject().FindChild("items"));
        made.Get<Box>().SetOffset({edge + pitch * (static_cast<float>(i) + 0.5f), 0});
        made.Get<Button>().tapped.Add(this, [this, i] { OnClickStage(i); });
        items.push_back(
            {&made, &made.FindChild("picture")->Get<ImageView>(), &made.FindChild("glow")->Get<ImageView>()});
    }
    // The arrows take the same path as a tap on a stage, so the same checks apply.
    buttonLeft->tapped.Add(this, [this] { OnClickStage(selectedStageIndex - 1); });
    buttonRight->tapped.Add(this, [this] { OnClickStage(selectedStageIndex + 1); });
    SlideTo(avatar->Get<Box>(), avatar->Get<Box>().Offset() + Vec2(0, 10), glide).PingPong();
    ScaleTo(*shadow, 0.7f, glide).PingPong();
    lock->SetActive(false);
}

// ---- all of them

void UIStageList_Controller::StartShow(std::function<void(int)> newCallbackOnChange, bool isFirstLoad) {
    callbackOnChange = std::move(newCallbackOnChange);
    const int count = static_cast<int>(items.size()), last = count - 1;
    // currentStage can equal the number of stages, which is no valid index.
    const int present = std::min(Story().currentStage, last);
    const bool isNew = Story().lastCurrentStage < present && Story().currentStage < count;
    const bool opens = isNew && StoryModeData::CanUnlockStage(present, Story().GetTotalStars());
    selectedStageIndex = std::clamp(Story().currentStageSelected, 0, last);
    // Take five stages. At currentStage 5 the lock index is 5, which no item has. At 2 with
    // lastCurrentStage 1, enough stars set both indices to 2 and play the opening; too few put the
    // lock on 2 and keep the selection at 1 or lower. With lastCurrentStage also 2, the lock goes
    // to 3.
    if (Story().currentStage >= count) {
        lockedStageIndex = count;
    } else if (opens) {
        lockedStageIndex = selectedStageIndex = present;
    } else if (isNew) {
        lockedStageIndex = present;
        selectedStageIndex = std::min(selectedStageIndex, present - 1);
    } else {
        lockedStageIndex = present + 1;
    }
    if (isFirstLoad) {
        ShowAllItems();
        Refresh();
    }
    // A show that was cut short may have left this set, and OnClickStage would go on swallowing
    // taps.
    isShaking = false;
    opening.Stop();
    doing.Stop();
    // Makes the click the player could make: after a second the lock stops shaking even if nobody
    // tapped it.
    if (opens) opening = AfterReal(1, [this] { OnClickStage(lockedStageIndex); });
    doing = StartRoutine(opens ? Unlock() : Select(isFirstLoad));
}

void UIStageList_Controller::ShowAllItems() {
    for (int i = 0; Has(i); ++i) {
        const UIStageInfo* info = MapIcons::Instance().GetStageInfoByIndex(i);
        constexpr Color inactive{0.5f, 0.5f, 0.5f, 1};
        items[i].picture->Show(info ? SkyWindow::FromAfar(info->spriteStageAvatar) : nullptr);
        items[i].glow->Show(items[i].picture->Shown());
        // Relies on lockedStageIndex, which StartShow sets before: stages from there on are grey.
        items[i].picture->color = i >= lockedStageIndex ? inactive : Color{1, 1, 1, 1};
        items[i].glow->GetObject().SetActive(false);
    }
}

void UIStageList_Controller::Refresh() {
    const UIStageInfo* info = MapIcons::Instance().GetStageInfoByIndex(selectedStageIndex);
    textStageName->SetText(info ? Texts::Of(info->NameTerm()) : "");
    for (const auto& [button, to] :
         {std::pair(buttonLeft, selectedStageIndex - 1), std::pair(buttonRight, selectedStageIndex + 1)}) {
        // Past either end an arrow disappears; towards a closed stage it stays visible but cannot
        // be used.
        button->GetObject().SetActive(Has(to));
        button->usable = Has(to) && Story().IsIndexStageUnlock(to);
    }
}

// ---- one of them

static void MoveAcross(Object& what, const Object& to) {
    Box& box = what.Get<Box>();
    // Only the horizontal place is taken over; the moved object keeps its own height.
    box.SetOffset({to.Get<Box>().Offset().x, box.Offset().y});
}

void UIStageList_Controller::PointAt(int stage) {
    const Item& chosen = items.at(stage);
    MoveAcross(textStageName->GetObject(), *chosen.object);
    MoveAcross(*indicator, *chosen.object);
    for (const Item& one : items) one.glow->GetObject().SetActive(&one == &chosen);
}

Tween UIStageList_Controller::ScrollToItem(int stage) {
    const float view = scroll->GetObject().Get<Box>().Size().x, room = strip->Size().x - view;
    const float at = items.at(stage).object->Get<Box>().Offset().x - view / 2;
    // In a view 600 wide, a strip of 850 leaves a room of 250. The stage at 425 then scrolls to
    // (425 - 300) / 250 = 0.5, and the one at 175 is clamped to 0. A strip that fits the view
    // stays at 0, which also avoids dividing by zero.
    return Blend<float>(this, scroll->Normalised().x, room > 0 ? std::clamp(at / room, 0.0f, 1.0f) : 0, glide,
                        [this](float to) { scroll->SetNormalised({to, 0}); });
}

Routine UIStageList_Controller::Select(bool isFirstLoad) {
    PointAt(selectedStageIndex);
    co_await NextFrame();  // how wide the view is is known then
    co_await ScrollToItem(selectedStageIndex);
    if (isFirstLoad) ShowLock();
}

void UIStageList_Controller::OnClickStage(int stage) {
    // Has to precede the test for the selected stage: during the opening the locked stage is
    // already selected, and a tap on it is what ends the shaking. Other taps are ignored
    // meanwhile.
    if (isShaking) {
        if (stage == lockedStageIndex) isShaking = false;
        return;
    }
    if (!Has(stage) || stage == selectedStageIndex) return;
    if (!Story().IsIndexStageUnlock(stage)) {
        const bool lacksStars = Story().GetTotalStars() < StoryModeData::GetStarRequiredToUnlockStage(stage);
        return PopupManager::Instance().CreateToast(
            Texts::Of(lacksStars ? "Error/NotEnoughStar" : "Error/StageIsLocked"));
    }
    if (callbackOnChange) callbackOnChange(stage);
}

void UIStageList_Controller::StartChange(int newSelectedStageIndex) {
    if (!Has(newSelectedStageIndex)) return;
    doing.Stop();
    doing = StartRoutine(Change(newSelectedStageIndex));
}

Routine UIStageList_Controller::Change(int stage) {
    AudioManager::PlaySound("switchTab");
    selectedStageIndex = stage;
    PointAt(stage);
    // Reads selectedStageIndex, so it follows the assignment.
    Refresh();
    co_await ScrollToItem(stage);
}

// ---- the next one opens

void UIStageList_Controller::ShowLock() {
    lock->SetActive(Has(lockedStageIndex));
    if (!Has(lockedStageIndex)) return;
    MoveAcross(*lock, *items[lockedStageIndex].object);
    textStarAmount->SetText(Format("<color=white>{0}</color> / {1}", Story().GetTotalStars(),
                                   StoryModeData::GetStarRequiredToUnlockStage(lockedStageIndex)));
    // Undoes what OpenLock left behind: raised by 30, three times as large and transparent.
    imageLock->GetObject().Get<Box>().SetOffset({0, 0});
    imageLock->GetObject().SetLocalScale(1);
    imageLock->color.a = 1;
    FadeTo(lock->Get<Group>(), 1, 0.4f);
}

Routine UIStageList_Controller::Unlock() {
    const int stage = lockedStageIndex;
    textStageName->GetObject().SetActive(false);
    ShowLock();
    PointAt(stage);
    // The arrows stay blocked until the Refresh within Change sets them again.
    buttonLeft->usable = buttonRight->usable = false;
    // Set before the scrolling, so that a tap during it already counts; the loop below is then
    // skipped.
    isShaking = true;
    co_await NextFrame();
    co_await ScrollToItem(stage);
    Box& image = imageLock->GetObject().Get<Box>();
    for (constexpr float radius = 3; isShaking; co_await NextFrame()) {
        Random& chance = World::Current().random;
        // The square root spreads the points evenly over the disc instead of crowding them at its
        // centre: a share of 0.25 gives a distance of 3 * 0.5 = 1.5.
        image.SetOffset(Direction(chance.Between(0, 360)) * radius * std::sqrt(chance.Share()));
    }
    co_await OpenLock();
    ColorTo(*items.at(stage).picture, {1, 1, 1, 1}, 0.4f);
    textStageName->GetObject().SetActive(true);
    // Comes before Change, whose Refresh asks the story which neighbours are open.
    Story().UnlockStage();
    DataManager::MarkChanged();
    // Awaited directly, because StartChange would stop doing, the very routine that runs here.
    co_await Change(stage);
    // After the last stage this index has no item, and ShowLock then hides the lock.
    lockedStageIndex = stage + 1;
    ShowLock();
}

Routine UIStageList_Controller::OpenLock() {
    Box& image = imageLock->GetObject().Get<Box>();
    // The shaking stops at a random offset, so the lock is centred before it rises.
    image.SetOffset({0, 0});
    co_await SlideTo(image, {0, 30}, 0.4f);
    // Grows while the fade below is awaited; with the slide before it the opening lasts 0.8
    // seconds.
    ScaleTo(imageLock->GetObject(), 3, 0.4f);
    co_await FadeTo(*imageLock, 0, 0.4f);
    lock->SetActive(false);
}

}  // namespace game
