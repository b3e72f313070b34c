/*
 * Shows the player's lives as a row of ship icons with a number behind them. The run's report of
 * lives drives it: the first one that Install accepts fixes the length of the row, and later ones
 * go to SetHp, which changes just the icons whose state differs. Apart from that, each frame
 * compares the picture of the ship in play with the one shown and swaps it on the whole row when
 * another ship has come.
 */
#include "game/ui/run/counters/HealthBarOfPlayerController.h"

#include "engine/base/Format.h"
#include "engine/motion/Looks.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(HealthBarOfPlayerController) { AUTHORED(life, lives, txtHP); }

void HealthBarOfPlayerController::OnCreated() {
    RunPanel::OnCreated();
    if (GamePlayManager* run = GamePlayManager::Current())
        run->callbackManager.onLivesChanged.Add(
            this, [this](int left) { isInstalled ? SetHp(left) : Install(left); });
}

void HealthBarOfPlayerController::Install(int hp) {
    if (!IsActive() || isInstalled) return;
    isInstalled = true;
    for (int i = 0; i < hp; ++i) currentHp.push_back(life->Create(lives.Get()).FindBelow<ImageView>());
    txtHP->GetObject().SetSiblingIndex(lives->ChildCount());
    // OnFrame may have noted this picture already while the row was empty. Forgetting it makes the
    // next call hand it to the new icons.
    shownShip = nullptr;
    RefreshImageHP();
    // shownHp is still 0 here, so each icon counts as lost and is lit with a punch.
    SetHp(hp);
}

void HealthBarOfPlayerController::OnFrame() {
    RunPanel::OnFrame();
    RefreshImageHP();
}

void HealthBarOfPlayerController::RefreshImageHP() {
    const GamePlayManager* run = GamePlayManager::Current();
    const IMountController* ship = run ? run->Ship() : nullptr;
    const Picture* picture =
        GetMountSprite(ship && ship->mountDetail ? ship->mountDetail->mountType : MountType::None);
    if (picture == std::exchange(shownShip, picture)) return;
    for (const auto& icon : currentHp) icon->Show(picture);
}

void HealthBarOfPlayerController::SetHp(int hp) {
    if (!IsActive() || !isInstalled || hp < 0 || hp > static_cast<int>(currentHp.size())) return;
    // ShowLife compares with the old shownHp, which therefore changes after the loop. From 3 to 2,
    // only index 2 was full and is so no more.
    for (size_t i = 0; i < currentHp.size(); ++i) ShowLife(i, static_cast<int>(i) < hp);
    shownHp = hp;
    txtHP->SetText(Format("x{0}", hp));
}

void HealthBarOfPlayerController::ShowLife(size_t index, bool isFull) {
    const bool wasFull = static_cast<int>(index) < shownHp;
    if (isFull == wasFull) return;
    ImageView& image = *currentHp[index];
    constexpr Color lost{0.62f, 0.62f, 0.62f, 0.59f};
    image.grey = isFull ? 0 : 1;
    image.color = isFull ? Color() : lost;
    PunchScale(image, isFull ? Vec2(0.4f, 0.4f) : Vec2(-0.5f, -0.5f), 0.5f, 3);
    if (!isFull) PunchTurn(image, 16, 0.5f, 4);
}

const Picture* HealthBarOfPlayerController::GetMountSprite(MountType mountType) {
    const IMountInfo* info = DOListShip::GetMountInfo(mountType);
    if (!info) info = DOListShip::GetMountInfo(MountType::Tamblet_00);
    const ModelInfo* look = info ? ModelOf(info->models, 1) : nullptr;
    return look ? look->modelSprite : nullptr;
}

}  // namespace game
