/*
 * Fills a popup that sets two patrol levels side by side. After a rise Init compares the previous
 * level with the current one; otherwise it compares the current one with the next and adds the
 * progress in stars and the cards of the ships. Compare fills the rows in both cases. ShipsByStars
 * gives the cards their order and also serves the panel that shows the ships flying.
 */
#include "game/ui/menu/expeditions/PanelShipPatrolHelper.h"

#include <algorithm>
#include <map>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/Slider.h"
#include "game/catalogue/expeditions/DOShipPatrol.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/ships/MountData.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/ui/menu/expeditions/PanelShipPatrolRewardItemController.h"

namespace game {

DESCRIBE(PanelShipPatrolHelper) {
    AUTHORED(titleText, message, textStars, textFrom, textTo, progress, way, ships, cards, rows, submit);
}

std::vector<std::shared_ptr<MountDetail>> ShipsByStars() {
    // Sorted while it fills: greater puts summoned before not summoned, then higher evolution
    // before lower, so a summoned ship at 2 precedes another at 5 that isn't. A multimap keeps
    // ships with equal keys. Those without Info are left out, so callers can use Info() on what
    // they get.
    std::multimap<std::pair<bool, int>, std::shared_ptr<MountDetail>, std::greater<>> ships;
    for (const auto& ship : Ships().listMountDetail)
        if (ship->Info()) ships.emplace(std::pair(ship->hasSummoned, ship->levelEvolution), ship);
    std::vector<std::shared_ptr<MountDetail>> all;
    for (const auto& [stars, ship] : ships) all.push_back(ship);
    return all;
}

void PanelShipPatrolHelper::OnCreated() {
    submit->tapped.Add(this, [this] { Close(); });
    // Sets how a card is filled, with no cards yet; Init passes the real number to Refresh. Each
    // card asks for the order anew, so number and index have to come from the same list.
    cards->Show(0, [](Object& card, size_t i) { card.Get<TeamCard>().SetData(*ShipsByStars().at(i)); });
}

void PanelShipPatrolHelper::Init(bool hasRisen) {
    const ShipPatrolData& data = ShipPatrol::Data();
    const int now = data.currentActiveLevel;
    const DOShipPatrolLevel* next = ShipPatrol::Next();
    way->SetActive(!hasRisen);
    ships->SetActive(!hasRisen);
    titleText->SetText(Texts::Fill("Expeditions/Patrol", now + 1));
    if (hasRisen) {
        message->SetText(Texts::Of("Expeditions/Risen"));
        // Clamped so that the comparison never runs backwards. If both levels are equal, Compare
        // hides the second column.
        Compare(std::clamp(data.prevLevel, 0, now), now);
    } else {
        const int needed = next ? next->numberOfStar : ShipPatrol::Level().numberOfStar;
        message->SetText(next ? Texts::Fill("Expeditions/StarsMissing", needed - data.currentStarsMount)
                              : Texts::Of("Expeditions/BestPatrol"));
        textStars->SetText(Format("{0}/{1}", data.currentStarsMount, needed));
        // The max keeps a goal of 0 from dividing by zero; 30 of 40 stars give 0.75.
        progress->SetSilently(static_cast<float>(data.currentStarsMount) /
                              static_cast<float>(std::max(needed, 1)));
        Compare(now, next ? now + 1 : now);
        cards->Refresh(ShipsByStars().size());
    }
}

// A line for each thing that either of them brings: how much comes, and how much waits.
void PanelShipPatrolHelper::Compare(int from, int to) {
    const auto& levels = DOShipPatrol::Instance().listLevel;
    const auto rewards = [&](int level) {
        const auto index = static_cast<size_t>(level);
        // A level past the end gives no rewards. A negative one turns into a huge index and is
        // caught by the same test.
        return index < levels.size() ? levels[index].rewardDatas : std::vector<DOShipPatrolRewardData>();
    };
    const auto before = rewards(from), after = rewards(to);
    textFrom->SetText(Texts::Fill("Expeditions/Patrol", from + 1));
    textTo->SetText(Texts::Fill("Expeditions/Patrol", to + 1));
    textTo->GetObject().SetActive(from != to);
    for (size_t i = 0; i < rows.size(); ++i) {
        // The rows follow the rewards of the level in to; the other level is searched by id and
        // gets a dash where it lacks the thing.
        rows[i]->SetActive(i < after.size());
        if (i >= after.size()) continue;
        const ItemInfo* info = DOListItem::GetItemInfo(after[i].id);
        rows[i]->FindChild("icon")->Get<ImageView>().Show(info ? info->icon : nullptr);
        const auto tell = [&](const char* label, const DOShipPatrolRewardData* row) {
            rows[i]->FindChild(label)->Get<Label>().SetText(
                row ? Texts::Fill("Expeditions/BringsAndHolds",
                                  PanelShipPatrolRewardItemController::RateOf(row->speed), row->maxQuantity)
                    : "-");
        };
        const auto was = std::ranges::find(before, after[i].id, &DOShipPatrolRewardData::id);
        tell("from", was == before.end() ? nullptr : &*was);
        rows[i]->FindChild("to")->SetActive(from != to);
        tell("to", &after[i]);
    }
}

}  // namespace game
