/*
 * Shows a ship's attack, speed, level and hearts, and turns presses into feed or one of the three
 * callbacks. StartRefresh sets everything for a ship, while Feed animates what a new level has
 * changed. A tap goes through the handler made in OnCreated; a long press is found by OnFrame and
 * repeated by HoldToRepeat. The flag hasRepeated links the two, so that lifting the finger after a
 * repeat doesn't feed once more.
 */
#include "game/ui/menu/ships/harbour/UIMountDetailStatusStatsController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/menu/ships/growth/UIMountDetailQuickSummon_Controller.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(UIMountDetailStatusStatsController) {
    AUTHORED(textDamage, textDamagePlus, textSpeed, textLevel, textCap, textHearts, textFeed,
             progressLeveling, progressEvolution, buttonFeed, buttonEvolve, buttonQuickBuy, cost,
             quickBuyPrice, level, shine, heart);
}

// It has learned all that it can, and has the hearts to learn more.
static bool StarIsNext(const MountDetail& ship) {
    return ship.hasSummoned && ship.IsMaxLevel() && ship.levelEvolution < MountData::levelEvolutionMax &&
           ship.soulStone + Player().genericShipPart >= ship.NumSoulStoneNeedToEvolve();
}

void UIMountDetailStatusStatsController::OnCreated() {
    const auto act = [this] {
        // Reading the flag also clears it, so it swallows one tap at most.
        if (std::exchange(hasRepeated, false)) return;
        if (StarIsNext(*mountDetail)) return callbackOnEvolve();
        // The owner must have set feed, since calling an empty std::function throws.
        mountDetail->hasSummoned ? static_cast<void>(feed()) : callbackOnSummon();
    };
    buttonFeed->tapped.Add(this, act);
    buttonFeed->tappedUnusable.Add(this, act);  // the page says why
    buttonEvolve->tapped.Add(this, [this] { callbackOnEvolve(); });
    buttonQuickBuy->tapped.Add(this, [this] { callbackOnQuickBuy(); });
}

// ---- what there is

void UIMountDetailStatusStatsController::StartRefresh(const std::shared_ptr<MountDetail>& ship) {
    const bool isOther = ship != mountDetail;
    mountDetail = ship;
    // Otherwise a finger still down would go on feeding the ship that has just come.
    if (isOther) holding.Stop();
    // For the same ship a running count is left alone, since it already heads for its new attack.
    if (isOther || !counting) {
        counting.Kill();
        attack = static_cast<int>(ship->CurrentAtkPower());
        attackPlus = 0;
        ShowAttack(attack, 0);
    }
    const IMountInfo* info = ship->Info();
    textSpeed->SetText(
        Texts::Fill("MountPetDetail/Speed", Format("{0:0.#}", info ? info->gunInfo.atkSpeed : 0)));
    ShowLevel();
    ShowStars();
}

void UIMountDetailStatusStatsController::ShowLevel() {
    const MountDetail& ship = *mountDetail;
    const bool isThere = ship.hasSummoned, isFull = isThere && ship.IsMaxLevel();
    level->SetActive(isThere);
    textLevel->SetText(std::to_string(ship.level));
    textCap->SetText(Texts::Fill("MountPetDetail/UpTo", ship.LevelMax()));
    // The inner limit prevents a division by zero, the outer one an overfull bar. Level 5 of 20
    // gives 0.25.
    progressLeveling->amount =
        std::min(1.0f, static_cast<float>(ship.level) / static_cast<float>(std::max(ship.LevelMax(), 1)));

    const int price = isThere ? ship.GoldNeedToUpLevel() : ship.GoldNeedToSummon();
    // Full level alone isn't the end: as long as stars are left, the button stays in place but is
    // unusable until the hearts are enough.
    const bool isOver = isFull && ship.levelEvolution >= MountData::levelEvolutionMax;
    const bool starIsNext = StarIsNext(ship);
    textFeed->SetTerm(isOver       ? "MountPetDetail/FullyGrown"
                      : starIsNext ? "MountPetDetail/Evolve"
                      : isThere    ? "MountPetDetail/LevelUp"
                                   : "MountPetDetail/Summon");
    cost->Load(Gold(price));
    cost->GetObject().SetActive(!isOver && !starIsNext);
    SetUsable(*buttonFeed, !isFull || starIsNext);
    // Light runs over it only when a tap would do.
    const bool canGrow = starIsNext || (isThere ? !isFull && CanBuyWithPrice(Gold(price)) : ship.CanSummon());
    buttonFeed->GetObject().Get<Animator>().SetEnabled(canGrow);
}

