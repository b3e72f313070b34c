#pragma once
// One of the ways to play, ready to be flown: where it leads and who lives there, how far the player has
// come, what it costs, and the button that begins. The chooser of battles has a page for each; they share the
// template ui/menu/battle/page, and each says what can be seen on its own.

#include <string>
#include <vector>

#include "game/net/WebserviceHelper.h"
#include "game/run/RunPlan.h"
#include "game/save/DataManager.h"

namespace engine {
class Button;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class BattleController;
class SkyWindow;
class StarsHelper;
class UIItemSimple;
struct MapInfo;

class BattlePage : public Component {
    COMPONENT(BattlePage, Component)

  public:
    void Refresh();  // as things are now

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }

  protected:
    // Somebody who is met there, something that is special, or what can be found. A tap explains it.
    struct Sight {
        const Picture* picture = nullptr;
        std::string name{}, description{};
    };
    struct View {
        std::string sky;                    // in assets/tables/backgrounds
        const Picture* landmark = nullptr;  // null: only the islands of that sky
        std::string place, next, best;
        int stars = 0, ofStars = 0;  // of none: no stars are won there
        std::vector<Sight> sights;
        int stamina = 0;
        bool canFly = true;
    };
    virtual View Look() = 0;
    // Asks for the run. The stamina is paid once that was agreed.
    virtual Request<WSReply<WSStartGameResponse>> Ask() = 0;
    virtual RunPlan Plan() { return RunPlan::Of(mode); }

    static std::vector<Sight> SightsOf(const MapInfo& map);

  private:
    Routine Fly();

    GamePlayMode mode{};

    Ref<SkyWindow> window;
    Ref<Label> textPlace, textNext, textBest, textCost;
    Ref<Object> starPlate;
    Ref<StarsHelper> stars;
    std::vector<Ref<UIItemSimple>> sights;
    Ref<Button> play;
    View view;
    Routine flying;
};

}  // namespace game
