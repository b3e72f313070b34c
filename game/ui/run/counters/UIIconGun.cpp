// The guns of the ship that flies: the one that fires, with its level, and beside it the others, which wait
// until their item is taken. Its place is below the pause button.

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/ui/cards/CardLooks.h"

namespace game {

class UIIconGun final : public Component {
    COMPONENT(UIIconGun, Component)

  public:
    void OnCreated() override {
        if (GamePlayManager* run = GamePlayManager::Current())
            run->callbackManager.onGunChanged.Add(this, [this, run](IMountController& ship) {
                if (&ship != run->Ship()) return;  // a partner has guns of its own
                SetGunIcon(ship);
                SwitchToGun(*ship.guns);
            });
    }

  private:
    void SetGunIcon(const IMountController& ship) {
        const auto& guns = ship.guns->All();
        for (size_t i = 0; i < slots.size(); ++i) {
            slots[i]->SetActive(i < guns.size());
            slots[i]->Get<ImageView>().Show(FrameOf(ship.element));
            if (i < guns.size() && guns[i]->sprIconItemGun) Icon(i).Show(guns[i]->sprIconItemGun);
        }
    }
    // The others stand small beside the one that fires.
    void SwitchToGun(const MountGuns& guns) {
        const int gunIndex = guns.ActiveIndex(), currentLevel = guns.ActiveLevel();
        const int levels = guns.Active() ? guns.Active()->TotalNormalLevel() : 0;
        txtLevelGun->SetText(
            currentLevel > 0 && levels > 0 ? Format("{0}/{1}", std::min(currentLevel, levels), levels) : "");
        const int count = static_cast<int>(slots.size());
        for (int i = 0; i < count; ++i) {
            const int turnsAway = (i - gunIndex + count) % count;
            constexpr Color waiting{0.8f, 0.8f, 0.86f, 1};
            if (turnsAway == 0)
                AnimationSwitchGunIcon(static_cast<size_t>(i), {}, 1, {});
            else
                AnimationSwitchGunIcon(static_cast<size_t>(i), {58, turnsAway == 1 ? 19.0f : -19.0f}, 0.56f,
                                       waiting);
            slots[static_cast<size_t>(i)]->SetSiblingIndex(turnsAway == 0 ? static_cast<size_t>(count) : 0);
        }
    }
    void AnimationSwitchGunIcon(size_t slot, Vec2 toPosition, float toScale, Color toColor) {
        constexpr float seconds = 0.5f;
        SlideTo(slots[slot]->Get<Box>(), toPosition, seconds).Ease(Ease::Smooth);
        ScaleTo(*slots[slot], toScale, seconds).Ease(Ease::Smooth);
        ColorTo(Icon(slot), toColor, seconds);
        FadeTo(Icon(slot), toColor.a, seconds);
    }
    ImageView& Icon(size_t slot) const { return slots[slot]->Child(0).Get<ImageView>(); }

    std::vector<Ref<Object>> slots;  // of the ship's guns, in their order
    Ref<Label> txtLevelGun;
};
DESCRIBE(UIIconGun) { AUTHORED(slots, txtLevelGun); }

}  // namespace game
