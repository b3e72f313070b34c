// The ship's dungeons: the player chooses one of those that are open today, and a stage of it.

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/day/ServerDay.h"
#include "game/net/RunReplies.h"
#include "game/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/CardLooks.h"
#include "game/ui/menu/battle/BattlePage.h"

namespace game {

// Works straight on the stored dungeon data: the chosen dungeon and stage live there, not in the
// page. A tap on a gate or an arrow changes those indices and calls Refresh, which comes back
// through Look to read them and redraw the gates. So the choice outlasts the page, and has to be
// checked again whenever the page is enabled.
class DungeonPage final : public BattlePage {
    COMPONENT(DungeonPage, BattlePage)

  public:
    void OnCreated() override {
        // Connects the play button, which would otherwise do nothing on this page.
        BattlePage::OnCreated();
        for (size_t i = 0; i < gates.size(); ++i)
            gates[i]->tapped.Add(this, [this, i] { Enter(static_cast<int>(i)); });
        previous->tapped.Add(this, [this] { Step(-1); });
        following->tapped.Add(this, [this] { Step(1); });
        // A page left open past the change of day goes through the same checks as a newly opened
        // one. An inactive one makes them when it is next enabled.
        ServerDay::Current().onNewDayArrived.Add(this, [this] {
            if (IsActive()) OnEnabled();
        });
    }

    void OnEnabled() override {
        // All of this comes before the base class, whose Refresh reads the attempts and the chosen
        // dungeon through Look.
        Data().CheckForRefreshDungeonOnNewDay();
        Data().hasOpened = true;
        // The exchange sets the flag and returns the old value, so the event is logged the first
        // time only.
        if (!std::exchange(Data().hasUnlocked, true)) LogEvent("dungeon_unlocked");
        // A dungeon that is still open keeps the stage the player had picked; Choose would move it
        // to the furthest one.
        if (!IsOpen(Data().currentDungeonIndex)) Choose(FirstOpen());
        BattlePage::OnEnabled();
    }

  protected:
    View Look() override {
        // Comes first so that the gates are right even when the look-ups below find nothing and
        // only a page without a play button is returned.
        ShowGates();
        const auto* info = Data().CurrentDungeonInfo();
        const auto* stage = Data().CurrentStageDetail();
        const auto* reached = Data().CurrentShipDungeonV2DungeonStageData();
        if (!info || !stage || !reached) return {.canFly = false};
        // With none left the page still shows the stage, but canFly hides the button and the text
        // says that the attempts are spent.
        const int left = Data().TodayAttempt();
        return {
            .sky = info->theme.sky,
            .place = Texts::Of(info->element == Element::fire   ? "Home/DungeonFire"
                               : info->element == Element::wood ? "Home/DungeonWood"
                                                                : "Home/DungeonWater"),
            .next = Texts::Fill("Home/DungeonStage", stage->number),
            .best = left > 0 ? Texts::Fill("Home/DungeonLeft", left) : Texts::Of("Home/DungeonSpent"),
            .stars = reached->star,
            .ofStars = static_cast<int>(stage->starChallenge.size()),
            .sights = SightsOf(*stage),
            .stamina = stage->staminaCost,
            .canFly = left > 0,
        };
    }

    Request<WSReply<WSStartGameResponse>> Ask() override {
        // Noted when the run is asked for, since the current indices can move on afterwards.
        Data().lastDungeonPlayedIndex = Data().currentDungeonIndex;
        Data().lastDungeonStagePlayedIndex = Data().currentDungeonStageIndex;
        ShipDungeonV2Storage::Current().Save();
        // The answer is made on the spot, without a call to WebserviceHelper, so AskForRun goes
        // the same way as for the other pages.
        return WSReply(WSStartGameResponse{.gameId = "Dungeon"});
    }

  private:
    static ShipDungeonV2Data& Data() { return ShipDungeonV2Storage::Current().data; }
    static const auto& Dungeons() { return DOShipDungeonV2Info::Instance().listDungeonTypeInfo; }

    static bool IsOpen(int dungeon) {
        const auto today = static_cast<DayOfWeek>(DateTimeHelper::GetTimeNow().DayOfWeek());
        // A negative index turns into a huge one here, so the one comparison rejects it too.
        const auto index = static_cast<size_t>(dungeon);
        return index < Dungeons().size() && Dungeons()[index].IsOpenOn(today);
    }
    static int FirstOpen() {
        for (int i = 0; i < static_cast<int>(Dungeons().size()); ++i)
            if (IsOpen(i)) return i;
        // With none open today the first is chosen all the same; its gate then looks closed.
        return 0;
    }

    // At the stage that the player has come to.
    static void Choose(int dungeon) {
        Data().currentDungeonIndex = dungeon;
        // Without a record for the dungeon the stage is the first.
        const auto* reached = Data().CurrentShipDungeonV2DungeonData();
        Data().currentDungeonStageIndex = reached ? LastOpenStage(*reached) : 0;
    }
    static int LastOpenStage(const ShipDungeonV2DungeonData& dungeon) {
        // With 10 stages a cleared index of 3 gives 3, and one of 10 gives 9. For an empty list
        // the size less one is -1, and max raises it to 0, because clamp needs an upper bound that
        // is not below the lower.
        return std::clamp(dungeon.currentClearedStageIndex, 0,
                          std::max(static_cast<int>(dungeon.listStage.size()) - 1, 0));
    }

    void Enter(int dungeon) {
        // Closed gates can be tapped as well, and the choice stays as it was.
        if (!IsOpen(dungeon)) return PopupManager::Instance().CreateToast(Texts::Of("Home/DungeonClosed"));
        Choose(dungeon);
        Refresh();
    }
    void Step(int by) {
        // Not checked here: the limits are kept by ShowGates, which hides the arrow that would
        // lead below 0 or past the last open stage.
        Data().currentDungeonStageIndex += by;
        Refresh();
    }

    void ShowGates() {
        for (size_t i = 0; i < gates.size(); ++i) {
            // The template may hold more gates than the table has dungeons; the spare ones are
            // switched off.
            const bool isThere = i < Dungeons().size();
            Object& gate = gates[i]->GetObject();
            gate.SetActive(isThere);
            if (!isThere) continue;
            auto& emblem = gate.FindChild("emblem")->Get<ImageView>();
            emblem.Show(EmblemOf(Dungeons()[i].element));
            const bool isOpen = IsOpen(static_cast<int>(i));
            emblem.grey = isOpen ? 0 : 0.4f;
            emblem.color = isOpen ? Color() : Color{0.5f, 0.42f, 0.9f, 1};
            gate.FindChild("chosen")->SetActive(static_cast<int>(i) == Data().currentDungeonIndex);
        }
        const auto* reached = Data().CurrentShipDungeonV2DungeonData();
        const int stage = Data().currentDungeonStageIndex;
        previous->GetObject().SetActive(stage > 0);
        following->GetObject().SetActive(reached && stage < LastOpenStage(*reached));
    }

    std::vector<Ref<Button>> gates;   // of the dungeons, in the order of the table
    Ref<Button> previous, following;  // stages
};
DESCRIBE(DungeonPage) { AUTHORED(gates, previous, following); }

}  // namespace game
