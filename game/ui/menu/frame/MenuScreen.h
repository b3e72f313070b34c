#pragma once
// A full screen of the menu: the harbour of the ships, the letter tree, the tower. It is a place on the same
// evening as home: the player travels there below the same sky, and a ship or pet that is seen in both places
// stays in view. It lies over the menu, and below popups, dialogues and notices.
//
//     class LetterTree final : public MenuScreen {
//         void GoTo(const Destination& to) override { ... }   // which letter is wanted
//         void Refresh() override { ... }                     // what there is now
//     };
//     static const Place letters("Letters", {.opens = "ui/menu/letters/tree", .waits = AtLetters});
//
// Its template begins with ui/place/place: assets/templates/ui/README.md tells how. Its parts come in from
// where their anchors hang them, without a word about it.
//
// Inner views lie in the screen like pages of a book: Enter opens one of its objects in place of what is
// seen, and the back button or key leads out again, view by view.

#include <string>
#include <vector>

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/ui/menu/frame/Destination.h"

namespace engine {
class Button;
}

namespace game {

class MenuScreen : public Component {
    COMPONENT(MenuScreen, Component)

  public:
    static constexpr int order = 10;  // of its canvas

    // Its routine ends when the player has left the place. There is one of each: who is sent to one that is
    // open already finds it on top again, at the new destination. For the menu: others use Go.
    static Routine Visit(std::string templatePath, Destination to = {});
    static MenuScreen* Uppermost();  // null while none is open
    static void CloseAll();

    void Enter(Object& view);  // one of its own objects, switched off until then
    void GoBack();             // to the view before, or out, with those of its house
    void Close();              // this one alone, from whatever view
    Wait UntilClosed();
    const Object& View() const { return *views.back(); }  // that is seen

  protected:
    virtual void GoTo(const Destination& /*to*/) {}
    // Shows what is there now. Called before each view is first seen, when the player comes back to it, and
    // in the frame after balances have changed or a new day has begun.
    virtual void Refresh() {}
    void RefreshSoon();  // once, however often it is asked for in one frame
    // Something smaller is left first when the player steps back, such as a choice that has begun: then true.
    virtual bool StepBack() { return false; }
    virtual void OnLeaving() {}  // once, while all is still there

  private:
    void Begin(std::string templatePath, const Destination& to);
    void LeaveHouse();
    void PutAside(Object& view);
    void LeaveRoom(Object& view) const;  // for what stands at its foot
    const Object* Sky() const;           // that its present view wants; null: the usual one
    void RefreshAll();
    Routine RefreshInNextFrame();

    std::string path;
    Ref<Object> content;       // its first view
    Ref<Button> back;          // may be missing
    bool keepsTabBar = false;  // the menu's tab bar stays in view
    // Places that are rooms of one house, such as ships, equipment and pets, name it: whoever goes from one
    // to the next leaves them together.
    std::string house;
    std::vector<Ref<Object>> views;  // the first one, and those that were entered
    std::vector<Hold> backKeys;      // one for each of them
    Routine refreshing;
    bool isClosed = false;
};

}  // namespace game