void UIMountDetailStatusStatsController::ShowStars() {
    const MountDetail& ship = *mountDetail;
    const IMountInfo* info = ship.Info();
    const bool isThere = ship.hasSummoned, isFull = ship.levelEvolution >= MountData::levelEvolutionMax;
    const int common = Player().genericShipPart;
    // Common parts count towards a star but not towards a summon: with 12 own and 5 common ones,
    // 17 against 12.
    const int have = ship.soulStone + (isThere ? common : 0);
    const int need = isThere ? ship.NumSoulStoneNeedToEvolve() : ship.NumSoulStonesNeedToSummon();
    const bool isAtEnd = isThere && isFull;
    heart->Show(info ? info->ShardIcon() : nullptr);
    textHearts->SetText(isAtEnd ? Format("{0}", have) : Format("{0}/{1}", have, need));
    // A need of zero fills the bar instead of dividing by it.
    progressEvolution->amount =
        isAtEnd || need <= 0 ? 1 : std::min(1.0f, static_cast<float>(have) / static_cast<float>(need));
    shine->SetActive(isThere ? !isFull && have >= need : ship.CanSummon());

    const bool isSold = UIMountDetailQuickSummon_Controller::IsSold(ship);
    buttonQuickBuy->GetObject().SetActive(isSold);
    if (isSold) quickBuyPrice->Load(UIMountDetailQuickSummon_Controller::PriceOf(ship));
}

// ---- growing

void UIMountDetailStatusStatsController::ShowAttack(double power, double plus) {
    textDamage->SetText(Texts::Fill("MountPetDetail/Attack", static_cast<int>(power)));
    // Below 1 the label is emptied, so no "+0" stays behind when a count ends.
    textDamagePlus->SetText(plus >= 1 ? Format("+{0}", static_cast<int>(plus)) : "");
}

// What an interrupted count had not told yet is told with the next one.
void UIMountDetailStatusStatsController::Feed(int levelBefore) {
    const MountDetail& ship = *mountDetail;
    const int next = static_cast<int>(ship.CurrentAtkPower());
    const float fill = progressLeveling->amount;
    ShowLevel();
    // ShowLevel has already set the new amount. The old one is put back so that the bar can grow,
    // say from 0.3 to 0.4.
    const float full = std::exchange(progressLeveling->amount, fill);
    ChangeTo(*progressLeveling, member<&ImageView::amount>, full, 0.2f).RealTime();
    PunchScale(*textLevel, {0.3f, 0.3f}, 0.25f, 2);
    if (levelBefore >= ship.level) return;
    // Measured from the number on show. If a count to 120 stops at 110 and the next goal is 140,
    // this tells +30.
    attackPlus = next - attack;
    ShowAttack(attack, attackPlus);
    PunchScale(*textDamagePlus, {0.3f, 0.3f}, 0.2f, 1);
    counting.Kill();
    // The start is copied, as the callback itself changes attack. Going from 100 to 120, halfway
    // shows 110 and +10, so the two always add up to the goal.
    counting = Count(this, 0, 1, 1, [this, from = attack, next](double share) {
        attack = static_cast<int>(Lerp<double>(from, next, share));
        attackPlus = next - attack;
        ShowAttack(attack, attackPlus);
    });
    counting.Delay(0.3f).RealTime();
}

// The first one comes after a moment, so that a tap stays a tap. Where nothing can go on, a long one does
// too.
void UIMountDetailStatusStatsController::OnFrame() {
    if (!buttonFeed->IsPressed() || holding || !mountDetail) return;
    // Cleared at each new press, in case the last hold ended without a tap to use the flag up.
    hasRepeated = false;
    if (mountDetail->hasSummoned && !mountDetail->IsMaxLevel()) holding = StartRoutine(HoldToRepeat());
}

Routine UIMountDetailStatusStatsController::HoldToRepeat() {
    // Held for 1.6 seconds, it feeds after about 0.7, 1.1 and 1.5.
    for (float wait = 0.7f;; wait = 0.4f) {
        for (float waited = 0; waited < wait; waited += World::Current().time.delta) {
            co_await NextFrame();
            if (!buttonFeed->IsPressed()) co_return;
        }
        // Set before feeding, so that even a refused repeat uses up the tap that follows.
        hasRepeated = true;
        if (!feed()) break;  // it has said why
    }
    // Staying alive until the finger lifts keeps holding set. Otherwise OnFrame would clear the
    // flag and start another round under the same finger.
    co_await Until([this] { return !buttonFeed->IsPressed(); });
}

}  // namespace game
