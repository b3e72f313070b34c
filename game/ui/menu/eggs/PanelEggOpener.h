#pragma once
// Fills the screen while an egg, a chest or a box is opened: it hops and shakes as long as the service is
// asked, then bursts open, and the rewards come out of its light.
//
//     const Hold shaking = PanelEggOpener::Show(egg.icon);
//     const auto reply = co_await WebserviceHelper::OpenEgg(nest);
//     if (!reply) co_return reply.Error().Show();
//     const auto rewards = ReceiveReward(reply->rewards);
//     co_await PanelEggOpener::Open();

#include "engine/base/Hold.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Animator;
class ImageView;
struct Picture;
}  // namespace engine

namespace game {

class PanelEggOpener final : public IPopupController {
    COMPONENT(PanelEggOpener, IPopupController)

  public:
    // When the hold ends before it was opened, nothing came of it: it is gone at once.
    static Hold Show(const Picture* imageEgg);
    static Routine Open();  // ends when the rewards may be shown
    static bool IsShowing() { return Shown() != nullptr; }

    void Init(const Picture* egg);
    void OnCreated() override;
    void OnReturned() override;
    bool IsCelebrating() const override { return !hasOpened; }

  private:
    void OnBackKey() override {}
    static PanelEggOpener* Shown();
    Routine Play();
    Routine FadeBeforeRewards();
    void OnJump();
    void OnRattle();

    Ref<Animator> animator;
    Ref<ImageView> imgEgg, top, bottom;  // the whole one, and what it breaks into
    Ref<ImageView> nest, nestBack;       // only eggs lie in one
    bool canOpen = false, hasOpened = false, isHurried = false;
    Holds showing{[this](bool held) {
        if (!held) Close();
    }};
};

}  // namespace game
