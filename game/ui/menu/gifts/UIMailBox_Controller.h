#pragma once
// The letter tree: winged letters with goods in them. A tap gives what is in one, and it flies off; the
// golden button empties all that need no moment of their own. Its template is ui/menu/gifts/letters.

#include "engine/base/Hold.h"
#include "game/player/progress/MailBoxData.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class Box;
class RowList;
class ScrollView;
}  // namespace engine

namespace game {

class UIMailBoxItem_Controller;

class UIMailBox_Controller final : public MenuScreen {
    COMPONENT(UIMailBox_Controller, MenuScreen)

  public:
    void OnCreated() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;

  private:
    void Fill(UIMailBoxItem_Controller& letter, MailBoxData::Mail mail);
    void MoveTree();
    void OnClickMail(UIMailBoxItem_Controller& letter);
    void OnExpireMail(const MailBoxData::Mail& mail);
    static void ChooseShip(const MailBoxData::Mail& mail, int quantity);
    Routine ClaimMail(MailBoxData::Mail mail, Ref<UIMailBoxItem_Controller> letter);
    Routine ClaimAllMails();
    Routine TakeWing();

    Ref<ScrollView> scroll;
    Ref<RowList> rows;
    Ref<UIMailBoxItem_Controller> first;  // the newest one, large
    Ref<Box> tree;
    Ref<Object> panelEmpty;
    Ref<Button> buttonClaimAll, giftCode;
    std::vector<MailBoxData::Mail> listMail;  // as they are shown
    Vec2 restOfFirst, restOfTree;
    Holds leaving;  // letters on their way out
};

}  // namespace game
