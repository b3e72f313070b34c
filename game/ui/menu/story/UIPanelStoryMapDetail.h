#pragma once
// One map before it is flown: who flies, what the first victory brings, whom the ship will meet and what is
// special there, with the button that starts. The road of the story and the tower of trials open it over
// themselves and start the run; its template is ui/menu/story/detail, whose object "tabs" has room for what
// the page wants to put above it.
//
//     detail->OnClickStart.Add(this, [this] { StartRoutine(Play()); });
//     detail->Show(stage, mapInStage, StoryDifficulty::Easy);

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/shell/CommonTweenFunction.h"
#include "game/ui/menu/NoticeBadgeManager.h"

namespace engine {
class Label;
}

namespace game {

class FormationUiLoader;
class SkyWindow;
class UIItemSimple;

class UIPanelStoryMapDetail final : public Component {
    COMPONENT(UIPanelStoryMapDetail, Component)

  public:
    Event<> OnClickStart;               // there is enough stamina
    Event<> OnClickShip, OnClickDrone;  // of those who fly; the panel is closing by then

    // May be called while it is open, for another difficulty.
    void Show(int stage, int mapInStage, StoryDifficulty dif);
    void ShowTowerOfTrial(int mapIndex);  // in the table of the tower
    void Hide();
    void ButtonCloseOnClick() { Hide(); }
    void ButtonStartOnClick();

    int CurrentStaminaCost() const { return currentStaminaCost; }
    Button& ButtonPlay() const { return *buttonPlay; }  // for who is led there by the hand

    void OnCreated() override;
    void OnDisabled() override;

  private:
    struct Seen {
        const MapInfo* map = nullptr;
        std::string title;
        const Picture* landmark = nullptr;
        bool hasReceived = false;  // what the first victory brings
        bool hasStars = false;     // there are some left to be won
        MountType lent{};          // in place of the player's own ship; None for most maps
    };
    void Open(const Seen& seen);
    PanelParts Parts() const { return {mainRect, shade, buttonClose}; }
    void LeaveFor(Event<>& where);
    Routine Close();

    void ShowTeam(MountType lent);
    void ShowRewards(const Seen& seen);
    void ShowMonsters(const MapInfo& map);
    void ShowSpecials(const Seen& seen);
    void FitHeight();
    UIItemSimple& CellIn(Object& row, size_t place) const;  // one more, when there are too few

    TemplateRef cell;
    Ref<ImageView> shade;
    Ref<Label> txtStageTitle, txtEnegyRequired, txtSpecials, txtStars;
    Ref<SkyWindow> view;
    Ref<FormationUiLoader> squad;
    Ref<ImageView> imgShipPedes, imgLeftDronePedes, imgRightDronePedes;
    Ref<Object> pnlFirstClearReward, rewards, pnlMonsterInfo, monsters, specials;
    Ref<Button> buttonPlay, buttonClose;
    Ref<Object> mainRect;
    float maxMainRectHeight = 960;
    float monsterSize = 110, miniBossSize = 132, specialSize = 88;  // of their cells
    int currentStaminaCost = 0;
    bool isClosing = false;
    Routine moving;
    Hold backKey;
    NoticeBadgeManager badges;
};

}  // namespace game
