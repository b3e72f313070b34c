#pragma once
// A letter on the tree: who sent it, what sticks out of it, and how long it stays. Its time only passes while
// somebody looks at it. Its template is ui/menu/gifts/letter.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/player/progress/MailBoxData.h"

namespace engine {
class Animator;
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class UIMailBoxItem_Controller final : public Component {
    COMPONENT(UIMailBoxItem_Controller, Component)

  public:
    Event<> callbackOnClickMail, callbackOnExpireMail;

    void StartShow(MailBoxData::Mail mail);
    const MailBoxData::Mail& Mail() const { return mailDetail; }
    Routine FlyOff();  // it has given what was in it

    Routine TakeWing(float delay);  // over the upper edge, with all others

    static std::string SenderOf(const MailDetail& mail);
    static std::string WordsOf(const MailDetail& mail);  // what it is about

    void OnCreated() override;
    void OnFrame() override;
    void OnReturned() override { mailDetail = {}; }

  private:
    void ShowTime();

    MailBoxData::Mail mailDetail;
    Ref<ImageView> lining, seal, sign, gift;
    Ref<Label> textUserName, textTime, quantity;
    Ref<Object> tag;
    Ref<Button> accept;
    Ref<Animator> anim;
    float untilNextSecond = 1;
};

}  // namespace game
