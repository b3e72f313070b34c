#pragma once
// The settings, behind "More" at home: how the game sounds, feels and speaks, and the player's account with
// its copy in the cloud. Its template is ui/menu/settings/settings.

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Button;
class Label;
class Toggle;
}  // namespace engine

namespace game {

class ClockTicker;

class UISetting_Controller final : public IPopupController {
    COMPONENT(UISetting_Controller, IPopupController)

  public:
    static Routine Show();                          // ends when the player has left them
    static inline bool JustChangeLanguage = false;  // until the login has led back to the menu

    void OnCreated() override;
    void OnEnabled() override;

  private:
    void Refresh();
    void RefreshAccount();
    void RefreshSaveGame();

    void OpenStoryBook();
    static Routine AskForPurchases();
    Routine SignInOrOut();
    Routine KeepCopy();
    void OfferLogin();
    static Routine ChooseLanguage();

    Ref<Toggle> toggleSecondFinger, toggleLowFps;
    Ref<Button> btnLogin, btnSave, btnLanguages, btnChangeName, btnDeleteAccount;
    Ref<Button> btnPrivacy, btnRateApp, btnContact, btnCredits;
    Ref<Button> btnStorybook, btnRefreshIAP;
    Ref<Button> btnUser;  // the player's id, which goes to the clipboard
    Ref<Label> textLogin;
    Ref<ClockTicker> txtSaveCountdown;
    Routine keeping, asking;
};

}  // namespace game
